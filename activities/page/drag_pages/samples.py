"""Colours in a painter's studio, shapes on a train, homes in the jungle, and mothers with their young on a farm."""
from drawing import BOTTOM, TOP, Across, Band, Box, Bunting, Clipped, Cloud, Disc, Figure, Group, Hills, Oval, Path
from drawing import Polygon, Scattered, Standing, Star, Stroke
from lists import Line
from page_scenes import BURST, Bar, Bobs, Breathes, Cheers, Draggable, Drifts, PageNumber, Paged, PictureOf, Scene, Spot
from page_scenes import Sways, Target, Thing, Use

scene = Scene("drag_pages")
PRAISE = "sounds/correct_yoohoo"
WRONG = -1


def Choices(places, size, right, wrong, landed):
    """The pictures to drag. The right ones come first, as the hint begins at the first picture."""
    return [
        Draggable(
            f"Item{n}",
            picture,
            *places[n],
            size,
            index=answer,
            Target="Target",
            secondaryIndex=n,
            isCheckUsingContain=True,
            AllowScalingOnDrag=True,
            OnDragscale=[landed] * 3,
            hasAnimation=True,
            onSuccess=BURST,
            keys={"Animator": Cheers()},
        )
        for n, (picture, answer) in enumerate(
            [(picture, right[0]) for picture in right[1]] + [(one, WRONG) for one in wrong]
        )
    ]


def Row(count, y):
    return [(round(320 * (n - (count - 1) / 2)), y) for n in range(count)]


def Page(name, voice, target, items):
    members = {
        "images": [item["name"] for item in items],
        "RandomAnswers": True,
        "correctAnsCount": sum(item["DraggedObject"]["index"] != WRONG for item in items),
    }
    return scene.Page(name, target, *items, Use("Burst"), PageTemplateManager=members, Speaker={"sound": voice})


def Publish(content, line, picture, pages, voices, behind, hint):
    manager = {
        "DragTemplateEngine": Paged(bar=True, guide=True, Pages=pages, CelebrationSfx=PRAISE, EndHint="HintEnd"),
        "DragTemplateSoundContainer": {"success": "sounds/right", "clipsSizeOrLength": voices},
        "HintHelper": {},
    }
    scene.Publish(
        content, Line(line), picture, manager, behind, [Spot("HintEnd", *hint), Bar()], scene.Says(f"{line}_guide")
    )


# ---- colours ----

PAINTS = {  # the paint, and three things of its colour
    "red": ("#F0453E", "strawberry red-apple lady-beetle"),
    "yellow": ("#FFD633", "banana lemon baby-chick"),
    "green": ("#3DBE5B", "frog broccoli cucumber"),
    "blue": ("#2F8FF0", "blue-heart droplet jeans"),
    "purple": ("#8D4FD6", "grapes eggplant purple-heart"),
}


def Splash(paint, x=0, y=0, scale=1):
    blobs = [(0, 0, 340), (-150, 70, 190), (160, 60, 210), (110, -110, 170), (-140, -90, 180), (10, 140, 150)]
    drops = [(-290, 150, 50), (300, -110, 60), (270, 200, 36), (-270, -170, 34)]
    return Standing(x, y, (670, 450), [Disc(*blob, paint) for blob in blobs + drops], scale=scale)


def Studio():
    def Shelf(x):
        pots = [
            Box(x + 120 * (n - 1), 185, 96, 110, "White", 16) + Box(x + 120 * (n - 1), 175, 96, 56, paint)
            for n, paint in enumerate(("Coral", "Sun", "Sky") if x < 0 else ("Leaf", "Grape", "Coral"))
        ]
        return pots, Box(x, 118, 400, 26, "Wood", 13)

    return scene.Backdrop(
        Band(TOP, -300, ("#FFE9D6", "#FFD9C2")),
        [Box(x, 230, 90, 1080, "#FFFFFF38") for x in Across(180)],
        [
            Splash(paint, x, y, 0.45)
            for paint, x, y in (("#FFB3C7", -1580, 480), ("SkyLight", 1560, 400), ("#C9EFA8", 1240, -20))
        ],
        Shelf(-790),
        Shelf(790),
        Figure("framed-picture", -1300, 200, 340),
        Figure("potted-plant", 1560, -130, 380),
        Figure("artist-palette", 790, 380, 230),
        Stroke("M0 560V500M-250 400L-350-310M250 400L350-310", "Wood", 44),
        Box(0, 160, 1000, 700, "White", 30, stroke="#E2B98B", stroke_width=18),
        Box(0, -200, 1080, 44, "Wood", 22),
        Band(-300, BOTTOM, ("#F3CF9F", "#E9B97F")),
        Band(-300, -322, "#D9A066"),
        Box(0, -535, 1990, 350, "#FFF8E9", 90),
        name="studio",
    )


