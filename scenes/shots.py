"""Every picture of the app: what stands in front of the camera, the light, the size and the grading."""
import math
from dataclasses import dataclass, field
from typing import Callable

import bpy

from people import PEOPLE, person
from things import *
from ball import RADIUS, ball
from build import again, camera, dark, haze, joined, lamp, plain, sky


@dataclass
class Shot:
    path: str
    size: tuple
    scene: Callable
    samples: int = 22
    scale: float = 1.0  # the share of the size that is rendered; soft pictures lose nothing by less
    quality: int = 78
    grade: dict = field(default_factory=dict)
    haze: tuple = ()  # the colour of the air and how much of it the farthest things take on
    same_as: str = ''  # the shot whose render this one grades in its own way


SHOTS = {}
PHONE = (1080, 2340)


def put(thing, at, turn=(0, 0, 0)):
    thing.location, thing.rotation_euler = at, turn
    return thing


def shot(path, size, **more):
    def keep(scene):
        SHOTS[path.split('/')[-1].rsplit('.', 1)[0]] = Shot(path, size, scene, **more)
        return scene
    return keep


@shot('assets/images/ball-felt.jpg', (1080, 1080), samples=110, grade=dict(contrast=0.35, saturation=0.94, exposure=1.03))
def ball_felt():
    felt = ball(marked=False, count=300000)
    felt.rotation_euler = (0.1, 0.42, -0.62)
    sky(24, 250, 0.06)
    lamp((0.12, -0.5, 0.55), (0, 0, 0), 1.6, 0.25)
    camera((0, -0.45, 0.06), (0, 0, 0), 246, (0, -0.028, 0), 20)



BLUE, GREEN = (0.045, 0.115, 0.235), (0.05, 0.135, 0.085)


@shot('assets/images/match-layer-league.jpg', PHONE, scale=0.6, grade=dict(exposure=1.4, contrast=0.3, lights=(0.03, 0.01, -0.03), shadows=(-0.01, 0.0, 0.02)))
def league():
    """A ball on the baseline in the last sun."""
    court(hard, BLUE, GREEN)
    net()
    surroundings()
    put(ball(120000, 0.00005), (0.035, -11.83, RADIUS), (0.3, 0.5, 0.5))
    grit((0.02, -11.83), 0.22, 160, 0.0007, plain('sand', (0.45, 0.40, 0.32)))
    sky(7, 298, 0.14)
    camera((-0.02, -12.52, 0.085), (0.0, -11.83, 0.062), 40, (0.035, -11.86, RADIUS), 3.5)


SHOTS['mode-league-bw'] = Shot('assets/images/mode-league-bw.jpg', PHONE, None, same_as='match-layer-league',
                               grade=dict(mono=(0.5, 0.45, 0.05), exposure=1.3, contrast=0.75, grain=0.014))


@shot('assets/images/mode-tournament-bw.jpg', PHONE, scale=0.6, grade=dict(mono=True, contrast=0.5, exposure=1.05, grain=0.018, bloom=0.35), haze=((0.06, 0.06, 0.06), 0.8))
def tournament():
    """The cup waits on the court at night."""
    court(hard, (0.06, 0.07, 0.08), wet=0.12)
    net()
    surroundings(trees=9)
    put(cup(), (0, -9.0, 0), (0, 0, 0.5))
    put(ball(90000, 0.00006), (0.17, -9.12, RADIUS), (1, 0.4, 0.9))
    for x, y in ((-4.4, 13), (3.6, 13), (-1.0, 17)):
        floodlight((x, y), (0, -6), 4.7, 110)
    lamp((-1.3, -10.9, 1.0), (0, -9, 0.25), 34, shape=(1.0, 1.9))
    lamp((1.2, -9.7, 1.0), (0, -9, 0.25), 16, shape=(0.35, 1.8))
    dark((0.010, 0.011, 0.013))
    haze(4, 30)
    camera((0.05, -10.75, 0.60), (0.03, -9, 0.25), 42, (0, -9.08, 0.25), 2.8)


