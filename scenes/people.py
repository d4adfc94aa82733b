"""Sample members: small clay figures before a coloured wall, each with hair, clothes and colours of its own."""
import math

import bpy
import numpy as np

from build import Material, box, camera, dark, grid, lamp, mesh, plain, tube_mesh
from things import curve, turned

FAIR, LIGHT, OLIVE, BROWN, DEEP = (0.74, 0.44, 0.30), (0.64, 0.35, 0.21), (0.50, 0.26, 0.14), (0.32, 0.15, 0.075), (0.14, 0.06, 0.032)
BLACK, DARK, CHESTNUT, BLOND, RED, GREY, WHITE = (0.008, 0.007, 0.007), (0.035, 0.017, 0.008), (0.12, 0.045, 0.015), (0.62, 0.36, 0.10), (0.36, 0.07, 0.015), (0.34, 0.34, 0.33), (0.74, 0.73, 0.70)
LIME, SKY, CORAL, SAND, NAVY, MINT, PLUM, SUN, NIGHT, ROSE, CLAY, SNOW = ((0.62, 0.78, 0.01), (0.12, 0.36, 0.62), (0.78, 0.15, 0.09), (0.66, 0.47, 0.28), (0.015, 0.04, 0.13), (0.20, 0.52, 0.36),
                                                                          (0.20, 0.05, 0.20), (0.86, 0.46, 0.03), (0.014, 0.016, 0.02), (0.74, 0.33, 0.33), (0.45, 0.13, 0.05), (0.80, 0.79, 0.75))

# skin, hair, its colour, what else they wear, shirt, wall
PEOPLE = [
    (LIGHT, 'short', DARK, (), SNOW, SKY), (FAIR, 'long', CHESTNUT, (), CORAL, SAND), (OLIVE, 'short', BLACK, ('beard',), LIME, NIGHT),
    (FAIR, 'bun', BLOND, ('headband',), NAVY, MINT), (OLIVE, 'cap', SNOW, (), SKY, CORAL), (LIGHT, 'curls', RED, (), MINT, SUN),
    (FAIR, 'bald', GREY, ('beard', 'glasses'), CLAY, SKY), (OLIVE, 'scarf', ROSE, (), ROSE, PLUM), (BROWN, 'curls', BLACK, ('headband',), SUN, SKY),
    (LIGHT, 'tail', BLACK, (), SNOW, LIME), (FAIR, 'short', GREY, ('moustache',), NAVY, SAND), (DEEP, 'short', BLACK, (), LIME, CORAL),
    (LIGHT, 'long', BLACK, ('glasses',), SUN, PLUM), (OLIVE, 'cap', NIGHT, ('beard',), SNOW, LIME), (FAIR, 'bob', RED, (), NAVY, ROSE),
    (LIGHT, 'bald', DARK, ('moustache',), CORAL, MINT), (OLIVE, 'scarf', SKY, (), NAVY, SUN), (FAIR, 'tail', BLOND, ('cap band',), CORAL, NAVY),
    (BROWN, 'bun', BLACK, (), ROSE, SNOW), (LIGHT, 'curls', DARK, ('glasses', 'beard'), SKY, CLAY), (FAIR, 'bob', WHITE, ('glasses',), PLUM, MINT),
    (OLIVE, 'short', CHESTNUT, ('headband',), NIGHT, ROSE), (LIGHT, 'cap', LIME, (), NIGHT, SAND), (DEEP, 'long', BLACK, ('headband',), SNOW, PLUM),
]


def modelled(name, color, rough=0.62):
    """Modelling clay, with the marks of the fingers that pressed it."""
    m = Material(name)
    prints = m.add(m.noise(26, 3, 0.6, m.own_position()), m.times(m.noise(1, 3, 0.5, m.own_position((60, 60, 420)), 0.8), 0.35))
    tone = m.blend(m.step(m.noise(9, 4, 0.6, m.own_position()), 0.3, 0.75, 0, 0.3), color, tuple(c * 0.72 for c in color))
    return m.done(m.principled(color=tone, rough=rough, normal=m.bump(prints, 0.0045)))


def lump(name, at, size, material, turn=(0, 0, 0), keep=None, thick=0.0):
    """A pressed ball of clay; `keep` leaves only the part of its surface that the function accepts."""
    rows, columns = (130, 240) if keep else (40, 72)
    a, b = np.meshgrid(np.linspace(0, np.pi, rows + 1), np.linspace(0, 2 * np.pi, columns + 1)[:-1], indexing='ij')
    points = np.stack([np.sin(a) * np.cos(b), np.sin(a) * np.sin(b), np.cos(a)], 2)
    quads = grid(rows + 1, columns, ring=True)
    flat = points.reshape(-1, 3)
    if keep:
        quads = quads[keep(flat[quads].mean(1))]
    thing = mesh(name, flat * np.asarray(size), quads, material=material, smooth=True)
    thing.location, thing.rotation_euler = at, turn
    if thick:
        edge = thing.modifiers.new('edge', 'SMOOTH')
        edge.factor, edge.iterations = 0.5, 25
        wall = thing.modifiers.new('thick', 'SOLIDIFY')
        wall.thickness, wall.offset = thick, 1
    return thing


