"""Follow mum: four families, the islands in their pond, and what stands on them."""
import random

import media
import sounds
from drawing import *
from figures import Animal, Ball, Cone, Cylinder, Pair, Save, Solid
from figures import Box as Block
from figures import Group as Parts
from page_scenes import Room

MADE = "Games/follow_mum/made"
WATER = "#6FD3E6"

# ---- families ----


def Bird(colour, beak, *more):
    wings = Pair(Ball("Wing", (0.33, 0.36, -0.06), 0.42, colour, stretch=(0.35, 0.7, 1.1)))
    return Animal(colour, beak, wings, Cone("Tail", (0, 0.52, -0.45), 0.3, 0.34, colour, turn=(-50, 0, 0)), *more, feet="#FF9F43")


def Rabbit(colour):
    ears = Pair(Block("Ear", (0.15, 1.15, 0.05), (0.16, 0.5, 0.1), colour))
    return Animal(colour, ears, Ball("Nose", (0, 0.68, 0.36), 0.1, "Coral"), Ball("Tail", (0, 0.36, -0.44), 0.26, "White"), feet="White")


def Sheep(colour):
    wool = [Ball("Wool", (x, 0.48, z), 0.42, colour) for x in (-0.17, 0.17) for z in (-0.28, -0.05)]
    ears = Pair(Ball("Ear", (0.35, 0.8, 0.1), 0.22, "#B98A6A", stretch=(1.2, 0.5, 0.7)))
    return Animal("#F3D5B5", wool, ears, Ball("Curl", (0, 1, 0.06), 0.42, colour, stretch=(1.2, 0.6, 1)), feet="Wood")


BILL = Block("Bill", (0, 0.66, 0.44), (0.34, 0.1, 0.3), "#FF9F43")
BEAK = Cone("Beak", (0, 0.68, 0.42), 0.16, 0.22, "#FF9F43", turn=(90, 0, 0))
BONNET = [Cylinder("Brim", (0, 1, 0.08), 0.7, 0.05, "Coral"), Ball("Hat", (0, 1.02, 0.08), 0.42, "Coral", stretch=(1, 0.7, 1))]
COMB = [Ball("Comb", (0, 1.03, z), 0.2, "Coral") for z in (-0.04, 0.1, 0.24)]
FAMILIES = {
    "duck": (0, Bird("White", BILL, BONNET), Bird("Sun", BILL)),
    "hen": (20, Bird("#D98A4B", BEAK, COMB), Bird("#FFE680", BEAK)),
    "rabbit": (35, Rabbit("#B9A6F2"), Rabbit("#FFD3E0")),
    "sheep": (50, Sheep("White"), Sheep("Cream")),
}
for name, (price, mum, young) in FAMILIES.items():
    Holding = lambda figure, scale: {"Figure": {"children": [figure | {"scale": scale}]}}
    character = {"characterName": name, "price": price, "isFree": price == 0}
    Save(f"{MADE}/{name}_mum", {"use": "Games/follow_mum/Leader", "name": "Leader", "Character": character, "change": Holding(mum, 1.1)})
    Save(f"{MADE}/{name}_young", {"use": "Games/follow_mum/Follower", "name": "Follower", "change": Holding(young, 0.7)})

# ---- what stands in the way; the larger ones reach to the right and forward ----

for name, colour, fruit in ("Bush", "#2FA86B", "Coral"), ("RoseBush", "#3DB876", "White"):
    berries = [Ball("Berry", place, 0.15, fruit) for place in ((0.2, 0.55, -0.15), (-0.22, 0.48, -0.22), (-0.05, 0.62, 0.12))]
    Save(f"{MADE}/{name}", Parts(name, Ball("Leaves", (0, 0.28, 0), 0.88, colour, stretch=(1, 0.8, 1)), berries))
apples = [Ball("Apple", place, 0.22, "Coral") for place in ((0.1, 1.35, 0), (0.85, 1.2, -0.1), (0.6, 1.68, 0.4))]
crown = Ball("Crown", (0.5, 1.05, 0.5), 1.6, "LeafDeep", stretch=(1, 0.8, 1))
Save(f"{MADE}/Tree", Parts("Tree", Cylinder("Trunk", (0.5, 0.3, 0.5), 0.4, 0.6, "Wood"), crown, apples, scale=0.8))
posts = [Block("Post", (0, 0.32, z), (0.18, 0.64, 0.18), "Cream") for z in (-0.3, 0.5, 1.3)]
Save(f"{MADE}/Fence", Parts("Fence", posts, [Block("Rail", (0, y, 0.5), (0.1, 0.1, 1.9), "White") for y in (0.22, 0.48)]))
Save(f"{MADE}/Hay", Parts("Hay", [Cylinder("Bale", (0, 0.36, z), 0.76, 0.86, "#F2C85B", turn=(90, 0, 0)) for z in (0, 1)]))

# ---- islands ----


def Lily(chance, x, z):
    pad = Cylinder("Pad", (0, 0, 0), 1, 0.04, chance.choice(("#46BE86", "#63CF91")), castsShadow=False)
    bloom = [Ball("Bloom", (0.1, 0.1, 0), 0.42, "#FFB8D2", stretch=(1, 0.5, 1)), Ball("Heart", (0.1, 0.2, 0), 0.16, "Sun")]
    return Parts("Lily", pad, bloom if chance.random() < 0.4 else [], place=(x, -0.42, z), scale=chance.uniform(0.7, 1.3))


