"""Draws the icon and its relatives: a P whose bowl is a tennis ball. Plain python3 with Pillow."""
import math
from pathlib import Path

from PIL import Image, ImageChops, ImageDraw

IMAGES = Path(__file__).resolve().parent.parent / 'assets/images'
BLACK, LIME, WHITE, CLEAR = (12, 16, 20, 255), (221, 244, 0, 255), (255, 255, 255, 255), (0, 0, 0, 0)
FINE = 4  # drawn this much larger, then made smaller for clean edges


def mark(size, share, color):
    """The P alone on a clear ground, `share` of the picture high."""
    side = size * FINE
    picture = Image.new('RGBA', (side, side), CLEAR)
    draw = ImageDraw.Draw(picture)
    unit = side * share / 100
    # In its own units the mark is 100 high and 78 wide, with its middle at (39, 50).
    at = lambda x, y: (side / 2 + (x - 39) * unit, side / 2 + (y - 50) * unit)

    def disc(x, y, radius, fill):
        draw.ellipse((*at(x - radius, y - radius), *at(x + radius, y + radius)), fill=fill)

    draw.rounded_rectangle((*at(0, 0), *at(19, 100)), 9.5 * unit, fill=color)
    disc(45, 33, 38.5, CLEAR)
    disc(45, 33, 33, color)
    seams(picture, at(45, 33), 33 * unit)
    return picture.resize((size, size), Image.LANCZOS)


def seams(picture, middle, radius):
    """Cuts the ball's seam out: two arcs that bend away from each other."""
    lines, ball = Image.new('L', picture.size), Image.new('L', picture.size)
    circle = lambda x, y, r: (middle[0] + (x - r) * radius, middle[1] + (y - r) * radius,
                              middle[0] + (x + r) * radius, middle[1] + (y + r) * radius)
    for side in (-1, 1):
        ImageDraw.Draw(lines).ellipse(circle(side * 1.24, side * 0.76, 1.04), outline=255, width=round(0.17 * radius))
    ImageDraw.Draw(ball).ellipse(circle(0, 0, 1.02), fill=255)
    picture.paste(Image.new('RGBA', picture.size, CLEAR), mask=ImageChops.multiply(lines, ball))


def speaking_ball(size):
    """The support team's picture: a ball that is a speech bubble, on a black disc."""
    side = size * FINE
    picture = Image.new('RGBA', (side, side), CLEAR)
    draw = ImageDraw.Draw(picture)
    draw.ellipse((0.21 * side, 0.18 * side, 0.81 * side, 0.78 * side), fill=LIME)
    corner = lambda angle, reach: ((0.51 + reach * math.cos(math.radians(angle))) * side, (0.48 + reach * math.sin(math.radians(angle))) * side)
    draw.polygon([corner(118, 0.292), corner(135, 0.425), corner(152, 0.292)], fill=LIME)
    seams(picture, (0.51 * side, 0.48 * side), 0.30 * side)
    ground = Image.new('RGBA', (side, side), CLEAR)
    ImageDraw.Draw(ground).ellipse((0, 0, side - 1, side - 1), fill=BLACK)
    ground.alpha_composite(picture)
    return ground.resize((size, size), Image.LANCZOS)


def save(picture, name):
    IMAGES.mkdir(parents=True, exist_ok=True)
    picture.save(IMAGES / name, optimize=True)


def on_black(picture):
    ground = Image.new('RGBA', picture.size, BLACK)
    ground.alpha_composite(picture)
    return ground.convert('RGB')


if __name__ == '__main__':
    save(on_black(mark(1024, 0.64, LIME)), 'icon.png')
    # Launchers cut the outer third of an adaptive icon away, in shapes of their own.
    save(mark(1024, 0.44, LIME), 'adaptive-foreground.png')
    save(mark(1024, 0.44, WHITE), 'adaptive-monochrome.png')
    save(on_black(Image.new('RGBA', (1024, 1024), CLEAR)), 'adaptive-background.png')
    save(mark(1024, 0.50, LIME), 'splash.png')
    save(mark(96, 0.88, WHITE), 'notification-icon.png')
    save(on_black(mark(96, 0.80, LIME)), 'favicon.png')
    save(speaking_ball(512), 'support.png')
