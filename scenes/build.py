"""Small helpers over Blender's data: materials written as expressions, meshes made from arrays, light and camera."""
import math

import bpy
import numpy as np
from mathutils import Vector


def reset():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    scene.cycles.use_denoising = False  # Debian's Blender has no denoiser
    scene.view_settings.view_transform = 'Filmic'
    return scene


class Material:
    """A node material. Every method returns a socket, and any argument may be a socket or a plain value."""

    def __init__(self, name):
        self.data = bpy.data.materials.new(name)
        self.data.use_nodes = True
        self.tree = self.data.node_tree
        self.tree.nodes.clear()

    def node(self, kind, inputs=(), output=0, **settings):
        node = self.tree.nodes.new('ShaderNode' + kind)
        for key, value in settings.items():
            setattr(node, key, value)
        for key, value in dict(inputs).items():
            self.put(node.inputs[key], value)
        return node.outputs[output]

    def put(self, socket, value):
        if isinstance(value, bpy.types.NodeSocket):
            self.tree.links.new(value, socket)
        elif socket.type == 'RGBA' and not isinstance(value, (int, float)):
            socket.default_value = (*value[:3], 1)
        elif socket.type == 'RGBA':
            socket.default_value = (value, value, value, 1)
        else:
            socket.default_value = value

    def maths(self, operation, a, b=0.0, clamp=False):
        return self.node('Math', {0: a, 1: b}, operation=operation, use_clamp=clamp)

    def add(self, a, b):
        return self.maths('ADD', a, b)

    def times(self, a, b):
        return self.maths('MULTIPLY', a, b)

    def blend(self, amount, a, b, how='MIX'):
        return self.node('MixRGB', {0: amount, 1: a, 2: b}, blend_type=how)

    def step(self, value, low, high, to_low=0.0, to_high=1.0):
        """A soft step: `to_low` below `low`, `to_high` above `high`."""
        return self.node('MapRange', {0: value, 1: low, 2: high, 3: to_low, 4: to_high}, interpolation_type='SMOOTHSTEP')

    def position(self, scale=(1, 1, 1), turn=0.0):
        """The place in the world, stretched and turned about the vertical."""
        where = self.node('NewGeometry', output='Position')
        return self.node('Mapping', {'Vector': where, 'Scale': scale, 'Rotation': (0, 0, turn)})

    def own_position(self, scale=(1, 1, 1)):
        where = self.node('TexCoord', output='Object')
        return self.node('Mapping', {'Vector': where, 'Scale': scale})

    def noise(self, scale, detail=3, rough=0.5, at=None, distortion=0.0):
        return self.node('TexNoise', {'Vector': at or self.position(), 'Scale': scale, 'Detail': detail,
                                      'Roughness': rough, 'Distortion': distortion})

    def bump(self, height, metres, strength=1.0):
        return self.node('Bump', {'Height': height, 'Distance': metres, 'Strength': strength})

    def principled(self, **inputs):
        names = {'color': 'Base Color', 'rough': 'Roughness', 'metal': 'Metallic', 'normal': 'Normal', 'sheen': 'Sheen',
                 'specular': 'Specular', 'coat': 'Clearcoat', 'glass': 'Transmission', 'light': 'Emission',
                 'strength': 'Emission Strength', 'subsurface': 'Subsurface', 'alpha': 'Alpha'}
        return self.node('BsdfPrincipled', {names[key]: value for key, value in inputs.items()})

    def mix(self, amount, a, b):
        return self.node('MixShader', {0: amount, 1: a, 2: b})

    def done(self, surface):
        out = self.tree.nodes.new('ShaderNodeOutputMaterial')
        self.tree.links.new(surface, out.inputs['Surface'])
        return self.data


def plain(name, color, rough=0.6, **more):
    """A material of one colour, faintly uneven as real things are."""
    m = Material(name)
    uneven = m.noise(35, 4, 0.6, m.own_position())
    tone = m.blend(m.step(uneven, 0.3, 0.7, 0, 0.25), color, tuple(c * 0.55 for c in color))
    return m.done(m.principled(color=tone, rough=m.step(uneven, 0.3, 0.7, rough * 0.85, min(1, rough * 1.15)), **more))


def glow(name, color, strength):
    m = Material(name)
    return m.done(m.node('Emission', {'Color': color, 'Strength': strength}))


