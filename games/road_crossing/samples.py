"""The figures, lanes and pictures of road crossing. Lanes run along z; the child hops between z = -4 and 4."""
import math
import random

import drawing as flat
from figures import Animal, Ball, Box, Car, Cone, Cylinder, Group, Pair, Save, Solid, Tree
from page_scenes import Room

MADE = "Games/road_crossing/made"
LONG, EDGE = 36, 4.5
CRASH, SPLASH, FOG = range(3)


def Make(name, thing, **more):
    return {"use": Save(f"{MADE}/{name}", thing | {"name": name} | more)}


# ---- touches ----


def Does(name, number=0, target="Player"):
    return {"functionName": name, "targetTag": target, "functionParameter": number}


def Block(size, *functions, at=(0, 0.5, 0), **more):
    return {"layer": "Blocks", "BoxCollider3": {"size": size, "at": at, "trigger": True}, "RCGBlock": {"touchFunctions": functions, **more}}


def Dangerous():
    """Ground on which the hopper's bubble can't stay: it floats on to the next lane."""
    return {"name": "Danger"} | Block((0.6, 1, 14), Does("FloatOver", target="TouchTarget"), touchTargetTag="Bubble")


# ---- characters ----

EARS = Pair(Box("Ear", (0.15, 1.14, 0.05), (0.14, 0.42, 0.1), "#FFD3E0"))
ROUND_EARS = lambda colour: Pair(Ball("Ear", (0.24, 1.0, 0.05), 0.22, colour))
BEAK = Cone("Beak", (0, 0.68, 0.42), 0.16, 0.2, "#FF9F43", turn=(90, 0, 0))
WINGS = lambda colour: Pair(Box("Wing", (0.34, 0.36, -0.04), (0.1, 0.28, 0.42), colour))
TAIL = lambda colour: Ball("Tail", (0, 0.42, -0.44), 0.24, colour)
for name, animal in {
    "Hen": Animal("White", BEAK, WINGS("Cream"), TAIL("Cream"), Box("Comb", (0, 1.04, 0.1), (0.12, 0.2, 0.32), "Coral")),
    "Chick": Animal("#FFE14D", BEAK, WINGS("Sun"), TAIL("Sun"), feet="#FF9F43"),
    "Rabbit": Animal("White", EARS, TAIL("#FFD3E0"), feet="#FFD3E0"),
    "Fox": Animal("#FF8A3C", Pair(Cone("Ear", (0.18, 1.08, 0.05), 0.22, 0.26, "#FF8A3C")), TAIL("White"), feet="Ink"),
    "Bear": Animal("Wood", ROUND_EARS("Wood"), TAIL("Cream"), feet="Cream"),
}.items():
    Make(name, animal)

# ---- what moves ----


def Vehicle(name, figure, length):
    return Make(name, Group(name, figure) | Block((0.6, 1, length - 0.2), Does("Die", CRASH), soundHit="Games/Kit/made/bump"))


def Wheels(*places):
    return [Cylinder(f"Axle{n}", (0, 0.2, z), 0.4, 0.94, "Ink", turn=(0, 0, 90)) for n, z in enumerate(places)]


def Coach(name, z, colour):
    body, windows = Box("Body", (0, 0.6, 0), (0.84, 0.9, 2.6), colour, round=0.16), Box("Windows", (0, 0.76, 0.06), (0.87, 0.3, 2.52), "SkyLight")
    return Group(name, body, windows, Wheels(-0.8, 0.8), place=(0, 0, z))


CARS = [Vehicle(f"Car{colour}", Car(colour), 1.6) for colour in ("Coral", "Sky", "Grape")]
BUS = Vehicle("Bus", Coach("Coach", 0, "Sun"), 2.6)
TRAIN = Vehicle("Train", [Coach(f"Coach{n}", 2.75 * (1 - n), colour) for n, colour in enumerate(("Coral", "Sky", "Grape"))], 8.1)


def Log(name, seats):
    """A floating log with seats. The hopper touches a seat before it touches the water, which is a thin line, and is
    lifted above it."""
    seat = Block((0.4, 1, 1), Does("AttachToThis", target="TouchTarget"), at=(0, 0, 0), soundHit="sounds/tap")
    wood = Cylinder("Wood", (0, -0.04, 0), 0.6, seats + 0.1, "#B9773F", turn=(90, 0, 0), round=0.08)
    ends = Cylinder("Ends", (0, -0.04, 0), 0.44, seats + 0.14, "#F2CF96", turn=(90, 0, 0), round=0.02)
    return Make(name, Group(name, wood, ends, [{"name": f"Seat{n}", "place": (0, 0.25, n - (seats - 1) / 2)} | seat for n in range(seats)]))


