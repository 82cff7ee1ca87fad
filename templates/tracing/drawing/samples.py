"""Free drawing, a name to colour, the drawing pad and the cat's ways."""
from math import dist

from drawing import BOTTOM, TOP, Band, Box, Disc, Figure, Group, Polygon, Scattered
from lists import Line
from page_scenes import Loop, PrintButton, Spot, Stars, Thing, Wave, Writing
from strokes import STROKES, Arrows, Curve, Dotted, Fitted, Length, Spaced, Thick
from tracing_scenes import INKS, Area, Around, Board, Guide, Ink, Paper, Publish, scene

# ---- pencils ----

PENCILS = ["Coral", "#FF9A2E", "Sun", "Leaf", "Sky", "Grape", "Ink", "White"]


def Studio(name, wall):
    blots = [Disc(x, y, 70 + x % 90, INKS[n % 8], opacity=0.35) for n, (x, y) in enumerate(Scattered(44, 740, -740))]
    things = Figure("artist-palette", -1350, -380, 380), Figure("paintbrush", 1350, -380, 320)
    return scene.Backdrop(Band(TOP, BOTTOM, wall), blots, things, name=name)


def Pencil(n, colour, y, call):
    if colour == "White":
        shapes = Box(0, -40, 140, 480, "White", 36, stroke="MistDeep", stroke_width=6), Box(0, -80, 148, 300, "#F48FB8", 10)
    else:
        tip = Polygon([(-62, 80), (62, 80), (0, 205)], "#F6D7A7"), Polygon([(-26, 153), (26, 153), (0, 205)], colour)
        shapes = tip, Box(0, -65, 124, 290, colour), Box(-30, -65, 22, 290, "#FFFFFF44")
    look = {"picture": scene.Picture(f"pencil{n}", 170, 420, shapes)}
    return Spot(f"Pencil{n}", 700 - 200 * n, y, (170, 420), Image=look, Button={"click": f"{call}({n})"})


def Tool(name, icon, rect, call):
    look = {"Icon": {"Image": {"picture": f"pictures/icons/{icon}"}}}
    return {"use": "Kit/RoundButton", "name": name, "rect": rect, "change": look, "Button": {"click": call}}


def FirstColour(kind):
    """Chooses the first pencil at the start. Otherwise a child would begin with the eraser."""
    return {"tracks": [], "calls": [{"at": 0.05, "call": f"tracing.{kind}.SetColor(0)"}]}


def PencilPage(content, title, picture, kind, backdrop, lowered, members, children):
    pencils = [Pencil(n, colour, lowered, f"tracing.{kind}.SetColor") for n, colour in enumerate(PENCILS)]
    members = {"pencils": "Pencils/*", "pencilColors": PENCILS, "selectSfx": "sounds/tap"} | members
    save = Tool("Save", "camera", [0, 636, 172, 172], f"tracing.{kind}.SaveScreenshotToGallery")
    save["WayOn"] = {"on": False, "says": "sounds/voice_this_button", "patience": 10}  # a child also stops to look
    children = [*children, Spot("Pencils", 0, -700 - lowered, children=pencils), save]
    Publish(content, Line(title), picture, kind, members, backdrop, children, Animation=FirstColour(kind))


def Wipe(kind):
    return Tool("Wipe", "trash", {"left": 46, "top": 46, "size": [172, 172]}, f"tracing.{kind}.Reset")


PencilPage(
    "FreeDraw_1",
    "tracing_free",
    "artist-palette",
    "FreeDraw_Manager",
    Studio("studio", ("#FFF1D0", "#FFDDB0")),
    -506,
    {"strokeTemplate": Ink(28), "eraserTemplate": Ink(80), "bgm": "sounds/background_music"},
    [
        Board(0, 35, 1900, 980) | {"PointerEvents": {"down": []}},  # dots are a drawing, too, not taps in vain
        Paper(0, 35, 1770, 850),
        Spot("Strokes", 0, 0),
        Wipe("FreeDraw_Manager"),
    ],
)


