"""The drawn parts of assets/Activities/Kit/."""
from drawing import Box, Clipped, Disc, Group, Oval, Path, Polygon, Stroke
from page_scenes import Scene

kit = Scene("Kit")
kit.Picture("bar", 880, 52, Box(0, 0, 880, 52, ("#6FE0AB", "Leaf")))
kit.Picture(
    "rays",
    1900,
    1900,
    [Group(Polygon([(0, 0), (-120, 930), (120, 930)], ("#FFE27A00", "#FFE27ACC")), turn=30 * n) for n in range(12)],
    pixels=0.5,
)
kit.Picture(
    "bubble",
    150,
    150,
    Disc(0, 0, 140, "#FFFFFF40", stroke="#FFFFFFD0", stroke_width=7),
    Stroke("M-46 10Q-42 42-10 47", "White", 11),
)

kit.Picture(
    "head",
    480,
    480,
    [Disc(side * 150, 165, 120, "GrapeDeep") + Disc(side * 150, 165, 64, "#FFB3C7") for side in (-1, 1)],
    Oval(0, -15, 460, 430, ("#AC96FA", "Grape")),
    [Oval(side * 165, -50, 70, 48, "#FFB3C7") for side in (-1, 1)],
)
kit.Picture(
    "eyes",
    300,
    140,
    [
        Oval(x, 0, 116, 132, "White") + Disc(x * 0.88, -6, 66, "Ink") + Disc(x * 0.88 + 12, 8, 22, "White")
        for x in (-76, 76)
    ],
)
LIPS = Path("M-92 70H92Q108 70 106 52C96-110-96-110-106 52Q-108 70-92 70Z", "#5A1F45")
kit.Picture("lips", 220, 150, LIPS, Clipped(LIPS, Oval(0, -62, 130, 90, "Coral"), Box(0, 66, 130, 56, "White", 16)))
