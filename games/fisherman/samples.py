"""Four lakes with their shores and their fish, and the fisher. 100 points are one unit; the water's surface is at
-50."""
import media
from drawing import BOTTOM, TOP, Band, Box, Cloud, Disc, Draw, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Skyline, Standing, Stroke
from page_scenes import Room

MADE = "Games/fisherman/made"

# mean kilograms, speed, coins a kilogram, length, colours of body and fins
KINDS = {
    "roach": (1.3, 55, 3, 1.0, "#FFD24A", "#FF8A3C"),
    "perch": (1.6, 60, 4, 1.1, "#9BE06A", "#F0603C"),
    "goldfish": (1.4, 70, 7, 1.0, "#FF8A3C", "#FFE0B0"),
    "trout": (2.3, 65, 5, 1.35, "#F5B5D0", "#B060A8"),
    "salmon": (3.2, 80, 6, 1.6, "#FF7F6E", "#C8445A"),
    "tilapia": (2.5, 50, 5, 1.35, "#C7A8FA", "#7A55D8"),
    "carp": (4.0, 45, 6, 1.8, "#F5F0E0", "#FF9A3C"),
    "sturgeon": (5.5, 40, 8, 2.2, "#A9BCD8", "#FFD24A"),
}


def Peak(x, high, fill):
    return Polygon([(x - high * 1.2, -60), (x, high), (x + high * 1.2, -60)], fill), Polygon([(x - 110, high - 105), (x, high + 2), (x + 110, high - 105), (x, high - 140)], "White")


def Pyramid(x, high):
    return Polygon([(x - high * 1.1, -20), (x, high), (x + high * 1.1, -20)], "#F0C070"), Polygon([(x + high * 0.3, -20), (x, high), (x + high * 1.1, -20)], "#D49A48")


def Row(picture, size, count, seed):
    return [Figure(picture, x, y + size * 0.42, size) for x, y in Scattered(count, 0, -30, seed, -1400, 1400)]


# sky, what stands far, shore, what stands on it, water, its bed, and the fish from the top down
LAKES = {
    "pond": (("#58BDF5", "#BFEBFF"), Skyline(2800, 130, "#A5DD8C", (3, 60), (5, 25)), "#6CC465", Row("deciduous-tree", 250, 6, 1) + Row("tulip", 70, 12, 2), "#2AA6DC", "#E5CF94", ("roach", "goldfish", "carp")),
    "alaska": (("#5F8FE0", "#B5D6FA"), [Peak(x, high, "#8498CC") for x, high in ((-1100, 340), (-500, 420), (150, 320), (700, 400), (1300, 330))], "#F2F8FF", Row("evergreen-tree", 190, 6, 3) + Row("penguin", 90, 4, 4), "#2D74C8", "#A9BBD6", ("trout", "salmon", "sturgeon")),
    "forest": (("#F59A78", "#FFE0A0"), [Group(Row("evergreen-tree", 400, 13, 5), opacity=0.45)], "#3E9460", Row("evergreen-tree", 270, 9, 6) + Row("deer", 130, 2, 7) + Row("mushroom", 55, 7, 8), "#1E9A9A", "#9A8560", ("perch", "trout", "carp")),
    "egypt": (("#3FB2E8", "#FFE6B0"), [Pyramid(x, high) for x, high in ((-800, 300), (-100, 250), (330, 380))], "#F5D68E", Row("palm-tree", 270, 7, 9) + Row("camel", 130, 3, 10), "#14AFC4", "#F0D080", ("goldfish", "tilapia", "sturgeon")),
}


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Object(name, **keys):
    media.Json(media.Packed(f"{MADE}/{name}.json"), {"name": name} | keys)


for name, (weight, speed, coins, length, body, fins) in KINDS.items():
    tail = Path("M-50 0L-98 38Q-84 0 -98 -38Z", fins), Path("M-25 30Q0 72 40 34Z", fins), Path("M-5 -30L-14 -56L26 -36Z", fins)
    marks = [Stroke(f"M{x} 22q-12 -22 0 -44", fins, 6, opacity=0.6) for x in range(20, -10 - len(name) * 3, -22)]
    Picture(name, 200, 130, tail, Oval(16, 0, 160, 86, body), marks, Disc(62, 12, 28, "White"), Disc(66, 12, 15, "Ink"), Stroke("M72 -14q10 -4 18 4", "Ink", 4), pixels=1.5)
    sprite = {"picture": f"{MADE}/{name}", "size": [length, length * 0.65]}
    stats = {"stats": {"weight": weight, "speed": speed, "coinPerKG": coins}}
    Object(name.title(), use="Games/fisherman/Fish", change={"Figure/Looks": {"Sprite": sprite}}, **{"fisherman.FishController": stats})

