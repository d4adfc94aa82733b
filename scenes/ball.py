"""A tennis ball as it is made: a rubber core, a felt of tangled fibres, a seam between its two halves and a print."""
from functools import lru_cache
from pathlib import Path

import bpy
import numpy as np
from PIL import Image, ImageDraw, ImageFont

from build import Material, joined, mesh, tube_mesh

RADIUS = 0.0335
FONTS = [Path(__file__).parent.parent / 'node_modules/@expo-google-fonts/league-spartan/800ExtraBold/LeagueSpartan_800ExtraBold.ttf',
         Path('/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf')]


def seam_line(steps=900):
    """The closed curve between the two pieces of felt. Half a turn about z lays it onto itself."""
    t = np.linspace(0, 2 * np.pi, steps, endpoint=False)
    a, b = 0.74, 0.26
    return np.stack([a * np.cos(t) + b * np.cos(3 * t), a * np.sin(t) - b * np.sin(3 * t), 2 * np.sqrt(a * b) * np.sin(2 * t)], 1)


def from_seam(points):
    seam = seam_line().astype(np.float32).T
    nearest = np.concatenate([(part @ seam).max(1) for part in np.array_split(points.astype(np.float32), 60)])
    return np.arccos(np.clip(nearest, -1, 1))


@lru_cache
def print_mask(text='PELTO'):
    font = next(f for f in FONTS if f.exists())
    picture = Image.new('L', (600, 300))
    draw = ImageDraw.Draw(picture)
    draw.text((300, 120), text, 255, ImageFont.truetype(str(font), 150), anchor='mm')
    draw.text((300, 240), '2', 255, ImageFont.truetype(str(font), 80), anchor='mm')
    return np.asarray(picture, np.float32) / 255


def printed(points):
    """How much ink lies at these places: a print in the middle of each of the two halves of the felt."""
    ink = np.zeros(len(points), np.float32)
    mask = print_mask()
    for side in (1, -1):
        # One piece of felt is widest around (1, -1, 0) and its opposite; the second print is the first turned half about z.
        across = (points[:, 0] + points[:, 1]) * side * 0.7071
        up, facing = points[:, 2] - 0.05, (points[:, 0] - points[:, 1]) * side * 0.7071
        u, v = ((across / 0.9 + 0.5) * 600).astype(int), ((0.5 - up / 0.45) * 300).astype(int)
        inside = (facing > 0.5) & (u >= 0) & (u < 600) & (v >= 0) & (v < 300)
        ink[inside] = mask[v[inside], u[inside]]
    return ink


def unevenness(points, size, rng, waves=40):
    """Smooth noise from -1 to 1 whose lumps are about `size` across."""
    ways = rng.normal(size=(waves, 3))
    ways *= (np.pi / size * rng.uniform(0.6, 1.4, waves) / np.linalg.norm(ways, axis=1))[:, None]
    return np.sin(points @ ways.T + rng.uniform(0, 6.3, waves)).sum(1) / np.sqrt(waves / 2) * 0.6