def Hollow(letter):
    strokes = Fitted(STROKES[letter], 340, 440, 5.6)
    return Thick(strokes, "#23305C", 72), Thick(strokes, "white", 58)


NAME = ["mim", "ra", "ya", "mim"]
letters = [
    Spot(
        f"Letter{n}",
        660 - 440 * n,
        -130,
        (430, 560),
        Image={"picture": scene.Picture(f"hollow_{letter}", 430, 560, Hollow(letter))},
        Button={"click": "tracing.ColorYourName_Manager.ApplyColor(.)"},
    )
    for n, letter in enumerate(NAME)
]
sheet = [Group(Hollow(letter), x=195 - 130 * n, y=y, scale=0.3) for n, letter in enumerate(NAME) for y in (240, 0, -240)]
PencilPage(
    "ColourName_1",
    "tracing_name",
    "crayon",
    "ColorYourName_Manager",
    Studio("nursery", ("#FFE0EE", "#F7C4E0")),
    -480,
    {"applySfx": "sounds/pop", "letters": [f"Letter{n}" for n in range(len(NAME))]},
    [
        Board(0, 35, 1900, 980),
        Writing("Name", 0, 340, (900, 320), 190, Line("tracing_maryam")),
        *letters,
        Spot("Strokes", 0, 0),
        PrintButton("name_maryam", sheet, page="tracing.ColorYourName_Manager"),
    ],
)

# ---- the pad ----

PAD = [*INKS[:7], "White"]
pots = [
    Spot(
        f"Colour{n}",
        735 - 210 * n,
        -620,
        176,
        Shape={"colour": colour, "oval": True, "edge": "White", "border": 12, "shadow": 16},
        Button={"click": f"tracing.path_template.SetColor({n})"},
    )
    for n, colour in enumerate(PAD)
]
pots[-1]["children"] = [Spot("Icon", 0, 0, 110, Image={"picture": "pictures/icons/eraser", "tint": "Ink"})]
waves = [[(700 - 175 * n, y + (70 if n % 2 else -70)) for n in range(9)] for y in (300, 30, -240)]
waves[1] = [point for point in reversed(waves[1]) for _ in range(2)][1:-1]  # with corners
way = [*waves[0], (-800, 165), *waves[1], (800, -105), *waves[2]]  # without a gap: a line goes on from press to press
dots = Thick([way], "#B8C6DC", 14, 'stroke-dasharray="1 34"'), Arrows([way], "#8FA3C4", 50, 420)
patterns = scene.Picture("patterns", 1740, 900, dots, Disc(*way[0], 90, "Leaf"), Disc(*way[-1], 90, "Coral"), pixels=0.75)
Publish(
    "DrawingPad_1",
    Line("tracing_pad"),
    "wavy-dash",
    "path_template",
    {"strokeTemplate": Ink(28) | {"tracing.LineRendererAttributes": {"colors": PAD}}, "eraserTemplate": Ink(80)},
    Studio("pad", ("#DDF3FF", "#B5E0FA")),
    [Board(0, 35, 1900, 980), Around(), Paper(0, 35, 1770, 850), Spot("Strokes", 0, 0)]
    + [Thing("Patterns", patterns, 0, 0, (1740, 900)), *pots, Wipe("path_template")],
    Animation=FirstColour("path_template"),
)

# ---- the cat's ways ----

WAYS = {  # target -> the way, and the obstacles beside it
    "fish": ([(780, -150), (300, -40), (-250, -240), (-760, -120)], [(260, 170), (-240, -450)]),
    "yarn": ([(780, 280), (380, 240), (160, -330), (-280, -380), (-480, 120), (-780, 280)], [(-70, -170), (490, -110)]),
    "house": (
        [(780, -460), (720, 160), (380, 300), (170, -60), (0, -440), (-330, -400), (-420, 100), (-760, 260)],
        [(480, 50), (-150, -210), (-610, -120)],
    ),
}