@shot('assets/images/match-layer-lesson.jpg', PHONE, scale=0.6, grade=dict(exposure=1.3, contrast=0.2, lights=(0.02, 0.01, -0.01)), haze=((0.62, 0.66, 0.70), 0.75))
def lesson():
    """A coach's basket in the morning haze."""
    court(hard, GREEN, (0.22, 0.065, 0.04))
    net()
    surroundings(seed=4)
    balls = [ball(34000, 0.00009, seed=k, worn=k * 0.2) for k in (1, 2)]
    basket(balls, at=(0.04, -4.6))
    for k, (x, y) in enumerate(((-0.34, -4.9), (0.42, -4.75), (0.30, -5.25), (-0.9, -3.2), (1.1, -2.4), (-0.3, -1.7))):
        again(balls[k % 2], (x, y, RADIUS), (k, k * 2, k * 3))
    sky(14, 48, 0.13, 3)
    haze(5, 32)
    camera((-0.1, -6.9, 0.72), (0.04, -4.6, 0.50), 42, (0.04, -4.72, 0.6), 2.8)


SHOTS['mode-lesson-bw'] = Shot('assets/images/mode-lesson-bw.jpg', PHONE, None, same_as='match-layer-lesson',
                               grade=dict(mono=(0.3, 0.5, 0.2), exposure=1.25, contrast=0.4, fade=0.03, grain=0.012))


@shot('assets/images/match-layer-singles.jpg', PHONE, scale=0.6, grade=dict(exposure=1.2, contrast=0.3, lights=(0.03, 0.01, -0.02), shadows=(-0.01, 0, 0.015)))
def singles():
    """One racket leans on the net, a dark shirt hangs over it."""
    court(hard, BLUE, GREEN)
    net((-1, 1))
    surroundings(seed=6)
    put(racket(), (0.02, -0.36, 0.0), (1.10, 0.10, 0))
    put(ball(90000, 0.00006), (-0.27, -0.75, RADIUS), (0.4, 1, 0.6))
    sky(11, 238, 0.12)
    camera((-0.25, -3.1, 0.85), (-0.04, -0.2, 0.52), 36, (0, -0.25, 0.4), 2.2)


@shot('assets/images/match-layer-doubles.jpg', PHONE, scale=0.6, grade=dict(exposure=1.2, contrast=0.35, lights=(0.03, 0.01, -0.03), shadows=(-0.01, 0, 0.02)))
def doubles():
    """Four rackets meet on the T, seen from above."""
    court(clay, brushed=0.5)
    for k, (accent, grip) in enumerate((((0.66, 0.80, 0.01), (0.02, 0.02, 0.022)), ((0.75, 0.75, 0.72), (0.70, 0.69, 0.65)), ((0.70, 0.10, 0.03), (0.02, 0.02, 0.022)), ((0.03, 0.22, 0.50), (0.65, 0.64, 0.60)))):
        turn = k * math.pi / 2 + 0.72 + 0.07 * (-1) ** k
        put(racket(accent=accent, grip=grip, paint=((0.012, 0.012, 0.013), (0.30, 0.30, 0.30), (0.015, 0.015, 0.02), (0.62, 0.62, 0.60))[k]),
            (0.78 * math.sin(turn), -SERVICE - 0.78 * math.cos(turn), 0.0125), (0, 0, turn))
    one = ball(70000, 0.00007)
    for x, y in ((0.01, -SERVICE + 0.02), (0.09, -SERVICE - 0.05), (0.42, -SERVICE + 1.1)):
        again(one, (x, y, RADIUS), (x * 40, y * 9, 1))
    grit((0, -SERVICE), 1.6, 2500, 0.0012, plain('crumbs', (0.42, 0.13, 0.05)))
    sky(13, 62, 0.12)
    camera((0, -SERVICE - 0.25, 3.6), (0, -SERVICE - 0.02, 0), 37, (0, -SERVICE, 0.02), 5.6)


