"""Pet chase: the pets, the three tools, and the segments of the road through the autumn park."""
import random

import drawing as flat
import media
import sounds
from figures import *

HERE = "Games/pet_chase"
MADE = f"{HERE}/made"
LONG, WIDE, LANE = 12, 100, 1.3  # of a segment; the pets run at x = -LANE and LANE
BRIDGE, BARRIER, SWITCH = range(3)
TOOLS = "bridge", "barrier", "switch"
Use = lambda name, **more: {"use": f"{MADE}/{name}", **more}
Slab = lambda name, place, size, colour: Solid("Box", name, place, size, colour, castsShadow=False)
Trigger = lambda *size: {"BoxCollider3": {"size": size, "at": (0, size[1] / 2, 0), "trigger": True}}
Ground = lambda z, long, wide=WIDE: {"name": "Ground", "layer": "Ground", "place": (0, -0.5, z), "BoxCollider3": {"size": (wide, 1, long)}}

# ---- pets, tools, vehicles ----

snout = Box("Snout", (0, 0.64, 0.4), (0.3, 0.2, 0.26), "Cream"), Ball("Nose", (0, 0.71, 0.54), 0.12, "Ink")
ears = Pair(Box("Ear", (0.33, 0.72, 0.06), (0.12, 0.42, 0.24), "#7A4A28"))
Save(f"{MADE}/Dog", Animal("#D9964F", *snout, ears, Cylinder("Tail", (0, 0.68, -0.46), 0.12, 0.44, "#7A4A28", turn=(-30, 0, 0)), feet="Cream"))
ears = Pair(Cone("Ear", (0.18, 1.07, 0.08), 0.24, 0.26, "#7E8CB8"))
tail = Cylinder("Tail", (0, 0.78, -0.42), 0.11, 0.66, "White", turn=(-12, 0, 0))
Save(f"{MADE}/Cat", Animal("#9AA8D1", ears, tail, Ball("Nose", (0, 0.68, 0.36), 0.1, "Coral"), feet="White"))

planks = [Box("Plank", (0, 0.06, z * 0.6), (4.6, 0.2, 0.54), ("#C98A4F", "#B87840")[z % 2]) for z in range(-4, 5)]
rails = [Pair(Box("Post", (2.2, 0.5, z), (0.24, 1, 0.24), "Coral")) for z in (-2.3, 0, 2.3)]
bar = [Box("Stripe", (0, 1.2, z * 0.8), (0.25, 0.6, 0.82), ("Coral", "White")[z % 2], round=0.05) for z in range(-3, 4)]
lamps = [Ball("Lamp", (0.2, y, -0.2), 0.7, colour) for y, colour in ((2.9, "#8A5560"), (2.1, "#4DF09A"))]
FIGURES = (
    [*planks, *sum(rails, []), *Pair(Box("Rail", (2.2, 0.9, 0), (0.16, 0.16, 4.8), "Coral"))],
    [*bar, *(Box("Leg", (0, 0.5, z), (0.5, 1, 0.3), "Ink") for z in (-2.3, 2.3))],
    [Cylinder("Pole", (0, 0.8, 0), 0.3, 1.6, "White"), Box("Head", (0, 2.5, 0), (0.9, 1.9, 0.9), "Ink"), *lamps],
)
for tool, parts in zip(TOOLS, FIGURES):
    floor = [Ground(0, 5.4, 4.6)] if tool == "bridge" else []
    Save(f"{MADE}/{tool}_item", {"use": f"{HERE}/Item", "name": tool, "change": {"Figure": {"children": parts}}, "children": floor})

