"""The glider, the sections and the pictures of the speeder run."""
import math

import drawing as flat
import media
from figures import Ball, Box, Cone, Group, Pair, Save, Solid
from page_scenes import Room

MADE = "Games/speeder_run/made"
TRACK, WALLS = 3.2, 9  # how far from the axis everything flies; places on a ring


def Make(name, thing, **more):
    return {"use": Save(f"{MADE}/{name}", thing | {"name": name} | more)}


def Block(size, function, number, target, effect):
    touch = {"functionName": function, "targetTag": target, "functionParameter": number}
    return {"layer": "Blocks", "BoxCollider3": {"size": size, "trigger": True},
            "SRGBlock": {"touchFunctions": [touch], "destroyOnTouch": True, "pickupEffect": {"use": f"Games/Kit/Effects/{effect}"}}}


def OnTrack(name, degrees, z=0):
    """An object on the track. Degrees count from the bottom; its own y points to the axis."""
    angle = math.radians(degrees)
    return {"name": name, "place": (TRACK * math.sin(angle), -TRACK * math.cos(angle), z), "rotation": (0, 0, degrees)}


Make("Glider", Group("Glider", Ball("Hull", (0, 0, 0), 0.5, "White", stretch=(1, 0.65, 2.4), shine=0.6), Ball("Canopy", (0, 0.14, 0), 0.32, "Sky", stretch=(1, 1, 1.6), shine=1),
                     Box("Wings", (0, -0.02, -0.2), (1.15, 0.08, 0.42), "Sun"), Pair(Box("Fin", (0.55, 0.1, -0.28), (0.07, 0.3, 0.36), "Coral")),
                     Pair(Ball("Jet", (0.18, 0, -0.56), 0.18, "#7DF3FF", isLit=False))))


def Item(name, figure, function, number):
    pop = {"Animation": {"tracks": [{"of": ".", "changes": "Scale", "curve": [(0, 0), (0.3, 1)]}]}}
    return Make(name, Group(name, Group("Figure", figure) | pop) | Block((1.7, 1.4, 1.6), function, number, "GameController", "Sparkle"))


def Token(picture):
    return [Ball("Disc", (0, 0.1, 0.1), 1.4, "White", stretch=(1, 1, 0.1), isLit=False),
            Solid("Sheet", "Face", (0, 0.1, 0), (1, 1, 1), "White", picture=picture, cutOut=True, isLit=False)]


GEM = Item("Gem", [Cone("Top", (0, 0.25, 0), 0.8, 0.5, "#FFE14D", shine=1), Cone("Tip", (0, -0.25, 0), 0.8, 0.5, "Sun", turn=(180, 0, 0), shine=1)], "ChangeScore", 50)
SHIELD = Item("Shield", Token("pictures/shield"), "ActivateShield", 10)
SLOW = Item("Slow", Token("pictures/turtle"), "ActivateSlowmotion", 3)


def Section(name, hidden, colour, items):
    """The items lie well before the ring, so that a child who takes one has time to find a gap."""
    wall = {"children": [Box("Block", (0, 0, 0), (2.2, 1.7, 0.7), colour, round=0.25), Box("Light", (0, 0.1, -0.3), (1.5, 0.3, 0.2), "Cream", isLit=False)]}
    walls = [OnTrack(f"Wall{n}", 360 * n / WALLS) | wall | Block((2, 1.6, 1.2), "Die", 0, "Player", "Puff") for n in range(WALLS)]
    spawners = [OnTrack(f"Item{n}", 360 * n / len(items), -22) | {"SRGItemSpawner": {"itemToSpawn": item}} for n, item in enumerate(items)]
    Make(name, Group(name, walls, spawners), SRGSection={"walls": [wall["name"] for wall in walls], "hiddenWalls": hidden},
         **{"GameKit.DestroyAfterDistance": {"checkTime": 1}})


Section("Open", 7, "Coral", [GEM] * 5)
Section("Shielded", 7, "#FF8AD0", [GEM, GEM, GEM, SHIELD])
Section("Half", 6, "#FF9F43", [GEM] * 5)
Section("Slowed", 5, "Leaf", [GEM, GEM, GEM, SLOW])
Section("Narrow", 4, "#FF5C8A", [GEM] * 6)



def Panel(column, row):
    """Portholes, arrows that point ahead, and plain plates."""
    colour, plate = (("#4636B0", "#5646CC"), ("#3D2C9E", "#7A46C8"))[row]
    space = flat.Disc(0, 0, 150, "#9C8FF5"), flat.Disc(0, 0, 122, "#14204A")
    views = flat.Star(0, 0, 70, "#CFE4FF"), flat.Disc(0, 0, 66, "#FF8AD0"), flat.Disc(0, 0, 66, "#6FE3FF")
    arrows = [flat.Stroke(f"M-50 {y - 40}l50 50l50 -50", "#6FE3FF", 20) for y in (-50, 30)]
    face = (space, views[column]) if (column + row) % 2 else arrows if column == 1 else flat.Star(0, 0, 60, "#9C8FF5")
    lamps = [flat.Disc(x, y, 18, "#FF8AD0" if row else "#6FE3FF") for x in (-88, 88) for y in (-195, 195)]
    return flat.Group(flat.Box(0, 0, 256, 512, colour), flat.Box(0, 0, 226, 440, plate, 36), lamps, face, [flat.Box(0, y, 256, 16, "#6FE3FF") for y in (-256, 256)],
                      x=256 * column - 256, y=512 * row - 256)


flat.Draw(media.Packed(f"{MADE}/panel.png"), 768, 1024, [Panel(column, row) for row in (0, 1) for column in range(3)])
Room(f"{MADE}/tunnel", flat.Band(flat.TOP, flat.BOTTOM, "#2E2388"),
     [flat.Disc(0, 100, size, colour, stroke="#6FE3FF", stroke_width=size / 200)
           for size, colour in ((3300, "#392BA0"), (2500, "#4636B0"), (1900, "#5646CC"), (1400, "#7565E0"))],
     [flat.Standing(x, y, (60, 60), flat.Star(0, 0, 60, "#B9AEFF")) for x, y in flat.Scattered(44, 500, -720) if abs(x) > 770], pixels=0.5)
flat.Draw(media.Packed(f"{MADE}/glider.png"), 260, 120, flat.Box(0, -10, 240, 24, "Sun", 12), [flat.Box(x, 10, 20, 70, "Coral", 10) for x in (-115, 115)],
          flat.Disc(0, 22, 66, "Sky"), flat.Oval(0, -10, 120, 70, "White"), [flat.Disc(x, -14, 32, "#7DF3FF") for x in (-28, 28)])
