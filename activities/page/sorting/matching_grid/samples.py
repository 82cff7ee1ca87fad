"""Pairs on a washing line at the beach, and sums at a fruit stall."""
from drawing import BOTTOM, TOP, Across, Band, Box, Cloud, Disc, Figure, Hills, Oval, Path, Scattered, Stroke
from lists import Line
from page_scenes import (
    BURST,
    Bar,
    Bobs,
    Cheers,
    Draggable,
    Drifts,
    FigureOf,
    Paged,
    PictureOf,
    PrintButton,
    Rect,
    Scene,
)
from page_scenes import Spot, Sways, Target, Thing, Use

scene = Scene("matching_grid")
ITEMS = [f"Item{n}" for n in range(4)]
SHEET = Box(0, 0, 545, 792, "none", 24, stroke="Sky", stroke_width=4)


def Opening(kind, page, *first):
    """The items wait for the first page's words; on later pages only until the page is in place."""
    ready = {"at": 0.4 if page else 2.5, "call": [f"{item}:{kind}.SetDrag(true)" for item in ITEMS]}
    return {"calls": [*first, ready]}


# ---- matching ----

PAIRS = [  # what is dragged, and to whom
    "carrot rabbit, banana monkey, bone dog, cheese mouse",
    "milk cow, egg hen, honey bee, wool sheep",
    "key lock, toothbrush tooth, sock foot, pencil notebook",
    "medicine doctor, pan cook, extinguisher firefighter, tractor farmer",
]
COLUMNS = [690, 230, -230, -690]


def Beach():
    towels = [
        Box(x, 130, 400, 620, colour, 36)
        + Box(x, 270, 350, 290, "White", 28)
        + Box(x, -10, 270, 240, "#FFFFFFB8", 48, stroke="White", stroke_width=9, stroke_dasharray="24 22")
        for x, colour in zip(COLUMNS, ("Coral", "Sun", "Leaf", "Grape"))
    ]
    pegs = [Box(x + side, 455, 26, 84, "#E2B98B", 10) for x in COLUMNS for side in (-140, 140)]
    return scene.Backdrop(
        Band(TOP, 0, ("#63C7FA", "#D9F5FF")),
        Band(100, -320, ("#2BB3D9", "#8FE6E8")),
        [Stroke(f"M{x} {y}q25 22 50 0q25 22 50 0", "#FFFFFF99", 8) for x, y in Scattered(26, 60, -200)],
        Hills([-250, -290, -240, -280, -245, -285, -250, -280], "White"),
        Hills([-275, -315, -265, -305, -270, -310, -275, -305], ("#FFEDBE", "#F8D894")),
        Figure("palm-tree", -1480, 20, 800),
        Figure("umbrella-on-ground", 1400, -330, 520),
        Figure("crab", -1250, -600, 170),
        Figure("spiral-shell", 1150, -660, 120),
        [Box(x, 60, 34, 880, "Wood", 17) for x in (-975, 975)],
        Stroke("M-975 470H975", "White", 10),
        towels,
        pegs,
        [Oval(x, -660, 300, 56, "#EBC77C") for x in COLUMNS],
        name="beach",
    )


def MatchingSheet(number, pairs):
    """A worksheet on which lines are drawn from dot to dot."""
    rows = [270, 90, -90, -270]
    right = [FigureOf(thing, 180, y, 130) + Disc(85, y, 14, "Ink") for (thing, _), y in zip(pairs, rows)]
    left = [FigureOf(pairs[n][1], -180, y, 130) + Disc(-85, y, 14, "Ink") for n, y in zip((2, 0, 3, 1), rows)]
    return PrintButton(f"matching_{number + 1}", SHEET, right, left, page="MatchingPageTemplate")


