"""A magician's night: stars over domes and towers. The colours of the balls, and a little maze for the splash."""
import math

import media
import sounds
from drawing import BOTTOM, HIGH, TOP, Band, Box, Disc, Draw, Figure, Group, Hills, Path, Polygon, Scattered, Standing, Star, Stroke
from page_scenes import Room

MADE = "Games/rolling_balls/made"


def Tower(x, top, width):
    dome = Path(f"M{-width * 0.56} {top}c{-width * 0.2} {width * 0.6} {width * 0.4} {width * 0.6} {width * 0.56} {width}"
                f"c{width * 0.16} {-width * 0.4} {width * 0.76} {-width * 0.4} {width * 0.56} {-width}Z", "#7A5BD0")
    windows = [Box(0, y, width * 0.24, width * 0.4, "#FFD977", width * 0.12) for y in range(top - 90, BOTTOM, -170)]
    return Standing(x, 0, (width * 1.2, HIGH), Box(0, (top + BOTTOM) / 2, width, top - BOTTOM, "#3B2C86"), dome, windows)


stars = [Standing(x, y, (50, 50), Star(0, 0, 50, "#FFF3C4", tips=4, inner=0.35), scale=0.44 + x % 30 / 50) for x, y in Scattered(70, TOP - 30, -350) if y > 160 or abs(x) < 800]
towers = [Tower(*tower) for tower in ((-1560, -260, 170), (-1310, -60, 200), (-1090, -340, 150), (-900, -480, 150),
                                      (910, -450, 150), (1120, -250, 170), (1360, -400, 210), (1600, -120, 180))]
glow = [Disc(0, 0, size, "#FFFFFF0C") for size in (1480, 1700, 1960)]
Room(f"{MADE}/night", Band(TOP, BOTTOM, ("#2B2675", "#A466C9")), glow, stars, Figure("crescent-moon", 1330, 330, 260),
     Hills([-690, -640, -720, -750, -730, -650, -700], "#2A2068"), towers)


def Arc(radius, first, last):
    points = (f"{radius * math.cos(math.radians(a)):.0f} {radius * math.sin(math.radians(a)):.0f}" for a in range(first, last + 1, 5))
    return Stroke("M" + "L".join(points), "#2FB8C6", 22)


Draw(media.Packed(f"{MADE}/maze.png"), 480, 480, Disc(0, 0, 440, "Cream"), Arc(220, 115, 425), Arc(110, -40, 240))
Draw(media.Packed(f"{MADE}/ball.png"), 96, 96, Disc(0, 0, 92, ("#FF8A6B", "#F0483E")), Disc(-16, 18, 26, "#FFFFFFB0"))

# The floor turns with its maze, and so shows how far.
sun = [Star(0, 0, 2 * size, colour, tips=16, inner=0.72) for size, colour in ((600, "#FFE3AE"), (520, "#FFF3D6"), (300, "#FFDC9A"), (250, "#FFF3D6"))]
beads = [Group(Disc(0, 420, 34, "#FFCF7D"), Disc(0, 170, 22, "#FFB98A"), turn=turn) for turn in range(0, 360, 15)]
Draw(media.Packed(f"{MADE}/floor.png"), 1260, 1260, Box(0, 0, 1260, 1260, "#FFEFCB"), sun, beads, Star(0, 0, 220, "#FFC46B", tips=8, inner=0.55), pixels=0.8)

Wave = lambda x: 14 * math.sin(x / 85)
edge = range(-500, 501, 10)
cloth = Polygon([(x, Wave(x) + 34) for x in edge] + [(x, Wave(x) - 34) for x in reversed(edge)], "#E2477B", stroke="#FFC93C", stroke_width=14)
gems = [Star(x, Wave(x), 36, "#FFE08A", tips=4, inner=0.45) for x in range(-420, 430, 105)]
tassels = [Stroke(f"M{side * 505} {Wave(side * 500) + y}h{side * 20}", "#FFC93C", 9) for side in (-1, 1) for y in range(-30, 31, 15)]
Draw(media.Packed(f"{MADE}/carpet.png"), 1060, 150, cloth, gems, tassels, pixels=0.8)

for number, colour in enumerate("#FF5A4A Sun Leaf Sky Grape #FF8FC7 #FF9A2E #B5E04A #3E63DD White".split()):
    media.Json(media.Packed(f"{MADE}/Colour{number}.json"), {"Material": {"colour": colour}})

sounds.Save(f"{MADE}/knock", lambda: sounds.Knock(760, 0.07))