def Reeds(x, z):
    stalks = ((0, 0, 1.1), (0.25, 0.1, 0.8), (-0.2, 0.15, 0.9))
    Stalk = lambda x, z, high: [Cylinder("Stalk", (x, high / 2, z), 0.06, high, "LeafDeep"), Cylinder("Cob", (x, high, z), 0.15, 0.34, "Wood")]
    return Parts("Reeds", *(Stalk(*stalk) for stalk in stalks), place=(x, -0.45, z))


def Island(name, wide, long, seed):
    chance, x, z = random.Random(seed), (wide - 1) / 2, (long - 1) / 2
    Flat = lambda name, place, size, colour: Solid("Box", name, place, size, colour, castsShadow=False)
    parts = [Flat("Bank", (x, -0.4, z), (wide + 0.5, 0.6, long + 0.5), "#EBCF98"), Flat("Grass", (x, -0.1, z), (wide, 0.18, long), "#8FD871")]
    parts += [Flat("Field", (i, -0.05, j), (1, 0.1, 1), "#A9E585") for i in range(wide) for j in range(long) if (i + j) % 2]
    for along in range(-4, 36, 2):
        for side in -1, 1:
            Place = lambda away: (2.5 + side * away, along + chance.random())[:: 1 if wide < long else -1]
            parts.append(Lily(chance, *Place(chance.uniform(4.4, 13))))
            if 5 < along < 29 and chance.random() < 0.35:
                parts.append(Reeds(*Place(3.8)))
    Uses = lambda *names: [{"use": f"{MADE}/{name}"} for name in names]
    obstacles = {"bushes": Uses("Bush", "RoseBush"), "trees": Uses("Tree"), "fences": Uses("Fence"), "hayStacks": Uses("Hay")}
    Save(f"{MADE}/{name}", Parts(name, parts) | {"EnvironmentChunkVisualController": obstacles})


Island("Upright", 6, 36, 1)
Island("Across", 36, 6, 2)

# ---- the meadow on which the families stand to be chosen; what is far away lies low, since the camera looks down ----

chance = random.Random(3)
trees = [{"use": f"{MADE}/Tree", "name": "Tree", "place": (x, 0, z), "scale": size} for x, z, size in ((-8, 3.2, 1.25), (-4.6, 3.9, 1), (3.6, 3.9, 1.1), (6.4, 3.2, 1.3))]
fence = [{"use": f"{MADE}/Fence", "name": "Fence", "place": (1.9 * n, 0, 4.4), "rotation": (0, 90, 0)} for n in range(-8, 9)]
hills = [Ball("Hill", (x, -4.3, 13), 12, colour, stretch=(1.3, 0.55, 0.5), castsShadow=False) for x, colour in ((-13, "#8FD871"), (-3, "#A3E08A"), (7, "#86CF6C"), (16, "#A3E08A"))]
clouds = [Ball("Cloud", (x + aside, -1.2 + up, 16), size, "White", stretch=(1, 0.7, 0.4), isLit=False, castsShadow=False)
          for x in (-10, 2.5, 12) for aside, up, size in ((-0.8, 0, 1.1), (0, 0.2, 1.5), (0.8, 0, 1))]
flowers = [Ball("Flower", (chance.uniform(-9, 9), 0.03, chance.uniform(-6, 3)), 0.2, chance.choice(("White", "#FFB8D2", "Sun")), stretch=(1, 0.5, 1), castsShadow=False) for _ in range(40)]
lawn = Solid("Box", "Lawn", (0, -0.5, -2), (40, 1, 14), "#A9E585")
Save(f"{MADE}/Meadow", Parts("Meadow", lawn, trees, fence, hills, clouds, flowers, Ball("Sun", (-5.2, -1.5, 17), 1.6, "#FFE27A", isLit=False, castsShadow=False)))

# ---- splash and sounds ----

pads = [Standing(x, y, (230, 220), Oval(0, 0, 230, 90, "#46BE86"), Figure("lotus", 0, 45, 130) if n % 2 else "") for n, (x, y) in enumerate(Scattered(14, 0, -700)) if abs(x) > 820]
trees = [Figure("deciduous-tree", x, y, 330) for x, y in ((-1330, 390), (-866, 350), (866, 330), (1310, 380))]
land = Band(TOP, BOTTOM, ("#BDEBFF", "Cream")), Hills([330, 420, 300, 400, 310, 430, 340], "#A9E585"), trees
Room(f"{MADE}/pond", land, Hills([110, 60, 130, 70, 120], (WATER, "#45B7D8")), pads, pixels=0.5, free=640)
fields = [Box(200 * i - 400, 200 * j - 100, 192, 192, ("#8FD871", "#A9E585")[(i + j) % 2], 26) for i in range(5) for j in range(2)]
Draw(media.Packed(f"{MADE}/fields.png"), 1000, 400, fields, Stroke("M-200 -100H200V100H400", "Coral", 26))

sounds.Save(f"{MADE}/peep", lambda: sounds.Glide(900, 1500, 0.08))
sounds.Save(f"{MADE}/tick", lambda: sounds.Knock(1400, 0.05))
