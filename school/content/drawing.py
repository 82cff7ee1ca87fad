"""Shapes for drawn pictures, as pieces of SVG. Places are those of scenes: from the middle, y up; every shape is given by
its middle. A colour is a name of assets/Colours.txt, "#RRGGBB", "#RRGGBBAA", or two of them for a gradient from top to
bottom. Further SVG attributes are keywords: Oval(0, 0, 90, 60, "Sun", stroke="white", stroke_width=8).
"""
import math
import random

import media
from lists import ASSETS

COLOURS = dict(line.split() for line in (ASSETS / "Colours.txt").read_text().splitlines())
WIDE, HIGH = 3584, 1536  # a backdrop covers the widest phone; a tablet sees the middle 2048 of it
LEFT, RIGHT, TOP, BOTTOM = -WIDE // 2, WIDE // 2, HIGH // 2, -HIGH // 2


def Draw(file, width, height, *shapes, pixels=1, kind="png"):
    """Writes the picture, with so many pixels for a unit."""
    across, up = round(width * pixels), round(height * pixels)
    body = f'<g transform="translate({across / 2} {up / 2}) scale({pixels} {-pixels})">{Joined(shapes)}</g>'
    media.Svg(file, across, up, body, kind)


def Single(shapes):
    """Yields each shape, as lists of shapes may contain other lists."""
    if isinstance(shapes, str):
        yield shapes
    else:
        for shape in shapes:
            yield from Single(shape)


def Joined(shapes):
    return "".join(Single(shapes))


def Colour(name):
    return COLOURS.get(name, name)


def Shape(tag, fill, **attributes):
    gradient = ""
    if isinstance(fill, tuple):
        top, bottom = map(Colour, fill)
        name = f"g{top}{bottom}".replace("#", "")
        stops = f'<stop stop-color="{bottom}"/><stop offset="1" stop-color="{top}"/>'
        gradient, fill = f'<linearGradient id="{name}" x2="0" y2="1">{stops}</linearGradient>', f"url(#{name})"
    said = "".join(f' {key.replace("_", "-")}="{Colour(value)}"' for key, value in attributes.items())
    return f'{gradient}<{tag} fill="{Colour(fill)}" stroke-linejoin="round" stroke-linecap="round"{said}/>'


def Group(*shapes, x=0, y=0, scale=1, turn=0, mirrored=False, opacity=1):
    place = f"translate({x} {y}) rotate({turn}) scale({-scale if mirrored else scale} {scale})"
    return f'<g transform="{place}" opacity="{opacity}">{Joined(shapes)}</g>'


def Clipped(outline, *shapes):
    """Shows only what is inside another shape."""
    name = "c" + media.Digest(outline)
    return f'<clipPath id="{name}">{outline}</clipPath><g clip-path="url(#{name})">{Joined(shapes)}</g>'


def Silhouette(colour, *shapes):
    name = "s" + Colour(colour).lstrip("#")
    flood = f'<feFlood flood-color="{Colour(colour)}"/><feComposite in2="SourceAlpha" operator="in"/>'
    return f'<filter id="{name}">{flood}</filter><g filter="url(#{name})">{Joined(shapes)}</g>'


# ---- plain shapes ----


def Box(x, y, width, height, fill, radius=0, **more):
    return Shape("rect", fill, x=x - width / 2, y=y - height / 2, width=width, height=height, rx=radius, **more)


def Oval(x, y, width, height, fill, **more):
    return Shape("ellipse", fill, cx=x, cy=y, rx=width / 2, ry=height / 2, **more)


def Disc(x, y, size, fill, **more):
    return Oval(x, y, size, size, fill, **more)


def Path(steps, fill, **more):
    return Shape("path", fill, d=steps, **more)


def Stroke(steps, colour, width, **more):
    return Path(steps, "none", stroke=colour, stroke_width=width, **more)


def Polygon(points, fill, **more):
    return Shape("polygon", fill, points=" ".join(f"{x:.1f},{y:.1f}" for x, y in points), **more)


