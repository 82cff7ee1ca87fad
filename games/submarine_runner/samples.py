"""The submarine's sea, boats and obstacles, and its twelve walls."""
import math
import random

import media
from drawing import Box, Disc, Draw, Figure, Group, Oval, Path, Polygon, Star, Stroke

HOME = "Games/submarine_runner"


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{HOME}/made/{name}.png"), width, height, *shapes, **more)


# ---- the sea: strips of 1280 that join without a seam; 100 are a unit ----

STRIP = 1280


def Strip(name, height, *shapes):
    Picture(name, STRIP, height, [Group(shapes, x=x) for x in (-STRIP, 0, STRIP)], pixels=1.25)


def Ridge(level, fill, *waves, to=-600):
    """Waves are (how many in a strip, height)."""
    Height = lambda x: level + sum(high * math.sin(math.tau * count * x / STRIP + count) for count, high in waves)
    return Polygon([(-650, to), *((x, Height(x)) for x in range(-650, 651, 10)), (650, to)], fill)


def Kelp(x, y, bends, colour):
    return Stroke(f"M{x} {y}q-30 35 0 70" + "t0 70" * bends, colour, 20)


chance = random.Random(4)
Picture("water", STRIP, 1000, Box(0, 0, STRIP, 1000, ("#5AD4E6", "#1668B4")),
        [Polygon([(x, 500), (x + 90, 500), (x - 20, -500), (x - 230, -500)], ("#FFFFFF26", "#FFFFFF00")) for x in (-420, -90, 230, 560)], pixels=0.6)
Strip("reef", 1000, Ridge(-190, "#1F78BE", (1, 50), (3, 40)), Ridge(-300, "#1A69B0", (2, 35), (5, 18)),
      [Kelp(x, -330, bends, "#2390B8") for x, bends in ((-500, 2), (-455, 1), (-60, 1), (300, 3), (350, 2))],
      [Group(Oval(0, 0, 44, 22, "#2A93CC"), Polygon([(-16, 0), (-36, 13), (-36, -13)], "#2A93CC"), x=x + dx, y=y + dy)
       for x, y in ((-330, 130), (330, 10)) for dx, dy in ((0, 0), (-60, 30), (-70, -26), (-130, 4))])
Strip("surface", 140, Ridge(-20, "#B9F3FA", (4, 14), to=100), Ridge(14, "#E9FDFF", (5, 12), to=100))
ground = Ridge(0, "#F7DC9B", (2, 10), (5, 6)), Ridge(-70, "#EBC67C", (3, 10)), [Oval(chance.randint(-620, 620), chance.randint(-105, -30), 22, 10, "#D7AE62") for _ in range(22)]
Strip("sand", 240, [Kelp(x, -30, 0, "Leaf") for x in (-560, -525, 90, 420)], Figure("coral", -250, 45, 120), Figure("coral", 480, 30, 90, mirrored=True),
      ground, Figure("spiral-shell", -60, -30, 54), Figure("crab", 225, -25, 76), Star(-430, -45, 52, "Coral", stroke="Coral", stroke_width=8))
Strip("bare_sand", 240, ground)

# ---- boats ----


def Boat(light, dark, isDamaged):
    hull = [Polygon([(-150, 0), (-195, 62), (-150, 62), (-100, 20)], dark, stroke=dark, stroke_width=14),
            Stroke("M10 100V138H44", "Ink", 16), Box(0, 75, 120, 70, dark, 24),
            Box(0, -15, 370, 180, (light, dark), 90, stroke="White", stroke_width=6), Box(-20, 50, 210, 14, "#FFFFFF70", 7),
            [Disc(x, -15, 46, "SkyLight", stroke="White", stroke_width=9) for x in (-110, -42)],
            Disc(75, -12, 126, "#CFF1FF", stroke="White", stroke_width=12), Figure("owl", 75, -12, 104)]
    return [hull, Figure("adhesive-bandage", -70, -40, 120), Figure("dizzy", 105, 85, 100)] if isDamaged else hull


for name, colours in {"yellow": ("#FFE070", "#F5A91F"), "red": ("#FF9A8F", "CoralDeep"), "green": ("#7BEA9F", "LeafDeep")}.items():
    Picture(name, 420, 300, Boat(*colours, False))
    Picture(f"{name}_damaged", 420, 300, Boat(*colours, True))
Picture("fan", 40, 120, Oval(0, 28, 28, 58, "White"), Oval(0, -28, 28, 58, "White"), Disc(0, 0, 26, "Ink"))
Picture("bubble", 300, 300, Disc(0, 0, 286, "#FFFFFF2A", stroke="#FFFFFFD0", stroke_width=8), Stroke("M-105 50Q-88 92 -45 108", "White", 12))
Picture("blast", 200, 1000, [Stroke(f"M{x} 460Q{x + 170} 0 {x} -460", colour, 26) for x, colour in ((-80, "#FFFFFF40"), (-40, "#FFFFFF90"), (0, "White"))], pixels=0.6)
Picture("hangar", 560, 1000, Box(0, -330, 60, 340, "#7385B8"), [Box(x, -330, 36, 340, "#7385B8") for x in (-190, 190)],
        Path("M-250 -150V40Q-250 220 0 220T250 40V-150Z", ("#FF9A8F", "Coral"), stroke="White", stroke_width=10),
        Path("M-195 -150V30Q-195 160 0 160T195 30V-150Z", "#22407F"), Box(0, -155, 540, 44, "Cream", 22),
        [Disc(x, y, 22, "Sun") for x, y in ((-222, -70), (-220, 50), (-165, 150), (222, -70), (220, 50), (165, 150))],
        Box(0, 245, 300, 100, "White", 50), Figure("coin", -100, 245, 70), pixels=1.5)

