"""Letters, shapes and cards to trace, and shapes to match. Markers, hands and worksheets follow from the strokes."""
import math

import drawing
from catalogue import ShelveLetter
from drawing import BOTTOM, TOP, Across, Band, Box, Bunting, Cloud, Figure, Group, Hills, Scattered, Standing, Star
from lists import FATHA, SOUNDS, Line, TheLetter
from page_scenes import PictureOf, Spot, Stars, Thing, Use, Writing
from strokes import SHAPES, STROKES, Arrows, Curve, Dotted, Fitted, Numbers, Pieces, Spaced, Thick
from tracing_scenes import BEGIN_HERE, INKS, Area, Around, Board, Guide, Hands, Ink, Paper, Publish, Worksheet, scene
from word_bank import BY_NAME

MIDDLE = -110  # the height of the board's middle
REACH, WOBBLE, LEEWAY = 88, 52, 150  # a marker's radius; how far a child's finger wobbles; how far it may stray
SOUNDS_OF_PRAISE = {"positiveSound": "sounds/right", "cheeringSound": "sounds/cheer"}
LETTER = {sound.letter: sound for sound in SOUNDS}

# ---- from strokes to markers ----


def Passed(line, markers, reach, larger={}):
    """The numbers of the markers that a line meets. Some may have a larger reach of their own."""
    order = []
    for point in line:
        distance, number = min((math.dist(point, marker), n) for n, marker in enumerate(markers, 1))
        if distance <= larger.get(number, reach) and order[-1:] != [number]:
            order.append(number)
    return order


def Room(number, lines, markers, orders):
    """How large a marker may become on a phone: half its distance from the lines that pass it by."""
    room = REACH
    while room < 2.5 * REACH and all(
        Passed(line, markers, REACH, {number: 2 * room + 8}) == order for line, order in zip(lines, orders)
    ):
        room += 4
    return room


def Markers(strokes):
    """Up to eight markers for a stroke, only where a wobbling finger meets the same markers in the same order as a
    steady one."""
    lines = [Spaced(Curve(stroke), 20) for stroke in strokes]
    corners = [piece[0] for stroke in strokes for piece in Pieces(stroke)[1:]]
    markers = []

    def Try(point, apart):
        more = markers + [point]
        isFree = all(math.dist(point, marker) >= apart for marker in markers)
        if isFree and all(Passed(line, more, REACH - WOBBLE) == Passed(line, more, REACH + WOBBLE) for line in lines):
            markers.append(point)

    for end in (0, -1):
        for line in lines:
            Try(line[end], 2 * REACH + 10)
    for line in lines:
        for point in line[::2]:
            if all(math.dist(point, corner) > 70 for corner in corners):  # a quick finger cuts corners
                Try(point, max(2 * REACH + 10, 20 * len(line) / 7))
    assert all(any(math.dist(line[0], marker) < 20 for marker in markers) for line in lines), "a line begins without a marker"
    orders = [Passed(line, markers, REACH) for line in lines]
    return markers, orders, [Room(n, lines, markers, orders) for n in range(1, len(markers) + 1)]


def Marker(number, x, y, reach=REACH, isDot=False, **more):
    area = Area(f"Marker{number}", "TracingPoint", 0, [[(0, 0)]], reach, **more)
    return area | {"place": [round(x), round(y), 0], "tracing.TracingPoint": {"index": number, "single_touch": isDot}}


def Item(name, written):
    """A traceable item, in a file of its own. Its strokes come before its dots."""
    strokes = Fitted(written, 1120, 980, 14)
    bodies = [stroke for stroke in strokes if len(stroke) > 1]
    places, orders, rooms = Markers(bodies)
    markers = [Marker(n, *place, room=room) for n, (place, room) in enumerate(zip(places, rooms), 1)]
    parts = [{"order": order, "priority": n} for n, order in enumerate(orders, 1)]
    for (dot,) in strokes[len(bodies) :]:
        markers.append(Marker(len(markers) + 1, *dot, isDot=True))
        parts.append({"order": [len(markers)], "priority": len(bodies) + 1})

    road = Thick(strokes, "#9FD4F2", 132), Thick(strokes, "#E3F4FE", 116)
    signs = Arrows(strokes, "#5B7FB5", 44, 210), Numbers(strokes, "#2FAF75", 84)
    picture = scene.Picture(name, 1300, 1160, road, signs, pixels=0.75)
    children = [
        Spot("Markers", 0, 0, children=markers),
        Area("Area", "Letter", 2, [Dotted(stroke, 50) for stroke in strokes], LEEWAY),
        Thing("Letter", picture, 0, 0, (1300, 1160)),
        *(Guide(f"Guide{n}", Dotted(stroke, 55)) for n, stroke in enumerate(strokes)),
    ]
    item = Spot(name, 0, 0, children=children) | {"tracing.TracingPart": parts} | Hands(len(strokes))
    return scene.Packed(name, item) | {"name": name, "hidden": True}


