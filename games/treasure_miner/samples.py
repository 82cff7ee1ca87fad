"""A hill cut open: grass above, layers of earth below, and the pieces of a tunnel."""
import media
from drawing import BOTTOM, TOP, Band, Box, Clipped, Cloud, Disc, Draw, Figure, Hills, Oval, Polygon, Scattered, Star, Stroke
from page_scenes import Room
from sounds import Knock, Mix, Notes, Rush, Save

MADE = "Games/treasure_miner/made"
SIDE = 320
WAYS = {"straight": "M0 170V-170", "bend": "M0 170V90Q0 0 -90 0H-170"}
WHOLE = Box(0, 0, SIDE, SIDE, "White")


def Picture(name, *shapes, size=(SIDE, SIDE)):
    Draw(media.Packed(f"{MADE}/{name}.png"), *size, shapes)


def Earth(fill, grit):
    return Box(0, 0, SIDE - 8, SIDE - 8, fill, 34), [Oval(x, y, 30, 20, grit) for x, y in ((112, 108), (-110, -116), (104, -100), (-122, 122), (124, -128))]


def Tunnel(way, lit):
    wall, air, track = ("#F59E2C", "#FFE680", "#E0A231") if lit else ("#6E4426", "#33211C", "#6B5548")
    dashes = Stroke(way, track, 12, stroke_dasharray="14 34")
    return Clipped(WHOLE, Stroke(way, wall, 150), Stroke(way, air, 116), dashes)


for name, way in WAYS.items():
    for lit in (False, True):
        Picture(name + "_lit" * lit, Earth("#DDA566", "#BE8549"), Tunnel(way, lit))

Picture("entrance", Earth("#8E5B36", "#774A2B"), Clipped(WHOLE, Stroke("M0 0V170", "#F59E2C", 150), Disc(0, 0, 290, "#F59E2C"), Stroke("M0 0V170", "#FFE680", 116), Disc(0, 0, 256, "#FFE680"), Disc(0, 0, 226, "#2F8FD0")))
Picture("cave", Earth("#8E5B36", "#774A2B"), Clipped(WHOLE, Stroke("M0 0H170", "#6E4426", 150), Disc(0, 0, 290, "#6E4426"), Stroke("M0 0H170", "#33211C", 116), Disc(0, 0, 256, "#33211C")))
Picture("rock", Box(0, 0, SIDE - 8, SIDE - 8, "#8E5B36", 34), Oval(-40, 30, 110, 76, "#7C4E2E"), Oval(60, -60, 70, 48, "#7C4E2E"), Oval(80, 90, 40, 28, "#A06B42"))
coins = [Figure("coin", x, y, 96) for x, y in ((-96, -86), (96, -86), (-34, -104), (40, -108))]
Picture("gold", Box(0, 40, 230, 130, "#B5432F", 50), Box(0, -36, 230, 110, "#96341F", 14), [Box(x, 6, 26, 192, "Sun", 10) for x in (-72, 72)], Box(0, 4, 236, 22, "Sun", 8), Disc(0, -4, 58, "Sun"), Disc(0, -4, 22, "#96341F"), coins)
Picture("glow", Star(0, 0, SIDE, "#FFF3A6C0", tips=12, inner=0.62))
Picture("stone", Polygon([(-34, -10), (-14, 30), (24, 26), (36, -8), (8, -32)], "#B9A79A", stroke="#8C7A6E", stroke_width=8), size=(90, 90))
Picture("cloud0", Cloud(0, 0), size=(420, 260))
Picture("cloud1", Cloud(-60, 20, 0.7), Cloud(70, -30, 0.65), size=(420, 260))

above = Band(TOP, 0, ("#8FD8FF", "#E4F6FF")), Hills([600, 560, 620, 550, 540, 610, 570], "#B7E4B0"), [Figure("deciduous-tree", x, 590, 200) for x in (420,)]
layers = [Hills([level + 30 * ((n + level) % 3 - 1) for n in range(8)], fill) for level, fill in ((200, "#6A4128"), (-140, "#5C3824"), (-430, "#4F3020"))]
grit = [Oval(x, y, 40 + n % 3 * 18, 26 + n % 3 * 10, "#FFFFFF14") for n, (x, y) in enumerate(Scattered(60, 420, -660))]
finds = [Figure(name, x, y, 150, turn=x % 40 - 20) for name, x, y in (("gem-stone", -1300, -330), ("bone", -1480, 130), ("amphora", 1320, -260), ("worm", 1240, 260), ("spiral-shell", 1580, 20))]
finds += [Figure(name, x, y, 130, turn=x % 40 - 20, opacity=0.8) for name, x, y in (("worm", -790, 375), ("old-key", 790, 375), ("bone", 560, -560), ("spiral-shell", -560, -550))]
Room(f"{MADE}/hill", above, Band(500, BOTTOM, "#774A2B"), Band(515, 478, "#5DBB63"), layers, grit, finds, Band(-715, BOTTOM, "#382218"), free=1000)

for n, hertz in enumerate((260, 330)):
    Save(f"{MADE}/dig{n}", lambda hertz=hertz: Mix(Knock(hertz, 0.15), Rush(0.25, 0.12, 0.1)))
for n, hertz in enumerate((700, 850, 1020)):
    Save(f"{MADE}/pebble{n}", lambda hertz=hertz: [0.25 * value for value in Knock(hertz, 0.06)])
Save(f"{MADE}/magic", lambda: Notes(72, 76, 79, 84, 88, 91, apart=0.06))