def Colours():
    pages, names = [], list(PAINTS)
    for n, (name, (paint, things)) in enumerate(PAINTS.items()):
        others = [PAINTS[names[(n + step) % 5]][1].split()[(n + step) % 3] for step in (1, 2, 4)]
        frames = [Disc(x, -190, 250, "Mist", stroke=paint, stroke_width=12) for x in (-290, 0, 290)]
        canvas = scene.Picture(f"paint_{name}", 960, 680, Splash(paint, 0, 130, 0.82), frames)
        target = Target("Target", canvas, 0, 160, (960, 680), [(x, -190) for x in (290, 0, -290)], id=n, playAudio=True)
        right, wrong = ([f"pictures/{thing}" for thing in some] for some in (things.split(), others))
        pages.append(Page(f"Paint{n}", scene.Word(name), target, Choices(Row(6, -535), 270, (n, right), wrong, 0.7)))
    painter = Thing("Painter", "pictures/woman-artist", -790, -135, 380, Animation=Sways(2))
    voices = [scene.Word(name) for name in PAINTS]
    Publish("Colours_1", "pages_colours", "artist-palette", pages, voices, [Studio(), painter], (0, 160))


# ---- shapes ----

SHAPES = {
    "circle": lambda fill, **more: Disc(0, 0, 230, fill, **more),
    "square": lambda fill, **more: Box(0, 0, 210, 210, fill, 10, **more),
    "triangle": lambda fill, **more: Polygon([(0, 118), (-122, -100), (122, -100)], fill, **more),
    "star": lambda fill, **more: Star(0, -8, 256, fill, inner=0.55, **more),
    "heart": lambda fill, **more: Path("M0-110C-210 30-80 170 0 66C80 170 210 30 0-110Z", fill, **more),
}
TOY_COLOURS = ["Coral", "Sky", "Leaf", "Grape", "#FF9F43", "#FF7EB6"]


def Toy(shape, colour):
    eyes = [Disc(x, 0, 42, "White") + Disc(x, -2, 22, "Ink") for x in (-27, 27)]
    face = Group(eyes, Stroke("M-20-36Q0-56 20-36", "Ink", 8), y=-14 if shape == "triangle" else 6)
    return scene.Picture(
        f"{shape}{colour}", 290, 290, SHAPES[shape](TOY_COLOURS[colour], stroke="White", stroke_width=14), face
    )


def Wheels(*places):
    return [Disc(x, y, 130, "Ink") + Disc(x, y, 84, "Sun") + Disc(x, y, 30, "Ink") for x, y in places]


def Railway():
    engine = [
        Box(-690, 190, 84, 170, "Ink", 12),
        Box(-690, 270, 126, 44, "Sun", 20),
        Box(-610, 30, 400, 220, "Coral", 100),
        [Box(x, 30, 22, 220, "Sun") for x in (-690, -600)],
        Box(-400, 110, 270, 380, "Sky", 30),
        Box(-400, 185, 190, 170, "Cream", 30),
        Figure("bear", -400, 180, 160),
        Box(-400, 310, 330, 50, "Ink", 24),
        Box(-360, -90, 900, 44, "Ink", 22),
        Wheels((-700, -130), (-540, -130), (-370, -130)),
    ]
    return scene.Backdrop(
        Band(TOP, -200, ("#7FD8E8", "#FFF1C9")),
        Disc(700, 410, 260, "#FFE27A"),
        Hills([90, 260, 40, 160, 20, 230, 80], "#F8D58F"),
        Hills([-40, -110, 10, -90, -20, -100, 20], "#F2C06E"),
        [Figure("palm-tree", x, y, size) for x, y, size in ((-1250, 90, 460), (-1560, 30, 330), (1560, 120, 430))],
        Figure("cactus", 1130, -40, 240),
        Band(-200, BOTTOM, ("#FCE3AC", "#F8D58F")),
        [Box(x, -222, 70, 34, "Wood", 8) for x in Across(130)],
        Band(-192, -212, "#7C86A8"),
        engine,
        [Oval(x, y, 40, 16, "#EBC071") for x, y in Scattered(30, -290, -750)],
        name="railway",
    )


