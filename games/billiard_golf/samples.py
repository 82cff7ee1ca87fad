"""The sea around the courses, and the sounds of ball and hole."""
import random

import drawing
import figures
import sounds
from drawing import BOTTOM, TOP, Band, Cloud, Disc, Figure, Oval, Scattered, Standing, Stroke
from figures import Ball, Box, Cone, Cylinder, Group
from page_scenes import Room
from sounds import Glide, Knock, Mix, Notes

HERE = "Games/billiard_golf/made"
LEVEL = -2.6  # of the water's surface
chance = random.Random(4)


def Swaying(thing, by, seconds):
    return {"name": thing["name"], "children": [thing],
            "Animation": {"loop": True, "tracks": [{"of": ".", "changes": "X", "curve": [[0, -by], [seconds, by], [2 * seconds, -by]]}]}}


def Islet(name, place, wide):
    sand = Ball("Sand", (0, 0, 0), 6, "#FFE3A3", stretch=(1, 0.22, 0.75))
    foam = Cylinder("Foam", (0, 0, 0), 7, 0.1, "#C8F4F7") | {"scale": (1, 1, 0.78)}
    tree = figures.Tree() | {"scale": 1.7, "place": (-0.6, 0.5, 0)}
    return Group(name, foam, sand, tree, Ball("Shell", (1.5, 0.6, -0.6), 0.7, "Coral"), place=place) | {"wide": {"place": wide}}


def Boat(place, wide):
    sail = Cone("Sail", (0.2, 2.1, 0), 2.6, 2.8, "White") | {"scale": (1, 1, 0.15)}
    return Swaying(Group("Boat", Box("Hull", (0, 0.2, 0), (3.6, 0.9, 1.4), "Coral"), sail, place=place) | {"wide": {"place": wide}}, 1.5, 5)


def Waves(name):
    return Group(name, [Box(f"Wave {i}", (chance.uniform(-34, 104), LEVEL, chance.uniform(-16, 22)), (chance.uniform(1.2, 2.6), 0.1, 0.28),
                            "#A5ECF5", isLit=False, castsShadow=False) for i in range(70)])


water = Box("Water", (35, LEVEL - 0.5, 10), (240, 1, 120), "#35BFE0", round=0, castsShadow=False)
# Fully visible on every screen: above the largest course, or on wide screens at its sides. The game moves them nearer
# to small courses.
around = Islet("Left", (-8, 0, 15), (-19.2, 0, 9)), Islet("Right", (8, 0, 15.5), (19.2, 0, 8)), Boat((0, 0, 16.5), (0, 0, 12.5))
beside = [Group(f"Beside{x}", *around, place=(x, LEVEL, 0)) for x in (0, 70)]
figures.Save(f"{HERE}/Sea", Group("Sea", water, Swaying(Waves("Waves"), 0.6, 2.5), Swaying(Waves("Ripples"), -0.5, 3.1), beside))

# ---- behind the menu: links on islands ----


def Island(x, y, width, high, *things):
    """Its things reach `high` above the water. Their places count from its middle."""
    sand = Oval(0, -22, width * 1.16, width * 0.34, "#C8F4F7"), Oval(0, 0, width * 1.06, width * 0.3, "#FFE3A3")
    lawn = Oval(0, 26, width, width * 0.26, "#74CF52"), Oval(0, 30, width * 0.8, width * 0.19, "#8CE066")
    low = 22 + width * 0.17
    shapes = drawing.Group(sand, lawn, [Figure(*thing) for thing in things], y=(low - high) / 2)
    return Standing(x, y + (high - low) * 0.39, (width * 1.16, high + low), shapes, scale=0.78)


ripples = [Stroke(f"M{x} {y}h{90 + x % 70}", "#C8F4F790", 12) for x, y in Scattered(60, -60, BOTTOM, 5)]
shore = (Band(TOP, -20, ("#6FC9FA", "#E8F9FF")), Band(0, BOTTOM, ("#5FD5E8", "#1A9FD2")), Standing(1210, 350, (370, 370), Disc(0, 0, 250, "#FFE27A"), Disc(0, 0, 360, "#FFE27A50")), Cloud(-1280, 470, 1.1),
         Cloud(-760, 560, 0.6), Cloud(1560, 560, 0.7), ripples, Figure("sailboat", -930, 20, 190), Figure("dolphin", 960, -180, 230),
         Island(-1300, -190, 560, 420, ("palm-tree", -120, 210, 400), ("flag-in-hole", 110, 140, 240)),
         Island(1360, -130, 560, 350, ("flag-in-hole", -70, 140, 220), ("palm-tree", 90, 180, 330)),
         Island(-1230, -640, 560, 180, ("crab", 135, 70, 150), ("turtle", -120, 70, 200)), Island(1260, -620, 560, 300, ("hedgehog", -110, 80, 200), ("flag-in-hole", 140, 160, 280)))
Room(f"{HERE}/shore", shore, free=705)

for number, hertz in enumerate((520, 600, 690), 1):
    sounds.Save(f"{HERE}/hit{number}", lambda: Knock(hertz, 0.12))
sounds.Save(f"{HERE}/hole", lambda: Mix(Glide(600, 220, 0.18), (0.18, Knock(260)), (0.3, Notes(72, 76, 79, 84))))
