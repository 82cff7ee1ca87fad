"""Car racing: cars, tracks with all that stands beside them, the menu's buttons, and the sounds."""
import math
import random

import media
import sounds
from drawing import *

HERE = "Games/car_racing"
MADE = f"{HERE}/made"
ROAD, FENCE = 2.7, 3.3  # from the middle of the road to its edge, and to the barrier
TARMAC = "#6B7494"


def Picture(name, width, height, *shapes):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes)


def Save(name, packed):
    media.Json(media.Packed(f"{MADE}/{name}.json"), packed)
    return {"use": f"{MADE}/{name}"}


# ---- cars ----

Body = lambda paint: Path("M-52 -92Q-62 -20 -54 62Q-48 116 0 116Q48 116 54 62Q62 -20 52 -92Q50 -112 0 -112Q-50 -112 -52 -92Z", paint, stroke="#23305C55", stroke_width=4)
GLASS = [
    Path("M-42 46Q0 66 42 46L35 12Q0 22 -35 12Z", "#D9F3FF", stroke="Ink", stroke_width=4),
    Path("M-34 -52Q0 -58 34 -52L39 -74Q0 -84 -39 -74Z", "#D9F3FF", stroke="Ink", stroke_width=4),
    [[Disc(side * 16, 38, 17, "Ink"), Disc(side * 16 + 2, 42, 6, "White"), Oval(side * 31, 100, 22, 14, "Cream"), Box(side * 45, -18, 7, 54, "Ink", 3)] for side in (-1, 1)],
]
EXTRAS = {
    "Stripes": [Box(x, 2, 10, 224, "White") for x in (-10, 10)],
    "DarkHood": Box(0, 82, 40, 44, "#23305C99", 12),
    "SunRoof": Box(0, -20, 44, 36, "#D9F3FF", 9, stroke="Ink", stroke_width=4),
}
Wing = lambda paint: Box(0, -104, 132, 26, paint, 9, stroke="#23305C88", stroke_width=4)
for name, shapes in {"Body": Body("White"), "Glass": GLASS, "Wing": Wing("White"), **EXTRAS}.items():
    Picture(name, 140, 240, shapes)
Picture("wheel", 52, 28, Box(0, 0, 50, 26, "Ink", 9))
Picture("cone", 100, 100, Box(0, 0, 92, 92, "#E8742C", 20), Disc(0, 0, 72, "#FF9440"), Disc(0, 0, 48, "White"), Disc(0, 0, 26, "#FF9440"))
Picture("fallen", 100, 100, Polygon([(-32, -34), (32, -34), (0, 46)], "#FF9440"), Box(0, 0, 36, 16, "White"), Box(0, -38, 88, 14, "#E8742C", 6))
Picture("tyre", 100, 100, Disc(0, 0, 70, "none", stroke="Ink", stroke_width=28), Disc(0, 0, 70, "none", stroke="#56608A", stroke_width=6))
Picture("line", 540, 120, Box(0, 0, 540, 120, "White"), [Box(60 * i - 240, 60 * (i % 2) - 30, 60, 60, "Ink") for i in range(9)])
Picture("ahead", 200, 120, Stroke("M-70 -35L0 35L70 -35", "#FFFFFF70", 30))
FANS = "rabbit-face", "cat-face", "dog-face", "panda", "lion", "frog", "monkey-face", "bear", "fox", "koala"
seats = [[Box(0, y - 34, 760, 70, colour, 20), [Figure(FANS[(n + 5 * row) % 10], 140 * n - 280, y + 14, 120) for n in range(5)]] for row, (y, colour) in enumerate(((64, "Sun"), (-56, "Coral")))]
Picture("stand", 800, 320, Box(0, 0, 796, 316, "Cream", 40), seats)

CARS = [  # paint, its value for the menu's picture, extras
    ("RaceRed", "#FF0020", ["Stripes", "Wing"]),
    ("CanaryYellow", "#F6D506", ["DarkHood", "Wing"]),
    ("SkyBlue", "#1AC4DB", ["Stripes", "SunRoof"]),
    ("LimeGreen", "#04F100", ["SunRoof", "DarkHood"]),
]
RIVALS = [("White", 11.4), ("DeepBlue", 10.2), ("BrightOrange", 8.8)]  # paint, power on the first track; the child's car has 13


def Painted(paint, extras):
    return {"Shell": {"CarGame.CarCustomization": {"PaintColor": paint, **{f"has{extra}": True for extra in extras}}}}


for n, (paint, colour, extras) in enumerate(CARS):
    wheels = [Box(x, y, 26, 50, "Ink", 9) for x in (-56, 56) for y in (-62, 62)]
    Picture(f"car{n}", 320, 200, Group(wheels, Body(colour), [EXTRAS.get(extra, Wing("#4C4D4D")) for extra in extras], GLASS, turn=90, scale=1.3))
    Save(f"Car{n}", {"use": f"{HERE}/Player", "name": "PlayerCar", "change": Painted(paint, extras)})