# ---- what is in the way ----

LINKS = [Box(0, y, 34, 62, "none", 17, stroke="#2B3763", stroke_width=12) if n % 2 else Box(0, y, 14, 62, "#4B5A8F", 7) for n, y in enumerate(range(-290, 210, 44))]
Picture("chain", 130, 620, LINKS, Star(0, 245, 124, "#2B3763", tips=8, inner=0.68, stroke="#2B3763", stroke_width=6),
        Disc(0, 245, 92, ("#FF8577", "#E0453A")), Disc(-16, 262, 22, "#FFFFFFA0"), pixels=1.5)
Picture("beam", 110, 260, Box(0, 0, 54, 190, "#FF4F8B60", 27), Stroke("M0 90" + "l14 -15l-14 -15l-14 -15l14 -15" * 3, "White", 9),
        [[Disc(0, y, 66, "#2B3763"), Disc(0, y, 38, "#FF4F8B", stroke="White", stroke_width=5)] for y in (-94, 94)], pixels=1.5)
Picture("torpedo", 260, 120, Polygon([(60, 0), (115, 50), (115, -50)], "#2B3763", stroke="#2B3763", stroke_width=12),
        Box(-15, 0, 220, 84, ("#FF8577", "#E0453A"), 42, stroke="White", stroke_width=5), Box(25, 0, 24, 80, "White"), Disc(-72, 10, 36, "White"), Disc(-78, 10, 18, "Ink"))
Picture("warning", 180, 180, Disc(0, 0, 164, "#E0453A", stroke="White", stroke_width=12), Box(0, 18, 24, 74, "White", 12), Disc(0, -44, 28, "White"))
for name, figure in {"shield": "shield", "speed": "high-voltage", "blast": "cyclone", "revive": "ring-buoy"}.items():
    Picture(f"pickup_{name}", 220, 220, Disc(0, 0, 216, "#FFFFFF50"), Disc(0, 0, 180, "White", stroke="Leaf", stroke_width=14), Figure(figure, 0, 0, 126))

# ---- walls: ten units wide; each can be entered and left in the middle of the water ----


def Part(kind, x, y, **more):
    return {"use": f"{HOME}/parts/{kind}", "place": [round(x, 2), round(y, 2)], **more}


def Rising(x, top):
    return [Part("Chain", x, top - 3.1)]


def Hanging(x, bottom):
    return [Part("Chain", x, bottom + 3.1, rotation=180)]


def Beam(x, y, turn=0):
    return [Part("Laser", x, y, rotation=turn)]


def Coins(height, left=-4.5, right=4.5):
    return [Part("Coin", left + n, height(left + n)) for n in range(int(right - left) + 1)]


def Bow(high):
    return lambda x: high * math.cos(x / 4.5 * math.pi / 2)


WALLS = [
    Coins(lambda x: 1.2 * math.sin(x * 0.7)),
    Coins(lambda x: 0.5, -3, 3) + Coins(lambda x: -0.5, -3, 3),
    Rising(0, -1.2) + Coins(Bow(0.9)),
    Hanging(0, 1.4) + Coins(Bow(-0.9)),
    Rising(0, 0) + Coins(Bow(1.9)),
    Hanging(0, 0.2) + Coins(Bow(-1.8)),
    Rising(0, -2) + Hanging(0, 2.1) + Coins(lambda x: 0),
    Rising(-4, -1.3) + Hanging(4, 1.4) + Coins(lambda x: -0.15 * x),
    Hanging(-4, 1.4) + Rising(4, -1.3) + Coins(lambda x: 0.15 * x),
    Beam(0, 0, 90) + Coins(Bow(2)) + Coins(lambda x: -2, -2, 2),
    Beam(-2, -2.5, 60) + Beam(2, -2.5, -60) + Coins(Bow(1.2)),
    Beam(-3, 2.7, 90) + Beam(0, -2.7, 90) + Beam(3, 2.7, 90) + Coins(lambda x: 0.5 * math.cos(x)),
]
media.Json(media.Packed(f"{HOME}/made/Walls.json"), {"children": [{"name": f"Wall{n + 1}", "hidden": True, "children": parts} for n, parts in enumerate(WALLS)]})
WELCOME = Coins(lambda x: 1.8 * math.sin(x * 0.28), 8.6, 78.6)[::2]
media.Json(media.Packed(f"{HOME}/made/Trails.json"), {"children": [{"name": "Welcome", "hidden": True, "children": WELCOME}]})
