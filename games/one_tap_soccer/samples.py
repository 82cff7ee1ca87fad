"""A pitch at the edge of an oasis, at sunset. Lengths are hundredths of the pitch's units."""
import math

import media
from drawing import Box, Clipped, Cloud, Disc, Draw, Figure, Group, Oval, Path, Polygon, Star, Stroke


def Save(name, width, height, *shapes, **more):
    Draw(media.Packed(f"Games/one_tap_soccer/made/{name}.png"), width, height, *shapes, **more)


def House(x, wide, high, dome):
    roof = Disc(x, high - 250, wide * 0.7, "#E8A184") if dome else ""
    return roof, Box(x, high / 2 - 250, wide, high, "#F0B394", 10), Box(x, high - 310, 30, 48, "#FFF0C2", 15)


sky = Box(0, 0, 2400, 1600, ("#9C86E8", "#FFD9A0")), Box(0, -20, 2400, 500, ("#FFC9A300", "#FFD9A0")), Disc(230, -110, 380, "#FFF0B8")
dunes = Path("M-1200 -260V-90Q-800 10 -350 -130T450 -150T1200 -70V-260Z", "#F7C59B")
village = [House(*house) for house in ((-430, 150, 150, 1), (-280, 130, 110, 0), (-120, 160, 170, 1), (420, 140, 120, 0), (580, 160, 160, 1))]
grass = Box(0, -525, 2400, 550, ("#6CCB72", "#379E58")), [Polygon([(x, -250), (x + 120, -250), (x * 1.6 + 192, -800), (x * 1.6, -800)], "#FFFFFF18") for x in range(-1200, 1200, 240)]
Save("pitch", 2400, 1600, sky, dunes, village, grass, Box(0, -335, 2400, 8, "#FFFFFFB0"), pixels=0.85)
Save("clouds", 2400, 300, Cloud(-800, 20, 0.8, "#FFFFFF"), Cloud(50, -40, 0.55, "#FFFFFF"), Cloud(750, 50, 0.7, "#FFFFFF"), pixels=0.5)

net = Polygon([(-90, -175), (-90, 175), (30, 175), (90, -175)], "#23305C55")
meshes = [Box(x, 0, 3, 360, "White") for x in range(-70, 100, 24)], [Box(0, y, 200, 3, "White") for y in range(-170, 180, 24)]
Save("goal", 220, 390, net, Clipped(net, meshes), Stroke("M30 175L90 -175H-90", "Mist", 8), Stroke("M-90 -180V175H30", "White", 18), pixels=1.5)

for n, (high, colour) in enumerate(((180, "Sky"), (320, "Grape"), (280, "Coral"))):
    bar = Box(0, 0, 44, high, "White", 22)
    stripes = Clipped(bar, [Group(Box(0, 0, 90, 26, colour), y=y, turn=30) for y in range(-180, 200, 56)])
    Save(f"pole{n}", 140, 600, Figure("balloon", 0, high / 2 + 55, 130), bar, stripes, Box(0, 0, 44, high, "none", 22, stroke="Ink", stroke_width=4), pixels=1.4)

LEG = Stroke("M0 0V-62", "#F2B98C", 26), Stroke("M0 -48V-66", "White", 27), Box(12, -82, 62, 30, "Ink", 15), Box(0, -4, 42, 44, "Ink", 12)
Save("leg", 120, 200, LEG, pixels=1.5)
arms = Stroke("M-36 44L-66 -4M36 44L66 14", "#F2B98C", 22)
Save("body", 180, 280, Group(LEG, x=-20, y=-42), arms, Box(0, 14, 92, 104, "Coral", 30), Star(0, 16, 48, "White"), pixels=1.5)
Save("arrow", 220, 80, Polygon([(-55, 10), (50, 13), (50, 33), (104, 0), (50, -33), (50, -13), (-55, -10)], "Sun", stroke="Ink", stroke_width=5), pixels=1.5)
Save("shadow", 128, 64, Oval(0, 0, 90, 30, "#14204A40"))
Save("cheer", 256, 128, Figure("star", -84, -10, 76), Figure("glowing-star", 0, 0, 120), Figure("star", 84, -10, 76), pixels=2)


def Puff(frame):
    discs = [Disc((14 + 5 * frame) * math.cos(turn), (14 + 5 * frame) * math.sin(turn), 26 - 3 * frame, "White") for turn in range(6)]
    return Group(discs, x=128 * frame - 448)


Save("hit", 1024, 128, [Puff(frame) for frame in range(8)])
