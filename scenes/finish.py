"""What a photographer does after the shot: clean, grade, add grain, save."""
import cv2
import numpy as np
from PIL import Image


def read(path):
    return cv2.imread(path, cv2.IMREAD_UNCHANGED)[:, :, :3][:, :, ::-1].astype(np.float32) / 65535


def still(channel, strength):
    """Non-local means over one channel from 0 to 1; `strength` is a multiple of the noise found in it."""
    noise = np.median(np.abs(channel - cv2.medianBlur(channel, 3))) * 1.9 + 1e-4
    spread = max(float(np.percentile(channel, 99.8)), 1e-3)
    eight = np.clip(channel / spread * 255, 0, 255).astype(np.uint8)
    return cv2.fastNlMeansDenoising(eight, None, float(np.clip(strength * noise / spread * 255, 1.5, 40)), 5, 13).astype(np.float32) / 255 * spread


def quieten(light, albedo, normal, depth, reach=6, rest=0.06):
    """Takes the noise out of a render: within small windows, its light is explained by the colour, slope and distance of
    what stands there, which are known almost without noise; what they don't explain is noise. Keeps `rest` of it as grain."""
    # A single pixel much brighter than all around it is a stray ray, not a thing.
    neighbours = cv2.dilate(light, np.uint8([[1, 1, 1], [1, 0, 1], [1, 1, 1]]))
    light = np.minimum(light, neighbours * 1.15)
    squeeze = 1 + light.mean(2, keepdims=True)
    seen = light / squeeze
    tone = np.sqrt(np.clip(seen.mean(2), 0, 1))
    guides = [still(tone, 2.2) * 1.5]
    guides += [still(np.ascontiguousarray(albedo[:, :, c]), 1.2) for c in range(3)]
    guides += [still(np.ascontiguousarray(normal[:, :, c] * 0.5 + 0.5), 1.2) * 0.6 for c in range(3)]
    guides.append(still(np.clip(np.log1p(depth) / 6, 0, 1), 1.2))
    guides = np.stack(guides, 2).astype(np.float32)
    count = guides.shape[2]
    mean = lambda a: cv2.boxFilter(a, -1, (2 * reach + 1, 2 * reach + 1), borderType=cv2.BORDER_REFLECT)
    split = lambda a: np.stack([mean(np.ascontiguousarray(a[:, :, k])) for k in range(a.shape[2])], 2)
    middle, target = split(guides), split(seen)
    system = np.empty((*tone.shape, count, count), np.float32)
    answer = np.empty((*tone.shape, count, 3), np.float32)
    for i in range(count):
        for j in range(i, count):
            system[:, :, i, j] = system[:, :, j, i] = mean(guides[:, :, i] * guides[:, :, j]) - middle[:, :, i] * middle[:, :, j]
        system[:, :, i, i] += 2e-4
        for c in range(3):
            answer[:, :, i, c] = mean(guides[:, :, i] * seen[:, :, c]) - middle[:, :, i] * target[:, :, c]
    slope = np.linalg.solve(system, answer)
    level = target - np.einsum('yxk,yxkc->yxc', middle, slope)
    slope = split(slope.reshape(*tone.shape, -1)).reshape(slope.shape)
    clean = np.einsum('yxk,yxkc->yxc', guides, slope) + split(level)
    clean = np.clip(clean + rest * (seen - clean).mean(2, keepdims=True), 0, 0.9995)
    return clean / np.clip(1 - clean.mean(2, keepdims=True), 5e-4, 1)


def grade(picture, exposure=1.0, contrast=0.0, saturation=1.0, shadows=(0, 0, 0), lights=(0, 0, 0), fade=0.0,
          bloom=0.12, vignette=0.18, mono=False, seed=1, grain=0.011):
    """`shadows` and `lights` are small additions of red, green and blue to the dark and the bright parts."""
    high, wide = picture.shape[:2]
    picture = picture * exposure
    if bloom:
        bright = cv2.resize(np.clip(picture - 0.72, 0, 1) * 2, (wide // 4, high // 4), interpolation=cv2.INTER_AREA)
        around = sum(cv2.GaussianBlur(bright, (0, 0), max(wide, high) / 4 * part) for part in (0.006, 0.03))
        picture = picture + bloom * cv2.resize(around, (wide, high)) * np.float32([1.0, 0.86, 0.7])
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