def MatchingPage(number, pairs):
    kind = "DraggedObject_matching"
    partners = [
        Thing(f"Partner{n}", PictureOf(partner), x, 270, 260) for n, (x, (_, partner)) in enumerate(zip(COLUMNS, pairs))
    ]
    targets = [
        Target(f"Target{n}", None, x, 100, (430, 700), [(0, -110)], id=n, playAudio=True) for n, x in enumerate(COLUMNS)
    ]
    items = [
        Draggable(
            ITEMS[n],
            PictureOf(thing),
            x,
            -530,
            270,
            kind,
            {"Animator": Cheers(), "PointerEvents": {"down": f"{kind}.PlayVo({n})"}},
            index=n,
            Target=f"Target{n}",
            isCheckUsingContain=True,
            AllowScalingOnDrag=True,
            OnDragscale=[0.75] * 3,
            hasAnimation=True,
            onSuccess=BURST,
        )
        for n, (x, (thing, _)) in enumerate(zip(COLUMNS, pairs))
    ]
    guide = {} if number else {"Speaker": {"sound": scene.Says("matching_guide"), "playWhenShown": True}}
    return scene.Page(
        f"Pairs{number}",
        *partners,
        *targets,
        MatchingSheet(number, pairs),
        *items,
        Use("Burst"),
        MatchingPageTemplate={"selections": ITEMS, "matchedItems": [partner["name"] for partner in partners]},
        Animation=Opening(kind, number),
        **guide,
    )


def Matching():
    pages = [[pair.split() for pair in page.split(", ")] for page in PAIRS]
    records = [
        {
            "selections": [PictureOf(thing) for thing, _ in pairs],
            "matchedItems": [PictureOf(partner) for _, partner in pairs],
            "ItemSound": [scene.Word(thing) for thing, _ in pairs],
            "correctAnsCount": len(pairs),
        }
        for pairs in pages
    ]
    made = [MatchingPage(number, pairs) for number, pairs in enumerate(pages)]
    manager = {
        "MatchingTemplate": Paged(
            bar=True, task=scene.Says("matching_guide"), Pages=made, PagesData=records, CelebrationSFX="sounds/cheer", EndHint="HintEnd"
        ),
        "DragTemplateSoundContainer": {"success": "sounds/right"},
        "HintHelper": {},
    }
    cloud = Thing("Cloud", scene.Picture("cloud", 400, 260, Cloud(0, 0)), -690, 620, 170, Animation=Drifts(-690, 40))
    boat = Thing("Boat", "pictures/sailboat", 1330, 150, 240, Animation=Bobs(150, 16))
    front = [Spot("HintEnd", COLUMNS[0], 0), Bar(scaled=True)]
    scene.Publish("Matching_1", Line("matching_title"), "link", manager, [Beach(), cloud, boat], front)


# ---- sums ----

SUMS = [
    ("2+1", "apple", (2, 4, 5)),
    ("3+3", "orange", (3, 5, 7)),
    ("5+4", "strawberry", (1, 7, 8)),
    ("5-1", "pear", (3, 5, 6)),
    ("9-4", "lemon", (4, 6, 8)),
]
NUMBERS = "zero one two three four five six seven eight nine".split()
CRATES, SLOT, HEIGHT = (-690, 30), 740, 60  # sums are read from the left, as their digits are


def Sign(sign, x=0, y=0, size=130):
    bars = {
        "+": [(0, size, size / 4), (0, size / 4, size)],
        "-": [(0, size, size / 4)],
        "=": [(size / 4, size, size / 4), (-size / 4, size, size / 4)],
    }
    return [Box(x, y + up, width, height, "Ink", size / 8) for up, width, height in bars[sign]]


def Heap(count, step):
    """Rows of at most three, around the middle."""
    across = 2 if count == 4 else 3
    rows = [min(across, count - first) for first in range(0, count, across)]
    return [
        (step * (n - (length - 1) / 2), step * ((len(rows) - 1) / 2 - row))
        for row, length in enumerate(rows)
        for n in range(length)
    ]


def Stall():
    awning = [
        Path(f"M{x - 100} {TOP}V500a100 90 0 0 1 200 0V{TOP}Z", "#A9E8CB" if x % 400 else "#2FB58A")
        for x in Across(200)
    ]
    crates = [Box(x, HEIGHT, 520, 520, "Cream", 44, stroke="#C98F4E", stroke_width=28) for x in CRATES]
    wares = [("watermelon", -1500, -150), ("pineapple", -1220, -140), ("grapes", 1230, -150), ("melon", 1510, -150)]
    return scene.Backdrop(
        Band(TOP, -260, ("#F5D98B", "#FFF0C4")),
        [Box(x, y, 150, 56, "#F0CF7A80", 14) for x, y in Scattered(24, 380, -200)],
        [Box(x, 200, 50, 1000, "Wood") for x in (-1050, 1050, -1740, 1740)],
        Band(TOP, 470, "#23305C14"),
        awning,
        [Figure(*ware, 260) for ware in wares],
        [Figure("banana", x, 280, 220) for x in (-1380, 1380)],
        crates,
        Sign("=", 440, HEIGHT),
        Band(-260, BOTTOM, ("#C98F4E", "#B57A3F")),
        [Band(y, y - 8, "#9A6433") for y in (-430, -600)],
        Band(-240, -300, "#E2B075"),
        name="stall",
    )


