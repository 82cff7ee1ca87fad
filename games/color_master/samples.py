"""A road through a land of sweets, in pieces that come again and again, and four figures to run on it."""
import random

from figures import Animal, Ball, Box, Cone, Cylinder, Group, Pair, Save, Solid

MADE = "Games/color_master/made"
LENGTH, LANE = 30, 3.7
PAINTS = {"#F5453D": "heart", "#FFD21F": "star", "#2C86F5": "cloud", "#2FC462": "bell", "#A04BEB": "key"}
UNPAINTED = "#E4DCE8"
SWEETS = ["#FF9EC4", "#9FE3D0", "#FFD9A0", "#C5B3FA"]

# The lane of the gate, and that of a barrel. The first gates are straight ahead, so that a child has time to find the
# arrows.
PIECES = [(0, None), (0, None), (0, None), (0, None), (1, None), (0, None), (-1, None), (1, None), (0, -1), (-1, 1), (0, 0), (1, -1), (-1, 0), (1, 0), (-1, 1)]
chance = random.Random(4)


def Trigger(*size, at=(0, 0, 0)):
    return {"BoxCollider3": {"size": size, "at": at, "trigger": True}}


def Sweet(name, x, z):
    colour, high = chance.choice(SWEETS), chance.uniform(2.5, 4)
    lolly = Cylinder("Stick", (0, high / 2, 0), 0.22, high, "White"), Cylinder("Disc", (0, high, 0), 2.3, 0.5, colour, turn=(90, 0, 0)), Cylinder("Eye", (0, high, 0), 1.1, 0.6, "White", turn=(90, 0, 0))
    ice = Cone("Wafer", (0, 1.1, 0), 1.5, 2.4, "#E5B070", turn=(180, 0, 0)), Ball("Scoop", (0, 2.7, 0), 1.9, colour), Ball("Cherry", (0, 3.75, 0), 0.45, "#F0607E")
    return Group(name, *chance.choice((lolly, ice)), place=(x, 0, z))


SIGN = Solid("Sheet", "Sign", (0, 0, -0.32), (1.9, 1.9, 1), "Ink", cutOut=True, isLit=False, castsShadow=False) | {"hidden": True}


def Piece(number, gate, barrel):
    # The triggers that end the run are narrower than the walls look.
    walls = [Box(f"Wall{lane + 1}", (lane * LANE, 1.3, 27), (LANE - 0.1, 2.6, 0.6), UNPAINTED, round=0.25) | {"children": [SIGN]} | Trigger(LANE if lane == gate else LANE - 0.7, 2.6, 0.6) for lane in (-1, 0, 1)]
    coin = lambda n: Group(f"Coin{n}", Cylinder("Disc", (0, 0, 0), 0.9, 0.16, "Sun", turn=(90, 0, 0), shine=0.6), place=(gate * LANE, 0.8, 18 + 2.5 * n))
    coins = [coin(n) | Trigger(1.4, 1, 0.8) | {"color_master.Coins": {"coinSound": "sounds/coin"}} for n in range(number % 3 + 1)]
    hoops = [Cylinder(f"Hoop{n}", (0, y, 0), 1.38, 0.14, "Ink") for n, y in enumerate((0.4, 1.2))]
    barrels = [] if barrel is None else [Group("Barrel", Cylinder("Staves", (0, 0.8, 0), 1.3, 1.6, "Wood"), hoops, place=(barrel * LANE, 0, 14)) | Trigger(0.9, 3, 0.9)]
    flat = {"round": 0, "castsShadow": False}
    road = [Box(f"Slab{n}", (0, -0.1, 2.5 + 5 * n), (11.4, 0.2, 5), ("#FFF6E6", "#FBE6CC")[n % 2], **flat) for n in range(6)]
    land = Box("Land", (0, -0.3, 15), (260, 0.2, LENGTH), "#F9BBD6", **flat), Pair(Box("Kerb", (5.95, 0.1, 15), (0.5, 0.5, LENGTH), "#B9784F", round=0.1))
    sweets = [Sweet(f"Sweet{n}", (-1) ** n * chance.uniform(8, 13), 3 + 5 * n) for n in range(6)]
    hills = [Ball(f"Hill{side + 1}", (side * chance.uniform(26, 38), -2, chance.uniform(5, 25)), chance.uniform(14, 22), chance.choice(SWEETS), castsShadow=False) for side in (-1, 1)]
    shards = {"burst": 30, "life": {"from": 0.5, "to": 0.9}, "speed": {"from": 4, "to": 9}, "size": {"from": 0.3, "to": 0.6}, "gravity": 9, "seconds": 0.1}
    burst = {"name": "Burst", "hidden": True, "Particles": shards}
    rules = {"wallHolder": "Row", "gate": f"Row/Wall{gate + 1}", "materials": [{"colour": colour, "sign": f"pictures/icons/{sign}"} for colour, sign in PAINTS.items()], "unpainted": UNPAINTED, "burstEffect": "Burst", "length": LENGTH}
    parts = Group("Row", walls), coins, barrels, road, *land, sweets, hills, burst
    return Group(f"Track{number}", *parts, place=(0, 0, LENGTH * number)) | Trigger(12, 4, 4, at=(0, 2, 2)) | {"color_master.TrackManager": rules}


Save(f"{MADE}/Road", Group("Road", [Piece(number, *piece) for number, piece in enumerate(PIECES)]))

FUR = "Sky"
FIGURES = {
    "Rabbit": (Pair(Ball("Ear", (0.15, 1.2, 0.05), 0.18, FUR, (1, 3, 0.7))), Ball("Tuft", (0, 0.35, -0.42), 0.24, "White")),
    "Bear": (Pair(Ball("Ear", (0.25, 1, 0.08), 0.24, FUR)), Ball("Tail", (0, 0.3, -0.4), 0.18, FUR)),
    "Cat": (Pair(Cone("Ear", (0.18, 1.08, 0.1), 0.22, 0.26, FUR)), Cylinder("Tail", (0, 0.62, -0.52), 0.12, 0.6, FUR, turn=(-30, 0, 0))),
    "Dragon": (Pair(Cone("Horn", (0.16, 1.1, 0.1), 0.13, 0.3, "White")), Pair(Box("Wing", (0.48, 0.55, -0.1), (0.45, 0.07, 0.36), "White")), Cone("Tail", (0, 0.3, -0.6), 0.3, 0.55, FUR, turn=(-90, 0, 0))),
}
for name, parts in FIGURES.items():
    figure = Animal(FUR, *parts, Ball("Nose", (0, 0.68, 0.36), 0.1, "#F0607E"), feet="White") | {"name": name}
    for part in figure["children"]:
        if part.get("Solid", {}).get("colour") == FUR:
            part["tag"] = "Painted"
    Save(f"{MADE}/{name}", figure)