@shot('assets/images/match-layer-racket.jpg', PHONE, scale=0.5, grade=dict(exposure=1.2, contrast=0.35, lights=(0.03, 0.01, -0.03), shadows=(-0.01, 0, 0.02)))
def racket_and_bag():
    """A racket stands against its bag on a clay court; its strings draw their shadow on the ground."""
    court(clay, brushed=0.5)
    surroundings(seed=8)
    put(bench(), (0, -9.0, 0))
    put(bag(), (0.10, -9.0, 0.466), (0, 0, 0.06))
    put(racket(), (-0.17, -9.395, 0.004), (1.17, 0.0, -0.05))
    put(ball(90000, 0.00006), (0.13, -9.62, RADIUS), (0.2, 0.5, 1.6))
    grit((0, -10), 1.0, 2500, 0.0012, plain('crumbs', (0.42, 0.13, 0.05)))
    sky(15, 312, 0.12)
    camera((0.2, -11.55, 0.72), (0.0, -9.2, 0.40), 38, (-0.1, -9.3, 0.35), 3.2)


@shot('assets/images/match-layer-training.jpg', PHONE, scale=0.5, grade=dict(exposure=1.25, contrast=0.25, lights=(0.03, 0.015, -0.02), shadows=(-0.01, 0, 0.015)), haze=((0.80, 0.68, 0.52), 0.4))
def training():
    """Two wristbands and a ball on the bench; cones wait on the court behind."""
    court(hard, GREEN, (0.05, 0.10, 0.2))
    net()
    surroundings(seed=9)
    seat = put(bench(), (0, -8.6, 0), (0, 0, math.pi))
    for part in [p for p in seat.children if p.name.startswith('slat') and p.location.z > 0.5]:
        part.hide_render = True
    put(wristband(), (-0.075, -8.62, 0.464), (0, 0, 0.4))
    put(wristband(), (0.03, -8.66, 0.464 + 0.035), (math.pi / 2, 0, 1.0))
    put(ball(110000, 0.00005), (0.135, -8.55, 0.464 + RADIUS), (0.4, 0.3, 0.7))
    marker = cone()
    for k in range(7):
        again(joined('cones', [marker]) if k == 0 else bpy.data.objects['cones'], (-1.1 + 0.42 * k, -6.2 + 0.55 * k, 0))
    sky(13, 300, 0.13, 2)
    haze(4, 34)
    camera((-0.05, -9.62, 0.66), (0.02, -8.6, 0.53), 40, (0.02, -8.64, 0.5), 4)


CARD = dict(scale=0.5, samples=22)
WARM = dict(contrast=0.3, lights=(0.03, 0.01, -0.03), shadows=(-0.01, 0.0, 0.02))
COOL = dict(contrast=0.3, lights=(0.0, 0.01, 0.0), shadows=(-0.01, 0.0, 0.02))


def card(number, **more):
    return shot(f'assets/images/share-bg/court-{number:02}.jpg', (1080, 1350), **{**CARD, 'grade': WARM, **more})


@card(1, scale=0.75, samples=28, grade={**WARM, 'exposure': 1.2})
def blue_evening():
    court(hard, BLUE, GREEN)
    net()
    surroundings(seed=11)
    one = ball(100000, 0.00005)
    for x, y in ((-2.35, -11.3), (-1.0, -9.2), (1.6, -7.5)):
        again(one, (x, y, RADIUS), (x, y, 2))
    sky(10, 300, 0.17, 2)
    camera((-2.72, -12.2, 0.26), (-2.02, -9.6, 0.33), 33, (-2.35, -11.33, 0.03), 3.5)


@card(2, grade={**WARM, 'exposure': 1.15})
def clay_line():
    court(clay, brushed=0.7, rubbed=0.9)
    surroundings(seed=12)
    put(ball(120000, 0.00005, worn=0.35), (0.03, -11.74, RADIUS), (0.2, 1.2, 0.6))
    grit((0, -11.8), 0.9, 6000, 0.0011, plain('crumbs', (0.40, 0.12, 0.05)))
    sky(10, 288, 0.13)
    camera((-0.30, -12.62, 0.21), (0.02, -11.72, 0.085), 42, (0.03, -11.77, 0.03), 4)


