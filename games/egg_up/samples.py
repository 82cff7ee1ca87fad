"""The sky around the beanstalk, and the egg."""
import figures
import media
from drawing import *
from page_scenes import Room

MADE = "Games/egg_up/made/"
Made = lambda name: media.Packed(f"{MADE}{name}.png")


def Island(x, y, size, picture):
    rock = Path("M-170 0Q-120 -150 0 -220Q130 -140 170 0Z", ("#B98A6A", "#8C6A8F"))
    return Standing(x, y, (380, 520), rock, Box(0, 5, 370, 60, "HillDeep", 30), Figure(picture, 0, 135, 230), scale=size)


sky = [
    Band(TOP, BOTTOM, ("#7C9CF5", "#FFD6E8")),
    [Cloud(x, y, 1.2, "#FFFFFF") for x, y in ((-1450, 420), (-640, 330), (1330, -180), (800, 420))],
    Island(-815, 40, 0.7, "deciduous-tree"), Island(830, 10, 0.75, "castle"),
    Island(-1440, -120, 0.7, "house-with-garden"), Island(1480, 300, 0.7, "rainbow"),
    [Disc(x, y, 460, "#FFF0F7") for x, y in Scattered(13, -700, -790)],
    [Disc(x, y, 400, "White") for x, y in Scattered(15, -800, -860, seed=4)],
]
Room(f"{MADE}sky", sky, free=960)
Draw(Made("plus"), 120, 120, [(Box(0, 0, long, wide, fill, wide / 2), Box(0, 0, wide, long, fill, wide / 2))
                              for long, wide, fill in ((120, 56, "White"), (98, 34, "Coral"))])

Ball = figures.Ball
shell = [Ball("Shell", (0, 0, 0), 0.8, "#FFF6E0", shine=0.3), Ball("Top", (0, 0.11, 0), 0.785, "#FFF6E0", (1, 1.32, 1), shine=0.3)]
face = [figures.Eyes(0.29, 0.22, 0.32, 0.24), figures.Pair(Ball("Cheek", (0.24, 0.04, 0.28), 0.13, "#FF9DB0")),
        Ball("Mouth", (0, 0.02, 0.37), 0.11, "CoralDeep", (1.3, 0.8, 1))]
figures.Save(MADE + "Egg", figures.Group("Egg", shell, *face) | {"rotation": (0, 180, 0)})
Draw(Made("night"), 64, 64, Box(0, 0, 64, 64, ("#14124A", "#4A3A9C")))