# ---- lanes ----


def Slab(name, colour, top=0, width=1, long=LONG, x=0, z=0):
    return Solid("Box", name, (x, top - 0.3, z), (width, 0.6, long), colour, castsShadow=False)


def Lane(name, *parts, **moving):
    lane = {"RCGLane": {"laneStart": (0, 0, -17), "laneEnd": (0, 0, 17), **moving}} if moving else {}
    return Make(name, Group(name, *parts), **lane, **{"GameKit.RemoveAfterDistance": {"distance": 14}})


def Meadow(seed, x=0, bushes=0):
    """Bushes stand on odd cells only: there is always a way."""
    chance = random.Random(seed)
    parts = [Slab("Verge", ("#5DBB6E", "#55B468")[seed % 2], -0.01), Slab("Grass", ("#9BE07C", "#8DD772")[seed % 2], long=2 * EDGE)]
    for n, z in enumerate(chance.sample((-3, -1, 1, 3), bushes)):
        bush = Group(f"Bush{n}", Ball("Leaves", (0, 0.32, 0), 0.85, "LeafDeep"), Ball("Berry", (-0.22, 0.62, -0.16), 0.16, "Coral"), place=(0, 0, z))
        parts.append(bush | Block((0.6, 1, 0.6), Does("CancelMove"), soundHit="Games/Kit/made/bump"))
    for n, z in enumerate((chance.uniform(5.2, 7), chance.uniform(8, 14), chance.uniform(-13, -7))):
        parts.append(Tree(chance.choice(("Leaf", "#2FAE76", "#FFB3C7"))) | {"name": f"Tree{n}", "place": (0, 0, z), "scale": chance.uniform(0.55, 0.8)})
    parts.append(Ball("Hedge", (0, 0.12, -5), 0.7, "#2FAE76"))
    parts.append(Ball("Flower", (chance.uniform(-0.3, 0.3), 0.03, chance.uniform(-4, 4)), 0.16, chance.choice(("White", "Sun")), castsShadow=False))
    return Group(f"Meadow{seed}", parts, place=(x, 0, 0))


def Road(colour):
    return [Slab("Road", colour), *(Slab(f"Dash{z}", "White", 0.01, 0.07, 0.9, z=z) for z in range(-15, 16, 3)), Dangerous()]


for n in range(4):
    Lane(f"Grass{n}", Meadow(n, bushes=(0, 1, 2, 2)[n]))
Lane("SlowRoad", Road("#6B7396"), movingObjects=[*CARS, BUS], movingObjectsNumber=(3, 4.9), moveSpeed=(1.1, 1.7), minimumObjectGap=2.8)
Lane("FastRoad", Road("#565E82"), Meadow(5, x=1), movingObjects=CARS, movingObjectsNumber=(2, 3.9), moveSpeed=(2.6, 3.4), minimumObjectGap=3.5)

BLINK = {"Animation": {"loop": True, "tracks": [{"of": ".", "changes": "Scale", "curve": [(0, 1), (0.25, 1.25), (0.5, 1)]}]}}
SIGNALS = (-4.8, 4.8)
Lane("Rail", Slab("Gravel", "#D9C3A0"), Dangerous(), Meadow(6, x=1),
     [Slab(f"Rail{x}", "#7E88A8", 0.07, 0.07, x=x) for x in (-0.27, 0.27)],
     [Slab(f"Sleeper{z}", "Wood", 0.03, 0.84, 0.24, z=z) for z in range(-14, 15)],
     [Group(f"Signal{z:.0f}", Cylinder("Post", (0, 0.6, 0), 0.1, 1.2, "White"), Ball("Lamp", (0, 1.3, 0), 0.36, "Ink"), place=(-0.5, 0, z)) for z in SIGNALS],
     Group("Warning", Slab("Glow", "#FF8F80", 0.015), [Ball(f"Light{z:.0f}", (-0.5, 1.3, z), 0.5, "Coral", isLit=False) | BLINK for z in SIGNALS]) | {"hidden": True},
     movingObjects=[TRAIN], movingObjectsNumber=(1, 1), moveSpeed=(13, 15), moveDelay=5, warningEffect="Warning", laneStart=(0, 0, -21), laneEnd=(0, 0, 21))

