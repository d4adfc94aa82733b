"""Makes pictures again. Run by render.sh inside Blender: NAME..., with --draft for a quick small look."""
import argparse
import os
import sys
import tempfile
import time
from pathlib import Path

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE))

import bpy  # noqa: E402
import numpy as np  # noqa: E402

import build  # noqa: E402
import film  # noqa: E402
import finish  # noqa: E402
from shots import SHOTS  # noqa: E402


def shoot(name, options):
    shot = SHOTS[name]
    if not shot.same_as:
        scale = shot.scale * (options.draft or 1)
        scene = build.reset()
        shot.scene()
        size = [round(side * scale) for side in shot.size]
        clean = render(scene, name, size, max(12, round(shot.samples * (0.35 if options.draft else 1))), shot.haze)[0]
        expose(scene, clean, options.raw / f'{name}.png')
    develop(name, options)


def render(scene, name, size, samples, haze=()):
    """The light of a scene without its noise, and how much of each pixel is covered; both from the bottom row up."""
    cycles = scene.cycles
    scene.render.threads_mode, scene.render.threads = 'FIXED', options.threads
    scene.render.resolution_x, scene.render.resolution_y = size
    cycles.samples, cycles.use_adaptive_sampling, cycles.adaptive_threshold = samples, True, 0.04
    cycles.max_bounces, cycles.diffuse_bounces, cycles.glossy_bounces = 5, 2, 2
    cycles.sample_clamp_indirect, cycles.blur_glossy = 6, 0.5
    passes(scene, options.raw, name)
    bpy.ops.render.render()
    light, albedo, normal, depth, mist = (load(options.raw / f'{name}-{part}0001.exr') for part in PASSES)
    clean = finish.quieten(*(part[:, :, :3] for part in (light, albedo, normal)), depth[:, :, 0])
    if haze:
        thick = mist[:, :, :1] * haze[1]
        clean = clean * (1 - thick) + np.float32(haze[0]) * thick
    return clean, light[:, :, 3]


PASSES = {'light': 'Image', 'albedo': 'Denoising Albedo', 'normal': 'Denoising Normal', 'depth': 'Denoising Depth', 'mist': 'Mist'}


def passes(scene, folder, name):
    """Has the render written as separate files: its light, and what the cleaning needs to know."""
    scene.view_layers[0].cycles.denoising_store_passes = True
    scene.view_layers[0].use_pass_mist = True
    scene.use_nodes = True
    nodes, links = scene.node_tree.nodes, scene.node_tree.links
    nodes.clear()
    layers, files = nodes.new('CompositorNodeRLayers'), nodes.new('CompositorNodeOutputFile')
    files.base_path = str(folder)
    files.format.file_format, files.format.color_depth, files.format.exr_codec = 'OPEN_EXR', '32', 'ZIP'
    files.file_slots.clear()
    for part, output in PASSES.items():
        files.file_slots.new(f'{name}-{part}')
        links.new(layers.outputs[output], files.inputs[f'{name}-{part}'])


def load(path):
    image = bpy.data.images.load(str(path))
    image.colorspace_settings.name, image.alpha_mode = 'Non-Color', 'CHANNEL_PACKED'
    wide, high = image.size
    pixels = np.empty(wide * high * 4, np.float32)
    image.pixels.foreach_get(pixels)
    bpy.data.images.remove(image)
    return pixels.reshape(high, wide, 4)


def expose(scene, light, path):
    """Scene light to film, by Blender's own Filmic curve."""
    high, wide = light.shape[:2]
    image = bpy.data.images.new('exposed', wide, high, float_buffer=True)
    image.pixels.foreach_set(np.dstack([light, np.ones((high, wide), np.float32)]).astype(np.float32).ravel())
    settings = scene.render.image_settings
    settings.file_format, settings.color_mode, settings.color_depth, settings.compression = 'PNG', 'RGB', '16', 0
    image.save_render(str(path), scene=scene)
    bpy.data.images.remove(image)


def develop(name, options):
    shot = SHOTS[name]
    picture = finish.read(str(options.raw / f'{shot.same_as or name}.png'))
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
parser.add_argument('--raw', type=Path, default=Path(tempfile.gettempdir()) / 'pelto-pictures', help='where the renders are kept')
options = parser.parse_args(sys.argv[sys.argv.index('--') + 1:])
options.raw.mkdir(parents=True, exist_ok=True)
for name in [*SHOTS, 'welcome'] if options.names == ['all'] else options.names:
    began = time.time()
    if name == 'welcome':
        film.make(lambda *what: [part[::-1] for part in render(*what)], expose, options.raw,
                  HERE.parent / 'assets/film/welcome.mp4', HERE.parent / 'assets/film/welcome.jpg')
    else:
        (develop if options.develop else shoot)(name, options)
    print(f'{name}: {time.time() - began:.0f} s', flush=True)