@card(3, grade=dict(contrast=0.3, lights=(0.03, 0.02, -0.02)))
def lawn():
    court(grass_ground, lines=False)
    grass((0, -11.2), (1.6, 2.2), 420000)
    grass((0, -5.5), (5, 4.2), 300000, high=0.016, seed=2)
    net()
    surroundings(seed=13, screen=(0.01, 0.04, 0.02))
    put(ball(120000, 0.00005), (0.10, -11.62, RADIUS + 0.006), (0.9, 0.2, 0.6))
    sky(16, 305, 0.12)
    camera((-0.28, -12.75, 0.24), (0.06, -11.5, 0.11), 40, (0.1, -11.66, 0.04), 3.5)


@card(4, samples=36, grade=dict(contrast=0.25, exposure=1.15))
def indoors():
    court(carpet, (0.03, 0.10, 0.19), (0.04, 0.12, 0.065), around=(12, 10))
    net()
    hall()
    one = ball(60000, 0.00007)
    for x, y in ((0.5, -8.3), (-0.9, -9.1), (1.6, -5)):
        again(one, (x, y, RADIUS), (x, y, 2))
    dark((0.02, 0.02, 0.02))
    camera((1.4, -13.4, 1.5), (-0.1, -2, 1.35), 26, (0.5, -8.3, 0), 4)


@card(5, scale=0.75, haze=((0.85, 0.55, 0.36), 0.35))
def seaside():
    court(hard, (0.06, 0.20, 0.26), (0.34, 0.30, 0.24))
    net()
    sea(19.5)
    hills(1100, 120)
    panel = chain_link(3.0, 3.0, gap=0.07)
    for x in range(-18, 18, 3):
        again(panel, (x, 18.6, 0))
    pine = tree(seed=5, high=6, wide=5)
    again(pine, (-8.3, 16.5, 0), size=1.1)
    again(pine, (9.8, 14.5, 0), (0, 0, 2), 0.9)
    put(ball(70000, 0.00006), (0.9, -9.9, RADIUS), (1, 0, 2))
    sky(5, 338, 0.14, 2)
    haze(60, 1200)
    camera((0.9, -13.2, 1.9), (-0.4, 0, 1.3), 30, (0.5, -7, 0), 5.6)


@card(6, grade=dict(contrast=0.35, bloom=0.3, shadows=(-0.01, 0.0, 0.03)))
def city_night():
    court(hard, (0.045, 0.10, 0.22), (0.03, 0.07, 0.12), wet=0.15)
    net((-1, 1))
    city()
    street_lamps(90, 30, 150)
    panel = chain_link(3.0, 3.6, gap=0.06)
    for x in range(-18, 18, 3):
        again(panel, (x, 15.5, 0))
    floodlight((-7.5, -4), (0, 0), 8, 2500)
    put(ball(110000, 0.00005), (0.16, -0.9, 0.92), (1, 0, 2))
    dark((0.010, 0.016, 0.040), 1.2)
    camera((-0.12, -2.3, 1.0), (0.07, 0, 1.04), 48, (0.12, -0.6, 0.95), 1.6)


@card(7, scale=0.75)
def from_above():
    court(hard, BLUE, (0.055, 0.14, 0.08), around=(9, 12), cracks=0.6)
    net()
    kinds = [tree(seed=k, color=(0.05, 0.10, 0.02)) for k in (1, 2)]
    for k in range(13):
        again(kinds[k % 2], (-13.5 - (k * 37 % 5) * 0.5, -17 + k * 2.9, 0), (0, 0, k), 1 + (k * 53 % 7) / 14)
    bench_ = bench()
    for y in (-1.6, 1.6):
        again(bench_, (6.9, y, 0), (0, 0, -math.pi / 2))
    one = ball(8000, 0.0002)
    for k in range(9):
        again(one, (math.sin(k * 9.1) * 4, math.cos(k * 5.3) * 11, RADIUS))
    sky(34, 292, 0.10)
    camera((0.8, -1.0, 31), (0.8, -0.98, 0), 40, (0, 0, 0), 8)


@card(8)
def corner():
    court(hard, (0.055, 0.14, 0.10), (0.26, 0.075, 0.05), rubbed=1.0, worn=0.9, cracks=0.9)
    put(ball(130000, 0.00005, worn=0.5), (-SINGLES / 2 + 0.30, -11.70, RADIUS), (0.2, 1.2, 0.6))
    grit((-SINGLES / 2, -11.8), 0.8, 900, 0.0009, plain('sand', (0.45, 0.40, 0.32)))
    sky(13, 70, 0.13)
    camera((-SINGLES / 2 + 0.02, -12.55, 0.75), (-SINGLES / 2 + 0.12, -11.72, 0.0), 42, (-SINGLES / 2 + 0.2, -11.75, 0), 4)


