"""The welcome film: a ball at the top of its toss, turning slowly in the evening sun.

Half a turn lays the ball's seam and every fibre onto itself, so the film ends as it begins. Only every few frames are
rendered; those between are made by turning the rendered ball on its sphere.
"""
import math
import subprocess

import bpy
import cv2
import numpy as np
from mathutils import Euler, Matrix

import build
import finish
from ball import RADIUS, ball
from things import court, floodlight, hard, surroundings

SIZE, RATE, FRAMES, EVERY = (720, 1280), 24, 168, 4
WINDOW = 376  # the square around the ball that is rendered
BALL = (0.0, 0.36, 1.95)
EYE, LENS = (0.0, 0.0, 1.95), 50
TILT = Euler((0.16, 0.30, 0)).to_matrix()
LONG = SIZE[1]


def light():
    build.sky(8, 318, 0.21, 2)


def background(shoot):
    """The court's far end, far out of focus: half the size is more than enough."""
    scene = build.reset()
    court(hard, (0.045, 0.115, 0.235), (0.05, 0.135, 0.085))
    surroundings(behind=17, seed=3, trees=18, slim=0.2)
    for x, y, high in ((-2.3, 13, 6.0), (3.3, 14, 4.6)):
        floodlight((x, y), (0, 0), high, 5, (1.0, 0.80, 0.55), face=3)
    light()
    build.camera(EYE, (0, 0.36, 2.01), LENS, BALL, 2.5)
    return shoot(scene, 'welcome-ground', (SIZE[0] // 2, SIZE[1] // 2), 90)[0]


def turn(share):
    """The ball's turn after this share of the film."""
    return TILT @ Matrix.Rotation(math.pi * share, 3, 'Z')


def balls(shoot, raw):
    """Light and cover of the ball for every rendered frame."""
    scene = build.reset()
    light()
    build.lamp((0.5, -0.3, 1.6), BALL, 1.5, 0.4, (1.0, 0.90, 0.78))
    build.lamp((0.1, 0.2, 1.3), BALL, 0.5, 0.6, (1.0, 0.72, 0.5))
    thing = ball(150000, 0.00005, fuzz=0.75)
    thing.location = BALL
    thing.rotation_mode = 'QUATERNION'
    # A window around the ball, seen by the same lens: the middle of the picture, cut out.
    build.camera(EYE, BALL, LENS * LONG / WINDOW, BALL, 11 * LONG / WINDOW)
    scene.render.film_transparent = True
    scene.render.use_persistent_data = True
    for frame in range(0, FRAMES, EVERY):
        file = raw / f'welcome-ball-{frame:03}.npy'
        if file.exists():
            continue
        thing.rotation_quaternion = turn(frame / FRAMES).to_quaternion()
        clean, cover = shoot(scene, 'welcome-ball', (WINDOW, WINDOW), 24)
        np.save(file, np.dstack([clean, cover]).astype(np.float16))
        print('ball', frame, flush=True)


def turned_on(picture, before, after):
    """The picture of a ball with rotation `before`, moved over its sphere to rotation `after`."""
    distance = BALL[1]
    radius = RADIUS / distance * LENS / 36 * LONG
    y, x = np.mgrid[0:WINDOW, 0:WINDOW].astype(np.float32)
    u, v = (x - WINDOW / 2 + 0.5) / radius, (WINDOW / 2 - 0.5 - y) / radius
    inside = np.clip(1 - u * u - v * v, 0, None)
    # Towards the rim the ball hardly moves in the picture; beyond it, nothing does.
    point = np.stack([u, -np.sqrt(inside), v], 2)
    back = np.array(before @ after.transposed())
    source = point @ back.T.astype(np.float32)
    soft = np.clip(inside * 6, 0, 1)
    mx = x + (source[:, :, 0] - u) * radius * soft
    my = y - (source[:, :, 2] - v) * radius * soft
    return cv2.remap(picture, mx.astype(np.float32), my.astype(np.float32), cv2.INTER_CUBIC, borderMode=cv2.BORDER_REPLICATE)


def at_frame(raw, frame):
    load = lambda k: np.load(raw / f'welcome-ball-{k % FRAMES:03}.npy').astype(np.float32)
    # Half a frame later, so that no frame shows a render untouched, sharper than its neighbours.
    moment = frame + 0.5
    first = int(moment // EVERY) * EVERY
    share = (moment - first) / EVERY
    now = turn(moment / FRAMES)
    before = turned_on(load(first), turn(first / FRAMES), now)
    after = turned_on(load(first + EVERY), turn((first + EVERY) / FRAMES), now)
    return blended(before, after, share)


def blended(before, after, share):
    """Between two pictures whose fibres don't quite agree a plain mixture goes soft, and the film would pulse: give the
    mixture back, place by place, the contrast that the two have."""
    mixed = (1 - share) * before + share * after
    around = lambda picture: cv2.GaussianBlur(picture, (0, 0), 4)
    contrast = lambda picture: around((picture[:, :, 1] - around(picture[:, :, 1])) ** 2)
    gain = np.sqrt(((1 - share) * contrast(before) + share * contrast(after) + 1e-7) / (contrast(mixed) + 1e-7))
    base = around(mixed)
    result = base + (mixed - base) * np.clip(gain, 1, 1.7)[:, :, None]
    result[:, :, 3] = mixed[:, :, 3]
    return np.clip(result, 0, None)


def dust(time, rng_seed=5, count=34):
    """Specks that drift through the light, each on a closed path."""
    rng = np.random.default_rng(rng_seed)
    layer = np.zeros((SIZE[1], SIZE[0]), np.float32)
    for _ in range(count):
        x, y = rng.uniform(-0.05, 1.05) * SIZE[0], rng.uniform(0, 0.85) * SIZE[1]
        size, far = rng.uniform(1.0, 6.0), rng.uniform(10, 45)
        phase, second, times = rng.uniform(0, 2 * np.pi, 3)[:3]
        x += far * math.sin(2 * math.pi * time + phase) + 8 * math.sin(4 * math.pi * time + second)
        y += 0.7 * far * math.cos(2 * math.pi * time + phase) + 6 * math.sin(4 * math.pi * time + times)
        bright = (0.5 + 0.5 * math.sin(2 * math.pi * time * rng.integers(1, 3) + second)) * 0.35 / size
        x0, x1, y0, y1 = int(x - 12), int(x + 13), int(y - 12), int(y + 13)
        if x0 < 0 or y0 < 0 or x1 > SIZE[0] or y1 > SIZE[1]:
            continue
        gy, gx = np.mgrid[y0:y1, x0:x1]
        layer[y0:y1, x0:x1] += bright * np.clip((size + 1.5 - np.hypot(gx - x, gy - y)) / 3, 0, 1)
    return layer[:, :, None] * np.float32([1.0, 0.78, 0.50])


def moved(picture, dx, dy, size=1.0, border=cv2.BORDER_REFLECT):
    high, wide = picture.shape[:2]
    matrix = np.float32([[size, 0, (1 - size) * wide / 2 + dx], [0, size, (1 - size) * high / 2 + dy]])
    return cv2.warpAffine(picture, matrix, (wide, high), flags=cv2.INTER_LANCZOS4, borderMode=border)


def frame_light(raw, ground, frame):
    time = frame / FRAMES
    rise = math.sin(2 * math.pi * time)
    picture = moved(ground, 3 * math.cos(2 * math.pi * time), 5 * rise, 1.04)
    one = np.zeros((SIZE[1], SIZE[0], 4), np.float32)
    top, left = int(SIZE[1] * 0.40 - WINDOW / 2), (SIZE[0] - WINDOW) // 2
    one[top:top + WINDOW, left:left + WINDOW] = at_frame(raw, frame)
    one = moved(one, 2.0 * math.sin(2 * math.pi * time + 1), -9 * rise, border=cv2.BORDER_CONSTANT)
    cover = np.clip(one[:, :, 3:], 0, 1)
    return np.clip(picture * (1 - cover) + one[:, :, :3] + dust(time), 0, None)


def make(shoot, expose, raw, target, still):
    ground_file = raw / 'welcome-ground.npy'
    if not ground_file.exists():
        np.save(ground_file, background(shoot))
    balls(shoot, raw)
    ground = cv2.GaussianBlur(cv2.resize(np.load(ground_file), SIZE, interpolation=cv2.INTER_CUBIC), (0, 0), 2.5)
    look_ = dict(contrast=0.3, lights=(0.03, 0.01, -0.03), shadows=(-0.01, 0.0, 0.02), bloom=0.15, grain=0.006)
    target.parent.mkdir(parents=True, exist_ok=True)
    # Kept without loss first, so that the film can be packed again without being made again.
    whole = raw / 'welcome.mkv'
    encoder = subprocess.Popen(['ffmpeg', '-y', '-loglevel', 'error', '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-s', '%dx%d' % SIZE, '-r', str(RATE),
                                '-i', '-', '-c:v', 'ffv1', str(whole)], stdin=subprocess.PIPE)
    for frame in range(FRAMES):
        expose(bpy.context.scene, frame_light(raw, ground, frame)[::-1], raw / 'welcome-frame.png')
        picture = finish.grade(finish.read(str(raw / 'welcome-frame.png')), seed=frame, **look_)
        encoder.stdin.write((picture * 255 + 0.5).astype(np.uint8).tobytes())
        if frame == 0:
            finish.save(picture, still, 84)
    encoder.stdin.close()
    encoder.wait()
    pack(whole, target)


def pack(whole, target):
    """All frames get the same quality: where some are sharper, the felt seems to breathe."""
    subprocess.run(['ffmpeg', '-y', '-loglevel', 'error', '-i', str(whole), '-an', '-c:v', 'libx264', '-preset', 'slow', '-crf', '18',
                    '-x264-params', 'pbratio=1.0:ipratio=1.1', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', str(target)], check=True)
