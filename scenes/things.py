"""What stands on and around a tennis court, in metres. The court lies at the origin, its length along y."""
import math

import bpy
import numpy as np
from mathutils import Vector

from build import Material, again, aim, box, glow, grid, joined, lamp, mesh, plain, tube_mesh, tubes

LENGTH, WIDTH, SINGLES, SERVICE = 23.77, 10.97, 8.23, 6.40
NET_HIGH, NET_MIDDLE = 1.07, 0.914


# Surfaces. Each returns colour, roughness and height of the ground, so that painted lines can lie on the same grain.

def hard(m, color=(0.055, 0.13, 0.24), wet=0.0, worn=0.5, cracks=0.0):
    """Acrylic paint with sand in it, rolled onto asphalt."""
    sand = m.noise(1500, 2, 0.7)
    grain = m.noise(420, 3, 0.65)
    patches = m.noise(0.7, 5, 0.6)
    tone = m.blend(m.step(patches, 0.35, 0.7, 0, 0.45), color, tuple(c * 0.66 + 0.012 for c in color))
    tone = m.blend(m.step(sand, 0.56, 0.72, 0, 0.5), tone, tuple(c * 1.7 + 0.03 for c in color))
    tone = m.blend(m.step(sand, 0.42, 0.30, 0, 0.5), tone, tuple(c * 0.35 for c in color))
    # Dust lies in the hollows, shoes leave dark strokes.
    dust = m.times(m.step(m.noise(2.6, 6, 0.7), 0.45, 0.75), m.step(grain, 0.35, 0.65))
    tone = m.blend(m.times(dust, 0.35 * worn), tone, (0.42, 0.39, 0.33))
    for turn, seed in ((0.5, 3.1), (-0.9, 7.7)):
        stroke = m.noise(1, 3, 0.6, m.position((26, 1.7, 1), turn + seed), 0.4)
        tone = m.blend(m.times(m.times(m.step(stroke, 0.66, 0.74), m.step(grain, 0.3, 0.55)), 0.55 * worn), tone, (0.012, 0.013, 0.016))
    rough = m.step(patches, 0.3, 0.7, 0.62, 0.8)
    height = m.add(m.times(grain, 0.7), m.times(sand, 0.5))
    if cracks:
        lines = m.node('TexVoronoi', {'Vector': m.node('Mapping', {'Vector': m.blend(0.08, m.position(), m.node('TexNoise', {'Vector': m.position(), 'Scale': 3.0, 'Detail': 8}, 1))}), 'Scale': 0.55},
                       feature='DISTANCE_TO_EDGE')
        gap = m.times(m.step(lines, 0.0045, 0.0015), m.step(m.noise(0.9, 2), 0.45, 0.55, 0, cracks))
        tone, height = m.blend(gap, tone, (0.012, 0.012, 0.012)), m.add(height, m.times(gap, -4))
    if wet:
        pool = m.step(m.noise(0.55, 4, 0.55), 0.72 - 0.32 * wet, 0.75 - 0.30 * wet)
        tone = m.blend(1.0, tone, m.step(pool, 0, 1, 0.62, 0.42), 'MULTIPLY')
        rough = m.step(pool, 0, 1, 0.34, 0.03)
        height = m.times(height, m.step(pool, 0, 0.9, 0.8, 0.0))
    return tone, rough, height, 0.0006


def clay(m, color=(0.42, 0.125, 0.052), wet=0.0, worn=0.5, brushed=0.35):
    """Crushed brick, brushed with a net, with the marks of shoes and balls."""
    crumbs = m.node('TexVoronoi', {'Vector': m.position(), 'Scale': 520.0}, 1)
    fine = m.noise(900, 3, 0.7)
    patches = m.noise(0.8, 6, 0.62)
    tone = m.blend(m.step(patches, 0.3, 0.7, 0, 0.6), color, tuple(c * 0.68 for c in color))
    tone = m.blend(0.32, tone, m.blend(0.8, m.blend(1.0, crumbs, color, 'MULTIPLY'), color), 'MIX')
    tone = m.blend(m.step(fine, 0.62, 0.75, 0, 0.35), tone, (0.72, 0.36, 0.20))
    brush = m.noise(1, 4, 0.7, m.position((170, 1.3, 1), 0.22), 0.25)
    slide = m.step(m.noise(1, 3, 0.5, m.position((9, 1.1, 1), 1.1), 0.6), 0.6, 0.72)
    tone = m.blend(m.times(slide, 0.35 * worn), tone, tuple(c * 0.55 for c in color))
    height = m.add(m.add(m.times(fine, 0.6), m.times(m.noise(190, 4, 0.75), 1.3)), m.times(brush, 2.2 * brushed))
    height = m.add(height, m.add(m.times(slide, -1.6 * worn), m.times(m.noise(9, 4, 0.6), 3.0 * worn)))
    rough = 0.95
    if wet:
        tone, rough = m.blend(1.0, tone, 0.5, 'MULTIPLY'), m.step(patches, 0.5, 0.6, 0.75, 0.3)
    return tone, rough, height, 0.0016


def carpet(m, color=(0.05, 0.17, 0.09), **_):
    """The short pile of an indoor court."""
    pile = m.noise(1100, 2, 0.8)
    tone = m.blend(m.step(pile, 0.3, 0.7), tuple(c * 0.45 for c in color), tuple(c * 1.5 for c in color))
    tone = m.blend(m.step(m.noise(1.2, 5), 0.45, 0.7, 0, 0.35), tone, tuple(c * 0.7 + 0.02 for c in color))
    return tone, 0.9, pile, 0.0012


def grass_ground(m, color=(0.035, 0.075, 0.012), **_):
    tone = m.blend(m.step(m.noise(60, 5, 0.7), 0.35, 0.65), (0.05, 0.035, 0.015), color)
    return tone, 1.0, m.noise(200, 4, 0.7), 0.004


def court_lines():
    """Middle, width and length of every painted strip."""
    half, side, single, wide = LENGTH / 2, WIDTH / 2, SINGLES / 2, 0.05
    strips = []
    for end in (-1, 1):
        strips += [((0, end * (half - 0.05)), WIDTH, 0.10), ((0, end * SERVICE), SINGLES, wide), ((0, end * (half - 0.15)), wide, 0.10),
                   ((end * (side - wide / 2), 0), wide, LENGTH), ((end * (single - wide / 2), 0), wide, LENGTH)]
    return strips + [((0, 0), wide, 2 * SERVICE)]