# ---- tracks; places are complex numbers ----


class Loop:
    """A closed spline within its corners, measured from the middle of the first side."""

    def __init__(self, corners):
        points = [complex(*corner) for corner in corners]
        start = (points[0] + points[1]) / 2
        for _ in range(6):
            points = [a + (b - a) * part for a, b in zip(points, points[1:] + points[:1]) for part in (0.25, 0.75)]
        first = min(range(len(points)), key=lambda n: abs(points[n] - start))
        self.points = points[first:] + points[: first + 1]
        self.length = sum(abs(b - a) for a, b in zip(self.points, self.points[1:]))

    def Middle(self, far):
        far %= self.length
        for a, b in zip(self.points, self.points[1:]):
            if far <= abs(b - a):
                return a + (b - a) * far / abs(b - a)
            far -= abs(b - a)
        return self.points[0]

    def Ahead(self, far):
        step = self.Middle(far + 0.4) - self.Middle(far - 0.4)
        return step / abs(step)

    def At(self, far, left=0):
        place = self.Middle(far) + 1j * left * self.Ahead(far)
        return round(place.real, 3), round(place.imag, 3)

    def Bend(self, far):
        """The curvature: one over the radius."""
        return abs(self.Ahead(far + 0.5) - self.Ahead(far - 0.5))

    def Steps(self, about):
        count = round(self.length / about)
        return [self.length * n / count for n in range(count)]

    def Outline(self, left=0):
        return [self.At(far, left) for far in self.Steps(0.8)]

    def Put(self, far, left=0):
        """The members of an object that looks along the road."""
        ahead = self.Ahead(far)
        return {"place": self.At(far, left), "rotation": math.degrees(math.atan2(ahead.imag, ahead.real)) - 90}

    def Away(self, place):
        return min(abs(place - point) for point in self.points[::4])


def Sprite(picture, order, *size):
    return {"name": picture.split("/")[-1], "order": order, "Sprite": {"picture": picture, "size": size}}


def Road(loop, verge):
    Band = lambda name, order, left, width, colour, **more: {"name": name, "order": order, "Line": {"points": loop.Outline(left), "isClosed": True, "width": width, "colour": colour, **more}}
    parts = [Band("Verge", -20, 0, 2 * FENCE, verge), Band("Edge", -19, 0, 2 * ROAD + 0.3, "White"), Band("Road", -18, 0, 2 * ROAD, TARMAC)]
    for side in -FENCE, FENCE:
        wall = loop.Outline(side * 0.95)
        parts += [Band("Barrier", -10, side, 0.45, "White") | {"EdgeCollider": {"points": wall + wall[:1], "friction": 1, "bounce": 0}}]
        parts += [Band("Stripes", -9, side, 0.45, "Coral", dash=0.7, gap=1.1)]
    parts += [Sprite(f"{MADE}/ahead", -17, 1.6, 1) | loop.Put(far) for far in loop.Steps(6)[1:-1]]
    gate = {"BoxCollider": {"size": (2 * FENCE, 0.2), "trigger": True}}
    return parts + [Sprite(f"{MADE}/line", -16, 2 * ROAD, 1.2) | gate | loop.Put(0) | {"name": "Starting_grid"}, gate | loop.Put(loop.length / 2) | {"name": "MidLevelCheck"}]


def Waypoints(loop):
    """They are placed so that the nearest one changes from the last to the first just where a car's nose touches the
    line."""
    steps = loop.Steps(2.5)
    Node = lambda n, far: {"name": f"Node{n}", "place": loop.At(far), "CarGame.PathNodeScript": {"slowDown": loop.Bend(far) > 0.12, "brakeDuration": 0.08}}
    return {"name": "Waypoints", "CarGame.WaypointManager": {"path": "Waypoints/*"}, "children": [Node(n, far + steps[1] / 2 - 1) for n, far in enumerate(steps)]}


def Things(loop):
    things = [("Boost_collect", 0.3, 1), ("Health_collect", 0.55, -1), ("Boost_collect", 0.8, -1), ("Health_collect", 0.88, 1.4)]
    things += [("Cone", part + n * 0.012, side * 2.2) for part, side in ((0.2, -1), (0.42, 1), (0.68, -1)) for n in range(3)]
    things += [("Tyre", part, -2.7) for part in (0.36, 0.37, 0.74, 0.75)]
    return [{"use": f"{HERE}/{name}", "place": loop.At(part * loop.length, left)} for name, part, left in things]


