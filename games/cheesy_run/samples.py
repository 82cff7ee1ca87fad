"""A kitchen in three strips that repeat every 16 units, and everything that comes along in it. 100 points are one
unit."""
import media
from drawing import Box, Disc, Draw, Figure, Group, Oval, Path, Polygon, Standing, Stroke
from page_scenes import Room
from sounds import Glide, Knock, Mix, Notes, Save

MADE = "Games/cheesy_run/made"


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Thing(name, picture, size, collider, **more):
    looks = {"name": "Looks", "use": "Games/Kit/Clips/Breathe", "order": 5, "Sprite": {"picture": picture, "size": size}}
    thing = {"name": name, "cheesy_run.ObjectMove": {"speed": 0.075}, "CircleCollider": collider | {"trigger": True}, "children": [looks]}
    media.Json(media.Packed(f"{MADE}/{name}.json"), thing | more)


stripes = [Box(x, 0, 50, 1000, "#FFE2B0") for x in range(-750, 800, 100)]
window = Box(0, 0, 380, 300, "White", 30), Box(0, 0, 340, 260, ("Sky", "SkyLight"), 18), Figure("sun", 80, 60, 110), Box(0, 0, 16, 270, "White"), Box(0, 0, 350, 16, "White")
shelf = Box(0, -62, 520, 22, "#C98B56", 11), Figure("teapot", -170, 8, 130), Figure("honey-pot", 0, 4, 115), Figure("potted-plant", 170, 16, 140)
wall = Box(0, 0, 1620, 1020, "#FFEFCF"), stripes
Picture("wall", 1600, 1000, wall, Group(window, x=-400, y=230), Group(shelf, x=400, y=250))

doors = [(Box(x, -20, 270, 200, "#A5DED6", 22), Disc(x + 100, 20, 22, "White")) for x in range(-640, 641, 320)]
cupboards = Box(0, -15, 1620, 270, "#8CCFC8"), doors, Box(0, 130, 1620, 34, "#F4FAF8")
Picture("cupboards", 1600, 300, cupboards)

tiles = [Box(x, y, 100, 62, ("#E9906B", "#F7C9A3")[(x // 100 + row) % 2]) for row, y in enumerate((62, 0, -62)) for x in range(-750, 800, 100)]
floor = Box(0, 0, 1620, 200, "#E9906B"), tiles, Box(0, 94, 1620, 14, "#B5654A")
Picture("floor", 1600, 200, floor)
kitchen = [Group(wall, Group(cupboards, y=-160), Group(floor, y=-400), x=1.536 * x, scale=1.536) for x in (-800, 800)]
Room(f"{MADE}/kitchen", kitchen, Standing(-1060, 330, (390, 310), window, scale=1.1), Standing(1060, 330, (530, 180), shelf, scale=0.8), free=590)

for name, cat in (("EnemyGinger", "cat"), ("EnemyBlack", "black-cat")):
    Picture(name, 170, 210, Figure(cat, 0, 22, 165), pixels=1.6)
Picture("EnemyBasket", 170, 210, Figure("cat-face", 0, 28, 115), Path("M-75 0H75L58 -56H-58Z", "#C98B56"), Box(0, 0, 164, 22, "#A96C3C", 11), pixels=1.6)
Picture("TrapBox", 170, 210, Figure("mouse-trap", 0, 6, 140), pixels=1.6)
Picture("TrapCactus", 170, 210, Figure("cactus", 0, 36, 110), Path("M-44 -8H44L32 -56H-32Z", "Coral"), pixels=1.6)
for name in ("EnemyGinger", "EnemyBlack", "EnemyBasket", "TrapBox", "TrapCactus"):
    meows = {"GameKit.SoundPlayer": {"audioList": [f"{MADE}/meow"]}} if name.startswith("Enemy") else {}
    Thing(name, f"{MADE}/{name}", [1.7, 2.1], {"radius": 0.35, "at": [0, -0.15]}, **meows)

Holes = lambda *places: [Disc(x, y, size, "#E8961E") for x, y, size in places]
cheeses = {
    "CheeseWedge": Figure("cheese-wedge", 0, 0, 112),
    "CheeseWheel": (Disc(0, 0, 108, "Coral"), Disc(0, 0, 92, "Sun"), Holes((-18, 14, 22), (20, 6, 14), (0, -22, 18))),
    "CheeseBlock": (Box(0, 0, 104, 76, "Sun", 14, stroke="#E8961E", stroke_width=5), Holes((-24, 10, 24), (22, 16, 14), (14, -16, 20))),
}
for name, shapes in cheeses.items():
    Picture(name, 150, 150, Disc(0, 0, 148, "#FFFFFFE0"), shapes, pixels=1.6)
    Thing(name, f"{MADE}/{name}", [1.5, 1.5], {"radius": 0.95})

FUR, PINK = "#8E93B5", "#FFA6B8"
head = Disc(22, 50, 58, FUR), Disc(22, 50, 38, PINK), Path("M10 30Q60 50 88 0Q60 -26 14 -14Z", FUR), Disc(88, 2, 15, "#F0607E"), Disc(56, 16, 20, "White"), Disc(59, 16, 12, "Ink")
Picture("mouse", 220, 170, Stroke("M-55 -18Q-100 -20 -88 14T-104 44", PINK, 8), Oval(-8, -10, 112, 74, FUR), Oval(0, -26, 70, 34, "#DDE0F0"), head, Stroke("M58 -8q9 -6 17 -1", "Ink", 3), pixels=1.6)
Picture("foot", 40, 20, Oval(0, 0, 38, 18, PINK), pixels=1.6)

trunk = Box(0, -80, 300, 150, "#B9763F", 22), [Box(x, -80, 30, 150, "Sun") for x in (-100, 100)]
lid = Path("M-150 -5V30Q-150 100 -80 100H80Q150 100 150 30V-5Z", "#D08C4E"), [Box(x, 46, 30, 100, "Sun") for x in (-100, 100)]
Picture("chest", 340, 340, trunk, lid, Box(0, -5, 304, 16, "#8A5228", 8), Box(0, -14, 56, 70, "Sun", 16), Disc(0, -14, 18, "Ink"))
Picture("chest_open", 340, 340, Polygon([(-150, 20), (-128, 150), (128, 150), (150, 20)], "#D08C4E"), Box(0, 8, 296, 50, "#573218", 14), trunk)

Save(f"{MADE}/meow", lambda: Mix(Glide(620, 900, 0.14), (0.12, Glide(900, 520, 0.3))))
Save(f"{MADE}/snap", lambda: Mix(Knock(700), (0.06, Knock(300))))
Save(f"{MADE}/yum", lambda: Notes(72, 76, 79, apart=0.06))
Save(f"{MADE}/yummy", lambda: Notes(74, 79, 83, apart=0.06))
