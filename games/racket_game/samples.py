"""A court on a sandbank. Lengths are hundredths of the court's units."""
import media
from drawing import BOTTOM, TOP, Band, Box, Cloud, Disc, Draw, Figure, Hills, Stroke
from page_scenes import Room


def Save(name, width, height, *shapes, **more):
    Draw(media.Packed(f"Games/racket_game/made/{name}.png"), width, height, *shapes, **more)


line = {"stroke": "White", "stroke_width": 22}
waves = [Stroke(f"M{x + y % 900} {y}q90 -90 180 0q90 -90 180 0", "#FFFFFF55", 20) for x in range(-4600, 4400, 1100) for y in range(-2300, 2500, 500)]
island = Box(0, -60, 6900, 3700, "#8FE6E6", 1100), Box(0, -60, 6500, 3360, "#FFE9B8", 950)
halves = [Box(side * 1325, 0, 2650, 2700, colour) for side, colour in ((-1, "#8CD9F5"), (1, "#C9B8FA"))]
stripes = [Box(x, 0, 330, 2700, "#FFFFFF2E") for x in range(-2310, 2400, 660)]
nets = [Box(side * 2530, 0, 240, 2700, colour) for side, colour in ((-1, "#3E9FE6"), (1, "Grape"))]
knots = [Disc(side * 2530 + x, y, 44, "#FFFFFFA0") for side in (-1, 1) for x in (-60, 60) for y in range(-1290, 1300, 120)]
sun = Disc(0, 0, 900, "#FFE48A"), Disc(0, 0, 620, "#FFD65C"), Disc(0, 0, 900, "none", **line)
court = halves, stripes, nets, knots, sun, Box(0, 0, 5300, 2700, "none", 40, **line)
middle = Stroke("M0 -1350V1350", "White", 22, stroke_dasharray="70 80")
rails = [Box(x, side * 1395, 530, 90, ("Coral", "White")[x // 530 % 2], 45) for x in range(-2385, 2400, 530) for side in (-1, 1)]
Save("court", 9000, 5200, Box(0, 0, 9000, 5200, ("#1FB0D6", "#38CBD9")), waves, island, court, middle, rails, pixels=0.25)

for name, colour in (("blue", "#1F6FE0"), ("grape", "Grape")):
    Save(f"racket_{name}", 140, 700, Box(0, 0, 130, 690, colour, 65, stroke="White", stroke_width=10), Box(0, 0, 30, 480, "#FFFFFF80", 15), pixels=0.5)
Save("ball", 128, 128, Disc(0, 0, 118, ("#FF7A59", "#F0402E"), stroke="White", stroke_width=8), Disc(-18, 22, 30, "#FFFFFF99"))

shore = Band(TOP, BOTTOM, ("#7FD8F7", "#E6FAFF")), Band(-60, BOTTOM, ("#1FB0D6", "#8FE6E6")), Hills([-380, -470, -420, -480, -360], "#FFE9B8")
figures = Figure("palm-tree", -1300, -130, 760), Figure("palm-tree", 1380, -160, 640, mirrored=True), Figure("sailboat", 830, 20, 240), Figure("crab", -720, -620, 170)
Room("Games/racket_game/made/shore", *shore, Cloud(-850, 430), Cloud(1250, 400, 1.2), figures, pixels=0.5, free=940)