@card(9, grade={**WARM, 'exposure': 1.4})
def net_cord():
    court(clay)
    net((-1.5, 1.5))
    surroundings(seed=15)
    put(ball(160000, 0.00004), (0.26, -0.028, NET_MIDDLE + 0.036), (0.5, 0.8, 0.4))
    sky(8, 300, 0.13)
    camera((0.62, -0.78, 1.06), (0.20, 0.02, 0.915), 42, (0.26, -0.05, 0.95), 4)


@card(10, scale=0.75, grade={**COOL, 'exposure': 1.5})
def after_rain():
    court(hard, BLUE, GREEN, wet=0.95)
    net()
    surroundings(seed=16)
    one = ball(110000, 0.00005, worn=0.4, fuzz=0.35)
    put(one, (0.12, -10.2, RADIUS - 0.001), (0.5, 1.3, 0.2))
    sky(9, 300, 0.2, 3)
    camera((-0.25, -11.75, 0.30), (0.05, -9.4, 0.19), 38, (0.12, -10.2, 0.03), 4)


@card(11, haze=((0.78, 0.68, 0.56), 0.8))
def clay_morning():
    court(clay, brushed=0.8)
    net()
    surroundings(seed=17)
    put(bench(), (-6.6, -5.5, 0), (0, 0, math.pi / 2))
    sky(10, 25, 0.13, 4)
    haze(6, 40)
    camera((-1.2, -14.6, 1.6), (-0.6, -2, 0.9), 32, (0, -8, 0), 5.6)


@card(12)
def through_the_fence():
    court(hard, (0.16, 0.05, 0.13), (0.05, 0.10, 0.16))
    net()
    surroundings(seed=18)
    put(chain_link(4.0, 3.6, wire=0.0018, gap=0.055), (-2, -15.0, 0))
    sky(8, 285, 0.14)
    camera((0.25, -15.62, 1.45), (0.05, -10, 1.05), 42, (0.2, -15.0, 1.4), 2.0)


@card(13)
def swept_clay():
    court(clay, brushed=1.0, worn=0.7)
    one = ball(50000, 0.00008, worn=0.3)
    for x, y in ((0.85, -4.9), (1.02, -4.83), (-1.3, -7.6)):
        again(one, (x, y, RADIUS), (x, y, 2))
    put(racket(), (1.35, -5.6, 0.0125), (0, 0, 0.5))
    net()
    sky(12, 72, 0.13)
    camera((0.45, -7.3, 2.1), (0.95, -5.35, 0), 34, (1.1, -5.4, 0), 5.6)


@card(14, grade=dict(exposure=1.2, contrast=0.4, bloom=0.3, shadows=(0.0, -0.005, 0.03)), haze=((0.035, 0.045, 0.07), 0.7))
def floodlit():
    court(hard, (0.10, 0.06, 0.20), (0.035, 0.09, 0.10))
    net()
    surroundings(seed=19)
    for x, y in ((-7.2, 9), (7.2, 9), (-7.2, -7), (7.2, -7)):
        floodlight((x, y), (0, y * 0.3), 7.5, 600)
    one = ball(60000, 0.00007)
    for x, y in ((0.3, -9.3), (-1.1, -6.0)):
        again(one, (x, y, RADIUS), (x, y, 2))
    dark((0.006, 0.010, 0.024))
    haze(8, 40)
    camera((0.9, -14.2, 1.2), (-0.1, -3, 1.5), 28, (0.3, -9, 0), 4)


@card(15)
def autumn():
    court(hard, GREEN, (0.24, 0.07, 0.045), worn=0.8)
    net()
    surroundings(seed=21, color=(0.20, 0.10, 0.015), slim=0.1)
    fallen_leaves((0, -9.6), (2.2, 3.0), 260)
    fallen_leaves((0, -2), (6, 7), 700, seed=2)
    put(ball(100000, 0.00005), (0.10, -10.3, RADIUS), (0.5, 0.3, 1.2))
    sky(12, 300, 0.13)
    camera((-0.3, -11.9, 0.42), (0.08, -9.5, 0.22), 36, (0.1, -10.3, 0.03), 3.5)


