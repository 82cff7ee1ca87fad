"""Flags, fields, the stadium and its sounds. Lengths of the field are in hundredths of its units."""
import media
import sounds
from drawing import BOTTOM, TOP, Across, Band, Box, Bunting, Clipped, Disc, Draw, Figure, Group, Oval, Polygon, Standing, Stroke
from page_scenes import Bystander, Room
from sounds import Knock, Mix, Notes, Rush

MADE = "Games/finger_soccer/made"
ANIMALS = """lion panda fox frog tiger-face rabbit-face bear penguin cat-face dog-face koala monkey-face owl elephant giraffe
zebra camel dolphin octopus turtle honeybee butterfly lady-beetle tropical-fish crab parrot raccoon spouting-whale
horse-face wolf chicken hamster""".split()
CLOTHS = "#2F80ED #FFB02E #2FAE66 #FF8FC1 #8F74EA #22C3CF #FFE066 #F2685A".split()
GROUNDS = [("#4FBF6B", "#5CCB78"), ("#E3B467", "#ECC27B"), ("#6DBFE8", "#82CCF0")]  # grass, sand, ice


def Save(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


for team, animal in enumerate(ANIMALS):
    light = "#FFFFFF70"
    patterns = Box(0, 0, 256, 90, light), Box(0, 0, 90, 256, light), Group(Box(0, 0, 300, 90, light), turn=45), Disc(0, 0, 190, light)
    cloth = Disc(0, 0, 252, CLOTHS[team % 8])
    Save(f"flag{team}", 256, 256, cloth, Clipped(cloth, patterns[team // 8]), Figure(animal, 0, 0, 180))

for name, colour, deep in (("blue", "#1F6FE0", "#154C9E"), ("red", "#FF5A47", "#B93A2C")):
    Save(f"disc_{name}", 280, 280, Disc(0, -14, 250, "#14204A40"), Disc(0, -8, 240, deep), Disc(0, 0, 240, colour), Disc(0, 0, 172, "White"))

for n, (dark, light) in enumerate(GROUNDS):
    line = {"stroke": "#FFFFFFD9", "stroke_width": 14}
    ground = Box(0, 0, 3280, 1960, dark, 130)
    marks = [Box(0, 0, 1, 1960, "none", **line), Disc(0, 19, 640, "none", **line), Disc(0, 19, 40, "White")]
    marks += [Box(side * 1640, 0, wide, high, "none", 30, **line) for side in (-1, 1) for wide, high in ((1100, 1240), (440, 860))]
    stripes = [Box(x, 0, 205, 1960, light) for x in range(-1538, 1640, 410)]
    Save(f"field{n}", 3460, 2140, Box(0, 0, 3460, 2140, "Cream", 210), ground, Clipped(ground, stripes, marks), pixels=0.5)

net = Box(0, 0, 250, 760, "#23305C", 30)
meshes = [Box(x, 0, 5, 760, "#FFFFFF99") for x in range(-100, 125, 45)], [Box(0, y, 250, 5, "#FFFFFF99") for y in range(-360, 380, 45)]
Save("goal", 300, 820, net, Clipped(net, meshes), Stroke("M-125 385H125V-385H-125", "White", 34), pixels=0.6)

Save("stadium", 5800, 3200, Box(0, 0, 5800, 3200, ("#26397A", "#3B55A8")), Box(0, -100, 3880, 2240, "#1D2C61", 260), pixels=0.35)


def Fans(column):
    """Below the buttons, beside the pitch."""
    seats = [(Disc(0, -18, 116, CLOTHS[(column + 3 * row) % 8] + "80"), Figure(ANIMALS[(7 * column + 3 * row) % 12], 0, 0, 98)) for row in range(9)]
    column = Standing(161 * column, -125, (120, 1240), [Group(seat, y=139 * (row - 4) + 10) for row, seat in enumerate(seats)])
    return Bystander(f"{MADE}/fans", column, free=1200)


stand = {"name": "Fans", "order": -2, "Canvas": {"kind": "Camera", "distance": 20}}
media.Json(media.Packed(f"{MADE}/Fans.json"), stand | {"children": [Fans(column) for column in (-10, -9, -8, 8, 9, 10)]})

lamps = [(Polygon([(x, TOP), (x - 520, BOTTOM), (x + 520, BOTTOM)], "#FFFFFF10"), Disc(x, TOP, 260, "#FFF3C4")) for x in (-1350, 1350)]
lawn = Oval(0, -900, 4600, 1000, ("#5CCB78", "#3AA65A"), stroke="#FFFFFFB0", stroke_width=14)
crowd = [Figure(ANIMALS[x // 190 % 12], x, -350 - x * x / 26000, 170) for x in Across(190) if abs(x) > 1000]
Room(f"{MADE}/evening", Band(TOP, BOTTOM, ("#26397A", "#5F86D9")), lamps, Bunting(TOP, CLOTHS), lawn, crowd, pixels=0.5)

Save("ring", 256, 256, Disc(0, 0, 230, "none", stroke="#FFE066", stroke_width=20, stroke_dasharray="34 38.2"))
Save("circle", 512, 512, Disc(0, 0, 500, "#14204A30", stroke="#FFFFFFA0", stroke_width=6))
Save("arrow", 512, 512, Polygon([(60, 16), (180, 22), (180, 52), (248, 0), (180, -52), (180, -22), (60, -16)], "Sun", stroke="White", stroke_width=6))
Save("dots", 640, 32, [Disc(x, 0, 20, "White") for x in range(-300, 320, 40)])
Save("bar", 560, 24, Box(0, 0, 560, 24, "White", 12))
Save("lamp", 128, 128, Disc(0, 0, 110, "Mist", stroke="MistDeep", stroke_width=8))
Save("lamp_goal", 128, 128, Disc(0, 0, 120, "Leaf"), Figure("soccer-ball", 0, 0, 84))
Save("lamp_miss", 128, 128, Disc(0, 0, 120, "Coral"), Stroke("M-24 -24L24 24M-24 24L24 -24", "White", 16))

WINNERS = {"child": ("trophy", "star-struck"), "computer": ("trophy", "robot"), "first": ("trophy", "girl"), "second": ("trophy", "boy")}
for name, (prize, who) in WINNERS.items():
    Save(f"won_{name}", 400, 256, Figure(who, -85, 0, 220), Figure(prize, 105, -10, 180))
Save("won_nobody", 400, 256, Figure("handshake", 0, 0, 240))

Quiet = lambda samples, part: [value * part for value in samples]
Drums = lambda *beats: Mix(*((beat * 0.25, Knock(110, 0.25)) for beat in beats))


def Murmur(seconds):
    """Repeats without a seam: one half swells while the other one sinks."""
    voices = Rush(seconds, 0.03)
    half = len(voices) // 2
    return [first + second for first, second in zip(voices, voices[half:] + voices[:half])]


for name, sound in {
    "stands": lambda: Quiet(Mix(Murmur(8), Drums(0, 2, 4, 5, 6, 16, 18, 20, 21, 22)), 0.3),
    "chant1": lambda: Quiet(Mix(Notes(67, 64, 67, 64, 72, apart=0.3), Drums(0, 2, 4)), 0.5),
    "chant2": lambda: Quiet(Mix(Notes(60, 64, 67, 72, 67, 72, apart=0.2), Drums(0, 3, 4)), 0.5),
    "net": lambda: Rush(0.4, 0.4, 0),
    "roar": lambda: Mix(Rush(1.8, 0.12, 0.2), Notes(72, 76, 79, 84)),
    "click": lambda: Knock(620, 0.08),
}.items():
    sounds.Save(f"{MADE}/{name}", sound)
