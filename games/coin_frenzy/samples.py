"""The beach, the penguin, the crabs and the signs of the power-ups."""
import figures
import media
from drawing import *
from page_scenes import Room

MADE = "Games/coin_frenzy/made/"
Made = lambda name: media.Packed(f"{MADE}{name}.png")


def Towel(colour):
    return Box(10, -12, 430, 230, "#D9B57433", 26), Box(0, 0, 430, 230, "White", 26), [Box(across, 0, 46, 230, colour) for across in (-138, -46, 46, 138)]


def Scratched(x, y, turn, *steps, size=1):
    """A child's drawing in the sand."""
    return Group([Stroke(step, "#E9C78C", 13) for step in steps], x=x, y=y, turn=turn, scale=size)


SMILE = "M-90 0a90 90 0 1 0 180 0a90 90 0 1 0 -180 0", "M-34 24v2", "M34 24v2", "M-44 -26q44 -44 88 0"
HOUSE = "M-80 -80h160v110h-160z", "M-100 30l100 80l100 -80", "M-20 -80v60h40v-60"
FISH = "M-100 0q90 -90 170 0q-80 90 -170 0", "M70 0l50 50v-100z", "M-50 12v2"
HEART = ("M0 -80C-140 20 -60 110 0 40C60 110 140 20 0 -80",)

# The beach as the camera sees it; it is stretched over the ground.
beach = [
    Band(TOP, BOTTOM, ("#1FA5D8", "#C9F6EE")),
    Band(700, 480, ("#1FA5D8", "#7FE3E0")),
    Skyline(WIDE, 545, "White", (7, 14), (3, 12)),
    Skyline(WIDE, 522, "#E8C88C", (7, 12), (3, 12)),
    Skyline(WIDE, 470, "#FBE3AE", (5, 14), (2, 10)),
    [Stroke(f"M{x} {y}q30 -18 60 0q30 -18 60 0", "#FFFFFF99", 7) for x, y in Scattered(12, 730, 610)],
    [Stroke(f"M{x} {y}q50 22 100 0q50 -22 100 0", "#F2D496", 9) for x, y in Scattered(26, 400, -700, seed=3)],
    [Oval(x, y, 16, 10, "#E5C285") for x, y in Scattered(70, 420, -760, seed=5)],
    Scratched(-560, 170, 8, *SMILE, size=1.2), Scratched(620, -330, -10, *HOUSE, size=1.3), Scratched(420, 250, 12, *FISH), Scratched(-760, -430, -14, *HEART, size=1.1),
    Scratched(1440, 130, 6, *HEART), Scratched(-1430, 60, -6, *FISH, size=1.2),
    [Figure(picture, x, -690, 84, opacity=0.8) for x, picture in zip((-1420, -900, -560, 560, 900, 1420), ["spiral-shell", "coral", "oyster"] * 2)],
]
towels = [Group(Towel(colour), turn=turn) for colour, turn in (("#FFB3A8", 14), ("#A9DDF7", -12))]
Room(f"{MADE}beach", beach, Standing(-1250, -420, (500, 350), towels[0]), Standing(1280, -380, (500, 350), towels[1]), free=700)
for number, towel in enumerate(towels):
    Draw(Made(f"towel{number}"), 500, 350, towel)
Draw(Made("palm"), 300, 300, Figure("palm-tree", 0, 0, 300), pixels=1.5)

for name, colour, picture in (("double", "Grape", "coin"), ("quick", "Sky", "high-voltage"), ("giant", "Leaf", "mushroom")):
    sign = [Figure(picture, -26, 12, 100), Figure(picture, 26, -12, 100)] if name == "double" else Figure(picture, 0, 0, 130)
    Draw(Made(name), 200, 200, Disc(0, 0, 200, "White"), Disc(0, 0, 178, colour), sign)

Ball, Pair = figures.Ball, figures.Pair
penguin = [
    Ball("Body", (0, 0.55, 0), 0.9, "#33448A", (1, 1.2, 1)),
    Ball("Belly", (0, 0.48, 0.13), 0.72, "White", (1, 1.15, 1)),
    figures.Eyes(0.28, 0.88, 0.3, 0.2),
    figures.Cone("Beak", (0, 0.75, 0.5), 0.2, 0.24, "#FF9F2E", turn=(90, 0, 0)),
    Pair(Ball("Wing", (0.47, 0.52, 0), 0.3, "#33448A", (0.6, 1.8, 1))),
    Pair(Ball("Foot", (0.2, 0.05, 0.25), 0.3, "#FF9F2E", (1, 0.4, 1.3))),
    figures.Cylinder("Brim", (0, 1.07, -0.06), 0.6, 0.06, "Coral"), Ball("Hat", (0, 1.1, -0.06), 0.38, "Coral"),
]
figures.Save(MADE + "Penguin", figures.Group("Penguin", *penguin))

crab = [
    Ball("Shell", (0, 0.25, 0), 0.8, "Coral", (1.1, 0.55, 0.9)),
    Pair(Ball("Claw", (0.46, 0.28, 0.42), 0.34, "Coral", (0.8, 0.8, 1.2))),
    *(Pair(Ball(f"Leg{n}", (0.5, 0.1, z), 0.13, "Coral", (3, 1, 1))) for n, z in enumerate((0.1, -0.08, -0.26))),
]
figures.Save(MADE + "Crab", figures.Group("Crab", figures.Group("Armour", *crab), figures.Eyes(0.28, 0.55, 0.2, 0.24)))

for name, face, rim in (("Gold", "#FFD53D", "#E8940F"), ("Silver", "#E4EEF7", "#7F97B5")):
    disc = figures.Cylinder("Disc", (0, 0, 0), 0.74, 0.12, rim, turn=(90, 0, 0))
    Draw(Made(name.lower()), 128, 128, Disc(0, 0, 128, face), Star(0, 0, 100, rim))
    stamp = figures.Solid("Sheet", "Stamp", (0, 0, -0.07), (0.6, 0.6, 1), "White", picture=MADE + name.lower(), cutOut=True, isLit=False)
    figures.Save(MADE + name, figures.Group(name, disc, stamp))