def person(number):
    skin, hair, tint, worn, shirt, wall = PEOPLE[number]
    rng = np.random.default_rng(number)
    flesh, strands, cloth = modelled('skin', skin), modelled('hair', tint, 0.5), modelled('shirt', shirt, 0.8)
    head = np.array((0.100, 0.106, 0.124))
    lump('head', (0, 0, 0), head, flesh)
    lump('nose', (0, -0.106, -0.012), (0.015, 0.017, 0.019), flesh)
    for side in (-1, 1):
        lump('ear', (side * 0.101, 0.004, -0.008), (0.012, 0.020, 0.028), flesh)
        lump('eye', (side * 0.036, -0.0985, 0.014), (0.0085, 0.006, 0.0105), plain('eye', (0.01, 0.008, 0.008), 0.2))
        tube_mesh('brow', [curve([(side * 0.022, -0.103, 0.040), (side * 0.038, -0.100, 0.047), (side * 0.054, -0.090, 0.041)], 14)], 0.0038, modelled('brow', tuple(c * 0.7 for c in tint) if hair not in ('scarf', 'cap') else DARK), 8)
    smile = [(x, -0.0985 + 1.3 * x * x + 0.002, -0.058 + 6.5 * x * x) for x in np.linspace(-0.030, 0.030, 16)]
    if 'beard' not in worn:
        tube_mesh('smile', [smile], 0.0032, modelled('lips', tuple(c * f for c, f in zip(skin, (0.75, 0.42, 0.42)))), 8)
    turned('neck', [(0.044, -0.19), (0.042, -0.14), (0.044, -0.08)], flesh, 32)
    lump('shoulders', (0, 0.012, -0.285), (0.185, 0.105, 0.125), cloth)
    tube_mesh('collar', [[(0.052 * math.cos(t), 0.050 * math.sin(t) + 0.004, -0.172 + 0.012 * math.sin(t)) for t in np.linspace(0, 2 * np.pi, 33)[:-1]]], 0.010, modelled('collar', tuple(min(0.8, c * 1.5 + 0.04) for c in shirt)), 10, closed=True)

    above = lambda edge, back=0.55: lambda p: p[:, 2] + back * p[:, 1] > edge
    shell = head * 1.02
    if hair in ('short', 'bun', 'tail', 'long', 'bob'):
        lump('hair', (0, 0.003, 0.004), shell, strands, keep=above(0.30 if hair == 'short' else 0.24), thick=0.014)
    if hair == 'short':
        lump('quiff', (0.022, -0.062, 0.112), (0.062, 0.036, 0.027), strands, (0.2, 0.25, 0.2))
    if hair == 'bun':
        lump('bun', (0.0, 0.03, 0.155), (0.046, 0.046, 0.042), strands)
    if hair == 'tail':
        tube_mesh('tail', [curve([(0.05, 0.09, 0.09), (0.125, 0.11, 0.07), (0.155, 0.09, -0.03), (0.135, 0.06, -0.14)], 40)], np.interp(np.linspace(0, 1, 40), [0, 0.3, 0.8, 1], [0.016, 0.034, 0.026, 0.004])[None], strands, 16)
    if hair in ('long', 'bob'):
        low = -0.20 if hair == 'long' else -0.085
        for side in (-1, 1):
            tube_mesh('side hair', [curve([(side * 0.03, 0.0, 0.125), (side * 0.098, -0.018, 0.06), (side * 0.118, -0.008, -0.03), (side * 0.112, -0.012, low)], 40)], np.interp(np.linspace(0, 1, 40), [0, 0.4, 0.85, 1], [0.012, 0.030, 0.034, 0.012])[None], strands, 16)
        lump('back hair', (0, 0.055, low / 2 + 0.02), (0.122, 0.075, 0.12 - low / 2), strands)
    if hair == 'curls':
        for _ in range(150):
            way = rng.normal(size=3)
            way /= np.linalg.norm(way)
            if way[2] + 0.6 * way[1] > 0.20:
                lump('curl', way * head * 1.07, np.full(3, rng.uniform(0.017, 0.028)), strands)
    if hair == 'cap':
        lump('cap', (0, 0.003, 0.012), head * 1.05, strands, keep=above(0.30, 0.18), thick=0.008)
        lump('brim', (0, -0.120, 0.050), (0.078, 0.070, 0.009), strands, (0.20, 0, 0))
        lump('button', (0, 0.0, 0.150), (0.009, 0.009, 0.006), strands)
        for side in (-1, 1):
            lump('side', (side * 0.094, 0.030, 0.010), (0.014, 0.040, 0.034), modelled('hair', DARK))
    if hair == 'scarf':
        face = lambda p: ~((p[:, 1] < -0.35) & (p[:, 0] ** 2 / 0.50 + (p[:, 2] + 0.06) ** 2 / 0.62 < 1))
        lump('scarf', (0, 0.004, 0.0), head * (1.08, 1.06, 1.09), strands, keep=face, thick=0.012)
        for k in range(3):
            tube_mesh('fold', [[(0.098 * math.cos(t) * (1 - 0.08 * k), 0.088 * math.sin(t) - 0.006, -0.125 - 0.024 * k + 0.02 * math.sin(t + k) - 0.012 * math.cos(t)) for t in np.linspace(0, 2 * np.pi, 49)[:-1]]], 0.023, strands, 14, closed=True)
    if 'beard' in worn:
        chin = lambda p: (p[:, 2] < -0.32 + 0.5 * np.abs(p[:, 0]) ** 1.6) & (p[:, 1] < 0.3) & ((p[:, 0] / 0.36) ** 2 + ((p[:, 2] + 0.47) / 0.12) ** 2 > (p[:, 1] < 0))
        lump('beard', (0, -0.002, -0.006), head * 1.015, modelled('beard', tint if hair != 'cap' else DARK, 0.6), keep=chin, thick=0.012)
        tube_mesh('smile', [[(x * 0.8, y - 0.004, z + 0.004) for x, y, z in smile]], 0.0035, modelled('lips', tuple(c * f for c, f in zip(skin, (0.75, 0.42, 0.42)))), 8)
    if 'moustache' in worn or 'beard' in worn:
        tube_mesh('moustache', [curve([(-0.036, -0.094, -0.046), (-0.016, -0.106, -0.034), (0, -0.109, -0.038), (0.016, -0.106, -0.034), (0.036, -0.094, -0.046)], 30)], np.interp(np.linspace(-1, 1, 30), [-1, -0.4, 0, 0.4, 1], [0.002, 0.0085, 0.006, 0.0085, 0.002])[None], modelled('moustache', tint if hair != 'cap' else DARK, 0.6), 10)
    if 'glasses' in worn:
        frame = plain('glasses', (0.02, 0.012, 0.01), 0.25)
        rims = [[(side * 0.038 + 0.026 * math.cos(t), -0.1135 + 0.006 * math.cos(t) * side, 0.012 + 0.024 * math.sin(t)) for t in np.linspace(0, 2 * np.pi, 41)[:-1]] for side in (-1, 1)]
        tube_mesh('rims', rims, 0.0032, frame, 10, closed=True)
        tube_mesh('bridge', [[(-0.012, -0.1135, 0.016), (0, -0.118, 0.019), (0.012, -0.1135, 0.016)], [(0.064, -0.108, 0.016), (0.094, -0.06, 0.014), (0.104, 0.0, 0.012)], [(-0.064, -0.108, 0.016), (-0.094, -0.06, 0.014), (-0.104, 0.0, 0.012)]], 0.003, frame, 8)
    if 'headband' in worn or 'cap band' in worn:
        band = LIME if wall not in (LIME, MINT) else SNOW
        ring = [(0.099 * math.cos(t), 0.106 * math.sin(t), 0.062 + 0.018 * math.sin(t)) for t in np.linspace(0, 2 * np.pi, 61)[:-1]]
        tube_mesh('headband', [ring], 0.0115, modelled('headband', band, 0.9), 12, closed=True)

    backdrop = Material('wall')
    uneven = backdrop.noise(4, 5, 0.6)
    plaster = backdrop.done(backdrop.principled(color=backdrop.blend(uneven, wall, tuple(c * 0.78 for c in wall)), rough=0.9, normal=backdrop.bump(backdrop.noise(30, 5, 0.65), 0.004)))
    box('wall', (4, 0.05, 3), plaster, (0, 0.55, 0))
    dark((0.30, 0.29, 0.27), 0.45)
    lamp((-0.9, -0.9, 0.7), (0, 0, 0), 15, 0.6, (1.0, 0.90, 0.78))
    lamp((0.9, 0.15, 0.5), (0, 0, 0), 6, 0.4, (1.0, 0.80, 0.60))
    bpy.context.scene.camera = camera((0.10 * (-1) ** number, -1.35, 0.05), (0, 0, -0.018), 114, (0, -0.1, 0), 5.6)
