"""A forest in the morning, an oasis at sunset, mountains under the northern lights."""
import math
import random

from drawing import Box, Clipped, Cloud, Disc, Figure, Group, Oval, Path, Polygon, Standing, Star, Stroke
from page_scenes import Room

from .kit import Drawn, Effect, Look

WIDE, HIGH = 2400, 1200  # of a layer, which repeats sideways


def Round(shapes):
    """What leaves a layer at one side comes in at the other."""
    return [Group(shapes, x=x) for x in (-WIDE, 0, WIDE)]


def Height(x, level, waves):
    return level + sum(high * math.sin(math.tau * count * x / WIDE + count * 1.7) for count, high in waves)


def Ridge(level, waves, fill):
    return Polygon([(-1220, -620), *((x, Height(x, level, waves)) for x in range(-1220, 1221, 10)), (1220, -620)], fill)


def Along(count, level, waves, figure, seed):
    chance = random.Random(seed)
    places = [WIDE * ((n + 0.7 * chance.random()) / count - 0.5) for n in range(count)]
    return Round([Group(figure(n), x=x, y=Height(x, level, waves) - 14, scale=chance.uniform(0.7, 1.2)) for n, x in enumerate(places)])


def Peaks(rock, shade, cap):
    shapes = []
    for x, high in ((-900, 250), (-480, 370), (-40, 230), (430, 330), (860, 270)):
        outline = Path(f"M{x - 620} -300L{x - 40} {high - 25}Q{x} {high + 12} {x + 40} {high - 25}L{x + 620} -300Z", rock)
        snow = Path(f"M{x - 200} {high + 20}v-130l90 -20l50 35l60 -55l55 50l55 -35l90 25v130z", cap)
        dark = Polygon([(x, high + 9), (x - 30, high - 150), (x + 60, high - 280), (x + 10, -300), (x + 640, -300)], shade)
        shapes += [outline, Clipped(outline, snow, dark)]
    return Round(shapes), Box(0, -450, WIDE, 304, rock)


def Tree(leaves, light, trunk):
    crown = Disc(0, 190, 170, leaves), Disc(-62, 135, 125, leaves), Disc(62, 138, 130, leaves), Disc(-22, 212, 84, light), Disc(-78, 148, 48, light)
    return Box(0, 50, 26, 140, trunk, 8), crown


def Fir(needles, snow):
    tiers = [Polygon([(-wide, y), (wide, y), (0, y + 115)], needles, stroke=needles, stroke_width=14) for wide, y in ((75, 20), (58, 80), (42, 135))]
    return tiers, Polygon([(-24, 195), (-8, 205), (4, 190), (24, 197), (0, 254)], snow, stroke=snow, stroke_width=12)


def Palm(colour):
    fronds = [Group(Path("M0 0Q60 50 130 -15Q60 12 0 0", colour), x=20, y=210, turn=turn, mirrored=left) for a in (-28, 8, 44) for turn, left in ((a, False), (-a, True))]
    return Stroke("M0 0Q-6 120 20 210", colour, 18), fronds


def Town(wall, window):
    houses = Box(0, 40, 170, 130, wall), Disc(0, 110, 130, wall), Polygon([(-14, 168), (14, 168), (0, 205)], wall), Box(130, 25, 100, 100, wall)
    return houses, Box(-130, 80, 44, 220, wall), Disc(-130, 195, 58, wall), [Box(x, 50, 22, 44, window, 11) for x in (-45, 0, 45, 130)]


def Halo(x, y, size, colour):
    return [Disc(x, y, size * more, colour + "22") for more in (2.6, 2, 1.45)], Disc(x, y, size, colour)


