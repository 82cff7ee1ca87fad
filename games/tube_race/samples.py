"""The gate, the obstacles and the pictures of the tube race."""
import math

import drawing as flat
import media
from figures import Ball, Box, Cone, Cylinder, Group, Pair, Save, Solid, Tree
from page_scenes import Room

MADE = "Games/tube_race/made"


def Item(name, parts, width, kind, **members):
    """An item looks at the tube's axis: its z is up, its y across the way, its x along it."""
    figure = Group("Figure", parts) | {"rotation": (0, 90, 90)}
    collider = {"size": (0.8, width, 2), "at": (0, 0, 0.8), "trigger": kind == "Gate"}
    Save(f"{MADE}/{name}", {"name": name, "layer": "Items", kind: {"figure": "Figure", **members}, "BoxCollider3": collider, "children": [figure]})


ARCH = "Coral", "Sun", "Sky", "White", "Coral", "White", "Sky", "Sun", "Coral"
around = [math.pi * n / (len(ARCH) - 1) for n in range(len(ARCH))]
balloons = [Ball(f"Balloon{n}", (2.2 * math.cos(turn), 1.9 + 2.2 * math.sin(turn), 0), 0.95, colour) for n, (turn, colour) in enumerate(zip(around, ARCH))]
Item("Gate", [*Pair(Cylinder("Post", (2.2, 0.7, 0), 0.45, 2.4, "White")), *balloons], 3.8, "Gate", scoreAudio="sounds/star")
for flower in ("Tulip", "Sunflower", "Blossom"):
    look = Solid("Sheet", flower, (0, 0.75, 0), (1.5, 1.5, 1), "White", picture=f"pictures/{flower.lower()}", cutOut=True, isLit=False, castsShadow=False, bothSides=True)
    Save(f"{MADE}/{flower}", {"name": "Flower", "tube_race.WallItem": {"figure": "Figure"}, "children": [Group("Figure", look) | {"rotation": (0, 90, 90)}]})
for name, width, parts in (
    ("Tree", 0.8, [Tree("#FF9EC0") | {"scale": 1.5}]),
    ("Mushroom", 1.2, [Cylinder("Stem", (0, 0.5, 0), 0.7, 1.4, "Cream"), Ball("Cap", (0, 1.3, 0), 1.9, "Coral", stretch=(1, 0.55, 1))]),
    ("Cone", 1, [Cone("Cone", (0, 0.7, 0), 1.4, 1.9, "#FF9F43"), Cylinder("Band", (0, 0.75, 0), 0.8, 0.22, "White")]),
    ("Rocks", 2.9, [Ball("Rock", (0, 0.3, 0), 1.9, "#8E94B8"), *Pair(Ball("Stone", (1.05, 0.2, 0), 1.2, "#A9AECB"))]),
    ("Log", 2.9, [Cylinder("Wood", (0, 0.45, 0), 1.1, 3.2, "Wood", turn=(0, 0, 90)), Cylinder("Ends", (0, 0.45, 0), 0.8, 3.3, "#F2CF96", turn=(0, 0, 90))]),
    ("Fence", 2.9, [Box("Bar", (0, 0.9, 0), (3.2, 0.55, 0.25), "Grape"), *Pair(Box("Leg", (1.2, 0.5, 0), (0.35, 1.6, 0.35), "GrapeDeep"))]),
):
    Item(name, parts, width, "Obstacle")


def Flower(x, y, size, colour):
    return [flat.Star(x, y, size, colour, inner=0.6, stroke=colour, stroke_width=size / 4), flat.Disc(x, y, size / 2.5, "Sun")]


GREENS, BLOOMS = ("#8ADB6E", "#79CF63"), ("White", "#FF9EC0", "#FFE27A", "#C9B4FF")
lawn = [flat.Box(128 * x - 192, 128 * y - 192, 129, 129, GREENS[(x + y) % 2]) for x in range(4) for y in range(4)]
clover = [flat.Oval(x, y, 20, 12, "#5FBC54") for x, y in flat.Scattered(26, 235, -235, seed=4, left=-240, right=240)]
blooms = [Flower(x, y, 16, BLOOMS[n % 4]) for n, (x, y) in enumerate(flat.Scattered(15, 225, -225, seed=9, left=-235, right=235))]
flat.Draw(media.Packed(f"{MADE}/lawn.png"), 512, 512, lawn, clover, blooms)
meadow = [flat.Standing(x, y, (90, 90), *Flower(0, 0, 70, ("White", "#FF9EC0")[x % 2])) for x, y in flat.Scattered(44, 500, -710) if abs(x) > 770]
for name, glow, light in (("garden", 100, "#E5F7B5"), ("way_out", 470, "#FFF6C9")):  # the second one shows where the tunnel was
    rings = (3300, "#5DC166"), (2600, "#7BD165"), (2000, "#A5E486"), (1500 - 2 * glow, light)
    Room(f"{MADE}/{name}", flat.Band(flat.TOP, flat.BOTTOM, "#46B062"), [flat.Disc(0, glow, *ring) for ring in rings], meadow, pixels=0.5)
flat.Draw(media.Packed(f"{MADE}/car.png"), 200, 170, [flat.Box(x, -55, 40, 56, "Ink", 14) for x in (-68, 68)], flat.Box(0, 40, 136, 84, "SkyLight", 30),
          flat.Box(0, -15, 190, 84, "Coral", 28), [flat.Disc(x, -10, 30, "Sun") for x in (-62, 62)])
flat.Draw(media.Packed(f"{MADE}/gate.png"), 340, 280, [flat.Box(x, -95, 26, 90, "White", 12) for x in (-134, 134)],
          [flat.Disc(134 * math.cos(turn), 134 * math.sin(turn) - 50, 66, colour) for turn, colour in zip(around, ARCH)])
