"""A juice bar under a striped awning, in three paints."""
from drawing import BOTTOM, TOP, Across, Band, Box, Disc, Figure, Group, Oval, Standing, Stroke
from page_scenes import Room
from sounds import Glide, Mix, Ring, Save

MADE = "Games/color_sort/made"
PAINTS = [(("#1E8C94", "#4CC1BA"), "#FF8A7A"), (("#4A5FC1", "#7FA3EE"), "#FFC93C"), (("#7A4FB5", "#B48AE0"), "#6FD6A8")]
FRUIT = ["pineapple", "watermelon", "mango", "pear", "cherries", "melon"]


def Crate(x, y, fruit, ground):
    heap = [Figure(fruit, across, 110 + abs(across) // -6, 170) for across in (-95, 95, 0)]
    slats = [Box(0, up, 360, 52, "#D9A066", 10) for up in (30, -30)]
    return Standing(x, y, (540, 400), ground, heap, Box(0, 0, 330, 110, "#8F5B34"), slats)


# Only for the first bar: the others are the same with new paint.
sides = [(Crate(x, 110, FRUIT[n], Box(0, -70, 520, 30, "#F2C78F", 15)), Crate(x, -485, FRUIT[n + 2], Oval(0, -60, 400, 30, "#14204A22"))) for n, x in enumerate((-1400, 1400))]

for number, (wall, stripe) in enumerate(PAINTS):
    tiles = [Box(x, y, 212, 212, "#FFFFFF12", 26) for x in Across(224) for y in range(-420, TOP, 224)]
    awning = [[Box(x, 700, 180, 200, colour), Disc(x, 600, 180, colour)] for n, x in enumerate(Across(180)) for colour in [(stripe, "#FFE0A8")[n % 2]]]
    shade = [Disc(x, 578, 184, "#14204A22") for x in Across(180)]
    counter = Band(-560, BOTTOM, ("#C98B52", "#A96A3A")), [Box(x, -690, 8, 180, "#7A4A2860") for x in Across(300)], Band(-520, -600, "#F2C78F")
    garland = [Group(Stroke(f"M{x - 328} 560q328 -190 656 0", "#FFFFFF90", 8), [Figure(FRUIT[(x // 656 + n) % 6], x + 190 * (n - 1), 452 + 34 * abs(n - 1), 120) for n in range(3)]) for x in Across(656)]
    Room(f"{MADE}/bar{number}", Band(TOP, BOTTOM, wall), tiles, garland, shade, awning, counter, [] if number else sides)

Save(f"{MADE}/clink", lambda: Ring([(1760, 0.3), (2640, 0.12)], 0.25))
Save(f"{MADE}/gurgle", lambda: Mix(*((n * 0.09, Glide(330 + 40 * n, 620 + 50 * n, 0.1)) for n in range(5))))