def fibres(count, rng, length=0.085, loose=0.06, fuzz=1.0, steps=8):
    """Lines of felt: each wanders over the ball, lifts a little and lies down again; a few stand off as fuzz."""
    half = rng.normal(size=(count // 2, 3))
    half /= np.linalg.norm(half, axis=1, keepdims=True)
    half = half[from_seam(half) > 0.044 + rng.exponential(0.006, len(half))]
    number = len(half)
    swirl = np.stack([unevenness(half, 0.16, rng) for _ in range(3)], 1)
    along = rng.normal(size=(number, 3)) * 0.55 + swirl * 1.6
    tufts = np.clip(0.5 + 0.75 * unevenness(half, 0.055, rng) + 0.35 * unevenness(half, 0.16, rng), 0, 1.6)
    heading = rng.uniform(-1, 1, number) * 5
    stands = rng.random(number) < loose
    reach = length * rng.uniform(0.45, 1.3, number) * np.where(stands, 0.8, 1)
    lift = np.where(stands, rng.uniform(0.015, 0.062, number), rng.uniform(0.003, 0.026, number)) * fuzz * (0.25 + tufts)
    sinks = np.where(stands, rng.uniform(0.5, 1.1, number), 1.0)
    base = rng.uniform(-0.016, 0.0, number) + 0.012 * (tufts - 0.5)
    here, lines = half.copy(), []
    along -= (along * here).sum(1, keepdims=True) * here
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    for step in range(steps):
        s = step / (steps - 1)
        height = base + lift * np.sin(np.pi * np.clip(s * sinks, 0, 1) * np.where(stands, 0.6, 1))
        lines.append(here * (1 + height)[:, None])
        side = np.cross(here, along)
        turn = heading / steps + rng.normal(0, 0.35, number)
        along = along * np.cos(turn)[:, None] + side * np.sin(turn)[:, None]
        here = here + along * (reach / steps)[:, None]
        here /= np.linalg.norm(here, axis=1, keepdims=True)
        along -= (along * here).sum(1, keepdims=True) * here
        along /= np.linalg.norm(along, axis=1, keepdims=True)
    lines = np.stack(lines, 1)
    # The second half is the first turned about z: a ball that has turned half way round looks as it did.
    return np.concatenate([lines, lines * (-1, -1, 1)])


def felt_material(worn):
    m = Material('felt')
    ink = m.node('Attribute', output='Fac', attribute_name='ink')
    hair = m.tree.nodes.new('ShaderNodeHairInfo')
    tone = m.blend(hair.outputs['Random'], (0.60, 0.74, 0.045), (0.80, 0.86, 0.13))
    tone = m.blend(worn, tone, (0.42, 0.44, 0.13))
    tone = m.blend(ink, tone, (0.012, 0.014, 0.012))
    return m.done(m.mix(0.38, m.node('BsdfDiffuse', {'Color': tone}), m.node('BsdfTranslucent', {'Color': tone})))


def ball(count=260000, width=0.00003, seed=1, worn=0.0, fuzz=0.6, marked=True, name='ball'):
    rng = np.random.default_rng(seed)
    lines = fibres(count, rng, fuzz=fuzz)
    number, steps, _ = lines.shape
    first = (np.arange(number)[:, None] * steps + np.arange(steps - 1)).ravel()
    strands = mesh(name + ' strands', lines.reshape(-1, 3) * RADIUS, edges=np.stack([first, first + 1], 1))
    ink = printed(lines.reshape(-1, 3)) if marked else np.zeros(number * steps, np.float32)
    strands.data.attributes.new('ink', 'FLOAT', 'POINT').data.foreach_set('value', ink)
    strands.hide_render = True

    felt = bpy.data.objects.new(name + ' felt', bpy.data.hair_curves.new(name))
    bpy.context.scene.collection.objects.link(felt)
    group = bpy.data.node_groups.new('strands', 'GeometryNodeTree')
    group.outputs.new('NodeSocketGeometry', 'Geometry')
    nodes = [group.nodes.new(kind) for kind in ('GeometryNodeObjectInfo', 'GeometryNodeMeshToCurve', 'GeometryNodeSetCurveRadius',
                                                'GeometryNodeSetMaterial', 'NodeGroupOutput')]
    nodes[0].inputs['Object'].default_value = strands
    nodes[2].inputs['Radius'].default_value = width
    nodes[3].inputs['Material'].default_value = felt_material(worn)
    group.links.new(nodes[0].outputs['Geometry'], nodes[1].inputs[0])
    for before, after in zip(nodes[1:], nodes[2:]):
        group.links.new(before.outputs[0], after.inputs[0])
    felt.modifiers.new('strands', 'NODES').node_group = group

    m = Material('core')
    core = m.done(m.principled(color=(0.40, 0.50, 0.04), rough=1.0))
    bpy.ops.mesh.primitive_uv_sphere_add(segments=96, ring_count=48, radius=RADIUS * 0.962)
    inner = bpy.context.object
    inner.data.materials.append(core)
    inner.data.polygons.foreach_set('use_smooth', np.full(len(inner.data.polygons), True))
    m = Material('seam')
    dirt = m.noise(700, 4, 0.6, m.own_position())
    rubber = m.done(m.principled(color=m.blend(dirt, (0.62, 0.63, 0.55), (0.40, 0.41, 0.33)), rough=0.65,
                                 normal=m.bump(dirt, 0.0002)))
    seam = tube_mesh('seam', [seam_line() * RADIUS * 0.946], 0.00135, rubber, 12, closed=True)
    return joined(name, [felt, inner, seam])