PICTURES = (
    [flat.Box(0, -62, 190, 44, "Sky", 22), flat.Stroke("M-84 -38Q0 22 84 -38", "#B87840", 30), flat.Stroke("M-80 14Q0 74 80 14M-76 -24V14M0 0V42M76 -24V14", "Coral", 13)],
    [flat.Figure("construction", 0, 0, 180)],
    [flat.Box(0, -60, 20, 70, "InkSoft"), flat.Box(0, 20, 84, 150, "Ink", 30), flat.Disc(0, 54, 52, "#8A5560"), flat.Disc(0, -12, 56, "#4DF09A")],
)
for tool, picture in zip(TOOLS, PICTURES):
    flat.Draw(media.Packed(f"{MADE}/{tool}.png"), 200, 200, picture)
    bubble = flat.Polygon([(-44, -80), (44, -80), (0, -158)], "White"), flat.Disc(0, 28, 250, "White")
    flat.Draw(media.Packed(f"{MADE}/{tool}_sign.png"), 260, 320, bubble, flat.Group(picture, y=30))
arrows = [flat.Group(flat.Polygon([(-30, 125), (30, 125), (0, 156)], "White"), turn=90 * n) for n in range(4)]
flat.Draw(media.Packed(f"{MADE}/arrows.png"), 320, 320, flat.Disc(0, 0, 220, "none", stroke="White", stroke_width=14), arrows)
ripples = [flat.Stroke(f"M{x} {y}q15 14 30 0t30 0", "#D5F4FF", 6) for x, y in ((-100, 60), (20, 0), (-60, -80))]
flat.Draw(media.Packed(f"{MADE}/water.png"), 256, 256, flat.Box(0, 0, 256, 256, "#4CC0F0"), ripples)

for name, colour in ("Red", "#F0704F"), ("Gold", "#FFB93C"), ("Green", "#6DBE5C"):
    Save(f"{MADE}/{name}Tree", Tree(colour))


def Vehicle(name, x, z, long, *parts):
    """A vehicle whose nose points along x."""
    probes = [{"name": end, "place": (side * long / 2, 0, 0)} for end, side in (("Nose", 1), ("Stern", -1))]
    aligned = {"AlignToGround_petchase": {"layerMask": "Ground", "front": "Nose", "back": "Stern"}, "Body3": {"kind": "Moved"}}
    return Group(name, *parts, probes, place=(x, 0, z)) | Trigger(long, 2, 1.6) | aligned


Turned = lambda colour: Car(colour) | {"rotation": (0, 90, 0), "scale": 1.8}
Wheels = lambda *places: [Cylinder("Wheel", (x, 0.45, z), 0.9, 0.3, "Ink", turn=(90, 0, 0)) for x in places for z in (-0.9, 0.9)]

# ---- strips ----


def Spot(tool, x, z, *calls, name="Spot"):
    picture = {"picture": f"{MADE}/{TOOLS[tool]}_sign", "size": (2.6, 3.2), "pivot": (0.5, 0)}
    sign = {"use": "Games/Kit/Clips/Pulse", "name": "Sign", "place": (0, 1, 0), "rotation": (42, -55, 0), "Sprite": picture}
    spot = {"buildItemIndex": tool, "sign": "Sign", "assignItemEvent": calls}
    return Group(name, sign, place=(x, 0, z)) | {"BuildTargetPoint_petchase": spot}


def Land(z=0, long=LONG):
    earth = Slab("Earth", (0, -3.3, z), (WIDE, 6, long), "#B9804D")
    return [earth, Slab("Grass", (0, -0.17, z), (WIDE, 0.3, long), "#B5D965"), Slab("Path", (0, -0.05, z), (5.4, 0.1, long), "#F5DFAE"), Ground(z, long)]


def Trees(z=0, deep=5):
    kinds = [Use(f"{name}Tree") for name in ("Red", "Gold", "Green")]
    Grove = lambda x, wide, least, scale: Group("Grove", place=(x, 0, z)) | {
        "TreeSpawner_petchase": {"trees": kinds, "range": (wide, 0, deep), "minTrees": least, "maxTrees": least + 3, "minScale": scale, "maxScale": scale * 1.4}}
    chance = random.Random(z)
    Leaf = lambda: Cylinder("Leaf", (chance.uniform(-7, 12), 0.01, z + chance.uniform(-deep, deep)), 0.45, 0.04, chance.choice(("#F0704F", "#FFB93C")), castsShadow=False)
    return [Grove(-15, 9, int(deep), 1.6), Grove(10.5, 3, 0, 0.9), *(Leaf() | {"RemoveRandom": {"chance": 2, "minSize": 0.7, "maxSize": 1.4}} for _ in range(int(deep * 5)))]