def Tile(n):
    look = {"Shape": {"colour": "White", "radius": 60, "lip": 18, "lipColour": "MistDeep"}, "Animator": Cheers()}
    number = {"font": "fonts/title", "size": 160, "tint": "Ink", "wrap": False, "takesTouches": False}
    look["children"] = [Spot("Number", 0, 14, 260, Text=number)]
    members = {"index": n, "Target": "Slot", "isCheckUsingContain": True, "hasAnimation": True, "onSuccess": BURST}
    return Draggable(ITEMS[n], None, 360 * n - 540, -520, 270, "DraggedObject_grid", look, **members)


def SumSheet(number, counts, sign, fruit):
    heaps = [
        [FigureOf(fruit, x + dx, 200 + dy, 62) for dx, dy in Heap(count, 68)] for x, count in zip((-150, 150), counts)
    ]
    slot = Box(0, -220, 200, 200, "none", 30, stroke="Ink", stroke_width=4)
    return PrintButton(
        f"sums_{number + 1}", SHEET, heaps, Sign(sign, 0, 200, 50), Sign("=", 0, -20, 60), slot, page="GridPageTemplate"
    )


def SumPage(number, task, fruit, others):
    counts, sign = (int(task[0]), int(task[2])), task[1]
    result = counts[0] + counts[1] if sign == "+" else counts[0] - counts[1]
    assert result not in others, f"{task} has two right answers"
    panels = [
        Spot(
            f"Crate{n}",
            x,
            HEIGHT,
            500,
            children=[Thing(f"Fruit{i}", PictureOf(fruit), *place, 146) for i, place in enumerate(Heap(count, 154))],
        )
        for n, (x, count) in enumerate(zip(CRATES, counts))
    ]
    operation = scene.Picture("plus" if sign == "+" else "minus", 140, 140, Sign(sign))
    ask = "Item0:DraggedObject_grid.PlayVo(0)"
    page = scene.Page(
        f"Sum{number}",
        *panels,
        Thing("Sign", operation, sum(CRATES) / 2, HEIGHT, 140),
        {"use": "Kit/Slot", "name": "Outline", "rect": Rect(SLOT, HEIGHT, 310)},
        Target(
            "Slot", None, SLOT, HEIGHT, 480, keys={"Speaker": {"sound": scene.Word(NUMBERS[result])}}, playAudio=True
        ),
        SumSheet(number, counts, sign, fruit),
        *map(Tile, range(4)),
        Use("Burst"),
        GridPageTemplate={"selections": ITEMS, "gridPanels": ["Crate0", "Crate1"], "operation": "Sign"},
        Animation=Opening("DraggedObject_grid", number, {"at": 0.2, "call": ask}),
    )
    record = {
        "selections": [str(one) for one in (result, *others)],
        "gridItems": [PictureOf(fruit)] * 2,
        "operation": operation,
    }
    return page, record | {"ItemSound": [scene.Says(f"grid_{task}")], "correctAnsCount": 1}


def Grid():
    pages, records = zip(*(SumPage(number, *task) for number, task in enumerate(SUMS)))
    manager = {
        "GridTemplate": Paged(bar=True, task=scene.Says("grid_guide"), Pages=pages, PagesData=records, wrongSfx="sounds/wrong", EndHint="HintEnd"),
        "DragTemplateSoundContainer": {"success": "sounds/right"},
        "HintHelper": {},
    }
    seller = Thing("Seller", "pictures/hedgehog", -870, -540, 220, Animation=Sways())
    scene.Publish(
        "Grid_1",
        Line("grid_title"),
        "red-apple",
        manager,
        [Stall(), seller],
        [Spot("HintEnd", SLOT, HEIGHT), Bar(scaled=True)],
    )


Matching()
Grid()