def Star(x, y, size, fill, tips=5, inner=0.5, **more):
    corners = [(size / 2 * (inner if n % 2 else 1), math.pi * n / tips) for n in range(2 * tips)]
    return Polygon([(x + far * math.sin(angle), y + far * math.cos(angle)) for far, angle in corners], fill, **more)


class Standing(str):
    """Shapes that are one thing, of this size around their middle. Takes the same keywords as Group. On a backdrop, a
    screen shows such a thing whole or not at all."""

    def __new__(cls, x, y, size, *shapes, **more):
        thing = super().__new__(cls, Group(shapes, x=x, y=y, **more))
        thing.x, thing.y, thing.size, thing.shapes, thing.more = x, y, size, shapes, more
        return thing


def Figure(picture, x, y, size, **more):
    """One of assets/pictures/. Takes the same keywords as Group."""
    image = media.Embedded(picture, -size / 2, -size / 2, size, 'transform="scale(1 -1)"')
    figure = Standing(x, y, (size, size), image, **more)
    figure.picture = picture
    return figure


# ---- for backdrops ----


def Band(top, bottom, fill):
    """From side to side: a sky, a wall, a floor."""
    return Box(0, (top + bottom) / 2, WIDE, top - bottom, fill)


def Hills(heights, fill):
    """Everything below a soft line through these heights, from left to right."""
    step = WIDE / (len(heights) - 1)
    curves = "".join(
        f"C{LEFT + step * (n + 0.5)} {before} {LEFT + step * (n + 0.5)} {height} {LEFT + step * (n + 1)} {height}"
        for n, (before, height) in enumerate(zip(heights, heights[1:]))
    )
    return Path(f"M{LEFT} {BOTTOM}V{heights[0]}{curves}V{BOTTOM}Z", fill)


def Cloud(x, y, scale=1, fill="White"):
    puffs = Box(0, -20, 380, 110, fill, 55), Disc(-60, 35, 170, fill), Disc(65, 25, 130, fill)
    return Group(puffs, x=x, y=y, scale=scale)


def Tree(x, y, scale=1, crown="HillDeep", light="Hill", trunk="Wood"):
    """A tree, 205 high, with its foot at x, y."""
    return Group(Box(0, 40, 26, 90, trunk, 8), Disc(0, 130, 150, crown), Disc(-28, 150, 70, light), x=x, y=y, scale=scale)


def Across(step, start=0):
    """Places from side to side, one of them at `start`."""
    return range(start - (RIGHT // step + 1) * step, RIGHT + step, step)


def Scattered(count, top, bottom, seed=1, left=LEFT, right=RIGHT):
    """Places that look random, but are the same each time."""
    chance, step = random.Random(seed), (right - left) / count
    return [(round(left + step * (n + chance.random())), chance.randint(bottom, top)) for n in range(count)]


def Bunting(y, colours, sag=70, span=896):
    """Strings of little flags."""
    shapes = []
    for left in Across(span):
        shapes.append(Stroke(f"M{left} {y}q{span / 2} {-2 * sag} {span} 0", "White", 6))
        for n in range(7):
            part = (n + 0.5) / 7
            flag = Polygon([(-44, 0), (44, 0), (0, -96)], colours[(n + left // span) % len(colours)])
            shapes.append(
                Group(flag, x=left + span * part, y=y - 4 * sag * part * (1 - part), turn=(part - 0.5) * sag / 2)
            )
    return shapes


def Skyline(width, level, fill, *waves):
    """Everything below a line that repeats without a seam after `width`. Waves are (how many in that width, height)."""
    Height = lambda x: level + sum(high * math.sin(math.tau * count * x / width + count) for count, high in waves)
    edge = width // 2 + 10
    return Polygon([(-edge, -2000), *((x, Height(x)) for x in range(-edge, edge + 1, 10)), (edge, -2000)], fill)