def Park(*more):
    return [*Land(), *Trees(), *more]


def Fence():
    return [Box("Picket", (-3.6, 0.55, z), (0.16, 1.1, 0.4), "White") for z in range(-5, 6)] + [Box("Rail", (-3.7, 0.7, 0), (0.1, 0.16, 11), "White")]


def Cottage():
    roof = Solid("Cone", "Roof", (0, 3.6, 0), (5.4, 2.2, 5.4), "Coral")
    return Group("Cottage", Cylinder("Wall", (0, 1.3, 0), 4, 2.6, "Cream"), roof, Box("Door", (1.9, 0.9, 0), (0.3, 1.8, 1.2), "Wood"), place=(-7, 0, 0))


def Puddle(x, z, name="Spot"):
    water = Cylinder("Puddle", (x, 0, z), 2.9, 0.08, "#4CC0F0", castsShadow=False, shine=0.7)
    return [Spot(BRIDGE, x, z, name=name), water | Trigger(1.2, 1, 1.6) | {"TriggerDead_petchase": {"buildTarget": name}}]


def River():
    """A gap in the ground: a pet without a bridge falls in."""
    water = Solid("Sheet", "Water", (0, -1.4, 0), (WIDE, 4.4, 1), "White", turn=(90, 0, 0), picture=f"{MADE}/water", repeat=(25, 1), castsShadow=False)
    flow = {"ScrollTexture_petchase": {"scrollVector": (0.5, 0), "pausedScrollVector": (0.15, 0)}}
    return [*Land(-4.1, 3.8), *Land(4.1, 3.8), *Trees(4.2, 1), water | flow, Spot(BRIDGE, 0, 0)]


def Tarmac():
    dashes = [Slab("Dash", (x, 0.02, 0), (1.6, 0.04, 0.2), "White") for x in range(-30, 31, 4) if abs(x) > 3]
    zebra = [Slab("Zebra", (0, 0.02, z), (4.4, 0.04, 0.5), "White") for z in range(-2, 3)]
    return [*Land(), *Trees(4.8, 1), Slab("Street", (0, -0.03, 0), (WIDE, 0.1, 5.6), "#737C99"), *dashes, *zebra]


def Street():
    colours = "Coral", "Sun", "Grape", "Sky", "Leaf"
    Driving = lambda n: Vehicle(f"Car{n}", 6 * n - 27, (-1.3, 1.3)[n % 2], 2.9, Turned(colours[n % 5])) | {"PetChaseMoveCars": {"speed": 8, "range": 30}}
    traffic = Group("Traffic", [Driving(n) for n in range(10)]) | {"RemoveCars_petchase": {"cars": "Traffic/*", "minRemove": 0, "maxRemove": 3}}
    queue = Group("Queue", [Group("Waiting", Turned(colours[n]), place=(-6.4 - 2.1 * n, 0, (-1.3, 1.3)[n % 2])) for n in range(5)]) | {"hidden": True}
    return [*Tarmac(), traffic, queue, Spot(BARRIER, -3.6, 0, "Traffic:Hide", "Queue:Show")]


def Truck():
    cabin = Box("Cabin", (0, 1.3, 0), (2, 1.9, 1.9), "Sky"), Box("Window", (0.3, 1.7, 0), (1.5, 0.7, 1.96), "SkyLight")
    truck = Vehicle("Truck", 3.6, 0, 2, *cabin, Wheels(0)) | {"MoveTruck_petchase": {"speed": 6, "acceleration": 1.5, "trailer": "Trailer"}}
    trailer = Vehicle("Trailer", 0, 0, 5, Box("Load", (0, 1.5, 0), (5, 2, 2), "Sun", round=0.2), Wheels(-1.6, 1.6))
    return [*Tarmac(), truck, trailer, Spot(SWITCH, 4, -3.4, "Truck:MoveTruck_petchase.Move")]