def mesh(name, points, faces=None, edges=None, material=None, smooth=False, uv=None):
    """An object made of an array of points and an array of triangles or quads (or of edges alone)."""
    data = bpy.data.meshes.new(name)
    points = np.asarray(points, np.float32)
    data.vertices.add(len(points))
    data.vertices.foreach_set('co', points.ravel())
    if edges is not None:
        data.edges.add(len(edges))
        data.edges.foreach_set('vertices', np.asarray(edges, np.int32).ravel())
    if faces is not None:
        faces = np.asarray(faces, np.int32)
        count, corners = faces.shape
        data.loops.add(count * corners)
        data.loops.foreach_set('vertex_index', faces.ravel())
        data.polygons.add(count)
        data.polygons.foreach_set('loop_start', np.arange(0, count * corners, corners, dtype=np.int32))
        data.polygons.foreach_set('loop_total', np.full(count, corners, np.int32))
        data.polygons.foreach_set('use_smooth', np.full(count, smooth))
        if uv is not None:
            data.uv_layers.new(name='uv').data.foreach_set('uv', np.asarray(uv, np.float32)[faces.ravel()].ravel())
    data.update(calc_edges=edges is None)
    data.validate()
    return place(name, data, material)


def grid(rows, columns, ring=False, loop=False):
    """The quads between points that lie in rows; `ring` joins each row's end to its start, `loop` the last row to the first."""
    row, column = np.meshgrid(np.arange(rows - (not loop)), np.arange(columns - (not ring)), indexing='ij')
    at = lambda r, c: (r % rows * columns + c % columns).ravel()
    return np.stack([at(row, column), at(row + 1, column), at(row + 1, column + 1), at(row, column + 1)], 1)


def place(name, data, material=None, at=(0, 0, 0), turn=(0, 0, 0), size=1.0):
    thing = bpy.data.objects.new(name, data)
    bpy.context.scene.collection.objects.link(thing)
    if material:
        data.materials.append(material)
    thing.location, thing.rotation_euler = at, turn
    thing.scale = (size, size, size) if isinstance(size, (int, float)) else size
    return thing


def again(thing, at, turn=(0, 0, 0), size=1.0):
    """The same thing, with all its parts, at one more place; the first one then shows only through its copies."""
    if thing.name not in bpy.data.collections:
        group = bpy.data.collections.new(thing.name)
        for part in (thing, *thing.children):
            bpy.context.scene.collection.objects.unlink(part)
            group.objects.link(part)
    twin = bpy.data.objects.new('copy', None)
    bpy.context.scene.collection.objects.link(twin)
    twin.instance_type, twin.instance_collection = 'COLLECTION', bpy.data.collections[thing.name]
    twin.location, twin.rotation_euler = at, turn
    twin.scale = (size, size, size) if isinstance(size, (int, float)) else size
    return twin


def joined(name, parts):
    """An empty that carries the parts, so that they move as one."""
    holder = bpy.data.objects.new(name, None)
    bpy.context.scene.collection.objects.link(holder)
    for part in parts:
        part.parent = holder
    return holder


def tubes(lines, radius, sides=6, closed=False):
    """Points and quads of round tubes along many lines at once; `lines` is (how many, points, 3)."""
    lines = np.asarray(lines, np.float64)
    count, steps, _ = lines.shape
    if closed:
        along = np.roll(lines, -1, 1) - np.roll(lines, 1, 1)
    else:
        along = np.gradient(lines, axis=1)
    along /= np.linalg.norm(along, axis=2, keepdims=True) + 1e-12
    helper = np.where(np.abs(along[:, :1, 2:3]) > 0.9, [[[1.0, 0, 0]]], [[[0, 0, 1.0]]])
    side = np.cross(along, helper)
    for step in range(0 if closed else 1, steps):
        if not closed:  # carried along the line, so that a bend never pinches the tube
            side[:, step] = side[:, step - 1] - (side[:, step - 1] * along[:, step]).sum(1, keepdims=True) * along[:, step]
        side[:, step] /= np.linalg.norm(side[:, step], axis=1, keepdims=True) + 1e-12
    side[:, 0] /= np.linalg.norm(side[:, 0], axis=1, keepdims=True) + 1e-12
    up = np.cross(side, along)
    angle = np.arange(sides) * 2 * np.pi / sides
    radius = np.broadcast_to(np.asarray(radius, float), (count, steps))[:, :, None, None]
    ring = np.cos(angle)[:, None] * side[:, :, None] + np.sin(angle)[:, None] * up[:, :, None]
    points = (lines[:, :, None] + ring * radius).reshape(-1, 3)
    one = grid(steps, sides, ring=True, loop=closed)
    quads = (np.arange(count)[:, None, None] * steps * sides + one[None]).reshape(-1, 4)
    return points, quads