def court(surface, inner=None, outer=None, around=(5.5, 7.5), paint=(0.78, 0.78, 0.74), rubbed=0.5, lines=True, **how):
    """The ground with its lines. `inner` and `outer` are the colours within the lines and around them."""
    def ground(color, painted=False):
        m = Material('ground')
        tone, rough, height, deep = surface(m, **({'color': color} if color else {}), **how)
        if painted:
            # The strip is a little too wide, its edge wavers, and feet have rubbed some of the paint away.
            across = m.node('SeparateXYZ', {0: m.node('UVMap')}, 0)
            waver = m.times(m.add(m.noise(90, 4, 0.7), -0.5), 0.14)
            edge = m.step(m.add(across, waver), 0.90, 0.86)
            rub = m.step(m.add(m.times(m.noise(5, 6, 0.75), 0.8), m.times(m.noise(350, 2), 0.3)), 0.66 - 0.16 * rubbed, 0.78 - 0.12 * rubbed, 1, 0.25)
            dirty = m.blend(m.step(m.noise(14, 6, 0.7), 0.35, 0.75, 0, 0.5 * rubbed + 0.1), paint, m.blend(0.5, tone, paint, 'MULTIPLY'))
            amount = m.times(edge, rub)
            tone = m.blend(amount, tone, m.blend(0.10, dirty, tone))
            height = m.add(height, m.times(amount, 0.5))
        return m.done(m.principled(color=tone, rough=rough, normal=m.bump(height, deep), specular=0.35))

    def sheet(name, size, material, z=0.0):
        x, y = size[0] / 2, size[1] / 2
        return mesh(name, [(-x, -y, z), (x, -y, z), (x, y, z), (-x, y, z)], [(0, 1, 2, 3)], material=material)

    within = ground(inner)
    sheet('around', (WIDTH + 2 * around[0], LENGTH + 2 * around[1]), ground(outer) if outer else within)
    if outer:
        sheet('court', (WIDTH, LENGTH), within, 0.0004)
    if not lines:
        return
    # Each strip is two halves, so that the texture runs from 0 along its middle to 1 at both edges.
    points, uv = [], []
    for index, ((x, y), wide, long) in enumerate(court_lines()):
        across, along = np.array([(wide / 2 * 1.12, 0, 0), (0, long / 2, 0)] if wide < long else [(0, long / 2 * 1.12, 0), (wide / 2, 0, 0)])
        middle = np.array([x, y, 0.0008 + index * 0.00002])
        for side in (-1, 1):
            points += [middle - along, middle - along + side * across, middle + along + side * across, middle + along]
            uv += [(0, 0), (1, 0), (1, 0), (0, 0)]
    mesh('lines', points, np.arange(len(points)).reshape(-1, 4), material=ground(inner, painted=True), uv=uv)


def grit(middle, reach, count, size, material, seed=1, rise=0.0):
    """Loose crumbs on the ground around a place."""
    rng = np.random.default_rng(seed)
    shape = np.array([(1, 0, 0), (-1, 0, 0), (0, 1, 0), (0, -1, 0), (0, 0, 1), (0, 0, -1)], float)
    sides = np.array([(0, 2, 4), (2, 1, 4), (1, 3, 4), (3, 0, 4), (2, 0, 5), (1, 2, 5), (3, 1, 5), (0, 3, 5)])
    far = reach * rng.random(count) ** 0.7
    angle = rng.uniform(0, 2 * np.pi, count)
    big = size * rng.lognormal(0, 0.45, count)
    at = np.stack([middle[0] + far * np.cos(angle), middle[1] + far * np.sin(angle), rise + big * 0.3], 1)
    rough = shape[None] * rng.uniform(0.5, 1.2, (count, 6, 1)) + rng.normal(0, 0.18, (count, 6, 3))
    points = at[:, None] + rough * big[:, None, None]
    faces = np.arange(count)[:, None, None] * 6 + sides[None]
    return mesh('grit', points.reshape(-1, 3), faces.reshape(-1, 3), material=material)