DROWNS = {"soundHit": "sounds/splash"}
Lane("River", Slab("River", "#4CC3F7", -0.14), Dangerous(), Meadow(7, x=1),
     {"name": "Water"} | Block((0.02, 0.4, LONG), Does("Die", SPLASH), at=(0, 0, 0), **DROWNS),
     [{"name": f"Rapids{side}"} | Block((0.6, 2, 2), Does("Die", SPLASH), at=(0, 0, side * (EDGE + 0.9)), **DROWNS) for side in (-1, 1)],
     [Ball(f"Foam{side}{n}", (0.3 * n, -0.1, side * (EDGE + 0.4 + 0.1 * n * n)), 0.36, "White", castsShadow=False) for side in (-1, 1) for n in (-1, 0, 1)],
     movingObjects=[Log("Log", 2), Log("LongLog", 3)], movingObjectsNumber=(7, 7), moveSpeed=(0.6, 1), minimumObjectGap=2)

Lane("Start", [Meadow(20 + x, x=x) for x in range(-12, 4)], {"name": "Back"} | Block((1, 1, LONG), Does("CancelMove"), at=(-3, 0.5, 0)))
Lane("Finish", [Meadow(40 + x, x=x) for x in range(12)], [Slab(f"Square{z}", ("White", "Ink")[z % 2], 0.02, long=1, z=z) for z in range(-4, 5)],
     {"name": "Line"} | Block((0.2, 1, LONG), Does("Victory", 1, "GameController")))

# ---- what lies about, and what follows ----


def Drop(name, figure, function):
    spin = {"Animation": {"loop": True, "tracks": [{"of": ".", "changes": "RotationY", "curve": [(0, 0), (1, 180), (2, 360)]}]}}
    taken = Block((0.6, 1, 0.6), function, removeAfterTouches=1, deathEffect={"use": "Games/Kit/Effects/Sparkle"})
    Make(name, Group(name, Group("Figure", figure, place=(0, 0.45, 0)) | spin) | taken, **{"GameKit.RemoveAfterDistance": {"distance": 14}})


def Token(colour, picture):
    faces = [Solid("Sheet", f"Face{side}", (0, 0, side * 0.06), (0.55, 0.55, 1), "White", turn=(0, 90 + 90 * side, 0), picture=picture, cutOut=True, isLit=False) for side in (-1, 1)]
    return [Cylinder("Disc", (0, 0, 0), 0.8, 0.1, colour, turn=(90, 0, 0)), *faces]


Drop("Coin", [Cylinder("Rim", (0, 0, 0), 0.55, 0.1, "Sun", turn=(90, 0, 0)), Cylinder("Face", (0, 0, 0), 0.36, 0.13, "#FFE88A", turn=(90, 0, 0))], Does("AddCoin", 2))
Drop("Double", Token("Grape", "pictures/glowing-star"), Does("ActivatePowerup", 0, "GameController"))
Drop("Slow", Token("White", "pictures/turtle"), Does("ActivatePowerup", 1, "GameController"))

PUFFS = [Ball(f"Puff{z}", (-0.9 + 0.2 * (z % 2), 0.2, z * 1.2), 1.7 + 0.3 * (z % 3), "#CFC4F2", castsShadow=False) for z in range(-14, 15)]
Make("Fog", Group("Fog", PUFFS, Slab("Bank", "#CFC4F2", 0.7, 16, x=-9)) | Block((16, 3, LONG), Does("ResetDeathLine", target="GameController"), Does("Die", FOG), at=(-8, 0, 0), soundHit="sounds/whoosh"))
Make("Limits", Group("Limits", [{"name": f"Side{side}{tag}"} | Block((5, 2, 1), Does("CancelMove", target=tag), at=(0, 0, side * (EDGE + 0.65)), touchTargetTag=tag)
                                for side in (-1, 1) for tag in ("Player", "Bubble")]))

LEAN = -10


def OnSlope(x, y):
    turn = math.radians(LEAN)
    return x * math.cos(turn) - y * math.sin(turn), x * math.sin(turn) + y * math.cos(turn)


Room(f"{MADE}/country",
     flat.Band(flat.TOP, flat.BOTTOM, "#9BE07C"),
     flat.Group(flat.Box(0, 100, 5000, 300, "#6B7396"), [flat.Box(x, 100, 130, 20, "White", 10) for x in flat.Across(280)], flat.Box(0, -520, 5000, 280, "#4CC3F7"), turn=LEAN),
     [flat.Standing(*OnSlope(x, -520), (420, 130), flat.Box(0, 0, 420, 130, "#B9773F", 65), turn=LEAN) for x in (-1450, -930, 820)],
     [flat.Figure(name, *OnSlope(x, 160), 260, turn=LEAN) for name, x in (("automobile", -860), ("bus", 880), ("taxi", 1500), ("tractor", -1500))],
     [flat.Figure("deciduous-tree", x, y, size) for x, y, size in ((-900, -60, 240), (-1330, 10, 240), (830, 420, 300), (1180, 340, 300), (1540, 260, 300))],
     pixels=0.5)
