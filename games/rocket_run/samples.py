"""The pictures of the rocket run, its wall and its patterns of stars."""
import math
import random

import media
import sounds
from drawing import BOTTOM, TOP, Band, Box, Clipped, Disc, Draw, Figure, Group, Oval, Path, Polygon, Scattered, Standing, Star, Stroke
from page_scenes import Room

MADE = "Games/rocket_run/made"


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Rocket(colour):
    hull = Path("M0 180C80 110 84 0 56 -120H-56C-84 0 -80 110 0 180Z", "White")
    fins = [Group(Path("M50 -10Q125 -60 112 -165L45 -110Z", colour), mirrored=side) for side in (False, True)]
    return [Box(0, -130, 76, 44, "#8E94B8", 12), fins, hull, Clipped(hull, Box(0, 150, 200, 100, colour), Box(0, -85, 200, 26, colour), Box(60, 0, 60, 400, "Shade")),
            Disc(0, 25, 84, colour), Disc(0, 25, 58, "SkyLight")]


def Planet(colour, stripe):
    """A sleeping planet: a rocket that flies into it wakes it up."""
    ball = Disc(0, 0, 380, colour)
    bands = [Oval(x, y, wide, 52, stripe) for x, y, wide in ((-60, 105, 330), (70, 15, 360), (-50, -85, 340))]
    lids = [Stroke(f"M{x - 36} 12q36 -36 72 0", "Ink", 15) for x in (-80, 80)]
    face = lids, [Disc(x, -42, 52, "#FF6F6160") for x in (-128, 128)], Oval(0, -52, 40, 46, "Ink")
    return [ball, Clipped(ball, bands, Disc(-50, 50, 480, "none", stroke="#14204A38", stroke_width=90)), face]


def Lit(picture, colour):
    return [Disc(0, 0, 240, colour, stroke="White", stroke_width=12), Figure(picture, 0, 0, 160)]


for n, colour in enumerate(("Coral", "Sky", "Leaf", "Grape")):
    Picture(f"rocket{n}", 256, 384, Rocket(colour))
PLANETS = (("#FF8A65", "#FFB48A"), ("#F06AA8", "#FF9CC8"), ("#E2574C", "#FF8F80"), ("#B06AF0", "#CE9CFF"))
for n, colours in enumerate(PLANETS):
    Picture(f"planet{n}", 384, 384, Planet(*colours))
Picture("moon", 200, 200, Disc(0, 0, 190, "#C3C9E8"), [Disc(*crater, "#9CA4CF") for crater in ((-35, 35, 52), (42, -10, 38), (-15, -50, 30))])
for name, picture, colour in (("fuel", "fuel-pump", "#B6F2CF"), ("power", "high-voltage", "Grape"), ("shield", "shield", "SkyLight")):
    Picture(name, 256, 256, Lit(picture, colour))
Picture("glow", 256, 256, [Disc(0, 0, size, "#FFFFFF0C") for size in range(250, 20, -14)])
Picture("ring", 256, 256, Disc(0, 0, 232, "#FFFFFF30", stroke="White", stroke_width=14))
Picture("gauge", 256, 256, Disc(0, 0, 250, "White"))
Picture("bar", 480, 64, Box(0, 0, 480, 64, "White", 32))

# Clouds of light and stars. The picture repeats without a seam on all sides.
chance = random.Random(5)
SPECKS = [(chance.randint(-490, 490), chance.randint(-490, 490), chance.randint(4, 11)) for _ in range(60)]
CLOUDS = (-300, 260, 620, "#6A4BC8"), (240, -230, 700, "#1F7FB8"), (330, 330, 420, "#B04FA8"), (-330, -330, 460, "#2B56B8")
TWINKLES = (-180, 90, 74, "#BFD8FF"), (300, 200, 56, "#CFE4FF"), (-400, -190, 62, "#FFC9E4"), (90, -380, 80, "#CFE4FF"), (420, -80, 46, "#D9C9FF"), (20, 400, 50, "#FFC9E4")
mist = [Disc(x, y, size * part / 30, f"{colour}06") for x, y, size, colour in CLOUDS for part in range(30, 0, -1)]
sky = mist, [Disc(x, y, size, "#9FC4FFB0") for x, y, size in SPECKS], [Star(*twinkle, tips=4, inner=0.3) for twinkle in TWINKLES]
Picture("stars", 1024, 1024, Box(0, 0, 1024, 1024, "#17306E"), [Group(*sky, x=x, y=y) for x in (-1024, 0, 1024) for y in (-1024, 0, 1024)])
Room(f"{MADE}/space", Band(TOP, BOTTOM, ("#17306E", "#1F6E9E")), [Standing(x, y, (50, 50), Star(0, 0, 50, "#CFE4FF", tips=4, inner=0.35), scale=0.4 + x % 30 / 50) for x, y in Scattered(70, TOP - 30, BOTTOM + 30)],
     [Standing(x, y, (384, 384), *Planet(*PLANETS[n]), scale=size) for n, (x, y, size) in enumerate(((-960, -510, 1.3), (1080, 330, 0.6), (1470, -400, 1.1), (-1450, 300, 0.8)))], pixels=0.5, free=800)