def grass(middle, reach, count, high=0.012, seed=1, striped=True):
    """Mown blades around a place; the white lines are painted on the blades themselves."""
    rng = np.random.default_rng(seed)
    x, y = middle[0] + rng.uniform(-1, 1, count) * reach[0], middle[1] + rng.uniform(-1, 1, count) * reach[1]
    lean = rng.normal(0, 0.45, (count, 2)) + np.stack([np.zeros(count), np.where((x // 0.9) % 2 == 0, 0.5, -0.5) * striped], 1)
    tall, wide = high * rng.uniform(0.6, 1.3, count), 0.0011 * rng.uniform(0.7, 1.4, count)
    way = rng.uniform(0, np.pi, count)
    side = np.stack([np.cos(way), np.sin(way), np.zeros(count)], 1) * wide[:, None]
    rows = []
    for part, thin in ((0, 1.0), (0.5, 0.85), (1.0, 0.25)):
        here = np.stack([x + lean[:, 0] * tall * part ** 1.6, y + lean[:, 1] * tall * part ** 1.6, tall * (part - 0.12 * part ** 2)], 1)
        rows += [here - side * thin, here + side * thin]
    points = np.stack(rows, 1)
    faces = np.arange(count)[:, None, None] * 6 + np.array([(0, 1, 3, 2), (2, 3, 5, 4)])[None]
    m = Material('grass')
    spot = m.node('NewGeometry', output='Random Per Island')
    tone = m.blend(spot, (0.035, 0.10, 0.012), (0.14, 0.21, 0.035))
    tone = m.blend(m.step(spot, 0.93, 0.95), tone, (0.36, 0.29, 0.12))
    tone = m.blend(m.step(m.noise(1.4, 4, 0.6), 0.5, 0.72, 0, 0.5), tone, (0.24, 0.21, 0.08))
    axes = m.node('SeparateXYZ', {0: m.position()}, 0), m.node('SeparateXYZ', {0: m.position()}, 1)
    painted = None
    for (cx, cy), w, h in court_lines():
        if abs(cx - middle[0]) > w / 2 + reach[0] or abs(cy - middle[1]) > h / 2 + reach[1]:
            continue
        inside = m.times(m.step(m.maths('ABSOLUTE', m.add(axes[0], -cx)), w / 2 + 0.006, w / 2 - 0.006),
                         m.step(m.maths('ABSOLUTE', m.add(axes[1], -cy)), h / 2 + 0.006, h / 2 - 0.006))
        painted = inside if painted is None else m.maths('MAXIMUM', painted, inside)
    if painted is not None:
        tone = m.blend(m.times(painted, m.step(spot, 0.1, 0.3, 0.35, 0.9)), tone, (0.80, 0.80, 0.74))
    leaf = m.mix(0.3, m.principled(color=tone, rough=0.45, specular=0.3), m.node('BsdfTranslucent', {'Color': tone}))
    return mesh('grass', points.reshape(-1, 3), faces.reshape(-1, 4), material=m.done(leaf))


def cloth_material(name, color, weave=2200, rough=0.9, sheen=0.3):
    m = Material(name)
    threads = m.noise(weave, 2, 0.6, m.own_position())
    dirt = m.step(m.noise(9, 5, 0.7, m.own_position()), 0.4, 0.75, 0, 0.3)
    tone = m.blend(dirt, m.blend(threads, tuple(c * 0.75 for c in color), color), tuple(c * 0.6 + 0.01 for c in color))
    return m.done(m.principled(color=tone, rough=rough, sheen=sheen, normal=m.bump(threads, 0.0003)))


def net(near=None, cord=0.0014):
    """Net, head band, strap and posts. `near` (x from, x to) makes the mesh finer where the camera is close."""
    half = WIDTH / 2 + 0.914
    top = lambda x: NET_MIDDLE + (NET_HIGH - NET_MIDDLE) * (np.abs(x) / half) ** 1.7
    sway = lambda x, z: 0.012 * np.sin(x * 1.3) * z + 0.0025 * np.sin(x * 23 + z * 31)
    black = cloth_material('cord', (0.012, 0.012, 0.013), 3000, 0.8)
    xs = np.arange(-half, half, 0.045)
    levels = np.linspace(0.02, 1, 21)
    grid_x = np.broadcast_to(xs[:, None], (len(xs), 21))
    grid_z = top(grid_x) * levels[None]
    rng = np.random.default_rng(4)
    jitter = rng.normal(0, 0.0018, (2, len(xs), 21))
    points = np.stack([grid_x + jitter[0], sway(grid_x, grid_z), grid_z + jitter[1]], 2)
    sides = 8 if near else 4
    upright, across = tubes(points, cord, sides), tubes(points.transpose(1, 0, 2), cord, sides)
    parts = [mesh('net', np.concatenate([upright[0], across[0]]), np.concatenate([upright[1], across[1] + len(upright[0])]), material=black, smooth=True)]
    if near:
        knots = points[(points[:, :, 0] > near[0]) & (points[:, :, 0] < near[1])]
        lumps = np.stack([knots + (0, 0, -0.003), knots - (0, 0.0008, 0), knots + (0, 0, 0.003)], 1)
        parts.append(tube_mesh('knots', lumps, np.array([[0.0012, 0.0029, 0.0012]]), black, 8))
    # The band is canvas folded over a steel cable, stitched along its lower edge.
    x = np.linspace(-half, half, 1400)
    fold = [(-0.0075, -0.052), (-0.0068, -0.026), (-0.0072, -0.008), (-0.004, 0.0015), (0, 0.004), (0.004, 0.0015), (0.0072, -0.008), (0.0068, -0.026), (0.0075, -0.052)]
    ripple = 0.0012 * np.sin(x * 41) + 0.0009 * np.sin(x * 97 + 1)
    rows = [np.stack([x, sway(x, top(x)) + y + ripple * (-z * 18) * (1 if y > 0 else -1), top(x) + z + 0.3 * ripple], 1) for y, z in fold]
    points = np.stack(rows, 1)
    canvas = cloth_material('band', (0.74, 0.73, 0.68), 2600, 0.85)
    parts.append(mesh('band', points.reshape(-1, 3), grid(len(x), len(fold)), material=canvas, smooth=True))
    stitches = np.arange(-half, half, 0.005)
    for side in (-1, 1):
        seam = np.stack([np.stack([stitches + s * 0.0033, sway(stitches, top(stitches)) + side * 0.0079, top(stitches) - 0.046], 1) for s in (0, 0.5, 1)], 1)
        parts.append(tube_mesh('stitches', seam, 0.0004, canvas, 5))
    parts.append(box('strap', (0.05, 0.004, NET_MIDDLE), canvas, (0, 0.008, NET_MIDDLE / 2)))
    parts.append(box('strap', (0.05, 0.004, NET_MIDDLE), canvas, (0, -0.009, NET_MIDDLE / 2)))
    metal = plain('post', (0.018, 0.05, 0.035), 0.35, metal=0.2)
    for side in (-1, 1):
        parts.append(tube_mesh('post', [[(side * (half + 0.04), 0, -0.05), (side * (half + 0.04), 0, 0.6), (side * (half + 0.04), 0, NET_HIGH + 0.02)]], 0.038, metal, 24))
    return parts


def chain_link(wide, high, wire=0.0016, gap=0.05):
    """A fence panel standing along x from 0, woven of zigzag wires, between two rails."""
    steps = int(high / gap * 2)
    z = np.arange(steps + 1) * gap / 2
    columns = np.arange(0, wide, gap / 2)
    zig = np.where(np.arange(steps + 1) % 2 == 0, 0, gap / 2)
    lines = []
    for index, x in enumerate(columns):
        way = 1 if index % 2 == 0 else -1
        lines.append(np.stack([x + zig * way + (gap / 2 if way < 0 else 0), np.where(np.arange(steps + 1) % 2 == 0, wire, -wire), z], 1))
    metal = plain('wire', (0.30, 0.33, 0.32), 0.45, metal=0.85)
    panel = tube_mesh('wires', lines, wire, metal, 5)
    rail = tube_mesh('rails', [[(0, 0, h), (wide / 2, 0, h), (wide, 0, h)] for h in (0.03, high)], 0.02, metal, 12)
    post = tube_mesh('post', [[(0, 0, 0), (0, 0, high / 2), (0, 0, high + 0.05)]], 0.03, metal, 14)
    return joined('fence', [panel, rail, post])


def windscreen(wide, high, color=(0.012, 0.055, 0.035), at=(0, 0, 0), turn=0.0, seed=1):
    """The cloth that hangs on the fence behind a court, pulled tight at its eyelets."""
    rng = np.random.default_rng(seed)
    columns, rows = int(wide / 0.05), int(high / 0.08)
    x, z = np.meshgrid(np.linspace(0, wide, columns), np.linspace(0, high, rows), indexing='ij')
    y = 0.018 * np.sin(x * 2 * np.pi / 0.5) * np.exp(-np.minimum(z, high - z) * 3) + 0.02 * np.sin(x * 1.9 + z * 1.4 + rng.uniform(0, 6)) * np.sin(z * np.pi / high)
    m = Material('windscreen')
    weave = m.noise(600, 2, 0.6, m.own_position())
    tone = m.blend(m.step(m.noise(0.9, 6, 0.7, m.own_position((1, 1, 0.3))), 0.4, 0.7, 0, 0.4), color, tuple(c * 1.5 + 0.03 for c in color))
    cloth = m.mix(0.25, m.principled(color=tone, rough=0.8, normal=m.bump(weave, 0.0005)), m.node('BsdfTranslucent', {'Color': tone}))
    sheet = mesh('windscreen', np.stack([x, y, z], 2).reshape(-1, 3), grid(columns, rows), material=m.done(cloth), smooth=True)
    sheet.location, sheet.rotation_euler = at, (0, 0, turn)
    return sheet


def racket(paint=(0.012, 0.012, 0.013), accent=(0.72, 0.90, 0.0), string=(0.80, 0.80, 0.74), grip=(0.02, 0.02, 0.022)):
    """68.5 cm, strung 16 by 19. It lies flat with its butt at the origin and its head along +y."""
    parts = []
    middle, a, b = 0.515, 0.1245, 0.160
    lacquer = Material('lacquer')
    scratches = lacquer.noise(1, 4, 0.7, lacquer.own_position((900, 40, 900)))
    where = lacquer.node('SeparateXYZ', {0: lacquer.own_position()}, 1)
    striped = lacquer.maths('MAXIMUM', lacquer.times(lacquer.step(where, 0.60, 0.601), lacquer.step(where, 0.636, 0.635)),
                            lacquer.times(lacquer.step(where, 0.30, 0.301), lacquer.step(where, 0.316, 0.315)))
    tone = lacquer.blend(striped, paint, accent)
    tone = lacquer.blend(lacquer.step(scratches, 0.70, 0.76, 0, 0.6), tone, (0.35, 0.35, 0.34))
    frame = lacquer.done(lacquer.principled(color=tone, rough=lacquer.step(scratches, 0.4, 0.7, 0.24, 0.42), coat=0.25))
    # Head: an oval whose section is deeper than wide.
    t = np.linspace(0, 2 * np.pi, 181)[:-1]
    oval = np.stack([(a + 0.004) * np.cos(t) * (1 + 0.03 * np.sin(t)), middle + (b + 0.004) * np.sin(t), np.zeros_like(t)], 1)
    section = np.linspace(0, 2 * np.pi, 17)[:-1]
    outward = np.stack([np.cos(t) / a, np.sin(t) / b, np.zeros_like(t)], 1)
    outward /= np.linalg.norm(outward, axis=1, keepdims=True)
    wide = 0.0052 * np.sign(np.cos(section)) * np.abs(np.cos(section)) ** 0.8
    deep = 0.0115 * np.sign(np.sin(section)) * np.abs(np.sin(section)) ** 0.8
    ring = oval[:, None] + outward[:, None] * wide[None, :, None] + np.array([0, 0, 1.0]) * deep[None, :, None]
    parts.append(mesh('head', ring.reshape(-1, 3), grid(180, 16, ring=True, loop=True), material=frame, smooth=True))
    for side in (-1, 1):
        s = np.linspace(0, 1, 40)[:, None]
        start, pull, end = np.array([side * 0.092, 0.405, 0]), np.array([side * 0.045, 0.315, 0]), np.array([side * 0.0095, 0.215, 0])
        arm = (1 - s) ** 2 * start + 2 * s * (1 - s) * pull + s ** 2 * end
        piece = tube_mesh('throat', [arm], np.linspace(0.0098, 0.0105, 40)[None], frame, 14)
        parts.append(piece)
    parts.append(tube_mesh('shaft', [[(0, 0.235, 0), (0, 0.21, 0), (0, 0.17, 0)]], 0.0145, frame, 8))
    # Strings go over and under each other.
    strings = Material('string')
    gut = strings.done(strings.principled(color=string, rough=0.32, subsurface=0.05))
    across, down = np.linspace(-0.088, 0.088, 16), np.linspace(middle - 0.128, middle + 0.132, 19)
    weave = 0.0009
    mains, crosses = [], []
    for k, x in enumerate(across):
        reach = b * math.sqrt(max(0, 1 - (x / a) ** 2))
        y = np.linspace(middle - reach, middle + reach, 160)
        mains.append(np.stack([np.full(160, x), y, weave * np.cos(np.pi * ((y - down[0]) / (down[1] - down[0]) + k))], 1))
    for k, y in enumerate(down):
        reach = a * math.sqrt(max(0, 1 - ((y - middle) / b) ** 2))
        x = np.linspace(-reach, reach, 160)
        crosses.append(np.stack([x, np.full(160, y), -weave * np.cos(np.pi * ((x - across[0]) / (across[1] - across[0]) + k))], 1))
    parts.append(tube_mesh('strings', mains + crosses, 0.00066, gut, 8))
    # The grip: an eight-sided handle under a tape wound around it.
    tape = Material('tape')
    dots = tape.node('TexVoronoi', {'Vector': tape.own_position(), 'Scale': 420.0})
    dirt = tape.noise(60, 4, 0.6, tape.own_position())
    wrap = tape.done(tape.principled(color=tape.blend(dirt, grip, tuple(c * 0.8 + 0.02 for c in grip)), rough=0.75, normal=tape.bump(dots, 0.0004)))
    y = np.linspace(0, 0.19, 420)
    turns = (y / 0.021) % 1
    corner = np.linspace(0, 2 * np.pi, 65)[:-1]
    eight = 1 / np.cos((corner + np.pi / 8) % (np.pi / 4) - np.pi / 8) ** 0.85
    shift = (turns[:, None] + corner[None] / (2 * np.pi)) % 1
    thick = 0.0146 + 0.0010 * shift ** 0.3 + 0.002 * np.exp(-(y / 0.008) ** 2)[:, None]
    ring = np.stack([thick * eight * np.cos(corner) * 1.08, np.broadcast_to(y[:, None], thick.shape), thick * eight * np.sin(corner) * 0.94], 2)
    parts.append(mesh('grip', ring.reshape(-1, 3), grid(420, 64, ring=True), material=wrap, smooth=True))
    parts.append(tube_mesh('butt', [[(0, -0.002, 0), (0, 0.0, 0), (0, 0.004, 0)]], np.array([[0.0, 0.0165, 0.0168]]), wrap, 8))
    rubber = plain('collar', (0.01, 0.01, 0.01), 0.5)
    parts.append(tube_mesh('collar', [[(0, 0.178, 0), (0, 0.19, 0), (0, 0.2, 0)]], np.array([[0.0178, 0.018, 0.0165]]), rubber, 24))
    return joined('racket', parts)


def turned(name, profile, material, sides=64):
    """A body as from a lathe: `profile` runs from bottom to top as radius and height."""
    profile = np.asarray(profile, float)
    angle = np.linspace(0, 2 * np.pi, sides + 1)[:-1]
    points = np.stack([profile[:, None, 0] * np.cos(angle), profile[:, None, 0] * np.sin(angle), np.broadcast_to(profile[:, None, 1], (len(profile), sides))], 2)
    return mesh(name, points.reshape(-1, 3), grid(len(profile), sides, ring=True), material=material, smooth=True)


def curve(points, steps=60):
    """A smooth line through the given points."""
    points = np.asarray(points, float)
    padded = np.concatenate([2 * points[:1] - points[1:2], points, 2 * points[-1:] - points[-2:-1]])
    t = np.linspace(0, len(points) - 1 - 1e-9, steps)
    k, f = t.astype(int), (t % 1)[:, None]
    a, b, c, d = (padded[k + n] for n in range(4))
    return 0.5 * (2 * b + (c - a) * f + (2 * a - 5 * b + 4 * c - d) * f ** 2 + (3 * b - a - 3 * c + d) * f ** 3)


def cup(high=0.42):
    """A silver cup on a dark foot."""
    silver = Material('silver')
    smudge = silver.noise(30, 5, 0.6, silver.own_position())
    metal = silver.done(silver.principled(color=(0.78, 0.77, 0.74), metal=1.0, rough=silver.step(smudge, 0.35, 0.7, 0.10, 0.26)))
    stone = plain('stone', (0.012, 0.012, 0.013), 0.25)
    s = high / 0.42
    foot = turned('foot', [(0, 0), (0.070, 0), (0.072, 0.003), (0.072, 0.058), (0.070, 0.062), (0, 0.062)], stone)
    bowl = turned('bowl', curve([(0.0, 0.062), (0.05, 0.063), (0.052, 0.072), (0.022, 0.092), (0.013, 0.125), (0.020, 0.145), (0.014, 0.160), (0.030, 0.178), (0.066, 0.215),
                                 (0.082, 0.270), (0.086, 0.330), (0.092, 0.385), (0.101, 0.412), (0.103, 0.418), (0.098, 0.417), (0.086, 0.385), (0.080, 0.320), (0.070, 0.24), (0, 0.20)], 220), metal, 96)
    plate = box('plate', (0.05, 0.002, 0.026), metal, (0, -0.0725, 0.03))
    handles = tube_mesh('handles', [curve([(k * 0.082, 0, 0.255), (k * 0.125, 0, 0.262), (k * 0.152, 0, 0.318), (k * 0.140, 0, 0.372), (k * 0.108, 0, 0.380), (k * 0.092, 0, 0.372)], 60) for k in (-1, 1)],
                        np.interp(np.linspace(0, 1, 60), [0, 0.3, 0.7, 1], [0.0075, 0.0055, 0.0055, 0.0045])[None], metal, 14)
    trophy = joined('cup', [foot, bowl, plate, handles])
    trophy.scale = (s, s, s)
    return trophy


def heap(count, low, high, radius=0.0335, seed=1, rounds=700):
    """Where balls come to rest when they are poured between the corners `low` and `high` (open at the top)."""
    rng = np.random.default_rng(seed)
    low, high = np.asarray(low, float) + radius, np.asarray(high, float) - radius
    at = rng.uniform(low, high + (0, 0, (high - low)[2]), (count, 3))
    for step in range(rounds):
        at[:, 2] -= 0.0035 * (1 - step / rounds)
        for _ in range(3):
            gap = at[:, None] - at[None]
            far = np.linalg.norm(gap, axis=2) + np.eye(count)
            push = np.clip(2 * radius - far, 0, None) * (1 - np.eye(count))
            at += 0.5 * (gap / far[:, :, None] * push[:, :, None]).sum(1)
            at[:, :2] = np.clip(at[:, :2], low[:2], high[:2])
            at[:, 2] = np.maximum(at[:, 2], low[2])
    return at


def basket(balls, count=88, at=(0, 0), high=0.62, seed=1):
    """A coach's wire basket on its legs, full of balls."""
    rng = np.random.default_rng(seed)
    wire = plain('basket', (0.035, 0.036, 0.038), 0.35, metal=0.6)
    w, floor, top = 0.135, high - 0.27, high
    rods = []
    for k in np.linspace(-w, w, 8):
        for side in (-1, 1):
            rods += [[(k, side * w, floor), (k, side * w, (floor + top) / 2), (k, side * w, top)], [(side * w, k, floor), (side * w, k, (floor + top) / 2), (side * w, k, top)]]
        rods += [[(k, -w, floor), (k, 0, floor), (k, w, floor)], [(-w, k, floor), (0, k, floor), (w, k, floor)]]
    for z in np.linspace(floor, top, 5):
        for side in (-1, 1):
            rods += [[(-w, side * w, z), (0, side * w, z), (w, side * w, z)], [(side * w, -w, z), (side * w, 0, z), (side * w, w, z)]]
    frame = [[(a * w, b * w, top + 0.0), (a * w, b * w, top / 2), (a * (w + 0.05), b * (w + 0.02), 0)] for a in (-1, 1) for b in (-1, 1)]
    frame += [[(-w, b * w, top), (0, b * w, top), (w, b * w, top)] for b in (-1, 1)] + [[(a * w, -w, top), (a * w, 0, top), (a * w, w, top)] for a in (-1, 1)]
    whole = joined('basket', [tube_mesh('rods', rods, 0.0019, wire, 8), tube_mesh('frame', frame, 0.0058, wire, 12)])
    whole.location = (*at, 0)
    for x, y, z in heap(count, (-w, -w, floor), (w, w, top + 0.05), seed=seed):
        again(balls[int(rng.integers(0, len(balls)))], (at[0] + x, at[1] + y, z), rng.uniform(0, 6.3, 3))
    return whole


def terry(name, color):
    m = Material(name)
    loops = m.node('TexVoronoi', {'Vector': m.own_position(), 'Scale': 620.0})
    tone = m.blend(m.step(loops, 0.2, 0.7, 0, 0.5), color, tuple(c * 0.45 for c in color))
    return m.done(m.principled(color=tone, rough=1.0, sheen=0.6, normal=m.bump(loops, -0.0018)))


def wristband(color=(0.012, 0.012, 0.013), stripe=(0.66, 0.80, 0.02)):
    """A sweat band standing on its edge."""
    ridge = lambda r, low, high: curve([(r - 0.004, low), (r + 0.001, low + 0.002), (r + 0.002, (low + high) / 2), (r + 0.001, high - 0.002), (r - 0.004, high)], 24)
    inner = [(0.028, 0.079), (0.0275, 0.04), (0.028, 0.001)]
    cloth, lime = terry('terry', color), terry('terry stripe', stripe)
    return joined('wristband', [turned('band', np.concatenate([ridge(0.034, 0, 0.08), inner]), cloth), turned('stripe', ridge(0.0349, 0.052, 0.064), lime)])


def cone(color=(0.86, 0.17, 0.02)):
    plastic = plain('cone', color, 0.45, subsurface=0.1)
    return turned('cone', curve([(0.098, 0.0), (0.097, 0.004), (0.070, 0.028), (0.045, 0.050), (0.028, 0.056), (0.025, 0.052), (0.04, 0.044), (0.066, 0.023), (0.09, 0.001)], 50), plastic)


def bag(color=(0.012, 0.013, 0.015), accent=(0.66, 0.80, 0.01), seed=2):
    """A bag for two rackets, 78 cm long, lying along x: padded cloth with piping, a zip and two handles."""
    rng = np.random.default_rng(seed)
    long, around = 180, 120
    s, a = np.linspace(0, 1, long), np.linspace(0, 2 * np.pi, around + 1)[:-1]
    wide = np.interp(s, [0, 0.03, 0.12, 0.6, 0.86, 0.97, 1], [0.055, 0.085, 0.11, 0.165, 0.165, 0.13, 0.09])
    deep = np.interp(s, [0, 0.03, 0.12, 0.6, 0.86, 0.97, 1], [0.040, 0.062, 0.085, 0.115, 0.115, 0.09, 0.06])
    round_ = lambda v: np.sign(v) * np.abs(v) ** 0.62
    x = np.broadcast_to((s[:, None] - 0.5) * 0.78, (long, around))
    crease = sum(np.sin(x * rng.uniform(8, 45) + np.cos(a) * rng.uniform(-5, 5) + np.sin(a) * rng.uniform(-5, 5) + rng.uniform(0, 6)) * rng.uniform(0.2, 1) for _ in range(16)) / 5
    swell = 1 + 0.035 * crease
    y, z = wide[:, None] * round_(np.cos(a)) * swell, deep[:, None] * round_(np.sin(a)) * swell
    z = np.maximum(z, -deep.max() * 0.93) + deep.max() * 0.93
    points = np.concatenate([np.stack([x, y, z], 2).reshape(-1, 3), [(-0.392, 0, z[0].mean()), (0.392, 0, z[-1].mean())]])
    m = Material('bag')
    at = m.node('SeparateXYZ', {0: m.own_position()}, 0)
    weave = m.noise(1500, 2, 0.6, m.own_position())
    panel = m.times(m.step(at, 0.10, 0.101), m.step(at, 0.155, 0.154))
    dust = m.step(m.noise(12, 6, 0.7, m.own_position()), 0.45, 0.8, 0, 0.25)
    tone = m.blend(dust, m.blend(panel, color, accent), (0.25, 0.22, 0.18))
    cloth = m.done(m.principled(color=tone, rough=0.62, sheen=0.3, normal=m.bump(weave, 0.0005)))
    parts = [mesh('bag', points, grid(long, around, ring=True), material=cloth, smooth=True)]
    ends = []
    for row, tip in ((0, long * around), (long - 1, long * around + 1)):
        ends += [(row * around + k, row * around + (k + 1) % around, tip) for k in range(around)]
    parts.append(mesh('bag ends', points, ends, material=cloth, smooth=True))
    edge = [np.stack([x[:, k], y[:, k] * 1.01, z[:, k] + 0.001], 1)[6:-6] for k in (10, 50)]
    parts.append(tube_mesh('piping', edge, 0.0028, plain('piping', accent, 0.5), 8))
    teeth = plain('zip', (0.05, 0.05, 0.05), 0.35, metal=0.8)
    parts.append(tube_mesh('zip', [np.stack([x[:, 22], y[:, 22], z[:, 22] + 0.0015], 1)[12:-12]], 0.003, teeth, 8))
    strap = plain('strap', (0.02, 0.02, 0.022), 0.8)
    top = z.max()
    parts.append(tube_mesh('handles', [curve([(-0.09, k * 0.05, top - 0.01), (-0.06, k * 0.075, top + 0.05), (0.03, k * 0.08, top + 0.075), (0.12, k * 0.075, top + 0.05), (0.15, k * 0.05, top - 0.01)], 50) for k in (-1, 1)], 0.0085, strap, 10))
    return joined('bag', parts)


def bench(color=(0.36, 0.20, 0.09), long=1.6):
    """Wooden slats on a steel frame, the seat 45 cm high, along x."""
    wood = Material('wood')
    rings = wood.noise(1, 6, 0.7, wood.own_position((2.2, 46, 46)), 0.8)
    tone = wood.blend(rings, tuple(c * 0.45 for c in color), color)
    tone = wood.blend(wood.step(wood.noise(6, 6, 0.7, wood.own_position()), 0.5, 0.75, 0, 0.5), tone, (0.42, 0.37, 0.30))
    slat = wood.done(wood.principled(color=tone, rough=0.6, normal=wood.bump(rings, 0.0012)))
    steel = plain('bench frame', (0.02, 0.022, 0.024), 0.4, metal=0.4)
    parts = [box('slat', (long, 0.085, 0.028), slat, (0, y, 0.45), bevel=0.004) for y in (-0.15, -0.05, 0.05, 0.15)]
    parts += [box('slat', (long, 0.022, 0.085), slat, (0, 0.235 + 0.03 * k, 0.58 + 0.11 * k), (-0.25, 0, 0), bevel=0.004) for k in (0, 1, 2)]
    for x in (-long / 2 + 0.18, long / 2 - 0.18):
        parts.append(tube_mesh('leg', [[(x, -0.18, 0), (x, -0.18, 0.21), (x, -0.18, 0.42)], [(x, 0.2, 0), (x, 0.2, 0.21), (x, 0.2, 0.42)],
                                       [(x, -0.19, 0.425), (x, 0, 0.425), (x, 0.22, 0.425)], [(x, 0.215, 0.42), (x, 0.26, 0.63), (x, 0.315, 0.86)]], 0.016, steel, 12))
    return joined('bench', parts)


def towel(over, size=(0.5, 0.9), drop=0.15, at=(0, 0), turn=0.0, color=(0.78, 0.77, 0.72), stripe=(0.72, 0.86, 0.02), frames=80, seed=1):
    """A terry towel let fall onto the things in `over`."""
    columns, rows = 44, int(44 * size[1] / size[0])
    x, y = np.meshgrid(np.linspace(-0.5, 0.5, columns) * size[0], np.linspace(-0.5, 0.5, rows) * size[1], indexing='ij')
    z = 0.05 * np.sin(x * 9 + seed) * np.sin(y * 6 + seed * 2) + 0.03 * np.cos(x * 17 - y * 11 + seed)
    m = Material('towel')
    loops = m.node('TexVoronoi', {'Vector': m.node('UVMap'), 'Scale': 420.0})
    along = m.node('SeparateXYZ', {0: m.node('UVMap')}, 1)
    band = m.times(m.step(along, size[1] * 0.86, size[1] * 0.862), m.step(along, size[1] * 0.922, size[1] * 0.92))
    tone = m.blend(band, color, stripe)
    tone = m.blend(m.step(loops, 0.2, 0.7, 0, 0.45), tone, m.blend(1.0, tone, 0.5, 'MULTIPLY'))
    terry = m.done(m.principled(color=tone, rough=1.0, sheen=0.5, normal=m.bump(loops, -0.0022)))
    uv = np.stack([x + size[0] / 2, y + size[1] / 2], 2).reshape(-1, 2)
    sheet = mesh('towel', np.stack([x, y, z], 2).reshape(-1, 3), grid(columns, rows), material=terry, smooth=True, uv=uv)
    sheet.location, sheet.rotation_euler = (*at, drop), (0, 0, turn)
    for thing in over:
        thing.modifiers.new('stop', 'COLLISION')
        thing.collision.thickness_outer = 0.006
    fall = sheet.modifiers.new('fall', 'CLOTH')
    fall.settings.quality, fall.settings.mass = 4, 0.4
    fall.settings.tension_stiffness = fall.settings.compression_stiffness = 6
    fall.settings.bending_stiffness = 0.05
    fall.collision_settings.distance_min = 0.006
    thick = sheet.modifiers.new('thick', 'SOLIDIFY')
    thick.thickness = 0.005
    smooth = sheet.modifiers.new('smooth', 'SUBSURF')
    smooth.levels = smooth.render_levels = 1
    scene = bpy.context.scene
    scene.frame_end = frames
    fall.point_cache.frame_end = frames
    for frame in range(1, frames + 1):
        scene.frame_set(frame)
    settled = bpy.data.meshes.new_from_object(sheet.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    sheet.modifiers.clear()
    sheet.data = settled
    scene.frame_set(1)
    return sheet


def tree(high=7.0, wide=4.5, leaves=64000, seed=1, color=(0.05, 0.10, 0.02), trunk=True, slim=False):
    """Leaves in clumps around a trunk; meant to stand in the distance."""
    rng = np.random.default_rng(seed)
    clumps = 90
    middle = rng.normal(size=(clumps, 3))
    middle *= (rng.random(clumps) ** 0.4 / np.linalg.norm(middle, axis=1))[:, None]
    if not slim:
        # A crown is several boughs, not one ball.
        boughs = rng.uniform((-0.75, -0.75, -0.55), (0.75, 0.75, 0.75), (6, 3))
        middle = middle * rng.uniform(0.35, 0.62, 6)[np.arange(clumps) % 6][:, None] + boughs[np.arange(clumps) % 6]
    middle = middle * (wide / 2 * 0.75, wide / 2 * 0.75, high * (0.47 if slim else 0.30)) + (0, 0, high * (0.5 if slim else 0.66))
    if slim:
        middle[:, :2] *= np.clip(1.15 - middle[:, 2:] / high, 0.08, 1)
    which = rng.integers(0, clumps, leaves)
    spread = wide * (0.10 if slim else 0.15)
    off = rng.normal(size=(leaves, 3))
    off *= (rng.random(leaves) ** 0.45 / np.linalg.norm(off, axis=1))[:, None]
    at = middle[which] + off * (1.9, 1.9, 7.0 if slim else 1.5) * spread * rng.uniform(0.6, 1.2, clumps)[which][:, None]
    size = rng.uniform(0.045, 0.10, leaves)[:, None]
    u, v = rng.normal(size=(2, leaves, 3))
    u /= np.linalg.norm(u, axis=1, keepdims=True)
    v = np.cross(u, v)
    v /= np.linalg.norm(v, axis=1, keepdims=True)
    points = np.stack([at - u * size, at - v * size * 0.45, at + u * size, at + v * size * 0.45], 1)
    m = Material('leaf')
    spot = m.node('NewGeometry', output='Random Per Island')
    tone = m.blend(spot, tuple(c * 0.5 for c in color), tuple(c * 1.7 for c in color))
    leaf = m.done(m.mix(0.35, m.principled(color=tone, rough=0.5), m.node('BsdfTranslucent', {'Color': tone})))
    parts = [mesh('leaves', points.reshape(-1, 3), np.arange(leaves * 4).reshape(-1, 4), material=leaf)]
    if trunk:
        bark = plain('bark', (0.10, 0.07, 0.045), 0.95)
        lines = [np.linspace((0, 0, 0), middle[k] * (1, 1, 0.9), 6) + np.array([0, 0, 1]) * np.sin(np.linspace(0, np.pi, 6))[:, None] * 0.4 for k in range(14)]
        parts.append(tube_mesh('branches', lines, np.linspace(0.13, 0.02, 6)[None] * high / 7, bark, 8))
    return joined('tree', parts)


def floodlight(at, toward, high=8.0, watts=900, color=(1.0, 0.93, 0.82), face=90):
    """A mast with two lamps. The lamp heads can be seen; the light itself comes from a spot beside them."""
    metal = plain('mast', (0.25, 0.26, 0.26), 0.45, metal=0.7)
    x, y = at
    tube_mesh('mast', [[(x, y, 0), (x, y, high / 2), (x, y, high)]], np.array([[0.07, 0.06, 0.045]]), metal, 14)
    bright = glow('lamp face', color, face)
    for side in (-0.35, 0.35):
        head = box('lamp head', (0.42, 0.30, 0.10), metal, (x + side, y, high + 0.12))
        aim(head, (toward[0], toward[1], 0))
        glass = box('lamp face', (0.36, 0.24, 0.01), bright)
        glass.rotation_euler = head.rotation_euler
        glass.location = head.matrix_basis @ Vector((0, 0, -0.06))
    lamp((x, y + (0.3 if toward[1] > y else -0.3), high), (toward[0], toward[1], 0), watts * 4, 0.18, color, 'SPOT', 110)


def hall(wide=36, long=44, high=9.5, lights=13):
    """An indoor court's hall: curtain, ribbed wall, trusses and rows of lamps."""
    m = Material('ribs')
    rib = m.maths('SINE', m.times(m.node('SeparateXYZ', {0: m.position()}, 0), 21.0))
    sheet = m.done(m.principled(color=(0.62, 0.62, 0.58), rough=0.55, normal=m.bump(rib, 0.02)))
    steel = plain('truss', (0.55, 0.56, 0.55), 0.5, metal=0.3)
    box('wall', (wide, 0.1, high), sheet, (0, long / 2, high / 2))
    for side in (-1, 1):
        box('wall', (0.1, long, high), plain('side wall', (0.58, 0.57, 0.53), 0.8), (side * wide / 2, 0, high / 2))
    box('roof', (wide, long, 0.1), plain('roof', (0.42, 0.43, 0.43), 0.8), (0, 0, high + 1.4))
    windscreen(wide, 3.0, (0.012, 0.05, 0.10), (-wide / 2, long / 2 - 0.6, 0.02))
    rods = []
    for y in np.arange(-long / 2 + 2, long / 2, 5.2):
        for z in (high, high + 1.1):
            rods.append([(-wide / 2, y, z), (0, y, z + 0.25), (wide / 2, y, z)])
        for x in np.arange(-wide / 2, wide / 2, 1.6):
            rods += [[(x, y, high), (x + 0.4, y, high + 0.6), (x + 0.8, y, high + 1.2)], [(x + 0.8, y, high + 1.2), (x + 1.2, y, high + 0.6), (x + 1.6, y, high)]]
    tube_mesh('trusses', rods, 0.05, steel, 8)
    tube = glow('tube', (1.0, 0.96, 0.88), lights)
    for y in np.arange(-long / 2 + 4, long / 2 - 1, 5.2):
        for x in (-8.2, -2.8, 2.8, 8.2):
            box('lamp', (0.32, 2.4, 0.08), tube, (x, y + 1.6, high - 0.2))


def fallen_leaves(middle, reach, count, seed=1, size=0.045):
    """Dry leaves, curled and scattered by the wind."""
    rng = np.random.default_rng(seed)
    t = np.linspace(0, 1, 7)
    half = np.array([0.0, 0.30, 0.42, 0.40, 0.28, 0.13, 0.0])
    outline = np.concatenate([np.stack([t - 0.5, half, np.zeros(7)], 1), np.stack([t - 0.5, np.zeros(7), np.full(7, -0.07)], 1), np.stack([t - 0.5, -half, np.zeros(7)], 1)])
    faces = np.array([(r * 7 + k, r * 7 + k + 1, (r + 1) * 7 + k + 1, (r + 1) * 7 + k) for r in (0, 1) for k in range(6)])
    curl = rng.uniform(0.2, 1.3, (count, 1))
    shape = np.broadcast_to(outline, (count, 21, 3)).copy()
    shape[:, :, 2] += curl * (outline[:, 0] ** 2) * 1.1 + rng.uniform(0, 0.6, (count, 1)) * outline[:, 1] ** 2 + 0.09
    way, tip = rng.uniform(0, 2 * np.pi, count), rng.normal(0, 0.18, count)
    big = size * rng.uniform(0.6, 1.4, (count, 1))
    x, y, z = (shape[:, :, k] * big for k in range(3))
    z = z + x * np.sin(tip)[:, None] + np.abs(np.sin(tip))[:, None] * big * 0.5
    at = np.asarray(middle)[None] + rng.normal(0, 0.5, (count, 2)) * reach
    points = np.stack([at[:, :1] + x * np.cos(way)[:, None] - y * np.sin(way)[:, None], at[:, 1:] + x * np.sin(way)[:, None] + y * np.cos(way)[:, None], z], 2)
    m = Material('dry leaf')
    spot = m.node('NewGeometry', output='Random Per Island')
    tone = m.blend(m.step(spot, 0.2, 0.7), (0.36, 0.11, 0.02), (0.62, 0.34, 0.04))
    tone = m.blend(m.step(m.noise(120, 4, 0.7), 0.4, 0.7, 0, 0.6), tone, (0.16, 0.07, 0.02))
    dry = m.mix(0.3, m.principled(color=tone, rough=0.6), m.node('BsdfTranslucent', {'Color': tone}))
    return mesh('dry leaves', points.reshape(-1, 3), (np.arange(count)[:, None, None] * 21 + faces[None]).reshape(-1, 4), material=m.done(dry), smooth=True)


def city(near=60, far=260, count=70, seed=3, spread=240, lit=0.28, high=(12, 45)):
    """Blocks of flats with some windows lit, beyond the far end of the court (+y)."""
    rng = np.random.default_rng(seed)
    m = Material('flats')
    at = m.node('Mapping', {'Vector': m.position(), 'Scale': (0.55, 0.55, 0.34)})
    whole = m.node('VectorMath', {0: at}, operation='FLOOR')
    chance = m.node('TexWhiteNoise', {'Vector': whole}, 0, noise_dimensions='3D')
    tint = m.node('TexWhiteNoise', {'Vector': m.node('VectorMath', {0: whole, 1: (7.3, 1.1, 3.7)}, operation='ADD')}, 0, noise_dimensions='3D')
    bright = m.node('TexWhiteNoise', {'Vector': m.node('VectorMath', {0: whole, 1: (2.1, 9.4, 5.5)}, operation='ADD')}, 0, noise_dimensions='3D')
    part = m.node('VectorMath', {0: at}, operation='FRACTION')
    x, y, z = (m.node('SeparateXYZ', {0: part}, k) for k in range(3))
    level = m.node('SeparateXYZ', {0: m.node('NewGeometry', output='Normal')}, 2)
    pane = m.times(m.times(m.step(z, 0.30, 0.32), m.step(z, 0.78, 0.76)), m.step(level, 0.6, 0.4))
    pane = m.times(pane, m.maths('MAXIMUM', m.times(m.step(x, 0.25, 0.27), m.step(x, 0.8, 0.78)), m.times(m.step(y, 0.25, 0.27), m.step(y, 0.8, 0.78))))
    on = m.times(pane, m.maths('LESS_THAN', chance, lit))
    light = m.blend(tint, (1.0, 0.55, 0.22), (0.85, 0.90, 1.0))
    wall = m.done(m.principled(color=(0.20, 0.18, 0.16), rough=0.9, light=light, strength=m.times(on, m.step(bright, 0, 1, 0.15, 1.6))))
    wall.cycles.sample_as_light = False  # far windows light nothing here, they would only add noise
    for _ in range(count):
        size = rng.uniform(10, 22), rng.uniform(10, 18), rng.uniform(*high)
        box('flats', size, wall, (rng.uniform(-spread, spread), rng.uniform(near, far), size[2] / 2))


def street_lamps(count=60, near=40, far=160, spread=90, high=(2, 16), seed=5, strength=60, colors=((1, 0.52, 0.18), (1, 0.78, 0.5), (0.8, 0.9, 1), (1, 0.15, 0.06))):
    rng = np.random.default_rng(seed)
    kinds = []
    for color in colors:
        bpy.ops.mesh.primitive_ico_sphere_add(subdivisions=2, radius=0.16)
        kinds.append(bpy.context.object)
        kinds[-1].data.materials.append(glow('street lamp', color, strength))
        kinds[-1].data.materials[0].cycles.sample_as_light = False
    for _ in range(count):
        again(kinds[int(len(kinds) * rng.random() ** 1.6)], (rng.uniform(-spread, spread), rng.uniform(near, far), rng.uniform(*high)), size=rng.uniform(0.6, 1.5))


def surroundings(behind=15.5, seed=1, trees=30, screen=(0.012, 0.055, 0.035), wide=48, screen_high=2.2, slim=0.3, color=(0.05, 0.10, 0.02)):
    """What closes the view beyond the far end: fence, windscreen and a row of trees."""
    rng = np.random.default_rng(seed)
    box('field', (600, 600, 0.02), plain('field', (0.035, 0.05, 0.018), 0.95), (0, 0, -0.03))
    panel = chain_link(3.0, 3.6, gap=0.06)
    for x in np.arange(-wide / 2, wide / 2, 3.0):
        again(panel, (x, behind, 0))
    if screen:
        windscreen(wide, screen_high, screen, (-wide / 2, behind - 0.05, 0.1), seed=seed)
    kinds = [tree(seed=seed, color=color), tree(seed=seed + 1, color=color, wide=5.5), tree(seed=seed + 2, color=(0.03, 0.07, 0.02), slim=True, wide=1.9, high=9)]
    for k, kind in enumerate(kinds):
        again(kind, (-9 + 8 * k, behind + 13, 0), size=1.5)
    for k in range(trees):
        kind = 2 if rng.random() < slim else int(rng.integers(0, 2))
        again(kinds[kind], (-wide * 0.55 + wide * 1.1 * (k + rng.uniform(0.1, 0.9)) / trees, behind + rng.uniform(2, 12), 0), (0, 0, rng.uniform(0, 6)), rng.uniform(0.9, 1.7))


def sea(at_y=40, far=1500, wind=1.0):
    m = Material('sea')
    waves = m.add(m.noise(0.9, 6, 0.6, m.position((1, 0.35, 1))), m.times(m.noise(0.12, 4, 0.5), 2))
    water = m.done(m.principled(color=(0.008, 0.045, 0.065), rough=0.08, normal=m.bump(waves, 0.35 * wind), specular=0.5))
    return mesh('sea', [(-far, at_y, -4), (far, at_y, -4), (far, far, -4), (-far, far, -4)], [(0, 1, 2, 3)], material=water)


def hills(distance=900, high=110, color=(0.10, 0.13, 0.17), seed=2, wide=1600):
    rng = np.random.default_rng(seed)
    x = np.linspace(-wide, wide, 500)
    top = sum(np.sin(x / wide * k * 3 + rng.uniform(0, 6)) / k ** 1.1 for k in range(1, 40))
    top = (top - top.min()) / (top.max() - top.min()) * high + 4
    points = np.concatenate([np.stack([x, np.full(500, distance), np.full(500, -6.0)], 1), np.stack([x, np.full(500, distance + 50), top], 1)])
    i = np.arange(499)
    m = Material('hills')
    return mesh('hills', points, np.stack([i, i + 1, i + 501, i + 500], 1), material=m.done(m.node('BsdfDiffuse', {'Color': color})))