def Shapes():
    pages, names = [], list(SHAPES)
    for n, name in enumerate(names):
        holes = [
            Group(
                SHAPES[name]("#FFFFFF59", stroke="White", stroke_width=10, stroke_dasharray="22 22"),
                x=x,
                y=-60,
                scale=0.9,
            )
            for x in (-300, 0, 300)
        ]
        sign = Box(0, 130, 24, 120, "Wood"), Disc(0, 230, 230, "White"), Group(SHAPES[name]("Ink"), y=230, scale=0.62)
        wagon = Box(0, -70, 980, 340, ("#5B6FC4", "#43549E"), 50), Wheels((-330, -280), (330, -280))
        picture = scene.Picture(f"wagon_{name}", 1000, 700, sign, wagon, holes)
        target = Target(
            "Target", picture, 330, 150, (1000, 700), [(x, -60) for x in (300, 0, -300)], id=n, playAudio=True
        )
        right = [Toy(name, (n + colour) % 6) for colour in range(3)]
        wrong = [Toy(names[(n + step) % 5], (n + colour) % 6) for step, colour in ((1, 0), (2, 4), (3, 1))]
        pages.append(Page(f"Wagon{n}", scene.Word(name), target, Choices(Row(6, -510), 290, (n, right), wrong, 0.95)))
    puff = scene.Picture("puff", 400, 260, Cloud(0, 0))
    steam = [
        Thing(f"Steam{n}", puff, x, y, size, Animation=Bobs(y, 26, 2 + n))
        for n, (x, y, size) in enumerate(((-670, 370, 150), (-560, 470, 230)))
    ]
    Publish(
        "Shapes_1",
        "pages_shapes",
        "locomotive",
        pages,
        [scene.Word(name) for name in names],
        [Railway(), *steam],
        (330, 100),
    )


# ---- homes ----

HOMES = {  # who lives there, who doesn't, and how it looks
    "sea": (
        "dolphin octopus",
        "camel hen rabbit",
        [
            Band(400, -400, ("#D6F6FF", "#8ADCF5")),
            Oval(0, -340, 1400, 240, "#F8DFA0"),
            Figure("coral", -400, -160, 230),
            Figure("spiral-shell", 400, -230, 120),
            Figure("bubbles", 380, 170, 170),
        ],
    ),
    "nest": (
        "bird dove",
        "fish cow crocodile",
        [
            Band(400, -400, ("#A6E1FF", "#E8F8FF")),
            [Disc(x, 330, 300, "HillDeep") for x in range(-500, 501, 200)],
            Stroke("M-560-290Q0-220 560-270", "Wood", 70),
            Path("M-390-90C-360-330 360-330 390-90Z", "#C98F4E"),
            [
                Stroke(
                    f"M{-350 + 30 * n} {-110 - 38 * n}Q0 {-170 - 38 * n} {350 - 30 * n} {-110 - 38 * n}", "#9A6433", 12
                )
                for n in range(3)
            ],
        ],
    ),
    "desert": (
        "camel scorpion",
        "penguin whale duck",
        [
            Band(400, -400, ("#9ADFF5", "#F4FBFF")),
            Disc(330, 210, 170, "Sun"),
            Hills([0, 60, -90, 40, -70, 30, 0], "#FFEDBE"),
            Figure("cactus", -410, 10, 260),
        ],
    ),
    "ice": (
        "penguin seal",
        "giraffe monkey butterfly",
        [
            Band(400, -400, ("#8FB8F0", "#DDF0FF")),
            Polygon([(-560, -100), (-360, 220), (-200, 20), (-60, 130), (160, -100)], "#F4FAFF"),
            Band(-80, -400, "#3E97C9"),
            Box(0, -170, 880, 170, "White", 80),
            [Figure("snowflake", x, y, 90) for x, y in ((200, 240), (400, 130))],
        ],
    ),
    "farm": (
        "cow sheep",
        "shark tiger octopus",
        [
            Band(400, -400, ("#A6E1FF", "White")),
            Hills([0, 0, -30, 20, -30, 0, 0], "Hill"),
            Box(0, 90, 300, 220, "Coral"),
            Polygon([(-190, 190), (0, 310), (190, 190)], "#9A4038"),
            Box(0, 55, 120, 150, "Cream"),
            Figure("tractor", 400, 50, 190),
            Figure("sunflower", -420, 20, 170),
        ],
    ),
}


def Jungle():
    def Fern(x, scale, colour):
        leaf = Path("M0 0C-110 130-80 330 0 440C80 330 110 130 0 0Z", colour)
        leaves = [Group(leaf, y=-192 * scale, scale=scale, turn=turn) for turn in (-70, -35, 0, 35, 70)]
        return Standing(x, 192 * scale - 320, (890 * scale, 510 * scale), leaves)

    return scene.Backdrop(
        Band(TOP, BOTTOM, ("#BFF0C8", "#6CCB9B")),
        [Box(x, 200, 70 + x % 50, 1200, "#57B98A66") for x in Across(330, 130)],
        [Box(x, 200, 130, 1200, "#8A5A36") for x in (-1420, -900, 900, 1480)],
        [Disc(x, y, 460, "#2E9E6B") for x, y in Scattered(16, 860, 760)],
        [Fern(*fern) for fern in ((-740, 0.62, "#2E9E6B"), (740, 0.62, "#3DB57C"), (-1380, 0.72, "#3DB57C"), (1380, 0.72, "#2E9E6B"))],
        Hills([-280, -320, -290, -310, -280], ("#EAF7C9", "#CDEBA0")),
        [Figure("hibiscus", x, -250, 130) for x in (-1300, -820, 860, 1420)],
        name="jungle",
    )


