"""A desert canyon, its rocks and storm clouds, and a small double-decker."""
import media
from drawing import Box, Clipped, Cloud, Disc, Draw, Figure, Group, Oval, Path, Polygon, Skyline, Star, Stroke

HOME = "Games/airplane_runner/made"
STRIP = 1600  # 100 points are one unit


def Picture(name, width, height, *shapes, pixels=1.6):
    Draw(media.Packed(f"{HOME}/{name}.png"), width, height, *shapes, pixels=pixels)


def Mesa(x, top, width, fill):
    return Polygon([(x - width / 2 - 90, -450), (x - width / 2, top), (x + width / 2, top), (x + width / 2 + 90, -450)], fill, stroke=fill, stroke_width=40)


SKY = [Box(0, 0, 2100, 900, ("#45B5EE", "#FFE9C2")), Disc(330, 170, 260, "#FFFFFF40"), Disc(330, 170, 180, "#FFF6C9")]
CLOUDS = [Cloud(-520, 230, 0.7, "#E4F5FE"), Cloud(60, 110, 0.45, "#E4F2F4"), Cloud(560, 290, 0.55, "#E4F5FE")]
MESAS = [Mesa(-540, -110, 240, "#F6CBAE"), Mesa(-150, -220, 150, "#F6CBAE"), Mesa(330, -70, 130, "#F6CBAE"), Mesa(520, -180, 260, "#F6CBAE")]
DUNES = [Skyline(STRIP, -330, "#F8D089", (2, 22), (3, 10)), Figure("cactus", -480, -345, 80, opacity=0.7), Figure("palm-tree", 420, -325, 120, opacity=0.7), Figure("camel", 320, -350, 90),
         Skyline(STRIP, -392, "#F0B968", (1, 12), (4, 8))]
Picture("sky", 2100, 900, SKY, pixels=0.6)
Picture("clouds", STRIP, 900, CLOUDS, pixels=0.8)
Picture("mesas", STRIP, 900, MESAS, pixels=0.8)
Picture("dunes", STRIP, 900, DUNES, pixels=1.2)
Picture("canyon", 2100, 900, SKY, [Group(layer, x=x) for layer in (CLOUDS, MESAS, DUNES) for x in (-800, 800)], pixels=1)

PLANE = [Polygon([(-60, 0), (-88, 44), (-66, 44), (-36, 10)], "Sun", stroke="Sun", stroke_width=10), Figure("owl", -8, 32, 62),
         Stroke("M22 -20V-44M26 10V52M46 10V52", "Ink", 5), Disc(22, -48, 24, "Ink"), Disc(22, -48, 9, "White"),
         Path("M-86 6Q-40 20 50 20Q80 16 80 -6T50 -32Q-20 -34 -86 -4Z", ("#7C63E6", "#5B43C4"), stroke="White", stroke_width=4),
         Box(36, 54, 66, 13, "Sun", 6), Box(14, -14, 74, 15, "Sun", 7), Oval(88, -6, 10, 76, "#FFFFFFC0"), Disc(84, -6, 16, "Ink")]
Picture("plane", 200, 140, PLANE, pixels=2.2)
Picture("bubble", 240, 240, Disc(0, 0, 228, "#FFFFFF38", stroke="White", stroke_width=7), Stroke("M-84 40Q-70 74 -36 86", "White", 10))

OUTLINE = "M-60 -700L-50 -560L-61 -520L-48 -430L-57 -385L-42 -310L-44 -270L-18 -232L24 -240L44 -285L41 -340L58 -400L48 -470L61 -560L56 -700Z"
CRAGS = [Polygon([(24, -240), (4, -320), (20, -410), (2, -520), (18, -700), (70, -700), (70, -240)], "#A8512F"),
         Polygon([(-44, -270), (-18, -232), (24, -240), (12, -282)], "#F2A56C"),
         [Stroke(f"M{x} {y}l26 -6l16 8", "#7E3A20", 5) for x, y in ((-46, -345), (10, -400), (-52, -470), (14, -545), (-48, -615))]]
PILLAR = [Path(OUTLINE, "#D4783F"), Clipped(Path(OUTLINE, "White"), CRAGS), Stroke(OUTLINE, "#7E3A20", 6)]
CRACKED = [PILLAR, Stroke("M8 -236l-22 -44l26 -30l-28 -50l20 -40", "#5E2512", 8)]
for name, pillar in (("rock", PILLAR), ("rock_damaged", CRACKED)):
    Picture(name, 130, 1400, pillar, Group(pillar, turn=180, mirrored=True), pixels=1.3)

STORM = [Figure("high-voltage", 0, -44, 54), Cloud(0, 8, 0.38, "#56618F")]
Picture("enemy", 160, 150, STORM, [[Disc(x, 10, 26, "White"), Disc(x - 4, 8, 12, "Ink")] for x in (-32, 8)], Stroke("M-46 32L-22 22M-2 22L22 32M-24 -12q12 10 24 0", "Ink", 5))
Picture("enemy_damaged", 160, 150, Cloud(0, 8, 0.38, "#98A2C8"), Figure("dizzy", 30, 45, 56), Stroke("M-42 10h20M-2 10h20", "Ink", 5), Disc(-12, -10, 13, "Ink"))
for name, figure in (("heart", "red-heart"), ("power", "shield")):
    Picture(name, 110, 110, Disc(0, 0, 100, "White", stroke="Leaf", stroke_width=8), Figure(figure, 0, 0, 66))
UP = Stroke("M0 -44V44M-40 6L0 46L40 6", "White", 22)
THROW = [Stroke("M-66 22H-36M-74 0H-44M-66 -22H-36", "White", 10), Star(20, 0, 100, "Sun", stroke="Sun", stroke_width=10)]
for name, sign, colour in (("jump", UP, "Leaf"), ("fire", THROW, "Grape")):
    Picture(name, 200, 210, Disc(0, -7, 190, colour + "Deep"), Disc(0, 7, 190, colour), Group(sign, y=7))
    Picture(f"{name}_pressed", 200, 210, Disc(0, -7, 190, colour + "Deep"), Group(sign, y=-7))
Picture("runway", 900, 200, [Cloud(x, -20, 0.75) for x in range(-290, 291, 145)], pixels=1)