class Land:
    def __init__(self, name, sky, layers, earth, cover, water, plants, air):
        soil, stone, dark = earth
        light, main, deep = cover
        self.sky = Drawn(f"{name}_sky", 2800, 1300, sky, pixels=0.5)
        self.layers = [Drawn(f"{name}_layer{n}", WIDE, HIGH, shapes, pixels=0.8) for n, shapes in enumerate(layers)]
        pebbles = [Oval(x, y, size, size * 0.68, stone) for x, y, size in ((-62, 58, 38), (35, 28, 22), (68, 72, 16), (-25, -42, 24), (55, -62, 42), (-72, -76, 14))]
        self.earth = Drawn(f"{name}_earth", 200, 200, Box(0, 0, 204, 204, soil), pebbles)
        Fringe = lambda y, fill: [Box(0, y + 14, 104, 28, fill), [Oval(x, y, 52, 34, fill) for x in (-50, 0, 50)]]
        self.top = Drawn(f"{name}_top", 100, 80, Fringe(-14, dark), Fringe(-3, deep), Fringe(5, main), Box(0, 29, 104, 10, light))
        self.rim = Drawn(f"{name}_rim", 50, 80, Box(0, 6, 48, 54, deep, 22), Box(0, 11, 48, 46, main, 22), Box(0, 29, 30, 10, light, 5))
        self.side = Drawn(f"{name}_side", 30, 100, Box(0, 0, 14, 104, dark), [Oval(0, y, 24, 44, dark) for y in (-25, 25)])
        self.under = Drawn(f"{name}_under", 100, 30, Box(0, 3, 104, 14, dark), [Oval(x, 0, 44, 26, dark) for x in (-25, 25)])
        turf = [Stroke(f"M-50 {y - 50}L50 {y + 50}", colour, wide) for y, colour, wide in ((-24, deep, 30), (-13, main, 28), (-1, light, 9))]
        self.slope = Drawn(f"{name}_slope", 160, 160, Polygon([(-50, -51), (51, -51), (51, 50)], soil), turf)
        Wave = lambda y, fill: Path(f"M-100 {y}q25 16 50 0t50 0t50 0t50 0V-110H-100z", fill)
        self.water = Drawn(f"{name}_water", 200, 220, Wave(92, "#FFFFFFC0"), Wave(82, water), Box(-40, 30, 50, 7, "#FFFFFF50", 4), Box(50, -20, 36, 7, "#FFFFFF40", 4))
        self.ledge = Drawn(f"{name}_ledge", 100, 50, Box(0, -2, 98, 38, "#8A5530", 12), Box(0, 3, 98, 32, "#D59A5B", 12), Box(0, 17, 100, 14, main, 7), [Disc(x, -2, 8, "#8A5530") for x in (-32, 32)])
        self.plants, self.air = plants, air

    def Sky(self):
        """The sky and the air, which move with the camera."""
        air = {**Effect("Snow"), "name": "Air", "order": -7, "place": [0, 6.5, 10], "Particles": {"area": [40, 0], **self.air}}
        return [{**Look(self.sky, 28, 13, order=-30, name="Sky"), "place": [0, 0, 10]}, air]

    def Layers(self, width):
        count = width // 48 + 3
        Layer = lambda n, speed: {**Look(self.layers[n], 24 * count, 12, 12 * count - 22, 3.4, n - 20, f"Layer{n}", repeat=[count, 1]), "FollowPlayerOffset": {"speed": speed}}
        waves = (width + 4) // 2
        water = {**Look(self.water, 2 * waves, 2.4, width / 2, -1.1, -3, "Water", repeat=[waves, 1]), "WaterScrollingEffect": {"speed": 0.25}}
        return [Layer(0, 92), Layer(1, 80), Layer(2, 62), water]


MIDDLE, NEAR = ((2, 45), (3, 28)), ((1, 30), (4, 22))
stars = random.Random(4)

morning = Box(0, 0, 2800, 1300, ("#4FB9F2", "#E6FAF0")), Halo(430, 300, 150, "#FFF3B0")
mountains = Round([Cloud(x, y, size, "#FFFFFFE6") for x, y, size in ((-850, 400, 0.7), (-130, 330, 0.5), (720, 430, 0.6))]), Group(Peaks("#9CCBE6", "#5E8FC030", "#F4FBFF"), y=-40)
wood = Along(15, -90, MIDDLE, lambda n: Group(Tree("#86CFB0", "#9BDBBE", "#79B9A4"), scale=0.55), 1), Ridge(-90, MIDDLE, ("#A3DFB5", "#7FCBAA"))
tree, meadow = Tree("#5DBE8C", "#7ED2A0", "#7C9A78"), Ridge(-220, NEAR, ("#76CD92", "#3F9F7F"))

# Nothing moves behind the splash. So the near trees stand at its sides, where the whole tree shows.
beside = [Standing(x, -150, (330, 390), Group(tree, y=-150), scale=1.3) for x in (-1480, -960, 960, 1480)]
Room("Games/adventure/made/morning", Group(morning, mountains, wood, meadow, scale=1.5), beside, free=590)

