"""Every picture of the app: what stands in front of the camera, the light, the size and the grading."""
from dataclasses import dataclass, field
from typing import Callable

from things import *
from ball import RADIUS, ball
from build import aim, camera, dark, lamp, sky


@dataclass
class Shot:
    path: str
    size: tuple
    scene: Callable
    samples: int = 128
    scale: float = 1.0  # the share of the size that is rendered; soft pictures lose nothing by less
    quality: int = 78
    grade: dict = field(default_factory=dict)


SHOTS = {}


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


@shot('assets/images/test.jpg', (900, 600))
def test():
    court(hard, (0.055, 0.13, 0.24), (0.06, 0.16, 0.09))
    net((-1, 1))
    one = ball(60000, 0.00006)
    one.location = (0.25, -2.0, RADIUS)
    r = racket()
    r.location, r.rotation_euler = (-0.35, -2.2, 0.0125), (0, 0, -0.6)
    sky(9, 300, 0.12)
    camera((0.1, -3.6, 0.55), (0, -1.2, 0.2), 35, (0.1, -2, 0), 4)


@shot('assets/images/test2.jpg', (900, 600))
def test2():
    court(clay, brushed=0.4)
    one = ball(60000, 0.00006)
    one.location = (0.3, -SERVICE + 0.07, RADIUS)
    b = bench()
    b.location = (-1.2, -3.6, 0)
    surroundings()
    sky(12, 60, 0.12)
    camera((0.5, -7.6, 0.35), (0, -4, 0.25), 35, (0.3, -6.4, 0), 5)