# ---- places ----

STUDY = scene.Backdrop(
    Band(TOP, BOTTOM, ("#FFE7C2", "#FFD3A1")),
    [Box(x, 0, 60, 1536, "#FFFFFF30") for x in Across(200)],
    Band(-600, BOTTOM, ("#C98A55", "#B27443")),
    Figure("books", -900, -520, 230), Figure("potted-plant", 1300, -440, 380), Figure("teddy-bear", -1320, -460, 340),
    Figure("framed-picture", 1340, 260, 300), Figure("crayon", 900, -560, 170),
    name="study",
)  # fmt: skip
WORKSHOP = scene.Backdrop(
    Band(TOP, BOTTOM, ("#C9F2E4", "#8FDCC6")),
    [
        Group(Thick(Fitted(list(SHAPES.values())[n % 8], 130, 130), "#FFFFFF99", 16), x=x, y=y, turn=n * 37 % 50 - 25)
        for n, (x, y) in enumerate(Scattered(34, 700, -700))
    ],
    name="workshop",
)
STAGE = scene.Backdrop(
    Band(TOP, BOTTOM, ("#6B54C9", "#B79CF5")),
    [
        Standing(x, y, (80, 80), Star(0, 0, 80, "#FFE9A8"), scale=0.5 + x % 40 / 80)
        for x, y in Scattered(50, 720, -720)
        if abs(x) > 840 or y > 560 and abs(x) > 330  # where neither the board nor the stars to win hide it
    ],
    Figure("magic-wand", 900, -540, 220), Figure("top-hat", -900, -560, 220),
    name="stage",
)  # fmt: skip
FAIR = scene.Backdrop(
    Band(TOP, BOTTOM, ("SkyLight", "#EAF8FF")),
    Cloud(-1300, 300), Cloud(1350, 120, 1.2), Hills([-480, -560, -500, -600, -470], "Hill"), Bunting(760, INKS),
    name="fair",
)  # fmt: skip


def Series(content, title, picture, kind, backdrop, items, members, front=(), shelved=True):
    children = [
        Board(0, MIDDLE, 1480, 1260),
        Around(),
        Spot("Items", 0, MIDDLE, children=items),
        Spot("Strokes", 0, 0),
        *front,
    ]
    members = {"letters": [f"Items/{item['name']}" for item in items], "strokeTemplate": Ink(76)} | BEGIN_HERE | members
    return Publish(content, title, picture, kind, members | SOUNDS_OF_PRAISE, backdrop, children, shelved)


def Printer(kind):
    place = {"left": 46, "top": 46, "size": [172, 172]}
    icon = {"Icon": {"Image": {"picture": "pictures/icons/print"}}}
    click = {"click": f"tracing.{kind}.PrintWorksheet"}
    return {"use": "Kit/RoundButton", "name": "Print", "rect": place, "change": icon, "Button": click}


# ---- letters ----

ITEMS = {letter: Item(f"letter_{letter}", written) for letter, written in STROKES.items()}
NAMES = {letter: scene.Voice(f"name_{letter}", LETTER[letter].arabic_name) for letter in STROKES}
SHEETS = {letter: Worksheet(letter, written) for letter, written in STROKES.items()}


def WordOf(letter):
    return LETTER[letter].start.split()[0].removeprefix("w_")


def Letters(content, title, letters, shelved=True):
    stars = Stars(4)
    stars["children"][0]["change"] = {"Full": {"hidden": False}}
    members = {
        "lettersVo": [NAMES[letter] for letter in letters],
        "WorkSheetUrl": [SHEETS[letter] for letter in letters],
        "stars": "Stars",
        "isLearningPathContent": True,
        "isFixedColor": len(letters) > 1,
    }
    kind, items = "TracingLetters_Manager", [ITEMS[letter] for letter in letters]
    picture = BY_NAME[WordOf(letters[0])].picture
    return Series(content, title, picture, kind, STUDY, items, members, [stars, Printer(kind)], shelved)


ALPHABET = list(STROKES)
for number, (first, last) in enumerate([(0, 4), (4, 11), (11, 17), (17, 22), (22, 28)], 1):
    group = ALPHABET[first:last]
    Letters(f"TraceLetters_{number}", f"{Line('tracing_letters')} {number}", group)
for letter in ALPHABET:
    title = f"{Line('year_we_write')} {TheLetter(letter, FATHA)}"
    ShelveLetter(letter, [Letters(f"TraceLetter_{letter}", title, [letter], shelved=False)])

# ---- shapes ----

Series(
    "TraceShapes_1",
    Line("tracing_shapes"),
    "triangular-ruler",
    "TracingShapes_manager",
    WORKSHOP,
    [Item(f"shape_{shape}", written) for shape, written in SHAPES.items()],
    {
        "lettersVo": [scene.Says(f"tracing_{shape}") for shape in SHAPES],
        "WorkSheetUrl": [Worksheet(shape, written) for shape, written in SHAPES.items()],
        "isFixedColor": True,
    },
    [Printer("TracingShapes_manager")],
)

