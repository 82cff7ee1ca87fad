"""The numerals 0 to 10. Their strokes are cut into straight pieces and arcs, which an image can fill."""
import math

from catalogue import ACTIVITIES, Activity, Shelve
from drawing import BOTTOM, TOP, Band, Box, Cloud, Disc, Figure, Hills, Star
from lists import Line
from page_scenes import Digits, Opening, Scene, Spot, Stars, State, Thing, Triggered, Use, Wave, Writing
from strokes import NUMERALS, Arrows, Curve, Fitted, Length, Pieces, Spaced, Thick
from tracing_scenes import BEGIN_HERE, INKS, Area, Around, Board, Worksheet

scene = Scene("number_tracing")
WIDTH, LEEWAY = 116, 150  # of the ink; how far a finger may stray
# The radius of a stroke's start, and how far before its end a stroke counts as done. The finger is then already on the
# start of the next stroke.
REACH, EARLY = 170, 60
CUTS = {2: [5], 6: [3], 8: [3, 9]}  # the points of the first stroke at which another piece begins
TEN = [[(x + shift, y) for x, y in stroke] for digit, shift in ((1, -34), (0, 16)) for stroke in NUMERALS[digit]]
WRITTEN = [*NUMERALS, TEN]
COUNTED = "sun rabbit duck red-apple tropical-fish strawberry lady-beetle balloon tulip star".split()

# ---- from strokes to paths ----


def Lines(number):
    first, *others = [Curve(piece) for stroke in Fitted(WRITTEN[number], 860, 880) for piece in Pieces(stroke)]
    cuts = [0, *(16 * point for point in CUTS.get(number, [])), len(first)]
    return [first[start : end + 1] for start, end in zip(cuts, cuts[1:])] + others


def Direction(start, end):
    return math.degrees(math.atan2(end[1] - start[1], end[0] - start[0]))


def Turns(centre, line):
    """By how many degrees each step goes round the centre, anticlockwise."""
    return [(Direction(centre, b) - Direction(centre, a) + 180) % 360 - 180 for a, b in zip(line, line[1:])]


def Centre(line):
    """The point round which the line bends: each step is as nearly as possible at a right angle to its radius."""
    points = Spaced(line, 40)

    def Squareness(centre):
        across = [turn * math.dist(centre, point) for turn, point in zip(Turns(centre, points), points)]
        return max(min(across), -max(across))

    return max(((x, y) for x in range(-400, 401, 20) for y in range(-400, 401, 20)), key=Squareness)


def Straight(line):
    """Place, size, rotation, the line in its own space, and the members of its Path and of its fill."""
    length = round(math.dist(line[0], line[-1]))
    middle = tuple((a + b) / 2 for a, b in zip(line[0], line[-1]))
    path = {"fillMethod": "Linear", "completeOffset": round(1 - EARLY / length, 3), "early": round(EARLY / length, 3)}
    own = [(0, length / 2), (0, -length / 2)]
    return middle, (WIDTH, length), Direction(line[0], line[-1]) + 90, own, path, {"filling": "Down"}


