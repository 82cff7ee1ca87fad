"""A big balance in a park in autumn."""
from drawing import BOTTOM, TOP, Band, Box, Disc, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Standing, Stroke
from lists import Line
from page_scenes import BURST, Draggable, Loop, Paged, PictureOf, Scene, Spot, Stars, Target, Thing, Use, Wave

scene = Scene("heavy_light")
PAGES = [
    ("elephant", "butterfly", True),
    ("truck", "balloon", False),
    ("rock", "paper", False),
    ("cow", "chick", True),
]  # a heavy thing, a light one, and whether the heavy one is on the left
AXLE, ARM = -110, 560
HEAVY, LIGHT = 0, 1
WEIGHTS_Y = -590


def Park():
    def Tree(x, scale, colour):
        crown = [Disc(dx, dy, 400, colour) for dx, dy in ((0, 225), (-145, 65), (145, 65))]
        tree = Group(Box(0, -205, 56, 440, "#9A6433", 20), crown, scale=scale)
        return Standing(x, -270 + 425 * scale, (690 * scale, 850 * scale), tree)

    return scene.Backdrop(
        Band(TOP, -300, ("#BFE6F2", "#FFF4DC")),
        Hills([-20, 90, -40, 20, -60, 70, -10], "#F8E1AE"),
        Tree(-900, 0.34, "#F2A444"),
        Tree(905, 0.32, "#E9744A"),
        Hills([-220, -260, -230, -260, -220], ("#D9DB84", "#B9CB68")),
        Tree(-1340, 1, "#E9744A"),
        Tree(1350, 0.95, "#F5C04A"),
        [
            Figure("fallen-leaf" if x % 2 else "maple-leaf", x, y, 80, turn=x)
            for x, y in Scattered(16, -300, -720)
            if abs(x) > 620
        ],
        Figure("mushroom", -1330, -380, 170),
        Figure("chipmunk", 1360, -380, 240),
        Oval(0, -385, 460, 60, "#A5B858"),
        Polygon([(-30, AXLE), (30, AXLE), (150, -370), (-150, -370)], "#4A5FB0", stroke="#4A5FB0", stroke_width=30),
        [Oval(x, WEIGHTS_Y - 135, 300, 46, "#A5B858") for x in (-300, 300)],
    )


def Pan(name, colour, sign):
    """Drawn around the end of the beam, with a sign of what belongs on it."""
    dish = Box(0, 50, 36, 110, "#4A5FB0"), Path("M-220 140H220Q190 70 110 70H-110Q-190 70-220 140Z", colour)
    return scene.Picture(name, 460, 300, dish, Disc(0, -30, 190, "White", stroke=colour, stroke_width=14), sign)


IRON = Stroke("M-20-2a22 22 0 1 1 40 0", "Ink", 12), Polygon(
    [(-36, -4), (36, -4), (52, -78), (-52, -78)], "Ink", stroke="Ink", stroke_width=10
)
PANS = {HEAVY: Pan("pan_heavy", "Coral", IRON), LIGHT: Pan("pan_light", "Sky", Figure("feather", 0, -30, 130))}
BEAM = scene.Picture(
    "beam", 2 * ARM + 60, 120, Box(0, 0, 2 * ARM + 50, 50, "#6C80D6", 25), Disc(0, 0, 110, "Sun"), Disc(0, 0, 40, "Ink")
)


def Page(number, heavy, light, isHeavyLeft):
    side = -1 if isHeavyLeft else 1
    sizes = {HEAVY: 340, LIGHT: 240}
    hands = [
        Thing(
            f"Pan{kind}",
            PANS[kind],
            x,
            0,
            (460, 300),
            children=[Target(f"Target{kind}", None, 0, 140 + sizes[kind] * 0.43, 420, id=kind, playAudio=True)],
        )
        for kind, x in ((HEAVY, side * ARM), (LIGHT, -side * ARM))
    ]
    told = {HEAVY: f"HeavyWeight({str(isHeavyLeft).lower()})", LIGHT: "LightWeight"}
    weights = [
        Draggable(
            f"Item{kind}",
            PictureOf(word),
            300 if (kind + number) % 2 == 0 else -300,
            WEIGHTS_Y + (sizes[kind] - 300) / 2,
            sizes[kind],
            "DraggedObject_Weight",
            {"Speaker": {"sound": scene.Word(word)}},
            index=kind,
            Target=f"Beam/Pan{kind}/Target{kind}",
            onSuccess=[f"HeavyLightPageTemplate.{told[kind]}", BURST],
        )
        for kind, word in ((HEAVY, heavy), (LIGHT, light))
    ]
    balance = {"stick": "Beam", "hands": ["Beam/Pan0", "Beam/Pan1"], "lightObj": "Item1", "correctAnsCount": 2}
    beam = Thing("Beam", BEAM, 0, AXLE, (2 * ARM + 60, 120), children=hands)
    return scene.Page(f"Balance{number}", beam, *weights, Use("Burst"), HeavyLightPageTemplate=balance)


pages = [Page(number, *page) for number, page in enumerate(PAGES)]
manager = {
    "HeavyLightTemplate": Paged(
        guide=True,
        Pages=pages,
        wrongSfx="sounds/wrong",
        doneSFX="sounds/voice_well_done",
        stars="Stars",
        StartHint="HintStart",
        locksBack=False,
    ),
    "DragTemplateSoundContainer": {
        "success": "sounds/right",
        "clipsSizeOrLength": [scene.Says("heavy_light_heavy"), scene.Says("heavy_light_light")],
    },
    "HintHelper": {},
}
leaves = [
    Thing(
        f"Leaf{x}",
        "pictures/maple-leaf",
        x,
        0,
        80,
        Animation=Loop(Y=[[0, 820], [seconds, BOTTOM - 60]], Rotation=Wave(-90, 120, seconds)),
    )
    for x, seconds in ((-930, 11), (940, 14), (-1400, 13))
]
front = [Spot("HintStart", 300, WEIGHTS_Y), Stars(len(pages))]
scene.Publish(
    "HeavyLight_1",
    Line("heavy_light_title"),
    "balance-scale",
    manager,
    [Park(), *leaves],
    front,
    scene.Says("heavy_light_guide"),
)