def Homes():
    pages, voices = [], [scene.Says(f"pages_home_{name}") for name in HOMES]
    window = Box(0, 0, 1100, 700, "none", 150, stroke="Cream", stroke_width=30)
    for n, (name, (right, wrong, view)) in enumerate(HOMES.items()):
        picture = scene.Picture(f"home_{name}", 1140, 740, Clipped(Box(0, 0, 1100, 700, "White", 150), view), window)
        target = Target("Target", picture, 0, 150, (1140, 740), [(170, -40), (-150, -40)], id=n, playAudio=True)
        right, wrong = ([PictureOf(word) for word in words.split()] for words in (right, wrong))
        places = [(380 * (place - 2), -530) for place in range(5)]
        pages.append(Page(f"Home{n}", voices[n], target, Choices(places, 350, (n, right), wrong, 0.9)))
    parrot = Thing("Parrot", "pictures/parrot", -820, 330, 240, Animation=Sways(5))
    Publish("Homes_1", "pages_homes", "nest-with-eggs", pages, voices, [Jungle(), parrot], (0, 150))


# ---- mothers and their young ----


def Farm():
    barn = [
        Box(0, 130, 900, 560, "#E2574C"),
        [Box(x, 130, 8, 560, "#C9463D") for x in range(-400, 401, 100)],
        Polygon([(-450, 400), (0, 560), (450, 400)], "#E2574C"),
        Stroke("M-510 380L0 565L510 380", "#7A3B34", 56),
        Box(0, 110, 720, 520, ("#FFE9B0", "#F8CF6B"), 40, stroke="White", stroke_width=28),
    ]
    return scene.Backdrop(
        Band(TOP, -200, ("#8AD4FF", "#F0FBFF")),
        Hills([160, 40, 200, 90, 60, 210, 70], "#B5E8A0"),
        [Figure("deciduous-tree", x, 170, 440) for x in (-1450, 1250)],
        Band(-100, BOTTOM, ("#9BDD7E", "#74C965")),
        [Box(0, y, 3600, 24, "Cream") for y in (-20, -90)],
        [Box(x, -50, 40, 190, "White", 20) for x in Across(150)],
        barn,
        Figure("tractor", -1180, -110, 330),
        [Figure("sunflower", x, -40, 240) for x in (720, 900, 1600)],
        [Stroke(f"M{x - 16} {y + 26}l16-26v34m0-34l16 26", "#5BB552", 7) for x, y in Scattered(40, -220, -740)],
        name="farm",
    )


def Families():
    animals = "cow goat cat duck rabbit".split()  # their names fit mothers
    records = [
        {
            "images": [PictureOf(word) for word in [mother, mother, *(animals[(n + step) % 5] for step in (1, 2, 3))]],
            "ItemSound": scene.Word(mother),
            "RandomAnswers": True,
            "correctAnsCount": 2,
        }
        for n, mother in enumerate(animals)
    ]
    places = [(-100, -320), (330, -540), (-460, -560), (720, -370), (-800, -350)]
    items = Choices(places, 330, (0, records[0]["images"][:2]), records[0]["images"][2:], 0.65)
    mother = Target(
        "Target",
        records[0]["images"][0],
        0,
        130,
        (640, 460),
        [(250, -170), (-250, -170)],
        {"Speaker": {}, "Animation": Breathes()},
        playAudio=True,
    )
    page = scene.Page(
        "Yard",
        mother,
        *items,
        Use("Burst"),
        PageTemplateManager={"images": [item["name"] for item in items], "RandomAnswers": True},
        Speaker={"sound": "sounds/chime"},
    )
    manager = {
        "DragAnimalTemplate": Paged(
            bar=True, number=True, guide=True, Page=page, PagesData=records, CelebrationSfx=PRAISE
        )
    }
    cloud = scene.Picture("puff", 400, 260, Cloud(0, 0))
    clouds = [Thing(f"Cloud{x}", cloud, x, 420, 380, Animation=Drifts(x)) for x in (-900, 700)]
    ending = {"Animation": {"calls": [{"at": 2.5, "call": "DragAnimalTemplate.ExitGame"}]}}
    scene.Publish(
        "Families_1",
        Line("pages_families"),
        "cow",
        manager,
        [Farm(), *clouds],
        [Bar(), PageNumber()],
        scene.Says("pages_families_guide"),
        ending,
    )


Colours()
Shapes()
Homes()
Families()
