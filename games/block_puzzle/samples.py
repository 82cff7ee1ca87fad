"""A playroom in the evening, the tiles of each form, and all levels."""
import math
import runpy
from pathlib import Path

import media
from drawing import BOTTOM, HIGH, TOP, Across, Band, Box, Disc, Draw, Figure, Group, Polygon, Standing, Star
from page_scenes import Room
from sounds import Glide, Knock, Save

MADE = "Games/block_puzzle/made"
Level = runpy.run_path(str(Path(__file__).with_name("levels.py")))["Level"]


def Picture(name, width, height, *shapes, **more):
    Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, **more)


def Shelf(x, y, *toys):
    return Standing(x, y + 100, (580, 260), [Figure(toy, across, 18, 210) for toy, across in zip(toys, (-130, 130))], Box(0, -100, 560, 34, "#F2C78F", 17))


Room(
    f"{MADE}/playroom",
    Band(TOP, BOTTOM, ("#7E63CF", "#C79BE3")),
    [Box(x, 0, 110, HIGH, "#FFFFFF10") for x in Across(256)],
    [Star(x + (128 if y % 500 else 0), y, 44, "#FFFFFF30") for x in Across(256) for y in range(-250, TOP, 250)],
    Band(-560, BOTTOM, ("#E0A468", "#C2834A")), [Box(x, -680, 8, 220, "#7A4A2840") for x in Across(330)], Band(-530, -575, "Cream"),
    Shelf(-1390, 150, "teddy-bear", "drum"), Shelf(1390, 150, "rocket", "abacus"), Shelf(-1390, -220, "books", "yo-yo"),
    Figure("locomotive", 1380, -540, 340), Figure("soccer-ball", -1300, -620, 190),
)
Picture(
    "house", 1240, 1320,
    Box(370, 520, 120, 200, "#D15B50", 16), Box(0, -110, 1120, 1090, "Cream", 50),
    Polygon([(-580, 450), (0, 620), (580, 450)], "Coral", stroke="Coral", stroke_width=60), Disc(0, 520, 110, "White"), Disc(0, 520, 76, "SkyLight"),
    pixels=0.8,
)

HEXAGON = [(math.cos(math.tau * n / 6), math.sin(math.tau * n / 6)) for n in range(6)]
FORMS = {  # corners, height of the centre of gravity, and size
    "square": ([(-100, -100), (100, -100), (100, 100), (-100, 100)], 0, (200, 200)),
    "triangle": ([(-100, -86.6), (100, -86.6), (0, 86.6)], -28.9, (200, 173.2)),
    "flipped": ([(-100, 86.6), (100, 86.6), (0, -86.6)], 28.9, (200, 173.2)),
    "standing": ([(100 * y, 100 * x) for x, y in HEXAGON], 0, (173.2, 200)),
    "lying": ([(100 * x, 100 * y) for x, y in HEXAGON], 0, (200, 173.2)),
}


def Form(name, inset, fill, rounded=8):
    corners, middle, size = FORMS[name]
    scale = 1 - (inset + rounded) / (min(size) / 2 - abs(middle))
    return Polygon([(x * scale, middle + (y - middle) * scale) for x, y in corners], fill, stroke=fill, stroke_width=2 * rounded)


for form, (_, middle, (width, height)) in FORMS.items():
    for part, shapes in {
        "tile": [Form(form, 0, "#BDBDBD", 5), Form(form, 7, "White")],
        "empty": Form(form, 4, "#6F63B3"),
        "block": [Form(form, 4, "#D9C7A5"), Disc(0, middle, 44, "#B39D74")],
        "border": Form(form, -14, "#3A3170", 14),
    }.items():
        Picture(f"{form}_{part}", width * 1.25, height * 1.25, shapes, pixels=1.4)

# Each bundle's sign: a few cells in colours, more of them for the harder packs.
COLOURS = ["Coral", "Sun", "Sky", "Leaf", "Grape", "#FF8AC2"]
SIGNS = {
    "square": [("square", x, y) for x, y in ((0, -100), (-200, -100), (0, 100), (200, -100), (-200, 100), (200, 100))],
    "triangle": [("triangle", -100, -87), ("flipped", 0, -87), ("triangle", 100, -87), ("triangle", 0, 87), ("flipped", -100, 87), ("flipped", 100, 87)],
    "hexagon": [("standing", x, y) for x, y in ((-87, -75), (87, -75), (0, 75), (173, 75), (-173, 75), (260, -75))],
}
bundles = []
for bundle, cells in SIGNS.items():
    packs = []
    for pack, name in enumerate(("EASY", "MEDIUM", "HARD")):
        shown = cells[: (3, 4, 6)[pack]]
        xs, ys = [x for _, x, _ in shown], [y for _, _, y in shown]
        tiles = [Group(Form(form, 4, colour), x=x - (min(xs) + max(xs)) / 2, y=y - (min(ys) + max(ys)) / 2) for (form, x, y), colour in zip(shown, COLOURS)]
        Picture(f"{bundle}{pack}", 420, 360, Group(tiles, scale=min(400 / (max(xs) - min(xs) + 200), 0.86 if bundle != "triangle" else 1)))
        for index in range(10):
            text = Level(("standing", "lying")[index % 2] if bundle == "hexagon" else bundle, pack, index)
            media.Bytes(media.Packed(f"{MADE}/{bundle}{pack}_{index}.txt"), f"{media.Digest(text)[:8]},{text}".encode())
        price = {"unlockType": "Coins", "unlockCoinsAmount": 100} if name == "HARD" else {}
        files = [f"./{bundle}{pack}_{index}" for index in range(10)]
        packs.append({"packId": f"{bundle}{pack}", "packName": f"KEY_BLOCKS_{name}", "picture": f"./{bundle}{pack}", "levelFiles": files} | price)
    bundles.append({"bundleName": f"KEY_BLOCKS_{bundle.upper()}", "packInfos": packs})
media.Json(media.Packed(f"{MADE}/Bundles.json"), {"block_puzzle.Bundles": {"bundleInfos": bundles}})

Save(f"{MADE}/lift", lambda: Glide(420, 640, 0.08))
Save(f"{MADE}/lay", lambda: Knock(520))
