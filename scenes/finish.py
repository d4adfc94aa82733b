"""What a photographer does after the shot: clean, grade, add grain, save."""
import cv2
import numpy as np
from PIL import Image


def read(path):
    return cv2.imread(path, cv2.IMREAD_UNCHANGED)[:, :, :3][:, :, ::-1].astype(np.float32) / 65535


def quieten(picture, amount):
    """Takes the render's noise out, more from the colours than from the light, so that what stays looks like film."""
    if not amount:
        return picture
    lab = cv2.cvtColor(picture, cv2.COLOR_RGB2YCrCb)
    eight = np.clip(lab * 255, 0, 255).astype(np.uint8)
    light = cv2.fastNlMeansDenoising(eight[:, :, 0], None, amount, 5, 15).astype(np.float32) / 255
    # Only take over the difference, so that smooth areas keep more than 256 steps.
    lab[:, :, 0] += (light - eight[:, :, 0] / 255.0)
    for c in (1, 2):
        lab[:, :, c] = cv2.bilateralFilter(lab[:, :, c], 9, 0.05 * amount / 4, 5)
    return np.clip(cv2.cvtColor(lab, cv2.COLOR_YCrCb2RGB), 0, 1)


def grade(picture, exposure=1.0, contrast=0.0, saturation=1.0, shadows=(0, 0, 0), lights=(0, 0, 0), fade=0.0,
          bloom=0.12, vignette=0.18, mono=False, seed=1, grain=0.018, quiet=3):
    """`shadows` and `lights` are small additions of red, green and blue to the dark and the bright parts."""
    picture = quieten(picture, quiet)
    high, wide = picture.shape[:2]
    picture = picture * exposure
    if bloom:
        bright = np.clip(picture - 0.72, 0, 1) * 2
        for part in (0.006, 0.03):
            picture = picture + bloom * cv2.GaussianBlur(bright, (0, 0), max(wide, high) * part) * (1.0, 0.86, 0.7)
    picture = np.clip(picture, 0, 1)
    light = (picture @ np.float32([0.2126, 0.7152, 0.0722]))[:, :, None]
    if mono:
        light = (picture @ np.float32(mono if isinstance(mono, tuple) else (0.35, 0.5, 0.15)))[:, :, None]
        picture = np.repeat(light, 3, 2)
    else:
        picture = light + (picture - light) * saturation
    if contrast:
        curve = picture * picture * (3 - 2 * picture)
        picture = picture + (curve - picture) * contrast
    picture = picture + np.float32(shadows) * (1 - light) ** 2 + np.float32(lights) * light ** 1.5
    y, x = np.mgrid[-1:1:high * 1j, -1:1:wide * 1j]
    picture = picture * (1 - vignette * np.clip((x * x + y * y) / 2, 0, 1) ** 1.2)[:, :, None]
    picture = fade + picture * (1 - fade)
    if grain:
        noise = np.random.default_rng(seed).normal(0, 1, (high, wide)).astype(np.float32)
        noise = cv2.GaussianBlur(noise, (0, 0), 0.7) * 1.9
        light = picture.mean(2)
        picture = picture + (noise * grain * (0.35 + 2.2 * light * (1 - light)))[:, :, None]
    return np.clip(picture, 0, 1)


def resize(picture, size):
    high, wide = picture.shape[:2]
    if (wide, high) == tuple(size):
        return picture
    how = cv2.INTER_AREA if size[0] < wide else cv2.INTER_CUBIC
    return np.clip(cv2.resize(picture, tuple(size), interpolation=how), 0, 1)


def save(picture, path, quality=80):
    Image.fromarray((picture * 255 + 0.5).astype(np.uint8)).save(path, quality=quality, optimize=True, progressive=True)