def portrait(number):
    return lambda: person(number)


for number in range(len(PEOPLE)):
    shot(f'supabase/samples/avatars/portrait-{number + 1:02}.jpg', (720, 720), scale=0.8, samples=28, quality=76, grade=dict(contrast=0.25, exposure=1.2, saturation=1.05, grain=0.006, bloom=0.05))(portrait(number))


def post(name, **more):
    return shot(f'supabase/samples/posts/{name}.jpg', (1080, 1080), **{'scale': 0.5, 'samples': 22, 'quality': 74, 'grade': WARM, **more})


@post('racket-bag')
def for_sale_bag():
    """For the second-hand market: as a member would put it on a bench to sell it."""
    court(hard, GREEN, (0.24, 0.07, 0.045))
    surroundings(seed=31)
    put(bench(), (0, -9.0, 0))
    put(bag(accent=(0.65, 0.10, 0.03)), (0.0, -9.0, 0.466), (0, 0, -0.08))
    sky(24, 250, 0.11)
    camera((-0.28, -10.55, 0.98), (0.0, -9.0, 0.56), 40, (0, -9.1, 0.55), 4)


@post('used-racket')
def for_sale_racket():
    court(hard, (0.30, 0.29, 0.27), lines=False, worn=0.8)
    put(racket(paint=(0.55, 0.55, 0.53), accent=(0.02, 0.10, 0.30), grip=(0.62, 0.61, 0.57)), (-0.22, -0.25, 0.0125), (0, 0, -0.72))
    sky(38, 240, 0.09)
    camera((0.02, -0.22, 1.25), (0.02, 0.0, 0), 46, (0, 0, 0.01), 5.6)


@post('evening-court', grade={**WARM, 'exposure': 1.45})
def last_light():
    court(clay, brushed=0.5)
    net()
    surroundings(seed=33, trees=20)
    sky(5, 342, 0.17, 3)
    put(ball(60000, 0.00007, worn=0.3), (-0.6, -8.6, RADIUS))
    camera((-2.4, -11.8, 1.5), (0.0, 0, 0.95), 32, (-0.6, -8.6, 0), 4)


@post('three-balls')
def three_balls():
    court(hard, BLUE, GREEN)
    surroundings(seed=34)
    kinds = [ball(90000, 0.00006, seed=k) for k in (1, 2)]
    for k, (x, y, z) in enumerate(((-0.036, -11.4, RADIUS), (0.034, -11.41, RADIUS), (-0.002, -11.35, RADIUS), (0.0, -11.388, RADIUS * 2.62))):
        again(kinds[k % 2], (x, y, z), (k * 1.3, 0.4, k * 2.1 + 0.5))
    sky(14, 285, 0.15)
    camera((-0.10, -11.95, 0.13), (0.0, -11.4, 0.058), 46, (0, -11.43, 0.05), 5)


@post('strings')
def new_strings():
    """A racket held against the evening sky, fresh from the stringer."""
    court(hard, GREEN, BLUE)
    surroundings(seed=35)
    put(racket(string=(0.68, 0.80, 0.03)), (-0.05, -9.0, 0.62), (1.45, 0.22, 0.12))
    sky(10, 300, 0.16)
    camera((0.02, -9.72, 1.08), (0.06, -9.0, 1.09), 40, (0.06, -8.98, 1.1), 4)


@post('won-the-cup')
def won_the_cup():
    court(clay)
    surroundings(seed=36)
    put(bench(), (0, -9.0, 0))
    put(cup(0.30), (-0.10, -9.02, 0.464), (0, 0, 0.4))
    put(ball(90000, 0.00006, worn=0.3), (0.10, -9.08, 0.464 + RADIUS), (0.4, 0.2, 0.9))
    sky(12, 292, 0.15)
    camera((0.15, -10.15, 0.78), (0.0, -9.0, 0.61), 44, (-0.08, -9.1, 0.6), 4)


