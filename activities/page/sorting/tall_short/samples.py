"""Two rulers in the savannah at sunset."""
from drawing import BOTTOM, TOP, Band, Box, Disc, Group, Hills, Oval, Polygon, Scattered, Standing, Stroke
from lists import Line
from page_scenes import BURST, Draggable, Drifts, Paged, Scene, Spot, Stars, Target, Thing, Use

scene = Scene("tall_short")
PAGES = [  # on the left and on the right: picture and size
    (("giraffe", 900), ("rabbit", 340)),
    (("cactus", 360), ("palm-tree", 860)),
    (("baby-chick", 280), ("flamingo", 780)),
    (("office-building", 820), ("hut", 420)),
]
GROUND, RULER, LOWEST, HIGHEST = -480, 860, -680, 470
AIR = 1 / 16  # above and below the figure in a picture
TALL, SHORT = 0, 1


def Savannah():
    def Acacia(x, scale):
        trunk = Stroke("M0 -200v200l-70 110m70 -110l80 120", "#B5635A", 24)
        tree = Group(trunk, Oval(0, 140, 480, 110, "#B5635A"), scale=scale)
        return Standing(x, -330 + 200 * scale, (480 * scale, 424 * scale), tree)

    def Ruler(x):
        marks = [Box(x, y, 70 if n % 2 else 110, 8, "#9A6433", 4) for n, y in enumerate(range(GROUND, HIGHEST + 1, 50))]
        return (
            Box(
                x,
                (LOWEST + HIGHEST) / 2 + 10,
                140,
                HIGHEST - LOWEST + 60,
                "#FFF3D0",
                30,
                stroke="#C98F4E",
                stroke_width=10,
            ),
            marks,
        )

    return scene.Backdrop(
        Band(TOP, -350, ("#C9A0E8", "#FFE0B8")),
        Disc(0, -200, 620, "#FFF3C9"),
        Hills([-200, -120, -260, -290, -250, -130, -220], "#EDB39A"),
        [Acacia(*tree) for tree in ((-1080, 0.5), (-1360, 1.4), (1080, 0.55), (1400, 1.2))],
        Band(-330, BOTTOM, ("#F5D27E", "#E5AE58")),
        [Stroke(f"M{x - 20} {y + 34}l20-34v46m0-46l20 34", "#CF9440", 7) for x, y in Scattered(44, -380, -750)],
        Ruler(-RULER),
        Ruler(RULER),
    )


KNOB = scene.Picture(
    "knob",
    200,
    200,
    Disc(0, 0, 184, "Sky", stroke="White", stroke_width=14),
    Stroke("M0-44V46M-40 8L0 48L40 8", "White", 22),
)
MARK = scene.Picture(
    "mark",
    200,
    200,
    Disc(0, 0, 170, "#FFFFFFB0", stroke="Ink", stroke_width=8, stroke_dasharray="18 20"),
    Polygon([(-26, 0), (0, 26), (26, 0), (0, -26)], "InkFaint"),
)


def Moods():
    def State(name, colour, turns, **more):
        tracks = [
            {"of": "Arm", "changes": "Colour", "colours": [{"at": 0, "colour": colour}]},
            {"of": ".", "changes": "Rotation", "curve": turns},
        ]
        return {"name": name, "tracks": tracks} | more

    return {
        "anyState": [{"to": "Wrong", "when": ["wrong"]}, {"to": "Right", "when": ["correct"]}],
        "states": [
            State("Idle", "Sky", [[0, 0], [1, 0]], next=[{"to": "Idle", "when": ["idle"]}]),
            State(
                "Wrong",
                "MistDeep",
                [[0, 0], [0.1, 4], [0.3, -4], [0.5, 2], [0.7, 0]],
                next=[{"to": "Idle", "when": ["idle"]}],
            ),
            State("Right", "Leaf", [[0, 0], [0.25, 0], [0.4, 2], [0.6, 0]]),
        ],
    }


def Measured(side, picture, size, kind):
    """A thing, the mark at its top, and the stick on its rail."""
    top = GROUND + size * (1 - 2 * AIR)
    arm = Spot("Arm", -side * 400, 0, (680, 28), Shape={"colour": "White", "tint": "Sky", "radius": 14})
    look = {"Animator": Moods(), "children": [arm, Thing("Knob", KNOB, 0, 0, 200)], "Shape": {"colour": "Clear"}}
    stick = Draggable(
        f"Item{kind}",
        None,
        0,
        60,
        200,
        "DraggedRulerStick",
        look,
        index=kind,
        Target=f"Target{kind}",
        upperlimit="Limit",
        onSuccess=BURST,
    )
    return [
        Thing(
            f"Thing{kind}",
            f"pictures/{picture}",
            side * (370 if kind == TALL else 470),
            GROUND + size * (0.5 - AIR),
            size,
        ),
        Target(f"Target{kind}", MARK, side * RULER, top + 14, 200, id=kind, playAudio=True),
        Spot(f"Rail{kind}", side * RULER, LOWEST, children=[stick]),
    ]


def Page(number, left, right):
    kinds = (TALL, SHORT) if left[1] > right[1] else (SHORT, TALL)
    things = [*Measured(-1, *left, kinds[0]), *Measured(1, *right, kinds[1])]
    return scene.Page(
        f"Rulers{number}", Spot("Limit", 0, HIGHEST), *things, Use("Burst"), TallShortPage={"correctAnsCount": 2}
    )


pages = [Page(number, *page) for number, page in enumerate(PAGES)]
manager = {
    "TallShort_template": Paged(
        guide=True, pages=pages, doneSFX="sounds/voice_well_done", stars="Stars", locksBack=False
    ),
    "DragTemplateSoundContainer": {
        "success": "sounds/right",
        "clipsSizeOrLength": [scene.Says("tall_short_tall"), scene.Says("tall_short_short")],
    },
}
flock = scene.Picture(
    "birds",
    300,
    160,
    [Stroke(f"M{x - 36} {y}q20 24 36 0q16 24 36 0", "#7A5FA8", 8) for x, y in ((-100, 20), (0, -40), (100, 40))],
)
birds = Thing("Birds", flock, -760, 620, (300, 160), Animation=Drifts(-760, 240))
scene.Publish(
    "TallShort_1",
    Line("tall_short_title"),
    "giraffe",
    manager,
    [Savannah(), birds],
    [Stars(len(pages))],
    scene.Says("tall_short_guide"),
)