LANDS = {
    "forest": Land(
        "forest",
        morning,
        [mountains, wood, [Along(7, -220, NEAR, lambda n: tree, 2), meadow]],
        ("#B87A48", "#CB915C", "#8F5A34"),
        ("#B5EE72", "#6CCB4B", "#45A343"),
        ("#4CC3F0", "#2A82CF"),
        [("tulip", 0.6), ("herb", 0.7), ("blossom", 0.5), ("sunflower", 0.9), ("seedling", 0.6), ("deciduous-tree", 3.2), ("evergreen-tree", 2.8)],
        {"shape": "Picture", "pictures": ["pictures/leaf-fluttering-in-wind"], "rate": 0.8, "size": [0.3, 0.45], "spin": [-60, 60]},
    ),
    "oasis": Land(
        "oasis",
        [Box(0, 250, 2800, 802, ("#7E6BD6", "#FFB08A")), Box(0, -400, 2800, 502, ("#FFB08A", "#FFE3A0")), Halo(-260, 130, 260, "#FFF0B8")],
        [
            [
                Round([Box(x, y, wide, 26, "#FFE2D070", 13) for x, y, wide in ((-800, 330, 380), (-700, 290, 300), (200, 400, 340), (760, 250, 420))]),
                [[Polygon([(x - high, -90), (x + high, -90), (x, high - 90)], "#E79A92"), Polygon([(x + high / 4, -90), (x + high, -90), (x, high - 90)], "#CF8590")] for x, high in ((-620, 300), (-330, 200), (640, 250))],
                Ridge(-50, ((3, 22),), "#EFA98F"),
            ],
            [Along(5, -110, MIDDLE, lambda n: Group(Palm("#DB9084") if n % 2 else Town("#D98B80", "#FFE6A8"), scale=0.8), 3), Ridge(-110, MIDDLE, ("#F8BE8A", "#E5977A"))],
            [Along(6, -230, NEAR, lambda n: Group(Palm("#B8777A"), scale=1.25, mirrored=n % 2), 4), Ridge(-230, NEAR, ("#EBA170", "#B9706A"))],
        ],
        ("#C9744A", "#DC8E5C", "#9C5238"),
        ("#FFF1B8", "#FFD674", "#E8AE4E"),
        ("#3FD6CC", "#1C8FB0"),
        [("cactus", 1.1), ("sheaf-of-rice", 0.7), ("amphora", 0.7), ("hibiscus", 0.5), ("palm-tree", 3.4), ("palm-tree", 2.6), ("tent", 1.8)],
        {"rate": 5, "colours": ["#FFF0B8B0"], "size": [0.05, 0.1]},
    ),
    "snow": Land(
        "snow",
        [
            Box(0, 0, 2800, 1300, ("#1B2664", "#6F8FDC")),
            [Star(stars.randint(-1400, 1400), stars.randint(0, 640), stars.randint(8, 22), "#FFF8D8", 4, 0.4) for _ in range(110)],
            [Stroke(f"M-1500 {y}C-900 {y + 330} -500 {y - 200} 0 {y + 30}S900 {y + 260} 1500 {y - 40}", colour, wide) for y, colour in ((250, "#5CF2C00E"), (360, "#C48CFF0C")) for wide in range(20, 220, 20)],
            Halo(470, 300, 120, "#FFF6D6"),
        ],
        [
            Group(Peaks("#6C80CC", "#27337F40", "#DCE6FF"), y=-70),
            [Along(18, -100, MIDDLE, lambda n: Group(Fir("#5673BA", "#B9CCF5"), scale=0.5), 5), Ridge(-100, MIDDLE, ("#A9BFF0", "#7C97DB"))],
            [Along(9, -230, NEAR, lambda n: Fir("#35629C", "#DCE9FF"), 6), Ridge(-230, NEAR, ("#93B0EA", "#5472BE"))],
        ],
        ("#4F5C9E", "#6674B8", "#39437C"),
        ("#FFFFFF", "#F2F8FF", "#BBD5F7"),
        ("#6FD8F5", "#2B62C0"),
        [("evergreen-tree", 1.3), ("herb", 0.5), ("wood", 0.7), ("evergreen-tree", 3.2), ("evergreen-tree", 2.2)],
        {"rate": 16},
    ),
}