for name, (sky, far, shore, plants, water, bed, fish) in LAKES.items():
    above = Box(0, 340, 2800, 820, sky), Disc(-250, 480, 130, "#FFF3B0"), [Cloud(x, y, 0.6) for x, y in Scattered(5, 560, 330, 2, -1400, 1400)], far, Skyline(2800, 10, shore, (4, 14))
    weeds = [Stroke(f"M{x} -720q-30 50 0 {90 + x % 40}t0 {70 + x % 50}", "#2FB878", 16) for x, _ in Scattered(16, 1, 0, 3, -1400, 1400)]
    stones = [Figure(("rock", "spiral-shell", "coral")[n % 3], x, y, 80) for n, (x, y) in enumerate(Scattered(9, -670, -710, 4, -1400, 1400))]
    rays = [Polygon([(x, -90), (x + 110, -90), (x - 60, -700), (x - 260, -700)], ("#FFFFFF28", "#FFFFFF00")) for x in range(-1200, 1500, 520)]
    below = Box(0, -412, 2800, 716, (water, "#17407A")), rays, weeds, Skyline(2800, -690, bed, (5, 16), (9, 7)), stones
    pier = [Box(x, -330, 30, 720, "#8A5A34") for x in (860, 1110, 1360)], Box(1110, 14, 640, 36, "#C98B56", 12), Figure("basket", 1070, 84, 120)
    Picture(name, 2800, 1500, above, plants, below, pier, pixels=0.8)
    whole = [plant for plant in plants if abs(plant.x) + plant.size[0] / 2 < 560]
    Picture(f"{name}_small", 300, 220, Group(above, whole, below, y=-20, scale=0.24), Figure("fish", 0, -60, 56), pixels=2.5)
    zones = [{"zoneObject": f"Zone{n}", "numberOfFishes": 8 - 2 * n, "fish": {"use": f"{MADE}/{kind.title()}"}} for n, kind in enumerate(fish)]
    looks = {"Scenery": {"Sprite": {"picture": f"{MADE}/{name}"}}, "Water": {"Polygon": {"colour": water + "24"}}}
    Object(name.title(), use="Games/fisherman/Lake", change=looks, **{"fisherman.ZoneManager": {"zones": zones}})

# ---- behind the splash: the first lake, without a fisher ----

sky, _, shore, _, water, _, _ = LAKES["pond"]
lake = Band(TOP, -50, sky), Cloud(-1250, 520, 0.8), Cloud(1150, 540, 0.9), Hills([150, 60, 190, 90, 210, 70], "#A5DD8C"), Hills([20, -10, 30, 0, 25], shore), Band(-90, BOTTOM, (water, "#17407A"))
trees = [Figure("deciduous-tree", x, 150, 330) for x in (-1460, -872, 872, 1460)]
fish = [Figure("tropical-fish", x, y, 170, mirrored=x < 0) for x, y in ((-860, -330), (-1330, -560), (900, -560), (1380, -300))]
Room(f"{MADE}/shore", lake, trees, fish, free=640)

SKIN = "#F2BC8C"
legs = [(Box(x, -75, 30, 70, "#3A62B8", 10), Oval(x - 8, -108, 50, 24, "Ink")) for x in (-18, 18)]
face = Disc(0, 62, 84, SKIN), [Disc(x, 64, 10, "Ink") for x in (-26, 0)], Stroke("M-26 44q12 -10 24 0", "Ink", 4), Disc(18, 48, 15, "#FF9A90")
hat = Path("M-38 86Q-34 124 0 124T38 86Z", "Sun"), Oval(0, 86, 126, 20, "Sun"), Box(0, 97, 72, 9, "Coral")
Picture("fisher", 160, 260, legs, Box(0, -12, 80, 90, "Coral", 26), face, hat, Stroke("M8 8Q-10 -26 -42 -22", "#E0503F", 24), Disc(-48, -22, 26, SKIN), pixels=1.6)
Picture("hook", 70, 70, Stroke("M4 32V-12a13 13 0 0 1 -26 0v8", "Ink", 6), Stroke("M-18 6q10 -22 20 -8t22 -12", "#FF7F9E", 11), Disc(4, 24, 20, "Coral", stroke="White", stroke_width=4), pixels=2)
