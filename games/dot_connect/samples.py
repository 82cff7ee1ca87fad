"""A hill at night, from which children look at the constellations."""
from drawing import BOTTOM, TOP, Band, Disc, Figure, Group, Hills, Scattered, Standing, Star, Stroke
from page_scenes import Room
from sounds import Notes, Ring, Save

MADE = "Games/dot_connect/made"
SIGNS = [[(0, 0), (110, 60), (200, 20), (290, 90), (250, 200)], [(0, 0), (60, 130), (190, 150), (230, 30), (0, 0)]]


def Constellation(x, y, stars):
    way = "M" + "L".join(f"{across} {up}" for across, up in stars)
    sign = Stroke(way, "#FFFFFF45", 5), [Star(across, up, 44, "#FFE9A8") for across, up in stars]
    return Standing(x, y, (340, 250), Group(sign, x=-145, y=-100))


dust = [Disc(x, y, 5 + n % 4 * 3, "#FFFFFF90") for n, (x, y) in enumerate(Scattered(130, TOP, -420))]
signs = [Constellation(x, y, SIGNS[n % 2]) for n, (x, y) in enumerate([(-1415, 280), (-1185, -120), (1235, -60), (1530, 360)])]
land = Hills([-420, -520, -470, -600, -560, -460, -520], "#2F5F8F"), Hills([-600, -560, -640, -690, -650, -590, -620], "#23806F")
camp = Figure("hut", -1350, -500, 300), Figure("telescope", 1250, -530, 240), Figure("evergreen-tree", 1560, -480, 340)
Room(f"{MADE}/night", Band(TOP, BOTTOM, ("#2B2F86", "#8B6AD0")), dust, signs, land, camp, free=900)

Save(f"{MADE}/step", lambda: Ring([(880, 0.2), (1760, 0.04)], 0.12))
Save(f"{MADE}/joined", lambda: Notes(79, 84))
