"""A honeycomb among flowers, by day, by night and among blossoms; the spoken tips."""
import math
from xml.etree import ElementTree

import media
from drawing import BOTTOM, HIGH, TOP, WIDE, Across, Band, Box, Cloud, Disc, Draw, Figure, Group, Hills, Polygon, Scattered, Star
from lists import ASSETS
from sounds import Glide, Knock, Notes, Ring, Save

MADE = "Games/hexa_puzzle/made"
THEMES = {  # sky, far and near hills, flowers, the blocks' colours and their sign
    "honey": (("#FFD96B", "#FFF3C9"), "#BFE08A", "#86C765", ("sunflower", "blossom"), ["#FFC93C", "#FF6F61", "#4CB8F5", "#41C98A", "#A98BFF", "#FF9A3C"], "drop"),
    "night": (("#1D2660", "#5A4AA8"), "#39418C", "#2A3172", ("hyacinth", "tulip"), ["#FFE66B", "#FF7AC8", "#5CE1FF", "#6BF5B0", "#C5A3FF", "#FFA86B"], "star"),
    "blossom": (("#FFB8D2", "#FFF0F2"), "#C8EBD0", "#97D8B0", ("cherry-blossom", "hibiscus"), ["#FFD98F", "#FF8FAE", "#8FD0FF", "#8FE3B5", "#CDB0FF", "#FFB08F"], "flower"),
}
SIGNS = {
    "drop": Disc(0, 0, 46, "#FFFFFF70"),
    "star": Star(0, 0, 74, "#FFFFFFB0", tips=6),
    "flower": [Disc(22 * math.cos(math.tau * n / 6), 22 * math.sin(math.tau * n / 6), 24, "#FFFFFFC0") for n in range(6)],
}


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Hexagon(x, y, radius, fill, rounded=8):
    corners = [(x + (radius - rounded) * math.sin(math.tau * n / 6), y + (radius - rounded) * math.cos(math.tau * n / 6)) for n in range(6)]
    return Polygon(corners, fill, stroke=fill, stroke_width=1.74 * rounded)


def Block(colour, sign):
    """A block that looks the same however it is turned."""
    return Hexagon(0, 0, 77, colour), Group(Hexagon(0, 0, 77, "Ink"), opacity=0.2), Hexagon(0, 0, 66, colour), SIGNS[sign]


for theme, (sky, far, near, flowers, colours, sign) in THEMES.items():
    above = [Star(x, y, 36, "#FFF3B0") for x, y in Scattered(46, 740, -200)] if theme == "night" else [Cloud(x, y, 1.1, "#FFFFFFB0") for x, y in Scattered(6, 460, 120, 4)]
    comb = Group([Hexagon(x + 104 * row, TOP - 180 * row, 112, "White") for row in range(2) for x in Across(208)], opacity=0.08 if theme == "night" else 0.22)
    for n, flower in enumerate(flowers):
        Picture(f"{theme}_flower{n}", 250, 560, Box(0, -100, 16, 360, "#4E9E55"), Figure(flower, 0, 155, 250))
    Picture(theme, WIDE, HIGH, Band(TOP, BOTTOM, sky), comb, above, Hills([-250, -330, -240, -350, -260], far), Hills([-520, -450, -540, -460, -530, -470], near), pixels=0.6)
    for number, colour in enumerate(colours, 1):
        Picture(f"{theme}{number}", 134, 155, Block(colour, sign), pixels=1.5)
    Picture(f"{theme}_sample", 290, 290, [Group(Block(colour, sign), x=x, y=y) for colour, (x, y) in zip(colours, ((0, 60), (-70, -61), (70, -61)))])

Picture("cell", 134, 155, Hexagon(0, 0, 77, "White"), pixels=1.5)
for rows in (7, 9):
    cells = [((column - (rows - abs(row) - 1) / 2) * 140, row * 121.24) for row in range(-(rows // 2), rows // 2 + 1) for column in range(rows - abs(row))]
    Picture(f"comb{rows}", 1340, 1200, [Hexagon(x, y, 108, "#D0D0D0", 20) for x, y in cells], [Hexagon(x, y, 96, "White", 16) for x, y in cells])
Picture("ring", 244, 400, Box(0, 0, 230, 386, "none", 47, stroke="White", stroke_width=14))
for name, fill in (("stars_empty", "MistDeep"), ("stars_filled", "Sun")):
    Picture(name, 1000, 200, [Star(x, -8, 180, fill, stroke=fill, stroke_width=14) for x in range(-400, 401, 200)])

for text in ElementTree.parse(ASSETS / "Games/hexa_puzzle/arabic.txt").getroot():
    if "Tutorial" in text.get("name") or "Tip" in text.get("name"):
        media.PackedVoice(f"{MADE}/{text.get('name')}", text.get("text"))

Save(f"{MADE}/pick", lambda: Glide(480, 720, 0.07))
Save(f"{MADE}/reset", lambda: Glide(520, 320, 0.14))
Save(f"{MADE}/place", lambda: Knock(460))
Save(f"{MADE}/score", lambda: Ring([(1568, 0.2)], 0.05))
Save(f"{MADE}/gem", lambda: Ring([(2093, 0.12)], 0.1))
for lines in range(1, 5):
    Save(f"{MADE}/lines{lines}", lambda lines=lines: Notes(*(72, 76, 79, 84, 88, 91)[: lines + 2], apart=0.06))