def Scenery(loop, pictures, patch):
    seats = loop.At(-4.2, -5.6)  # at the start they show between the arrows and the pedals
    chance, stand = random.Random(1), complex(*seats)
    parts, taken = [Sprite(f"{MADE}/stand", -8, 6.6, 2.64) | {"name": "Stand", "place": seats}], [stand - 2.5, stand, stand + 2.5]
    for _ in range(900):
        place = complex(chance.uniform(-40, 40), chance.uniform(-24, 24))
        if 5 < loop.Away(place) < 18 and all(abs(place - other) > 3.7 for other in taken):
            taken.append(place)
            picture, size = chance.choice(pictures)
            shade = Sprite(f"{MADE}/patch", -30, size * 1.5, size * 0.8) | {"place": (place.real, place.imag - size * 0.35)}
            shade["Sprite"]["tint"] = patch
            parts += [shade, Sprite(f"pictures/{picture}", -8, size, size) | {"place": (place.real, place.imag)}]
    return parts


Picture("patch", 128, 128, Disc(0, 0, 126, "White"))
TRACKS = [  # ground, its darker patches, what stands there, corners
    ("#92DB7C", "#7FCE6C", [("deciduous-tree", 2.8), ("deciduous-tree", 2.4), ("tulip", 1.2), ("sunflower", 1.4), ("ewe", 1.6), ("house-with-garden", 2.8)],
     [(-17, -9), (17, -9), (17, 9), (-17, 9)]),
    ("#F7DC9A", "#EDCB7E", [("palm-tree", 2.8), ("palm-tree", 2.4), ("cactus", 1.8), ("camel", 2.2), ("tent", 2.4), ("rock", 1.2)],
     [(-20, -9), (20, -9), (20, 11), (8, 11), (0, 4), (-8, 11), (-20, 11)]),
    ("#EAF6FF", "#D2E8F8", [("evergreen-tree", 2.8), ("evergreen-tree", 2.3), ("snowman-without-snow", 1.9), ("penguin", 1.4), ("snowflake", 1)],
     [(-20, -12), (21, -12), (21, 1), (7, 1), (3, 14), (-20, 14)]),
]
for n, (ground, patch, pictures, corners) in enumerate(TRACKS):
    loop = Loop(corners)
    assert all(loop.Bend(far) * FENCE < 1 for far in loop.Steps(0.5)), f"track {n} has a bend that is too tight for its inner barrier"
    grid = [loop.Put(-2 - 2.3 * (place // 2) - 0.5 * (place % 2), (1.2, -1.2)[place % 2]) for place in range(4)]
    rivals = [
        {"use": f"{HERE}/Car", "name": f"RivalCar{k}", **grid[k], "change": Painted(paint, ["Wing"]), "CarGame.CarController": {"power": power + 0.4 * n, "turnpower": 2},
         "CarGame.AI_DrivingBehaviour": {"wayPointHolder": "Waypoints"}} for k, (paint, power) in enumerate(RIVALS)]
    xs, ys = zip(*corners)
    limits = {"leftLimit": min(xs) - 5, "rightLimit": max(xs) + 5, "bottomLimit": min(ys) - 5, "topLimit": max(ys) + 5}
    Save(f"Track{n}", {
        "use": f"{HERE}/Race", "name": f"Track{n}", "hidden": True, "CarGame.RacePositionManager": {"trackPathHolder": "Waypoints"},
        "change": {"Camera": {"Camera": {"background": ground}, "CarGame.CameraTracking": limits}, "PlayerStart": grid[3]},
        "children": [*Road(loop, patch), Waypoints(loop), *Things(loop), *Scenery(loop, pictures, patch), *rivals]})
    outline = [(x * 9, y * 9 - 5) for x, y in loop.Outline()]
    bands = [Polygon(outline, "none", stroke=colour, stroke_width=width) for colour, width in (("White", 50), (TARMAC, 40))]
    Picture(f"track{n}", 480, 340, Box(0, 0, 480, 340, ground, 50), bands, Figure(pictures[0][0], -70, -15, 110))

flags = [Box(x, y, 96, 96, "Ink") for y, start in ((-720, 0), (-624, 96)) for x in Across(192, start)]
circuit = Band(TOP, BOTTOM, ("#7CCBFF", "#FFE9C4")), [Cloud(x, y) for x, y in Scattered(6, 480, 100)], Hills([-150, -20, -170, -60, -190, -40], "#92DB7C")
Draw(media.Packed(f"{MADE}/circuit.png"), WIDE, HIGH, circuit, Bunting(760, ("Coral", "Sun", "White", "Leaf")), Band(-330, BOTTOM, TARMAC), Band(-576, BOTTOM, "White"), Group(flags, opacity=0.8), pixels=0.5)

SOUNDS = {
    "drive": lambda: sounds.Hum(70, 14), "idle": lambda: sounds.Hum(52, 8), "rev": lambda: sounds.Hum(150, 5),
    "skid1": lambda: sounds.Rush(0.7, 0.6), "skid2": lambda: sounds.Rush(0.9, 0.45),
    "hit1": lambda: sounds.Knock(150, 0.18), "hit2": lambda: sounds.Knock(200, 0.15), "cone": lambda: sounds.Knock(520),
    "beep1": lambda: sounds.Notes(72), "beep2": lambda: sounds.Notes(84),
}
for name, sound in SOUNDS.items():
    sounds.Save(f"{MADE}/{name}", sound)