# ---- cards ----


def Card(letter):
    word = WordOf(letter)
    caption = Writing("Word", 0, -520, (1100, 320), 190, BY_NAME[word].word)
    picture = Thing("Picture", PictureOf(word), 0, 130, 700)
    picture["Image"]["tint"] = "#FFFFFF00"
    picture["children"] = [Spot("Caption", 0, 0, CanvasGroup={"opacity": 0}, children=[caption])]
    return ITEMS[letter] | {"tracing.CardHolder": {"picture": "Picture", "letter": "Letter"}, "children": [picture]}


def Cards(content, title, picture, letters):
    members = {
        "lettersVo": [NAMES[letter] for letter in letters],
        "wordsVO": [scene.Word(WordOf(letter)) for letter in letters],
        "stars": "Stars",
        "finishEffect": "Burst",
        "IsMultiPages": len(letters) > 1,
    }
    front = [Stars(), Use("Explosion", "Burst")]
    Series(content, Line(title), picture, "TracingCards_MGR", STAGE, list(map(Card, letters)), members, front)


Cards("TraceCards_1", "tracing_cards", "magic-wand", ["alif", "ba", "jim", "dal", "sin"])
Cards("TraceCards_2", "tracing_card", "top-hat", ["fa"])

# ---- matching ----


def ShapePicture(shape, isFilled):
    strokes = Fitted(SHAPES[shape], 190, 190)
    colour = drawing.Colour(INKS[list(SHAPES).index(shape)])
    inside = [drawing.Polygon(Curve(stroke), colour if isFilled else "White") for stroke in strokes]
    return scene.Picture(f"{shape}_{'filled' if isFilled else 'empty'}", 230, 230, inside, Thick(strokes, colour, 18))


def Pairs(name, shapes, rows):
    """A page of lines from the filled shapes on the right to their outlines on the left, which are in these `rows`."""
    count, things, parts, guides = len(shapes), [], [], []
    step = 1170 / count  # the shapes fill the board
    heights = [round((count - 1) * step / 2 - step * row) for row in range(count)]
    for n, (shape, row) in enumerate(zip(shapes, rows)):
        ends = [(520, heights[n]), (-520, heights[row])]
        for side, (x, y) in enumerate(ends):
            things.append(Marker(2 * n + side + 1, x, y, round(step * 0.46), room=round(step * 0.55)))
            things.append(Thing(f"{shape}{side}", ShapePicture(shape, not side), x, y, round(step * 0.8)))
        parts.append({"order": [2 * n + 1, 2 * n + 2], "vo": scene.Says(f"tracing_{shape}")})
        guides.append(Guide(f"Guide{n}", Spaced(ends, 80)))
    pairs = Spot("Pairs", 0, 0, children=things + guides) | {"tracing.TracingPart": parts} | Hands(count)
    markers = {"pathPoints": [f"Pairs/Marker{n + 1}" for n in range(2 * count)]}
    return Spot(name, 0, 0, hidden=True, children=[pairs]) | {"tracing.PageMGR": markers}


def Joining(content, title, picture, kind, backdrop, pages, members, front=(), board="White"):
    children = [Board(0, MIDDLE, 1560, 1260, board, "Sun"), Around(), Paper(0, MIDDLE, 1560, 1260), Spot("Strokes", 0, 0)]
    children += [Spot("Pages", 0, MIDDLE, children=pages), *front]
    members = {"pages": [f"Pages/{page['name']}" for page in pages], "strokeTemplate": Ink(24)} | members
    Publish(content, Line(title), picture, kind, members, backdrop, children)


PAGES = [
    ("circle square triangle", [1, 2, 0]),
    ("heart star oval", [2, 0, 1]),
    ("rectangle diamond circle star", [2, 3, 1, 0]),
    ("square oval triangle diamond", [1, 3, 0, 2]),
]
Joining(
    "MatchShapes_1",
    "tracing_matching",
    "large-orange-diamond",
    "MatchingShapes_Manager",
    FAIR,
    [Pairs(f"Page{n}", shapes.split(), rows) for n, (shapes, rows) in enumerate(PAGES)],
    {"stars": "Stars", "isFixedColor": True, "lineColors": INKS} | SOUNDS_OF_PRAISE,
    [Stars(len(PAGES))],
)

SKY = [(560, 300), (200, 430), (-180, 260), (-560, 380), (-460, -280), (0, -420), (480, -240)]
stars = [Thing(f"Star{n}", "pictures/glowing-star", x, y, 190) for n, (x, y) in enumerate(SKY)]
page = Spot("Sky", 0, 0, hidden=True, children=[*stars, Guide("Guide0", Spaced(SKY[:2], 40))]) | Hands(1)
Joining("MatchShapes_2", "tracing_joining", "milky-way", "MatchingShapes_MGR", STAGE, [page], {}, board="Ink")
