"""A playroom, and toy blocks that differ by colour and by sign."""
import media
from drawing import BOTTOM, HIGH, TOP, Across, Band, Box, Bunting, Disc, Draw, Figure, Group, Oval, Path, Polygon, Standing, Star, Stroke
from page_scenes import Room
from sounds import Glide, Knock, Mix, Notes, Ring, Rush, Save

MADE = "Games/puzzle_match/made"
SIGN = "#FFFFFFE6"
BLOCKS = [
    ("#FF7A6E", "#F0483F", "#B92F2B", Path("M0 -52C-90 10 -40 76 0 30C40 76 90 10 0 -52Z", SIGN)),
    ("#62C4FF", "#2F9BEF", "#1F6FB8", Path("M0 58C60 -10 44 -52 0 -52C-44 -52 -60 -10 0 58Z", SIGN)),
    ("#FFDA5C", "#FFBE1F", "#CC8A00", Star(0, -4, 122, SIGN)),
    ("#6FDE8C", "#35B862", "#218A47", Polygon([(0, 50), (54, -42), (-54, -42)], SIGN)),
    ("#B498FF", "#8A66EC", "#6243B8", Path("M18 52A54 54 0 1 1 50 -22A44 44 0 0 0 18 52Z", SIGN)),
    ("#FFA9DA", "#F777BE", "#C24C90", Disc(0, 0, 84, "none", stroke=SIGN, stroke_width=24)),
]


def Tile(name, *shapes):
    Draw(media.Packed(f"{MADE}/{name}.png"), 200, 200, shapes, pixels=1.2)


def Cube(light, colour, lip):
    return Box(0, -4, 192, 188, lip, 40), Box(0, 8, 192, 176, (light, colour), 40), Box(-44, 78, 56, 12, "#FFFFFF66", 6)


def Plate(*shapes):
    return Disc(0, 0, 192, ("White", "#FFE9A8"), stroke="Sun", stroke_width=8), shapes


for number, (*colours, sign) in enumerate(BLOCKS, 1):
    Tile(f"Block{number}", Cube(*colours), Group(sign, y=8))
Tile("Ball", Figure("soccer-ball", 0, 0, 200))
Tile("Stone", Cube("#B4BAC8", "#8D95A8", "#5F677C"), Stroke("M-92 36H92M-92 -24H92M0 92V36M-40 36V-24M44 36V-24M0 -24V-76", "#5F677C", 7))
Tile("Collectable", Figure("teddy-bear", 0, 0, 200))
Tile("Ice", Box(0, 0, 192, 192, ("#FFFFFFB0", "#BDEBFF90"), 26, stroke="#E6F8FF", stroke_width=8), Stroke("M-70 20L-20 70M-70 -20L-55 -5M30 -70L70 -30", "White", 9))
Tile("IceGoal", Figure("ice", 0, 0, 200))
arrow = Polygon([(86, 0), (36, 50), (36, 20), (-36, 20), (-36, 50), (-86, 0), (-36, -50), (-36, -20), (36, -20), (36, -50)], "Coral", stroke="CoralDeep", stroke_width=6)
Tile("HorizontalBomb", Plate(arrow, Star(0, 0, 40, "White")))
Tile("VerticalBomb", Plate(Group(arrow, turn=90), Star(0, 0, 40, "White")))
Tile("Dynamite", Plate(Figure("firecracker", 0, 0, 150)))
Tile("ColorBomb", Plate([Group(Disc(0, 52, 54, block[1]), turn=60 * n) for n, block in enumerate(BLOCKS)], Star(0, 0, 52, "Grape")))

stripes = [Box(x, 0, 110, HIGH, "#FFFFFF30") for x in Across(220)]
floor = Band(-540, BOTTOM, ("#E2A869", "#C98B52")), [Box(x, -660, 6, 220, "#8F5B3450") for x in Across(320)], Band(-510, -550, "Cream")
toys = [("locomotive", "drum"), ("nesting-dolls", "robot"), ("kite", "yo-yo"), ("balloon", "tulip")]
shelves = [
    Standing(x, y + 80, (400, 200), Box(0, -80, 400, 28, "Wood", 14), Figure(left, -95, 12, 170), Figure(right, 95, 12, 170))
    for (x, y), (left, right) in zip([(-1440, -220), (1440, -220), (-1440, 130), (1440, 130)], toys)
]
Room(f"{MADE}/playroom", Band(TOP, BOTTOM, ("#FFC7A8", "#FFE6C7")), stripes, Bunting(740, ["Coral", "Sky", "Sun", "Leaf", "Grape"]),
     floor, Oval(0, -680, 2500, 170, "#7FC8E8"), Oval(0, -680, 2200, 120, "#A6E1FF"), shelves)

Save(f"{MADE}/CubePress", lambda: Mix(Knock(660), (0.04, Glide(500, 1000, 0.08))))
Save(f"{MADE}/CubePressError", lambda: Knock(170, 0.15))
Save(f"{MADE}/Ball", lambda: Glide(220, 520, 0.15))
Save(f"{MADE}/Stone", lambda: Mix(Knock(130, 0.2), Rush(0.15, 0.3, 0.05)))
Save(f"{MADE}/IceBreak", lambda: Ring([(2349, 0.25), (3136, 0.15)], 0.3))
Save(f"{MADE}/Collectable", lambda: Notes(72, 76, 79))
Save(f"{MADE}/BoosterAward", lambda: Notes(84))
Save(f"{MADE}/Bomb", lambda: Mix(Rush(0.35, 0.4, 0.2), Glide(300, 1200, 0.3)))
Save(f"{MADE}/Dynamite", lambda: Mix(Rush(0.45, 0.1, 0.03), Glide(200, 60, 0.3)))
Save(f"{MADE}/ColorBomb", lambda: Notes(72, 76, 79, 84, 88, apart=0.05))