# ---- the wheel: sector n is at the top when it has turned by 45 n degrees ----

COINS = (10, 20, 5, 30, 10, 50, 15, 25)
Picture("wheel", 800, 800, Disc(0, 0, 796, "SunDeep"),
        Clipped(Disc(0, 0, 750, "White"), [Group(Polygon([(0, 0), (-174, 420), (174, 420)], ("SkyLight", "Cream", "#FFC2BB", "#C5F2DA")[n % 4]), turn=-45 * n) for n in range(8)]),
        [Group(Figure("coin", 0, 185, 80), turn=-45 * n) for n in range(8)], Disc(0, 0, 130, "Sun"))
LABELS = [{"use": "Kit/Title", "name": f"Sector{n}", "rotation": -45 * n, "RtlText": {"text": str(coins)},
           "rect": (round(295 * math.sin(n * math.pi / 4)), round(295 * math.cos(n * math.pi / 4)), 180, 120)} for n, coins in enumerate(COINS)]
media.Json(media.Packed(f"{MADE}/Circle.json"), {"rect": (0, 60, 800, 800), "Image": {"picture": f"{MADE}/wheel"}, "children": LABELS})
sounds.Save(f"{MADE}/spin", lambda: sounds.Mix(*((3.6 * (n / 30) ** 1.8, sounds.Knock(900, 0.05)) for n in range(30))))

# ---- patterns and the wall ----

for name, places in {
    "Row": [(0, n - 2) for n in range(5)],
    "Round": [(1.2 * math.sin(n * math.pi / 3), 1.2 * math.cos(n * math.pi / 3)) for n in range(6)],
    "Bend": [(n - 2, 1 - 0.7 * abs(n - 2)) for n in range(5)],
}.items():
    stars = [{"use": "Games/rocket_run/parts/Star", "name": f"Star{n}", "place": place} for n, place in enumerate(places)]
    media.Json(media.Packed(f"{MADE}/{name}.json"), {"children": stars})


def Strewn(name, count, picture, size, order, **more):
    one = {"order": order, "Sprite": {"picture": picture, "size": (size, size), **more}}
    return {"name": name, "children": [one | {"name": f"{name}{n}"} for n in range(count)]}


Picture("cliff", 64, 64, Box(0, 0, 64, 64, "#8A5A7A"))
Picture("boulder", 200, 200, Star(0, 0, 170, "#B07A94", tips=4, inner=0.92, stroke="#B07A94", stroke_width=26), Disc(25, 20, 44, "#8A5A7A"))
media.Json(media.Packed(f"{MADE}/Wall.json"), {
    "layer": "Space", "Wall": {"rocks": "Rocks/*", "shadows": "Shadows/*", "objects": "Gems/*"},
    "BoxCollider": {"at": (-7.6, 0), "size": (20, 45), "trigger": True},
    "children": [{"name": "Cliff", "place": (-7.6, 0), "order": 5, "Sprite": {"picture": f"{MADE}/cliff", "size": (20, 45.1)}},
                 Strewn("Shadows", 10, f"{MADE}/boulder", 1.6, 6, tint="#A08CA8"), Strewn("Rocks", 34, f"{MADE}/boulder", 1.5, 7),
                 Strewn("Gems", 10, "pictures/gem-stone", 0.7, 8)]})
