"""Makes pictures again. Run by render.sh inside Blender: NAME..., with --draft for a quick small look."""
import argparse
import os
import sys
import time
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE))

import bpy  # noqa: E402

import build  # noqa: E402
import finish  # noqa: E402
from shots import SHOTS  # noqa: E402


def shoot(name, options):
    shot = SHOTS[name]
    wide, high = shot.size
    scale = shot.scale * (options.draft or 1)
    scene = build.reset()
    shot.scene()
    render, cycles = scene.render, scene.cycles
    render.threads_mode, render.threads = 'FIXED', options.threads
    render.resolution_x, render.resolution_y = round(wide * scale), round(high * scale)
    cycles.samples = max(12, round(shot.samples * (0.35 if options.draft else 1)))
    cycles.use_adaptive_sampling, cycles.adaptive_threshold = True, 0.02
    cycles.max_bounces, cycles.diffuse_bounces, cycles.glossy_bounces = 7, 3, 3
    cycles.sample_clamp_indirect = 6
    cycles.blur_glossy = 0.5
    render.image_settings.file_format, render.image_settings.color_depth = 'PNG', '16'
    render.image_settings.color_mode = 'RGB'
    render.filepath = str(options.raw / f'{name}.png')
    bpy.ops.render.render(write_still=True)
    develop(name, options)


def develop(name, options):
    shot = SHOTS[name]
    picture = finish.read(str(options.raw / f'{name}.png'))
    if not options.draft:
        picture = finish.resize(picture, shot.size)
    target = options.raw / f'draft-{name}.jpg' if options.draft else HERE.parent / shot.path
    target.parent.mkdir(parents=True, exist_ok=True)
    finish.save(finish.grade(picture, **shot.grade), target, shot.quality)


parser = argparse.ArgumentParser()
parser.add_argument('names', nargs='+')
parser.add_argument('--draft', type=float, default=0, help='size of a quick look, such as 0.4')
parser.add_argument('--develop', action='store_true', help='grade the last render again')
parser.add_argument('--threads', type=int, default=os.cpu_count())
parser.add_argument('--raw', type=Path, default=Path('/tmp/pelto-pictures'), help='where the renders are kept')
options = parser.parse_args(sys.argv[sys.argv.index('--') + 1:])
options.raw.mkdir(parents=True, exist_ok=True)
for name in list(SHOTS) if options.names == ['all'] else options.names:
    began = time.time()
    (develop if options.develop else shoot)(name, options)
    print(f'{name}: {time.time() - began:.0f} s', flush=True)