def Map(target, way, obstacles):
    road = Thick([way], "#D9B06F", 270), Thick([way], "#F7E2B0", 240), Arrows([way], "#D9B06F", 60, 260)
    line = Curve(way)
    stops = Spaced(line, Length(line) / 6)[1:]
    children = [
        Thing("Road", scene.Picture(f"road_{target}", 2048, 1300, road, pixels=0.6), 0, 0, (2048, 1300)),
        Area("Way", "Letter", 2, [line[::4]], 175),
        *(Thing(f"Cactus{n}", "pictures/cactus", x, y, 170) for n, (x, y) in enumerate(obstacles)),
        Area("block", "Letter", 1, [[place] for place in obstacles], 80, room=80),
        Spot("Stops", 0, 0, children=[Spot(f"Stop{n}", x, y, 230 if n < 5 else 150) for n, (x, y) in enumerate(stops)]),
        Thing("Target", f"pictures/{target}", *way[-1], 230),
        Spot("Begin", *way[0], hidden=True) | {"tracing.CatDragManager": {"points": "Stops/*"}},
    ]
    hand = {"tracing.TracingLetters_Tutorial": {"HandTut": [f"{target}Guide/Hand"]}}  # it lies in front of the cat
    return Spot(target, 0, 0, hidden=True, children=children) | hand


TREES = [(-1400, 300), (1420, -360), (1300, 290), (-1280, -420)]


def IsMeadow(*place):
    """True if no way crosses the place, and no tree hides it."""
    ways = [taken for way, obstacles in WAYS.values() for taken in [*Curve(way), *obstacles]]
    return all(dist(place, taken) > 200 for taken in ways) and all(dist(place, tree) > 260 for tree in TREES)


plants = ["tulip", "blossom", "herb", "mushroom", "seedling"]
GARDEN = scene.Backdrop(
    Band(TOP, BOTTOM, ("#A9E58F", "#6CCB7E")),
    [Figure(plants[n % 5], x, y, 80) for n, (x, y) in enumerate(Scattered(70, 490, -700)) if IsMeadow(x, y)],
    [Figure("deciduous-tree", x, y, 420) for x, y in TREES],
    name="garden",
)
gaits = {
    "states": [
        {"name": "Stand"} | Loop(Scale=Wave(1, 1.05, 2), Rotation=[[0, 0], [2, 0]]),
        {"name": "Walk"} | Loop(Rotation=Wave(-7, 7, 0.35)),
    ],
    "anyState": [{"to": "Walk", "when": ["walk"]}, {"to": "Stand", "when": ["stand"]}],
}
cat = Thing("Cat", "pictures/cat", 0, 0, 250, Animator=gaits, PointerEvents={"dragBegin": "tracing.CatDragManager.StartDrag"})
drop = scene.Packed("Drop", Thing("Drop", "pictures/droplet", 0, 0, 60))
Publish(
    "FromTo_1",
    Line("tracing_way"),
    "cat",
    "FromTo_Template",
    {
        "maps": list(WAYS),
        "targets": [f"{name}/Target" for name in WAYS],
        "cat": [f"{name}/Begin" for name in WAYS],
        "task": scene.Says("tracing_lead"),
        "lettersVo": [scene.Says(f"tracing_{name}") for name in WAYS],
        "correctionVo": [scene.Says("tracing_lead")] * len(WAYS),
        "reachedVo": [scene.Says("tracing_arrived")] * len(WAYS),
        "currentCat": "Cat",
        "stars": "Stars",
        "strokeTemplate": Ink(28),
        "bgMusic": "sounds/background_music",
        "positiveSound": "sounds/right",
        "wiggle": "sounds/splash",
    },
    GARDEN,
    [Around(), *(Map(name, *way) for name, way in WAYS.items()), Spot("Strokes", 0, 0)]
    + [cat | {"tracing.CatDragManager": {"Map": "FromTo_1", "splashMini": drop}}, Stars(len(WAYS))]
    + [Guide(f"{name}Guide", Dotted(way, 70)) for name, (way, _) in WAYS.items()],
    speaks=True,
)
