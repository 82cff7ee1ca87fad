"""The harbour: crates, piers, the crane's hook, the town across the water."""
import media
import sounds
from drawing import *
from page_scenes import Room

MADE = "Games/box_stacker/made/"
Made = lambda name: media.Packed(f"{MADE}{name}.png")

crate = [
    Box(0, 0, 240, 240, "#B9702F", 18),
    Box(0, 0, 184, 184, ("#FFD08A", "#F2AE57"), 8),
    [Box(0, y, 184, 5, "#D9913F") for y in (-46, 0, 46)],
    [Disc(x, y, 13, "#FFE9C2") for x in (-105, 105) for y in (-105, 105)],
    Disc(0, 0, 132, "Cream"),
    Figure("tangerine", 0, 2, 104),
]
Draw(Made("crate"), 240, 240, crate)
Draw(Made("hook"), 240, 800, Box(0, 60, 10, 700, "Ink"), Stroke("M-95 -395L0 -320L95 -395", "Ink", 9),
     Box(0, -270, 84, 96, "Sun", 30), Disc(0, -270, 34, "SunDeep"))

# One piece of a pier. It is repeated side by side to the pier's width.
Draw(Made("pier"), 100, 220, Box(0, -20, 26, 200, "#7A4A2B"), Stroke("M-50 60L50 -20M50 60L-50 -20", "#8F5A35", 9),
     Box(0, 85, 104, 50, "#D15B50"), Box(0, 100, 104, 20, "#FF8A70"), Disc(0, 76, 10, "Cream"), pixels=2)
Draw(Made("waves"), 600, 300, Skyline(600, 120, ("#35B5DB", "#1B6FB5"), (3, 13)),
     [Stroke(f"M{x} {y}q25 -16 50 0q25 -16 50 0", "#FFFFFF77", 6) for x, y in ((-250, 60), (-20, 25), (150, 75))])


def House(x, high, colour):
    windows = [Box(side, y, 26, 40, "#FFFFFFCC", 13) for side in (-32, 32) for y in range(50, high - 20, 70)]
    walls = Box(0, high / 2, 150, high, colour, 10), Oval(0, high, 90, 80, colour)
    return Standing(x, high / 2 - 320, (150, high + 40), Group(walls, windows, y=-high / 2 - 20))


def Lighthouse(x):
    tower = Polygon([(x - 70, -340), (x + 70, -340), (x + 42, 70), (x - 42, 70)], "White")
    stripes = Clipped(tower, [Box(x, y, 200, 66, "#FF9A8F") for y in (-250, -115, 20)])
    return tower, stripes, Box(x, 105, 64, 70, "#FFE28A", 8), Polygon([(x - 56, 138), (x + 56, 138), (x, 195)], "#FF9A8F")


walls = ["#F7D9B5", "#F5C4B8", "#CFE3F2", "#FBE7B2"]
town = [
    Hills([-60, -190, -90, -230, -270, -150, -40, -170], "#A9DCCB"),
    [House(x, 130 + n * 53 % 120, walls[n % 4]) for n, x in enumerate(Across(170)) if not -420 < x < 900],
    Lighthouse(760),
    Band(-335, BOTTOM, ("#9BDDF0", "#55BFE3")),
    Figure("sailboat", -260, -275, 190),
]
sky = Band(TOP, -110, ("#62BDF5", "#CDEEFF")), Band(-100, BOTTOM, ("#CDEEFF", "#FFF1D0"))
Room(f"{MADE}town", town)
Draw(Made("sky"), WIDE, HIGH, sky, pixels=0.1)
Draw(Made("harbour"), WIDE, HIGH, sky, Cloud(-900, 480), Cloud(950, 380, 1.2), pixels=0.3)
Draw(Made("cloud"), 400, 260, Cloud(0, -10))

for name, icon in (("sound", "speaker"), ("mute", "mute")):
    for state, y in (("out", 7), ("in", -7)):
        sign = Silhouette("Ink", Figure(f"icons/{icon}", 0, y, 100))
        Draw(Made(f"{name}_{state}"), 172, 172, Disc(0, -7, 158, "MistDeep"), Disc(0, y, 158, "White"), sign)

sounds.Save(MADE + "thud", lambda: sounds.Knock(190, 0.22))
sounds.Save(MADE + "drop", lambda: sounds.Glide(700, 380, 0.2))
