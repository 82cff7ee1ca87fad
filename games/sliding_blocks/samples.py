"""A car park between lawns, and its vehicles, all seen from above."""
import media
from drawing import BOTTOM, HIGH, TOP, Band, Box, Disc, Draw, Figure, Group, Oval, Path, Scattered, Standing, Star, Stroke
from page_scenes import Room
from sounds import Glide, Knock, Mix, Ring, Save

MADE = "Games/sliding_blocks/made"
CELL, GLASS = 200, "#2B3A67"
CARS = [("#4CB8F5", "#8AD4FF"), ("#41C98A", "#86E6B6"), ("#8F74EA", "#B9A6FA"), ("#EDF1F8", "#FFFFFF"), ("#2CC4C4", "#7EE6E0")]
BUSES = [("#FFC93C", "#FFE28A"), ("#5B7FE0", "#93AEF5"), ("#A9D14A", "#CDEB85")]


def Body(length, paint):
    """A vehicle that points to the right."""
    end = length * CELL / 2 - 14
    wheels = [Box(x * (end - 78), y * 76, 70, 30, "#1B2140", 12) for x in (-1, 1) for y in (-1, 1)]
    lamps = [(Oval(end - 16, y * 46, 18, 36, "#FFF6C2"), Box(8 - end, y * 46, 10, 30, "#FF8A7A", 5)) for y in (-1, 1)]
    mirrors = [Oval(end - 124, y * 84, 16, 22, paint) for y in (-1, 1)]
    return Box(0, -6, 2 * end + 8, 170, "#14204A40", 56), wheels, mirrors, Box(0, 0, 2 * end, 160, paint, 62 if length == 2 else 36), lamps


def Car(paint, roof):
    return Body(2, paint), Path("M66 62Q104 0 66 -62L-112 -58Q-142 0 -112 58Z", GLASS), Box(-28, 0, 128, 104, roof, 24), Stroke("M112 34H150M112 -34H150", roof, 7)


def Bus(paint, roof):
    hatches = [Box(x, 0, 70, 56, paint, 12) for x in (-180, -40, 100)]
    return Body(3, paint), Box(-4, 0, 508, 136, GLASS, 28), Box(-30, 0, 466, 112, roof, 22), hatches


def RedCar():
    eyes = [(Disc(66, y, 46, "White"), Disc(74, y, 22, "Ink")) for y in (-25, 25)]
    return Car("#F2483F", "#FF7A6B"), Star(-30, 0, 96, "Sun", stroke="White", stroke_width=5), eyes


def Park(name, length, shapes, upright, flipped=False):
    size = (CELL, length * CELL) if upright else (length * CELL, CELL)
    Draw(media.Packed(f"{MADE}/{name}.png"), *size, Group(shapes, turn=90 * upright + 180 * flipped))


Park("blocks1", 2, RedCar(), False)
for kind, length, drawn, paints in ((2, 2, Car, CARS), (4, 3, Bus, BUSES)):
    for n, paint in enumerate(paints):
        for upright in (False, True):
            Park(f"blocks{kind + upright}_{n}", length, drawn(*paint), upright, n % 2)


def Tree(x, y, size, greens=("#3E9B57", "#54B569")):
    crown = lambda scale, colour: Star(0, 0, size * scale, colour, 9, 0.84, stroke=colour, stroke_width=size / 7)
    return Standing(x, y, (size * 1.25, size * 1.25), Group(Disc(20, -26, size * 1.1, "#14204A26"), crown(1, greens[0]), crown(0.6, greens[1]), turn=x % 30))


mown = [Box(x, 0, 160, HIGH, "#FFFFFF10") for x in range(-1760, 1800, 320)]
flowers = [Figure(("blossom", "cherry-blossom")[x % 2], x, y, 56) for x, y in Scattered(44, 720, -720)]
pond = Standing(-1400, -380, (560, 400), Oval(0, 0, 560, 400, "#F2E2B0"), Oval(0, 0, 510, 350, ("#7FD3F7", "#4CB8F5")), Figure("duck", 40, 30, 150))
trees = [Tree(*tree) for tree in ((-1250, 400, 260), (-1560, 160, 320), (-1150, -40, 170), (900, -620, 220), (1260, -480, 300), (1600, -390, 230), (1290, 310, 200), (1570, 270, 240))]
Room(f"{MADE}/lawn", Band(TOP, BOTTOM, ("#93D67C", "#7CC96E")), mown, flowers, pond, trees, free=1000)

Save(f"{MADE}/lift", lambda: Glide(110, 190, 0.16))
Save(f"{MADE}/park", lambda: Knock(260))
Save(f"{MADE}/horn", lambda: Mix(*((at, Ring([(440, 0.3), (554, 0.3)], 0.3)) for at in (0, 0.2)), (0.4, Glide(90, 240, 1.4))))
