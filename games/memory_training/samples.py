"""A conjurer's stage, and the cards behind which rabbits hide."""
import media
from drawing import BOTTOM, TOP, Across, Band, Box, Disc, Draw, Figure, Group, Oval, Polygon, Scattered, Star
from page_scenes import Room
from sounds import Notes, Save

MADE = "Games/memory_training/made"


def Curtain(mirrored):
    folds = [Box(x, 100, 150, 1400, ("#C2365F", "#E8587E") if n % 2 else ("#A82A52", "#D0466E"), 70) for n, x in enumerate(range(1860, 1000, -120))]
    return Group(folds, mirrored=mirrored)


stars = [Star(x, y, 30 + n % 3 * 14, "#FFFFFF30") for n, (x, y) in enumerate(Scattered(46, 640, -440))]
floor = Band(-520, BOTTOM, ("#E0A263", "#B9773F")), [Box(x, -645, 6, 250, "#7A4A2850") for x in Across(260)], Band(-510, -535, "#F6CF95")
light = Polygon([(-300, TOP), (300, TOP), (900, -640), (-900, -640)], "#FFF3C418"), Oval(0, -650, 1800, 190, "#FFF3C440")
valance = [(Disc(x, 790, 270, "Sun"), Disc(x, 800, 260, "#C2365F")) for x in Across(250)]
props = Figure("top-hat", -850, -560, 250), Figure("magic-wand", 850, -590, 200), Figure("balloon", 1330, -430, 300), Figure("drum", -1380, -570, 260)
Room(f"{MADE}/stage", Band(TOP, BOTTOM, ("#3A1F6E", "#6A3FA8")), stars, floor, light, Curtain(False), Curtain(True), valance, props)

# The back is grey, so that it takes any colour.
back = Box(0, -8, 384, 368, "#B4B4B4", 60), Box(0, 10, 384, 364, "#EEEEEE", 60), Box(0, 10, 310, 290, "none", 36, stroke="White", stroke_width=12)
Draw(media.Packed(f"{MADE}/closed.png"), 384, 384, back, Star(0, 4, 170, "#CCCCCC", stroke="#CCCCCC", stroke_width=20))
Draw(media.Packed(f"{MADE}/open.png"), 384, 384, Box(0, -8, 384, 368, "SunDeep", 60), Box(0, 10, 384, 364, "Sun", 60), Disc(0, 10, 310, "#FFA53C"), Figure("rabbit-face", 0, 20, 300))
Draw(media.Packed(f"{MADE}/ring.png"), 700, 700, Disc(0, 0, 620, "none", stroke="White", stroke_width=72))

Save(f"{MADE}/abracadabra", lambda: Notes(84, 88, 91, 96, apart=0.04))