def Railway():
    sleepers = [Slab("Sleeper", (x, 0.03, 0), (0.45, 0.08, 2.6), "Wood") for x in range(-11, 12)]
    track = [Slab("Rail", (0, 0.1, z), (24, 0.12, 0.16), "#737C99") for z in (-0.85, 0.85)]
    tunnels = [Box("Tunnel", (side * 26, 0.6, 0), (30, 4.8, 5), "#93C457", round=1.8) for side in (-1, 1)]
    mouth = Box("Mouth", (-11.2, 0.9, 0), (0.8, 3.6, 3), "Ink")
    boiler = Cylinder("Boiler", (-2.3, 1.3, 0), 1.5, 2.4, "Coral", turn=(0, 0, 90)), Cylinder("Funnel", (-2.9, 2.3, 0), 0.6, 0.9, "Ink")
    cars = Box("Cab", (-0.6, 1.6, 0), (1.5, 2.2, 1.8), "Sun"), Box("Wagon", (2, 1.3, 0), (3, 1.6, 1.8), "Grape")
    train = Group("Train", *boiler, *cars, Wheels(-2.6, -0.8, 1.2, 2.8), place=(14, 0, 0)) | Trigger(7, 2, 1.8) | {"Body3": {"kind": "Moved"}}
    train["TrainController_petchase"] = {"buildTarget": "Spot", "speed": 13, "bounds": 15, "switchPointX": 7}
    return [*Land(), *Trees(4.8, 1), *sleepers, *track, *tunnels, mouth, train, Spot(SWITCH, 3.8, -2.8)]


# name: its parts, whether it can be used again, and what may follow. The first dangers touch only one pet.
RESTS = ["Garden", "Village", "Garden", "Puddles"]
DANGERS = ["River", "Street", "Truck", "Railway"]
SEGMENTS = {
    "Lawn": (Park(), True, ["LeftPuddle", "RightPuddle"]),
    "LeftPuddle": (Park(*Puddle(-LANE, 0)), True, ["Garden", "Village"]),
    "RightPuddle": (Park(*Puddle(LANE, 0)), True, ["Garden", "Village"]),
    "Garden": (Park(*Fence()), True, DANGERS + ["Village"]),
    "Village": (Park(Cottage()), True, DANGERS + ["LeftPuddle", "RightPuddle"]),
    "Puddles": (Park(*Puddle(-LANE, -3.6), *Puddle(LANE, 3.6, "FarSpot")), True, ["Garden", "Street", "Railway"]),
    "River": (River(), True, RESTS + ["Street"]),
    "Street": (Street(), False, RESTS + ["River"]),
    "Truck": (Truck(), False, RESTS + ["River"]),
    "Railway": (Railway(), False, RESTS + ["River"]),
}
NAMES = list(SEGMENTS)
assert all(after for _, _, after in SEGMENTS.values()), "a segment has no next one"
assert {name for _, _, after in SEGMENTS.values() for name in after} == set(NAMES[1:]), "a segment is never reached, or has an unknown next one"
kinds = []
for name, (parts, again, after) in SEGMENTS.items():
    Save(f"{MADE}/{name}", Group(name, parts) | {"RoadSegmentController": {"size": LONG}})
    kinds.append({"segment": Use(name), "dontRecycle": not again, "possibleFollowupSegments": [NAMES.index(one) for one in after]})
Save(f"{MADE}/Road", {"LevelSpawner_petchase": {"segments": kinds}})

sounds.Save(f"{MADE}/plop", lambda: sounds.Knock(700, 0.06))
