"""The sea around the courses, and the sounds of ball and hole."""
import random

import figures
import sounds
from figures import Ball, Box, Cone, Cylinder, Group
from sounds import Glide, Knock, Mix, Notes

HERE = "Games/billiard_golf/made"
LEVEL = -2.6  # of the water
chance = random.Random(4)


def Swaying(thing, by, seconds):
    return {"name": thing["name"], "children": [thing],
            "Animation": {"loop": True, "tracks": [{"of": ".", "changes": "X", "curve": [[0, -by], [seconds, by], [2 * seconds, -by]]}]}}


def Islet(x, z):
    sand = Ball("Sand", (0, 0, 0), 6, "#FFE3A3", stretch=(1, 0.22, 0.75))
    foam = Cylinder("Foam", (0, 0, 0), 7, 0.1, "#C8F4F7") | {"scale": (1, 1, 0.78)}
    tree = figures.Tree() | {"scale": 1.7, "place": (-0.6, 0.5, 0)}
    return Group(f"Islet {x} {z}", foam, sand, tree, Ball("Shell", (1.5, 0.6, -0.6), 0.7, "Coral"), place=(x, LEVEL, z))


def Boat(x, z):
    sail = Cone("Sail", (0.2, 2.1, 0), 2.6, 2.8, "White") | {"scale": (1, 1, 0.15)}
    return Swaying(Group(f"Boat {x}", Box("Hull", (0, 0.2, 0), (3.6, 0.9, 1.4), "Coral"), sail, place=(x, LEVEL, z)), 1.5, 5)


def Waves(name):
    return Group(name, [Box(f"Wave {i}", (chance.uniform(-34, 104), LEVEL, chance.uniform(-16, 22)), (chance.uniform(1.2, 2.6), 0.1, 0.28),
                            "#A5ECF5", isLit=False, castsShadow=False) for i in range(70)])


water = Box("Water", (35, LEVEL - 0.5, 10), (240, 1, 120), "#35BFE0", round=0, castsShadow=False)
around = [thing for x in (0, 70) for thing in (Islet(x - 20, 7), Islet(x + 20, -5), Islet(x + 12, 16), Boat(x - 7, 15), Boat(x - 21, -5))]
figures.Save(f"{HERE}/Sea", Group("Sea", water, Swaying(Waves("Waves"), 0.6, 2.5), Swaying(Waves("Ripples"), -0.5, 3.1), around))

for number, hertz in enumerate((520, 600, 690), 1):
    sounds.Save(f"{HERE}/hit{number}", lambda: Knock(hertz, 0.12))
sounds.Save(f"{HERE}/hole", lambda: Mix(Glide(600, 220, 0.18), (0.18, Knock(260)), (0.3, Notes(72, 76, 79, 84))))
