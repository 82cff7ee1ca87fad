"""A clearing in the forest, and wooden tiles with a groove."""
import media
from drawing import BOTTOM, TOP, Band, Box, Disc, Draw, Figure, Group, Hills, Oval, Polygon, Scattered, Standing, Stroke
from page_scenes import Room
from sounds import Knock, Mix, Notes, Rush, Save

MADE = "Games/unblock_the_ball/made"


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Fir(x, y, size, fill):
    boughs = [Polygon([(-size * wide, size * up), (size * wide, size * up), (0, size * (up + 0.5))], fill, stroke=fill, stroke_width=30) for wide, up in ((0.36, -0.5), (0.29, -0.25), (0.2, 0))]
    return Standing(x, y + size / 2, (size * 0.8, size + 250), Box(0, -size / 2 - 40, size * 0.1, 160, "#6B4A35"), boughs)


Room(
    f"{MADE}/forest",
    Band(TOP, BOTTOM, ("#9FE0D8", "#F4F7C8")),
    Group([Fir(x, y, 760, "#8CCFB4") for x, y in Scattered(13, -160, -260, 3)]),
    Hills([10, -30, 20, -20, 0], "#8CCFB4"),
    Hills([-120, -150, -90, -100, -100, -150], "#6FBF8E"),
    [Fir(x, y, 820, "#3F9A74") for x, y in Scattered(8, -260, -340, 5) if 1000 < abs(x) < 1550],
    Hills([-420, -380, -450, -390, -440], ("#62B765", "#3E9450")),
    [Oval(x, y, 90, 22, "#2F7D4455") for x, y in Scattered(26, -520, -740, 2)],
    [Figure(name, x, y, size) for name, x, y, size in [("beaver", -1330, -520, 360), ("wood", -1080, -640, 210), ("hedgehog", 1300, -590, 260), ("brown-mushroom", 1530, -560, 170), ("brown-mushroom", -850, -680, 130), ("blossom", 860, -680, 120)]],
    free=900,
)


def Face(name, top, edge, *marks):
    Picture(name, 300, 300, Box(0, -3, 294, 292, edge, 36), Box(0, 5, 286, 276, top, 32), marks)


GRAIN = [Stroke(f"M-120 {y}q60 {bow} 120 0t120 0", "#C98B5240", 6) for y, bow in ((100, 14), (35, -12), (-30, 12), (-95, -14))]
SCREWS = [(Disc(x, y, 40, "#5E7089"), Stroke(f"M{x - 8} {y - 8}l16 16", "#DCE6F2", 7)) for x in (-106, 106) for y in (-100, 110)]
Face("loose", ("#FFD98F", "#F5BC66"), "#C4863C", GRAIN)
Face("fixed", ("#C3D0E0", "#A3B4CA"), "#74869F", SCREWS)
Face("rotatable", ("#B7E88F", "#8FD06A"), "#5C9E44", Disc(0, 3, 256, "#FFFFFF40"))

WAYS = {"end": "M0 0H170", "straight": "M-170 0H170", "bend": "M170 0H30Q0 0 0 30V170"}
Groove = lambda way: [Stroke(WAYS[way], "#24639C", 112), Stroke(WAYS[way], "#58B4F2", 84)]
Picture("start", 300, 300, Disc(0, 0, 214, "#24639C"), Groove("end"), Disc(0, 0, 160, "#58B4F2"))
Picture("goal", 300, 300, Disc(0, 0, 214, "Coral"), Groove("end"), Disc(0, 0, 160, "Ink"))
Picture("solid", 300, 300, Oval(30, 10, 60, 34, "none", stroke="#00000018", stroke_width=7))
for way, steps in WAYS.items():
    Picture(f"{way}_hint", 300, 300, Stroke(steps, "#FF7A00", 76), Stroke(steps, "White", 48))
    if way != "end":
        Picture(way, 300, 300, Groove(way))

Save(f"{MADE}/slide", lambda: Mix(Rush(0.08, 0.1), (0.03, Knock(420))))
Save(f"{MADE}/way", lambda: Notes(67, 72, 76))
for number, key in enumerate((79, 83, 86), 1):
    Save(f"{MADE}/star{number}", lambda key=key: Notes(key))
