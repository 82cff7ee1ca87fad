"""A road through an evening sky, in which shapes drift."""
import math
import random

import drawing
import media
from drawing import BOTTOM, TOP, Band, Cloud, Draw, Scattered
from figures import Ball, Box, Cone, Group, Pair, Save, Solid
from page_scenes import Room

MADE = "Games/shape_change/made"
SQUARE = [(-1.05, -0.75), (1.05, -0.75), (1.05, 1.35), (-1.05, 1.35)]
TRIANGLE = [(-1.25, -0.75), (1.25, -0.75), (0, 1.5)]
THICK = 0.32


def Frame(corners):
    bars = []
    for n, ((x, y), (toX, toY)) in enumerate(zip(corners, corners[1:] + corners[:1])):
        size, turn = (THICK, math.hypot(toX - x, toY - y) + THICK, THICK), math.degrees(math.atan2(toY - y, toX - x)) - 90
        bars.append(Solid("Capsule", f"Bar{n}", ((x + toX) / 2, (y + toY) / 2, 0), size, "Sun", (0, 0, turn)))
    return Group("Frame", bars)


def Prism(name, size, colour):
    """Two ramps, back to back."""
    halves = [Solid("Wedge", half, (side * size * 0.31, 0, 0), (size * 0.7, size * 1.1, size * 0.62), colour, (0, -90 * side, 0)) for half, side in (("Left", -1), ("Right", 1))]
    return Group(name, halves)


def Shapes(size, colour):
    return [Box("Cube", (0, 0, 0), (size, size, size * 0.7), colour, round=size * 0.08), Ball("Sphere", (0, 0, 0), size * 1.1, colour), Prism("Prism", size, colour)]


Save(f"{MADE}/Square", Frame(SQUARE))
Save(f"{MADE}/Triangle", Frame(TRIANGLE))
Save(f"{MADE}/Circle", Group("Frame", Solid("Ring", "Ring", (0, 0.3, 0), (2.3, THICK, 2.3), "Sun", (90, 0, 0))))
Save(f"{MADE}/Gem", Group("Gem", Cone("Top", (0, 0.25, 0), 0.9, 0.5, "#5CF2FF", shine=1), Cone("Tip", (0, -0.35, 0), 0.9, 0.7, "#3CC8F5", turn=(180, 0, 0), shine=1)))

eyes = Pair(Group("Eye", Ball("White", (0, 0, 0), 0.36, "White"), Ball("Pupil", (0, 0.05, -0.11), 0.2, "Ink"), place=(0.21, 0, -0.7)))
Save(f"{MADE}/Looks", Group("Looks", [shape | {"hidden": n > 0} for n, shape in enumerate(Shapes(1.45, "Sun"))], eyes))

chance, drifting = random.Random(4), []
for n in range(24):
    far = 2 + 1.5 * n
    place = ((-1) ** n * chance.uniform(8, 12 + far * 0.5), chance.uniform(-6, 3), far)
    piece = Group(f"Piece{n}", Shapes(chance.uniform(1.3, 2.4), "White")[n % 3], place=place)
    drifting.append(piece | {"rotation": [chance.uniform(-30, 30) for _ in range(3)], "ShapeChange.Background": {}})
Save(f"{MADE}/Drifting", Group("Drifting", drifting))

puffs = [Ball(f"Puff{n}", (x, y, 0), width, "#FFD3CE", (1, 0.6, 1), castsShadow=False) for n, (x, y, width) in enumerate([(-2.4, 0, 4), (0, 0.5, 5.4), (2.6, 0, 3.8)])]
places = [(-11, -8, 9), (12, -9, 13), (-19, -9, 18), (21, -8, 22), (-13, -7, 27), (12, -7, 29), (19, -11, 8), (-22, -12, 9)]
Save(f"{MADE}/Clouds", Group("Clouds", [Group(f"Cloud{n}", puffs, place=place) for n, place in enumerate(places)]))

# They repeat every 7 units, which is as far as the road runs in a second.
dashes = [Pair(Box(f"Dash{n}", (1.5, -0.93, 3.5 * n - 7), (0.14, 0.06, 1.6), "#FFFFFF", castsShadow=False)) for n in range(20)]
lamps = [Pair(Ball(f"Lamp{n}", (4.75, -0.6, 3.5 * n - 7), 0.5, ("#7FE7DC", "White")[n % 2])) for n in range(20)]
Save(f"{MADE}/Marks", Group("Marks", *dashes, *lamps))

flat = [drawing.Box(0, 0, 150, 150, "#FFFFFFB0", 16), drawing.Disc(0, 0, 160, "#FFFFFFB0"), drawing.Star(0, 0, 210, "#FFFFFFB0", tips=3)]
signs = [drawing.Standing(x, y, (210, 210), flat[n % 3]) for n, (x, y) in enumerate([(-890, 330), (880, 60), (-880, -30), (1190, 340), (-1240, 90), (1240, -200), (-1480, 380), (1530, 120), (-1510, -230)])]
clouds = [Cloud(x, y, 1.8, "#FFF1EC") for x, y in Scattered(9, -640, -760)]
Room(f"{MADE}/evening", Band(TOP, BOTTOM, ("#B583E8", "#FFC2B0")), signs, clouds, pixels=0.5)
Draw(media.Packed(f"{MADE}/triangle_sign.png"), 240, 240, drawing.Polygon([(-104, -88), (104, -88), (0, 92)], "none", stroke="Sun", stroke_width=24))