def Arc(line):
    centre, points = Centre(line), Spaced(line, 10)
    turns = Turns(centre, points)
    sweep, early = sum(turns[: -EARLY // 10]), sum(turns[-EARLY // 10 :])
    own = [(x - centre[0], y - centre[1]) for x, y in points]
    size = 2 * round(max(math.hypot(*point) for point in own))
    fill = {"filling": "Circle", "fillFrom": round(Direction(centre, line[0]), 1), "clockwise": sweep < 0}
    return centre, (size, size), 0, own, {"completeOffset": round(abs(sweep) / 360, 3), "early": round(abs(early) / 360, 3)}, fill


def Digit(number, colour, size, width):
    return Thick(Fitted(WRITTEN[number], 1.2 * size, size), colour, width)


ORDER = {n: scene.Picture(f"order{n}", 150, 150, Disc(0, 0, 146, "White"), Disc(0, 0, 130, "LeafDeep"), Digit(n, "white", 66, 14)) for n in (1, 2, 3)}  # fmt: skip


def Switched(condition, off, on):
    """An Animator with two states, between which a bool chooses."""
    return {"states": [off, on], "anyState": [{"to": on["name"], "when": [condition]}, {"to": off["name"], "when": [f"!{condition}"]}]}


def Path(number, index, line):
    isStraight = Length(line) < 1.01 * math.dist(line[0], line[-1])
    place, size, turn, own, members, fill = (Straight if isStraight else Arc)(line)
    members["line"] = [[round(x), round(y)] for x, y in Spaced(own, 50)]
    room = (size[0] + (4 if isStraight else WIDTH + 4), size[1] + WIDTH + 4)
    picture = scene.Picture(f"fill{number}_{index}", *room, Thick([own], "white", WIDTH), pixels=0.7)
    ink = Spot("Fill", 0, 0, room, tag="Fill", Image={"picture": picture, "fill": 0, "takesTouches": False} | fill)
    beating = Switched("Select", State("Resting", Scale=[[0, 0.8]]), State("Beating", True, Scale=Wave(1, 1.15, 1)))
    order = Thing("Number", ORDER[index], *own[0], 150, tag="Number", rotation=-turn, Animator=beating)
    children = [ink, Area("Start", "Start", 0, [own[:1]], REACH), Spot("Numbers", 0, 0, children=[order])]
    return Spot(f"Path-{index}-{index + 1}", *place, size, tag="Path", rotation=turn, children=children) | {"tracing.Path": members}


def Demonstration(name, line):
    points = Spaced(line, 50)
    points = [points[0]] * 4 + points + [points[-1]] * 4  # the hand rests at both ends
    curves = {axis: [[round(n * 0.11, 2), round(point[i])] for n, point in enumerate(points)] for i, axis in enumerate("XY")}
    return {"name": name, "loop": True, "tracks": [{"of": "TracingHand", "changes": axis, "curve": curve} for axis, curve in curves.items()]}


def Cheering(*more):
    states = [State("Idle", Scale=[[0, 1]]), State("Completed", then="Idle", Scale=[[0, 1], [0.25, 1.1], [0.5, 0.97], [0.75, 1.05], [1, 1]]), *more]
    return Triggered(states, **{state["name"]: state["name"] for state in states[1:]})


def Numeral(number):
    lines = Lines(number)
    paths = [Path(number, index, line) for index, line in enumerate(lines, 1)]
    sparse = [Spaced(line, 25) for line in lines]
    road = Thick(sparse, "#9FD4F2", WIDTH + 16), Thick(sparse, "#E3F4FE", WIDTH), Arrows(sparse, "#5B7FB5", 44, 210)
    finger = Thing("Finger", "pictures/backhand-index-pointing-up", 50, -96, 200, rotation=20)
    children = [
        Thing("Road", scene.Picture(f"road{number}", 1040, 1040, road, pixels=0.75), 0, 0, 1040),
        Area("Collider", "Letter", 2, [Spaced(line, 50) for line in lines], LEEWAY),
        Spot("Paths", 0, 0, children=paths[::-1]),  # the number of an earlier stroke lies in front
        Spot("TracingHand", 0, 0, hidden=True, children=[finger]),
    ]
    members = {
        "paths": [f"Paths/{path['name']}" for path in paths],
        "clip": scene.Says(f"numeral_{number}"),
        "threeStarsTimePeriod": 10 + 5 * len(paths),
        "twoStarsTimePeriod": 20 + 10 * len(paths),
        "WorksheetUrl": Worksheet(f"numeral_{number}", WRITTEN[number]),
    }
    animator = Cheering(*(Demonstration(f"{number}-{n}-{n + 1}", line) for n, line in enumerate(lines, 1)))
    numeral = Spot(f"{number}-Shape", 0, 0, children=children, Animator=animator) | {"tracing.NumberShape": members}
    return scene.Packed(f"Numeral{number}", numeral)


def Panel(number):
    """A panel with this many things, and the number's name."""
    columns = 1 if number == 1 else 2 if number <= 4 else 3
    rows, step = math.ceil(number / columns), min(390 // columns, 520 // math.ceil(number / columns))
    things = []
    for n in range(number):
        row, column = divmod(n, columns)
        x = (min(columns, number - row * columns) - 1) / 2 - column
        things.append(Thing(f"Thing{n}", f"pictures/{COUNTED[number - 1]}", x * step, ((rows - 1) / 2 - row) * step - 190, step - 10))
    name = Writing("Name", 0, 190, (400, 200), 120, Line(f"numeral_{number}"))
    look = {"colour": "Cream", "radius": 60, "shadow": 20}
    return Spot(f"Panel{number}", 0, 0, (450, 1000), hidden=True, Shape=look, Animator=Cheering(), children=[name, *things])


def Nothing():
    """An empty plate. It lies behind the panels, and so shows beside zero, which has none."""
    plate = scene.Picture("plate", 340, 340, Disc(0, 0, 330, "#9FD4F2"), Disc(0, 0, 300, "White"), Disc(0, 0, 210, "#E3F4FE"))
    digit = scene.Picture("large0", 240, 180, Digit(0, "#23305C", 146, 24))
    children = [Thing("Digit", digit, 0, 365, (240, 180)), Writing("Name", 0, 190, (400, 200), 120, Line("numeral_0")), Thing("Plate", plate, 0, -190, 340)]
    return Spot("Nothing", 0, 0, (430, 960), Shape={"colour": "Cream", "radius": 60}, children=children)


# ---- the game ----

ORCHARD = scene.Backdrop(
    Band(TOP, BOTTOM, ("#FFD9E4", "#FFF3D6")),
    Cloud(-1250, 420), Cloud(1300, 300, 1.2), Hills([-380, -500, -420, -540, -400], "#BFE6A0"), Hills([-620, -560, -660, -580], "#97D47E"),
    Figure("deciduous-tree", -1380, -260, 620), Figure("deciduous-tree", 1420, -300, 540),
)  # fmt: skip
STAR_PICTURES = {"starOn": "pictures/star", "starOff": scene.Picture("star_off", 100, 100, Star(0, -4, 96, "#C9D6E6"))}


def Round(name, icon, x, y, click=None, colour=None):
    look = {"Icon": {"Image": {"picture": f"pictures/icons/{icon}"}}}
    button = {"use": "Kit/RoundButton", "name": name, "rect": [x, y, 172, 172], "change": look, "Button": {"click": f"tracing.{click}"}}
    return button | ({"Shape": {"colour": colour, "lipColour": "#23305C40"}} if colour else {})


def Clock():
    stars = [Thing(f"Star{n}", "pictures/star", 50 - 70 * n + 140, 0, 64) for n in range(3)]
    bar = Spot("Bar", -100, 0, (220, 26), Image={"picture": scene.Picture("bar", 220, 26, Box(0, 0, 220, 26, "White", 13))})
    progress = {"levelStars": [star["name"] for star in stars], "progressImage": "Bar"} | STAR_PICTURES
    clock = Spot("Time", -720, -650, (480, 100), Shape={"colour": "Ink", "radius": 50}, children=[bar, *stars])
    return clock | {"tracing.Timer": {"progress": "."}, "tracing.Progress": progress}


def Dialogs():
    def Showing(name, shown):
        return {"name": name, "tracks": [{"of": "Card", "changes": "Shown", "curve": [[0, shown]]}]}

    def Asking(name, picture):
        answer = f"UIEvents.{name}Event(.)"
        answers = [Round("YesButton", "check", 180, -190, answer, "Leaf"), Round("NoButton", "close", -180, -190, answer, "Coral")]
        card = {"use": "Kit/Card", "name": "Card", "hidden": True, "rect": [0, 0, 860, 700], "children": [Thing("Sign", picture, 0, 130, 320), *answers]}
        dialog = Spot(name, 0, 0, children=[card], Animator=Switched("On", Showing("Off", 0), Showing("On", 1)))
        return dialog | {"tracing.Dialog": {"whiteAreaAnimator": "WhiteArea"}}

    veil = {"name": "Card", "hidden": True, "rect": {}, "Shape": {"colour": "Night"}}
    return [
        {"name": "WhiteArea", "rect": {}, "children": [veil], "Animator": Switched("Running", Showing("Off", 0), Showing("On", 1))},
        Asking("ResetConfirmDialog", "pictures/sponge"),
        Asking("ExitConfirmDialog", "pictures/door"),
    ]


def Game(count):
    confetti = {"shape": "Square", "inWorld": False, "burst": 70, "life": [1, 1.8], "speed": [500, 1500], "spread": 360, "gravity": 900,
                "size": [22, 40], "spin": [-300, 300], "colours": INKS, "takesTouches": False, "plays": False}  # fmt: skip
    children = [
        Board(130, -90, 1130, 1220),
        Around(),
        Spot("Panels", -720, -60, children=[Nothing(), *map(Panel, range(1, count)), Thing("Large", LARGE[0], 0, 380, (240, 180))]),
        Spot("Numeral", 130, -70),
        Digits("Order", 570, -640, 56) | {"rect": [570, -640, 200, 70]},
        Clock(),
        Round("Speech", "ear", 860, 400, "UIEvents.SpeechClickEvent", "Sun"),
        Round("Previous", "up", 860, 170, "UIEvents.PreviousClickEvent"),
        Round("Next", "down", 860, -40, "UIEvents.NextClickEvent"),
        Round("Print", "print", -860, 636, "NumbersGameController.PrintWorksheet"),
        Round("OpenAlbum", "book", -650, 636, "UIEvents.LoadAlbumScene"),
        Round("Erase", "eraser", -440, 636, "UIEvents.ResetShape"),  # up there, a writing hand doesn't rest on it
        Stars(),
        {"name": "Pencil", "tracing.Pencil": {"value": INKS[0], "values": INKS, "isMain": True}},
        Spot("Glow", 0, 0, 190, hidden=True, Shape={"oval": True, "colour": "#FFC93C66", "takesTouches": False}),
        Spot("Cursor", 0, 0, hidden=True, children=[Thing("Crayon", "pictures/crayon", 75, 75, 170)]),
        Spot("Confetti", 130, 0, Particles=confetti),
        *Dialogs(),
    ]
    return {"name": "Game", "rect": {}, "children": children, "tracing.EscapeEvent": {"leaveTheApplication": True}}


# ---- the album ----


def Album():
    stars = [Thing(f"{name}Star", "pictures/star", 76 - 76 * n, 0, 68) for n, name in enumerate(["First", "Second", "Third"])]
    parts = [
        Spot("Content", 0, 40, scale=0.34),
        Spot("Stars", 0, -190, children=stars),
        {"name": "Cover", "rect": {}, "Shape": {"colour": "Night", "radius": 60}},
        Thing("Lock", "pictures/icons/lock", 0, 0, 160),
    ]
    entry = {"use": "Kit/Card", "name": "Entry", "Button": {}, "tracing.TableShape": {}, "children": parts}
    grid = {"cell": [440, 490], "spacing": [50, 50], "align": "Middle", "fromRight": True}
    page = Spot("Group", 0, 0, (1560, 1120), tag="Group", Grid=grid) | {"tracing.Group_EnglishNumbers": {}}
    on, off = (scene.Picture(f"dot{size}", 170, 170, Disc(0, 0, size, "Ink")) for size in (64, 48))
    dot = Spot("Dot", 0, 0, 170, tag="Pointer", Image={"picture": off}, Button={}) | {"tracing.Pointer": {}}
    view = Spot("Slider", 0, -30, (1560, 1120), Mask={}, Shape={"colour": "#FFFFFF66", "radius": 70}) | {
        "ScrollView": {"content": "Groups", "across": True, "upright": False,
                       "dragBegan": "tracing.ScrollSlider.OnDragBegin", "dragEnded": "tracing.ScrollSlider.OnDragEnd"},
        "tracing.ScrollSlider": {"scrollContent": "Groups", "nextButton": "NextPage", "previousButton": "PreviousPage",
                                 "currentGroupText": "PageNumber", "pointerEnabled": on, "pointerDisabled": off,
                                 "changeGroupCallBack": "tracing.ShapesTable.OnChangeGroup"},
        "children": [Spot("Bright", 0, 0, (476, 526), Shape={"colour": "Sun", "radius": 84}),
                     Spot("Groups", 0, 0, (1560, 1120), Row={"backwards": True}, FitContent={"fit": "Width"})],
    }  # fmt: skip
    table = {
        "entryTemplate": scene.Packed("Entry", entry), "groupTemplate": scene.Packed("Group", page), "pointerTemplate": scene.Packed("Dot", dot),
        "groupsParent": "Slider/Groups", "pointersParent": "Dots", "shapeBright": "Slider/Bright", "slider": "Slider",
        "collectedStarsText": "Collected", "shapesPerGroup": 6,
    }  # fmt: skip
    children = [
        view,
        Spot("Dots", 0, -670, (900, 170), Row={"align": "Middle", "backwards": True}),
        Round("NextPage", "skip_back", -900, -30, "ScrollSlider.NextGroup"),
        Round("PreviousPage", "skip_next", 900, -30, "ScrollSlider.PreviousGroup"),
        Round("Write", "pencil", -650, 636, "UIEvents.LoadGameScene", "Leaf"),
        Digits("PageNumber", 640, -670, 64, tint="Ink"),
        Thing("Star", "pictures/star", 130, 636, 110),
        Digits("Collected", -50, 636, 80, tint="Ink"),
    ]
    for button in children[2:4]:
        button["Button"]["click"] = f"Slider:{button['Button']['click']}"
    components = {"tracing.ShapesTable": table | STAR_PICTURES, "tracing.EscapeEvent": {"sceneName": "Game"}}
    return {"name": "Album", "rect": {}, "hidden": True, "children": children} | components


SHAPES = [Numeral(number) for number in range(len(WRITTEN))]
LARGE = [scene.Picture(f"large{number}", 240, 180, Digit(number, "#23305C", 146, 24)) for number in range(1, len(WRITTEN))]


def Publish(content, title, picture, count):
    """The first `count` numerals. Play begins at 1; zero lies before it."""
    controller = {
        "WinScreen": "WinScreen", "task": scene.Says(title), "shapeParent": "Game/Numeral", "shapeOrder": "Game/Order", "timer": "Game/Time", "stars": "Game/Stars",
        "panels_NumShape": [f"Game/Panels/Panel{n}" for n in range(1, count)], "numbers": LARGE[: count - 1], "img_Main": "Game/Panels/Large",
        "hand": "Game/Cursor", "brightEffect": "Game/Glow", "completeEffect": "Game/Confetti",
        "completedSFX": "sounds/cheer", "lockedSFX": "sounds/wrong", "bgmusic": "sounds/background_music",
        "isLearningPathContent": True, "IsMultiPages": count > 2,
    } | BEGIN_HERE  # fmt: skip
    children = [
        ORCHARD | {"Image": ORCHARD["Image"] | {"takesTouches": True}},
        {"name": "ShapesManager", "tracing.ShapesManager": {"shapes": SHAPES[:count]}},
        {"name": "AudioSources", "Speaker": [{}, {}], "tracing.AudioSources": {"audioSources": [".", ".#2"], "bubbleSFX": "sounds/pop"}},
        Game(count),
        Album(),
        Use("WinScreen"),
        Opening(scene.Says(title), 1.4),
    ]
    root = {"name": content, "Canvas": {}, "tracing.NumbersGameController": controller, "tracing.UIEvents": {}, "children": children}
    Shelve(ACTIVITIES, [Activity(content, "Common_Game_Template", Line(title), picture, scene.Packed(content, root)["use"])])


Publish("TraceNumbers_1", "numeral_all", "input-numbers", len(WRITTEN))
Publish("TraceNumbers_2", "numeral_first", "1st-place-medal", 2)