def tube_mesh(name, lines, radius, material, sides=6, closed=False):
    points, quads = tubes(lines, radius, sides, closed)
    return mesh(name, points, quads, material=material, smooth=True)


def box(name, size, material, at=(0, 0, 0), turn=(0, 0, 0), bevel=0.0):
    x, y, z = (s / 2 for s in size)
    points = [(a * x, b * y, c * z) for a in (-1, 1) for b in (-1, 1) for c in (-1, 1)]
    thing = mesh(name, points, [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)], material=material)
    thing.location, thing.rotation_euler = at, turn
    if bevel:
        edge = thing.modifiers.new('edge', 'BEVEL')
        edge.width, edge.segments = bevel, 3
    return thing


def sky(height, direction, strength=0.12, haze=1.0, sun=1.0, sun_size=0.545):
    """Daylight. `height` and `direction` of the sun in degrees; direction 0 is +y, 90 is +x."""
    world = bpy.data.worlds.new('sky')
    bpy.context.scene.world = world
    world.use_nodes = True
    nodes = world.node_tree.nodes
    air = nodes.new('ShaderNodeTexSky')
    air.sky_type = 'NISHITA'
    air.sun_elevation, air.sun_rotation = math.radians(height), math.radians(direction)
    air.sun_intensity, air.dust_density, air.sun_size = sun, haze, math.radians(sun_size)
    nodes['Background'].inputs['Strength'].default_value = strength
    world.node_tree.links.new(air.outputs[0], nodes['Background'].inputs['Color'])


def dark(color=(0.01, 0.015, 0.03), strength=1.0):
    world = bpy.data.worlds.new('night')
    bpy.context.scene.world = world
    world.use_nodes = True
    background = world.node_tree.nodes['Background']
    background.inputs['Color'].default_value = (*color, 1)
    background.inputs['Strength'].default_value = strength


def haze(start, depth):
    """From `start` metres on things fade, and at `start` + `depth` they are gone; the shot says into which colour."""
    mist = bpy.context.scene.world.mist_settings
    mist.start, mist.depth, mist.falloff = start, depth, 'LINEAR'


def lamp(at, target, watts, size=0.5, color=(1, 1, 1), kind='AREA', angle=60, shape=None):
    data = bpy.data.lights.new('lamp', kind)
    data.energy, data.color = watts, color
    if kind == 'AREA':
        data.size = size
        if shape:
            data.shape, data.size, data.size_y = 'RECTANGLE', *shape
    elif kind == 'SPOT':
        data.spot_size, data.spot_blend, data.shadow_soft_size = math.radians(angle), 0.5, size
    else:
        data.shadow_soft_size = size
    thing = place('lamp', data, at=at)
    aim(thing, target)
    return thing


def aim(thing, target, roll=0.0):
    toward = Vector(target) - Vector(thing.location)
    thing.rotation_euler = toward.to_track_quat('-Z', 'Y').to_euler()
    if roll:
        thing.rotation_euler.rotate_axis('Z', math.radians(roll))


def camera(at, target, lens=50, focus=None, fstop=2.8, roll=0.0):
    """A full-frame camera; `lens` is measured over the picture's longer side. `focus` is a point in the world."""
    data = bpy.data.cameras.new('camera')
    data.lens, data.sensor_width, data.clip_start, data.clip_end = lens, 36, 0.005, 3000
    thing = place('camera', data, at=at)
    aim(thing, target, roll)
    sharp = Vector(focus if focus is not None else target)
    data.dof.use_dof = True
    ahead = (Vector(target) - Vector(at)).normalized()
    data.dof.focus_distance = max(0.01, (sharp - Vector(at)).dot(ahead))
    data.dof.aperture_fstop = fstop
    data.dof.aperture_blades = 9
    bpy.context.scene.camera = thing
    return thing
