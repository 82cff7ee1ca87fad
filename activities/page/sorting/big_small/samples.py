"""Animals in three sizes look for their shadows in a circus."""
from drawing import BOTTOM, TOP, Across, Band, Box, Bunting, Disc, Figure, Oval, Path, Polygon, Silhouette, Star
from lists import Line
from page_scenes import BURST, Bar, Bobs, Cheers, Draggable, FigureOf, PageNumber, Paged, PictureOf, Scene, Spot, Target
from page_scenes import Thing, Use

scene = Scene("big_small")
ANIMALS = "elephant giraffe penguin monkey seal horse".split()
DRUMS = [("big", 520, 500, "Coral"), ("middle", -60, 340, "Sky"), ("small", -520, 200, "Leaf")]  # x, the animal's size
DRUM_TOP, FLOOR = 10, -740


def Drum(x, size, colour):
    width = size + 50
    return [
        Polygon(
            [(x - 40, TOP), (x + 40, TOP), (x + width / 2 + 30, DRUM_TOP), (x - width / 2 - 30, DRUM_TOP)],
            ("#FFF6C91A", "#FFF6C9C0"),
        ),
        Box(x, DRUM_TOP - 80, width, 170, colour, 20),
        [Box(x, DRUM_TOP - down, width + 24, 34, "Sun", 17) for down in (0, 160)],
        [Star(x + dx, DRUM_TOP - 84, 84, "White") for dx in range(-(size // 240) * 110, size // 240 * 110 + 1, 110)],
    ]


def Circus():
    curtain = Path("M0 768V-260H-760Q-560 300-800 768Z", ("#B8324A", "#E2574C"))
    return scene.Backdrop(
        Band(TOP, -200, "#7A5FD6"),
        [
            Polygon([(x * 0.55 - 70, TOP), (x * 0.55 + 70, TOP), (x + 130, -200), (x - 130, -200)], "#8F78E6")
            for x in Across(520)
        ],
        Band(-120, BOTTOM, ("#FFE3A8", "#FFF3D6")),
        Band(-100, -140, "#D14B5A"),
        [Disc(x, -120, 20, "Sun") for x in Across(90)],
        [f'<g transform="translate({side * 1800} 0) scale({side} 1)">{curtain}</g>' for side in (-1, 1)],
        Bunting(740, ["Sun", "Coral", "Sky", "Leaf"]),
        [Drum(x, size, colour) for _, x, size, colour in DRUMS],
        Box(-860, 280, 250, 300, "Cream", 24, stroke="Sun", stroke_width=16),
        [Oval(x, FLOOR + 22, 420, 44, "#F3D596") for x in (-620, 0, 620)],
        Figure("man-juggling", 1420, -430, 400),
        Figure("drum", -1420, -470, 300),
    )


def Standing(floor, size):
    """The height of a picture that stands on the floor: pictures have a little air below their feet."""
    return floor + size * 0.45


def Page():
    (_, firstX, firstSize, _), *others = DRUMS
    firstY = Standing(DRUM_TOP + 14, firstSize)
    shadow = Shadow(ANIMALS[0])
    smaller = [
        Thing(name, shadow, x - firstX, Standing(DRUM_TOP + 14, size) - firstY, size) for name, x, size, _ in others
    ]
    targets = [
        Target(f"Target{n}", None, x, Standing(DRUM_TOP + 14, size), size + 140, id=n, playAudio=True)
        for n, (_, x, size, _) in enumerate(DRUMS)
    ]
    items = [
        Draggable(
            f"Item{n}",
            PictureOf(ANIMALS[0]),
            620 * (n - 1),
            Standing(FLOOR + 14, size),
            size,
            "DraggedObject_BigSmall",
            {"Animator": Cheers()},
            index=n,
            Target=f"Target{n}",
            isCheckUsingContain=True,
            hasAnimation=True,
            onSuccess=BURST,
        )
        for n, (_, _, size, _) in enumerate(DRUMS)
    ]
    return scene.Page(
        "Ring",
        Thing("Poster", PictureOf(ANIMALS[0]), -860, 280, 200),
        Thing("Shadows", shadow, firstX, firstY, firstSize, children=smaller),
        *targets,
        *items,
        Use("Burst"),
        PageBigSmallTemplate={"images": [item["name"] for item in items], "orginal": "Poster", "shadows": "Shadows"},
        Speaker={},
    )


def Shadow(animal):
    return scene.Picture(f"shadow_{animal}", 500, 500, Silhouette("#3A2E7A", FigureOf(animal, 0, 0, 500)))


records = [
    {
        "orginal": PictureOf(animal),
        "shadow": Shadow(animal),
        "ItemSound": scene.Word(animal),
        "correctAnsCount": len(DRUMS),
    }
    for animal in ANIMALS
]
manager = {
    "DragBigSmallTemplate": Paged(bar=True, number=True, guide=True, Page=Page(), PagesData=records, EndHint="HintEnd"),
    "Speaker": {"sound": "sounds/cheer"},
    "DragTemplateSoundContainer": {
        "success": "sounds/right",
        "clipsSizeOrLength": [scene.Says(f"big_small_{name}") for name, *_ in DRUMS],
    },
    "HintHelper": {},
}
balloon = Thing("Balloon", "pictures/balloon", 930, 300, 200, Animation=Bobs(300, 50, 4))
front = [Spot("HintEnd", DRUMS[2][1], 110), Bar(), PageNumber()]
scene.Publish(
    "BigSmall_1",
    Line("big_small_title"),
    "elephant",
    manager,
    [Circus(), balloon],
    front,
    scene.Says("big_small_guide"),
)