@post('night-match', grade=dict(contrast=0.35, bloom=0.3, shadows=(0, 0, 0.02)), haze=((0.03, 0.04, 0.06), 0.5))
def night_match():
    court(hard, BLUE, (0.03, 0.10, 0.08))
    net()
    surroundings(seed=37, trees=12)
    for x, y in ((-7.2, 10), (7.2, 10), (-7.2, -9), (7.2, -9)):
        floodlight((x, y), (0, y * 0.3), 7.5, 600)
    one = ball(70000, 0.00006)
    again(one, (0.35, -10.9, RADIUS), (0.4, 0, 1))
    again(one, (-1.6, -8.2, RADIUS), (1, 0, 2))
    dark((0.006, 0.010, 0.024))
    haze(8, 50)
    camera((-0.5, -12.9, 0.55), (0.35, -6, 0.75), 32, (0.35, -10.9, 0), 2.8)


@post('net-shadow')
def net_shadow():
    court(clay, brushed=0.7)
    net((-2, 2))
    put(ball(80000, 0.00006, worn=0.3), (0.35, -1.15, RADIUS), (0.3, 0.9, 0.2))
    sky(26, 18, 0.11)
    camera((0.05, -2.2, 1.15), (0.24, -1.05, 0.02), 36, (0.35, -1.15, 0), 5.6)


@post('wristbands')
def wristbands():
    court(hard, GREEN, BLUE)
    surroundings(seed=39)
    put(bench(), (0, -9.0, 0))
    for k, (x, y) in enumerate(((-0.10, -9.02), (0.0, -9.10))):
        put(wristband((0.72, 0.71, 0.67) if k else (0.012, 0.012, 0.013), (0.62, 0.09, 0.03) if k else (0.66, 0.80, 0.02)), (x, y, 0.464), (0, 0, k))
    put(ball(90000, 0.00006), (0.10, -8.98, 0.464 + RADIUS), (0.2, 1.2, 0.4))
    sky(20, 235, 0.12)
    camera((0.12, -9.72, 0.80), (0.0, -9.04, 0.51), 44, (0, -9.08, 0.51), 4)


@post('morning-dew', grade=dict(contrast=0.25, lights=(0.02, 0.02, 0.0)), haze=((0.70, 0.72, 0.70), 0.35))
def early_start():
    court(grass_ground, lines=False)
    grass((0, -10.9), (1.8, 2.4), 380000)
    grass((0, -5.2), (5, 4.0), 260000, high=0.016, seed=2)
    net()
    surroundings(seed=40)
    put(ball(90000, 0.00006), (-0.12, -11.1, RADIUS + 0.006), (0.9, 0.2, 0.6))
    put(racket(accent=(0.7, 0.7, 0.66)), (0.02, -11.35, 0.025), (0.02, 0, -0.5))
    sky(13, 296, 0.17, 3)
    haze(4, 34)
    camera((-0.1, -12.35, 0.46), (0.08, -10.9, 0.10), 40, (0.05, -11.1, 0.04), 3.5)


@post('coach-basket')
def coach_basket():
    court(clay, brushed=0.5)
    net()
    surroundings(seed=41)
    balls = [ball(30000, 0.0001, seed=k, worn=k * 0.25) for k in (1, 2)]
    basket(balls, at=(0, -4.4), seed=5)
    sky(15, 290, 0.14)
    camera((0.5, -5.55, 1.12), (0.0, -4.4, 0.56), 44, (0, -4.5, 0.62), 4)


@post('towel-break')
def towel_break():
    court(hard, BLUE, GREEN)
    surroundings(seed=42)
    seat = put(bench(), (0, -9.0, 0))
    towel([part for part in seat.children if part.name.startswith('slat')], drop=0.98, at=(-0.15, -8.90), turn=0.12)
    put(ball(90000, 0.00006), (0.30, -9.08, 0.464 + RADIUS), (0.2, 1.2, 0.4))
    put(racket(), (0.46, -9.395, 0.004), (1.17, 0.0, 0.04))
    sky(14, 292, 0.15)
    camera((0.25, -10.8, 0.92), (0.06, -9.0, 0.52), 42, (0.0, -9.1, 0.5), 4)
