"""Sums in a classroom and a robot's workshop, a picnic, a ball machine, rings on the beach, and a menu of topics."""
from catalogue import ACTIVITIES, Activity, Shelve
from drawing import (
    BOTTOM,
    TOP,
    Across,
    Band,
    Box,
    Bunting,
    Cloud,
    Disc,
    Figure,
    Group,
    Hills,
    Oval,
    Path,
    Scattered,
    Standing,
    Star,
)
from drawing import Stroke
from lists import Line
from page_scenes import Bar, Bobs, Breathes, Draggable, Merged, Paged, PictureOf, PrintButton, Rect, Scene, Spot, Stars
from page_scenes import Digits, Opening, Sways, Target, Thing, Use

scene = Scene("numbers")
SAID = [scene.Word(word) for word in "one two three four five six seven eight nine ten".split()]
COLOURS = ["Coral", "#FFA23C", "#E8B420", "Leaf", "#2BB8B0", "Sky", "#5B7FE8", "Grape", "#D96BC8", "#F2648F"]
MINUS = Box(0, 0, 130, 30, "White", 15)
SIGNS = {
    "+": scene.Picture("plus", 140, 140, MINUS, Box(0, 0, 30, 130, "White", 15)),
    "-": scene.Picture("minus", 140, 140, MINUS),
    "=": scene.Picture("equals", 140, 140, Group(MINUS, y=28), Group(MINUS, y=-28)),
}


def Key(name, x, y, size, colour, face, click=None):
    shape = {"colour": colour, "radius": 50, "lip": 18}
    return Spot(name, x, y, size, Shape=shape, Button={"click": click} if click else {}, children=[face])


def Task(x, y, step, size):
    """The parts of a sum from left to right, as digits are read."""
    return [
        Digits("First", x - 2 * step, y, size),
        Thing("Sign", SIGNS["+"], x - step, y, size * 0.55),
        Digits("Second", x, y, size),
        Thing("Equals", SIGNS["="], x + step, y, size * 0.55),
    ]


TASK = {"paramater1": "First", "paramater2": "Second", "operation": "Sign", "answer": "Answer", "mouth": "Mouth"}
TASK |= {"ItemSound": SAID, "correctSfx": "sounds/right"}


def Hint(*places):
    """Where the hand taps, or from where to where it moves: the manager's members, and their objects."""
    names = ["StartHint", "EndHint"][: len(places)]
    return {name: name for name in names}, [Spot(name, *place) for name, place in zip(names, places)]


def Equations():
    room = scene.Backdrop(
        Band(TOP, BOTTOM, ("#FFF1D0", "#FFE0A8")),
        Band(-170, BOTTOM, ("#D9A066", "#C58A52")),
        Band(-160, -190, "#E8B67E"),
        Box(230, 230, 1500, 620, "Wood", 40),
        Box(230, 230, 1440, 560, ("#2F6F5E", "#25594C"), 24),
        Box(620, -70, 130, 26, "White", 10),
        Figure("abacus", -1400, 0, 380),
        Figure("globe-showing-europe-africa", 1350, -10, 320),
        name="classroom",
    )
    keys = [
        Key(
            f"Key{n + 1}",
            -520 + 260 * (n % 5),
            -340 - 250 * (n // 5),
            220,
            COLOURS[n],
            Digits("Digit", 0, 8, 130, n + 1, "Ink"),
        )
        for n in range(10)
    ]
    sheet = [[Disc(-230 + 46 * i, 330 - 160 * n, 36, COLOURS[n]) for i in range(n + 2)] for n in range(5)]
    sheet += [Box(200, 330 - 160 * n, 100, 100, "none", 16, stroke="Ink", stroke_width=3) for n in range(5)]
    page = scene.Page(
        "Equation",
        *Task(230, 230, 270, 260),
        Spot(
            "Gap",
            770,
            230,
            (280, 320),
            Shape={"colour": "Clear", "radius": 40, "edge": "#FFFFFF80", "border": 8, "dash": 36},
        ),
        Digits("Answer", 770, 230, 220, tint="Sun"),
        Use("Mouth", rect=Rect(-770, 110, 480), scale=0.9),
        Spot("Keys", 0, 0, children=keys),
        PrintButton("equations", sheet, page="numbers.EquationsPageTemplate"),
        **{"numbers.EquationsPageTemplate": TASK | {"keyPad": "Keys/*"}},
    )
    tasks = [task.split() for task in ("1 + 1", "2 + 1", "3 - 2", "2 + 3", "6 - 2", "4 + 4", "9 - 3", "7 + 3")]
    data = [
        {"paramater1": a, "operation": SIGNS[sign], "paramater2": b, "rightAnswerIndex": int(a) + int(sign + b) - 1}
        for a, sign, b in tasks
    ]
    hinted, hint = Hint((-260, -340))
    members = Paged(bar=True, guide=True, Pages=[page], isUsingFirstPageOnly=True, PagesData=data, **hinted)
    manager = {"numbers.EquationsTemplate": members, "HintHelper": {}}
    front = [Bar(scaled=True), *hint]
    scene.Publish("Equations_1", Line("equations"), "abacus", manager, [room], front, scene.Says("equations_guide"))


def Calculator(name, sign, wall, board, friend, ranges):
    def Place(n):
        return -315 + 210 * (n % 4), 150 - 215 * (n // 4)

    gadget = "numbers.CalculatorGadget"
    keys = [
        Key(
            f"Key{digit}",
            *Place(n),
            180,
            "White",
            Digits("Digit", 0, 8, 110, digit, "Ink"),
            f"{gadget}.WriteResult({digit})",
        )
        for n, digit in enumerate("1234567890")
    ]
    keys.append(
        Key(
            "Clear",
            *Place(10),
            180,
            "#FFA23C",
            Thing("Icon", "pictures/icons/eraser", 0, 8, 110, "Ink"),
            f"{gadget}.ClearText",
        )
    )
    enter = Key("Enter", *Place(11), 180, "Leaf", Thing("Icon", "pictures/icons/check", 0, 8, 110, "Ink"), f"{gadget}.EnterResult")
    keys.append(enter | {"WayOn": {"on": False, "says": "sounds/voice_green_button"}})
    for key in keys:
        key["Button"]["onceInHalfASecond"] = True
    window = Spot("Window", 0, 420, (810, 250), Shape={"colour": "#DFF7E4", "radius": 44, "edge": "Ink", "border": 10})
    body = Spot("Body", 480, -110, (920, 1060), Shape={"colour": board, "radius": 90, "lip": 26, "shadow": 2})
    body["children"] = [Spot("Face", 0, -70, children=[window, Digits("Answer", 0, 420, 190, tint="Ink"), *keys])]
    members = {"answer": "Body/Face/Answer", "body": "Body", "enterResultBtn": "Body/Face/Enter"}
    members = TASK | members | {"passSFX": "sounds/chime", "tapSfx": "sounds/tap"}
    page = scene.Page(
        name, *Task(-410, 270, 205, 190), Use("Mouth", rect=Rect(-520, -300, 480)), body, **{gadget: members}
    )
    room = scene.Backdrop(
        Band(TOP, BOTTOM, wall),
        [Figure("gear", x, y, 190, opacity=0.16, turn=x) for x, y in Scattered(16, 700, -420)],
        Band(-560, BOTTOM, ("#8C97B8", "#6F7A9E")),
        Box(-520, 270, 900, 340, "Ink", 60, stroke="White", stroke_width=14),
        Figure(friend, -1380, -380, 440),
        Figure("light-bulb", 1330, -420, 320),
        name=name,
    )
    hinted, hint = Hint((-410, 220), (480, -180))  # the task, and the keys
    members = Paged(
        guide=True, pages=[page], PagesData=[{"operation": SIGNS[sign]}] * 8, stars="Stars", **ranges, **hinted
    )
    manager = {f"numbers.{name}Template": members, "HintHelper": {}}
    front = [Stars(), *hint]
    title = Line("calculator_sum" if sign == "+" else "calculator_sub")
    scene.Publish(f"{name}_1", title, friend, manager, [room], front, scene.Says("calculator_guide"))


def Feeding():
    def Hand(fingers):
        edge = {"stroke": "#D9935A", "stroke_width": 5}
        raised = [Group(Box(0, 100, 48, 240, "#FFC98F", 24, **edge), x=-74 + 52 * n, y=-30, turn=8 - 8 * n) for n in range(fingers)]
        folded = [Box(-78 + 52 * n, -16, 48, 84, "#F2B372", 24, **edge) for n in range(fingers, 4)]
        palm = (
            Box(0, -70, 210, 190, "#FFC98F", 60, **edge),
            folded,
            Box(0, -180, 150, 70, "Sky", 20),
            Group(Box(0, 0, 150, 52, "#F2B372", 26, **edge), x=-30, y=-85, turn=-20),
        )
        return scene.Picture(f"hand{fingers}", 280, 440, raised, palm)

    def Frame(count, word):
        things = [
            Figure(PictureOf(word).removeprefix("pictures/"), 130 * (n - (count - 1) / 2), 0, 130) for n in range(count)
        ]
        return scene.Picture(
            f"frame{count}", 480, 220, Box(0, 0, 460, 200, "White", 60, stroke="Sun", stroke_width=14), things
        )

    foods = ["apple", "banana", "carrot"]
    checks = [Box(x, y, 140, 110, "#FF6F6140") for x in Across(280) for y in (-400, -620)]
    checks += [Box(x, y, 140, 110, "#FF6F6140") for x in Across(280, 140) for y in (-510, -730)]
    park = scene.Backdrop(
        Band(TOP, BOTTOM, ("#BDEBFF", "#F2FBE4")),
        Cloud(-700, 560),
        Hills([-60, 20, -80, 0, -90, -20], "#A5E3A0"),
        [Figure("deciduous-tree", x, 150, 560) for x in (-1400, 1350)],
        Band(-345, BOTTOM, "Cream"),
        checks,
        [Oval(x, -610, 440, 190, "White", stroke="SkyLight", stroke_width=12) for x in (560, 0, -560)],
        name="picnic",
    )
    sources = [
        Draggable(
            f"Food{n}", PictureOf(word), 560 - 560 * n, -530, 280, "numbers.DragrableObj3", index=n, Target="Lips"
        )
        for n, word in enumerate(foods)
    ]
    crumbs = [Thing(word, PictureOf(word), 120 - 120 * n, -270, 100, hidden=True) for n, word in enumerate(foods)]
    members = {
        "images": [f"Food{n}" for n in range(3)],
        "counts": SAID[:3],
        "Game4_Mouth": "Mouth",
        "Game4_CounterText": "Count",
    }
    members |= {
        "Game4_currentShape": "Frame",
        "Game4_leftHand": "Hand",
        "Game4_rightHandVeg": "Wish",
        "Game4_Cutpieces": "Eaten",
    }
    page = scene.Page(
        "Picnic",
        Use(
            "Mouth",
            rect=Rect(0, 110, 480),
            scale=1.25,
            change={"Head/Lips": {"TalkingMouth": {"speakers": ["Picnic"]}}},
            **{"numbers.MouthCtrl": {}},
        ),
        Target("Lips", None, 0, -10, 420, [(0, 0)]),
        Thing("Hand", Hand(1), -520, 40, (280, 440), Animation=Bobs(40)),
        Thing(
            "Palm",
            scene.Picture("palm", 340, 200, Box(0, -30, 320, 90, "#FFC98F", 45), Box(-110, 10, 60, 120, "#FFC98F", 30)),
            520,
            -60,
            (340, 200),
        ),
        Thing("Wish", PictureOf("apple"), 540, 70, 230, Animation=Breathes(0.08)),
        Thing("Frame", Frame(1, "apple"), 540, 440, (480, 220)),
        Digits("Count", -560, 420, 200, tint="CoralDeep"),
        Spot("Eaten", 0, 0, children=crumbs),
        *sources,
        Speaker={"sound": scene.Says("feeding_one")},
        **{"numbers.CountingPage": members},
    )
    data = {"images": list(map(PictureOf, foods)), "RightHandItems": list(map(PictureOf, foods))}
    data |= {
        "TopRightCountFrames": [Frame(n + 1, word) for n, word in enumerate(foods)],
        "HandCount": [Hand(n) for n in (1, 2, 3)],
    }
    data |= {"GuideClips": [scene.Says("feeding_two"), scene.Says("feeding_three")], "RandomAnswers": True}
    manager = {
        "numbers.DragNumberTemplate": Paged(
            guide=True, Page=page, PagesData=[data], CelebrationSfx=scene.Says("feeding_thanks")
        )
    }
    scene.Publish("Feeding_1", Line("feeding"), "carrot", manager, [park], guide=scene.Says("feeding_guide"))


def Counting(name, title, picture, backdrop, page, *places):
    hinted, hint = Hint(*places)
    members = Paged(guide=True, Pages=[page], **hinted)
    manager = {"numbers.CountTemplate": members, "HintHelper": {}, "Speaker": {"sound": "sounds/cheer"}}
    scene.Publish(name, Line(title), picture, manager, [backdrop], hint, scene.Says(f"{title}_guide"))


def Balls():
    slide = [
        (430, 170),
        (60, 150),
        (-340, 110),
        (-480, 20),
        (-340, -60),
        (60, -100),
        (200, -180),
        (60, -260),
        (-380, -300),
        (-780, -340),
        (-900, -430),
    ]
    ends = [slide[0], *slide, slide[-1]]
    bends = "".join(
        f"C{b[0] + (c[0] - a[0]) / 6} {b[1] + (c[1] - a[1]) / 6} {c[0] - (d[0] - b[0]) / 6} {c[1] - (d[1] - b[1]) / 6} {c[0]} {c[1]}"
        for a, b, c, d in zip(ends, ends[1:], ends[2:], ends[3:])
    )
    tube = f"M{slide[0][0]} {slide[0][1]}{bends}"
    places = [(855 - 190 * n, -600) for n in range(10)]
    fair = scene.Backdrop(
        Band(TOP, BOTTOM, ("#FFD9EC", "#FFF1DA")),
        [Box(x, 0, 150, 1536, "#FFFFFF40") for x in Across(300)],
        Bunting(740, COLOURS[::2]),
        Stroke(tube, "Sky", 190),
        Stroke(tube, "#EAF8FF", 166),
        Band(-670, BOTTOM, "Grape"),
        [Disc(x, y, 170, "#FFFFFF90", stroke="Grape", stroke_width=6, stroke_dasharray="16 16") for x, y in places],
        name="fair",
    )
    inside = [
        Disc(x, y, 84, COLOURS[n])
        for n, (x, y) in enumerate(
            [(-93, 112), (0, 82), (93, 112), (-51, 180), (47, 175), (127, 200), (-131, 200), (0, 256)]
        )
    ]
    stand = Path("M-190 60H190L240 -380H-240Z", ("Coral", "CoralDeep")), Box(-230, 30, 150, 200, "CoralDeep", 40)
    machine = scene.Picture(
        "machine",
        640,
        1000,
        stand,
        Disc(0, 205, 400, "#FFFFFFE0", stroke="SkyLight", stroke_width=14),
        inside,
        Box(0, 40, 420, 60, "Sun", 30),
    )

    def Ball(n, colour):
        skin = scene.Picture(
            f"ball{n}",
            170,
            170,
            Disc(0, 0, 164, colour),
            Stroke("M-62 20A66 66 0 0 1 -24 60", "#FFFFFFA0", 12),
            pixels=1.5,
        )
        look = {"numbers.ColorsNumbers": {"colour": colour, "number": "Digit"}, "children": [Digits("Digit", 0, 0, 90, tint="Ink")]}
        return Thing(f"Ball{n}", skin, 0, 0, 160, hidden=True, Speaker={}, **look)

    members = {"balls": "Models/*", "mixer": "Machine", "parent": "Rolling", "initPos": "Mouth", "positions": "Slide/*"}
    members |= {
        "Ballpositions": "Places/*",
        "mainImageNum": "Count",
        "PressButton": "Press",
        "NumbersVOs": SAID,
        "ballReach": "sounds/pop",
    }
    button = Key(
        "Press", 720, -60, 250, "Leaf", Thing("Icon", "pictures/icons/play", 6, 8, 130, "Ink"), "numbers.Game8.OnClick"
    )
    page = scene.Page(
        "Dispenser",
        Spot("Models", 0, 0, children=[Ball(n, colour) for n, colour in enumerate(COLOURS)]),
        Spot("Mouth", 520, 172),
        Spot("Slide", 0, 0, children=[Spot(f"Point{n}", *point) for n, point in enumerate(slide)]),
        Spot("Places", 0, 0, children=[Spot(f"Place{n}", *place) for n, place in enumerate(places)]),
        Spot("Rolling", 0, 0),
        Thing("Machine", machine, 720, 110, (640, 1000), Speaker={"sound": "sounds/whoosh"}),
        Merged(button, {"Shape": {"oval": True}, "Button": {"unusableLook": {"tint": "#B0B0B0"}}}),
        Spot("Sign", -760, 420, 340, Shape={"colour": "White", "oval": True, "edge": "Sun", "border": 18, "shadow": 2}),
        Digits("Count", -760, 420, 190, 0, "Ink"),
        Speaker={},
        **{"numbers.Game8": members},
    )
    Counting("Balls_1", "balls", "soccer-ball", fair, page, (720, -60))


def Rings():
    def Ring(n, hole):
        body = Box(0, 0, 156, 50, COLOURS[n], 25, stroke="White", stroke_width=4), Box(-20, 10, 80, 8, "#FFFFFF70", 4)
        return scene.Picture(
            f"ring{n}{'_top' * hole}", 160, 54, body, [Oval(0, 12, 60, 16, "#23305C70")] * hole, pixels=2
        )

    def Column(n):
        rings = []
        for i in reversed(range(n + 1)):  # those on top are taken first
            isTop = i >= n - 1
            ring = Thing(
                f"Ring{i}", Ring(n, isTop), 0 if n == 0 else -82 + 164 * (i % 2), -96 + 48 * (i // 2), (160, 54)
            )
            rings.append(
                ring
                | (
                    {"numbers.CircleHoleReplacer": {"original": Ring(n, True), "replaceSprite": Ring(n, False)}}
                    if isTop
                    else {}
                )
            )
        members = {
            "index": n + 1,
            "Target": "Pole",
            "Number": "Number",
            "OnSuccessObject": "Pole:numbers.Game9Placement.OnSuccess",
        }
        light = {"Shape": {"colour": "#FFF3B0", "radius": 50, "edge": "Sun", "border": 12}, "children": rings}
        pole = {"numbers.Game9Placement": {"Numbers": SAID}, "Speaker": {}}
        parts = [
            Spot("Tray", 0, 300, (370, 300), Shape={"colour": "#FFFFFF90", "radius": 50, "takesTouches": False}),
            Thing("Stick", stick, 0, -310, (300, 760)),
            Target("Pole", None, 0, -290, (380, 680), id=n + 1, keys=pole),
            Merged(
                Draggable("Heap", None, 0, 300, (370, 300), "numbers.DragObjectGame9", light, **members),
                {"PointerEvents": {"down": []}},
            ),
            Digits("Number", 0, 300, 180, n + 1, "Ink", hidden=True),
        ]
        return Spot(f"Column{n}", 800 - 400 * (n % 5), 0, children=parts, hidden=n >= 5)

    stick = scene.Picture("pole", 300, 760, Box(0, 10, 40, 680, "#D9A066", 20), Box(0, -345, 280, 54, "Wood", 27))
    beach = scene.Backdrop(
        Band(TOP, 0, ("#8AD4FF", "#E6F7FF")),
        Band(40, -330, ("#4CC6E8", "#9BE7EE")),
        Hills([-270, -230, -290, -240, -300, -250], ("#FCE9B8", "#F3D48C")),
        [Figure("palm-tree", x, 0, 760, mirrored=x > 0) for x in (-1420, 1420)],
        [Standing(x, y, (60, 60), Star(0, 0, 60, "#FFB3A7")) for x, y in Scattered(9, -715, -735)],
        name="beach",
    )
    bar = [
        Spot(
            f"Mark{n}",
            405 - 115 * n,
            620,
            106,
            Shape={"colour": colour, "oval": True},
            children=[Digits("Digit", 0, 0, 62, n + 1, "Ink")],
        )
        for n, colour in enumerate(COLOURS)
    ]
    members = {"number": "Count", "Rings": [f"Columns/Column{n}/Heap" for n in range(10)], "BarNumbers": "Marks/*"}
    page = scene.Page(
        "Poles",
        Spot("Marks", 0, 0, children=bar),
        Spot("Sign", -830, 620, 250, Shape={"colour": "White", "oval": True, "edge": "Sun", "border": 14, "shadow": 2}),
        Digits("Count", -830, 620, 130, 1, "Ink", Speaker={"sound": "sounds/chime"}),
        Spot("Columns", 0, 0, children=[Column(n) for n in range(10)]),
        **{"numbers.Game9Template": members},
    )
    Counting("Rings_1", "rings", "ring-buoy", beach, page, (800, 230), (800, -260))


def Topics():
    topics = {"Colours_1": "artist-palette", "Shapes_1": "locomotive", "Homes_1": "deciduous-tree"}
    stage = scene.Backdrop(
        Band(TOP, BOTTOM, ("#7CCBFF", "#E4F6FF")),
        [Cloud(x, y, 1.1) for x, y in Scattered(7, 600, 250)],
        Hills([-260, -120, -300, -160, -280], "#A5DB8B"),
        Hills([-520, -440, -560, -470, -540], "#7CC576"),
        [Figure(name, x, -150, 560) for name, x in (("circus-tent", -1380), ("ferris-wheel", 1380))],
        Bunting(740, COLOURS[::3]),
        name="menu",
    )
    cards = [
        Key(
            f"Topic{n}",
            640 - 640 * n,
            -60,
            (580, 760),
            colour,
            Spot(
                "Frame",
                0,
                10,
                (480, 640),
                Shape={"colour": "Cream", "radius": 40, "takesTouches": False},
                children=[Thing("Picture", f"pictures/{picture}", 0, 0, 420, Animation=Sways(6, 3 + n))],
            ),
            f"numbers.TopicsTemplate.LoadTopic({n})",
        )
        for n, (picture, colour) in enumerate(zip(topics.values(), ("Coral", "Sky", "Leaf")))
    ]
    members = {
        "Topics": [{"use": f"Activities/drag_pages/made/{name}"} for name in topics],
        "menu": "Menu",
        "stage": "Stage",
    }
    quit = Use("QuitButton", Button={"click": "numbers.TopicsTemplate.OnQuitPressed"})
    says = scene.Says("topics")
    menu = {"name": "Menu", "rect": {}, "numbers.TopicsMenu": {"task": says}, "children": [stage, *cards, Opening(says)]}
    children = [menu, {"name": "Stage", "rect": {}}, quit]
    root = scene.Packed("Topics_1", {"Canvas": {}, "numbers.TopicsTemplate": members, "children": children})
    Shelve(ACTIVITIES, [Activity("Topics_1", "Common_Game_Template", Line("topics"), "circus-tent", root["use"])])
    single = scene.Packed("Topics_2", root | {"numbers.TopicsTemplate": {"isOneTopicOnly": True}})
    Activity("Topics_2", "Common_Game_Template", Line("topics"), "artist-palette", single["use"])  # for lessons


Equations()
Calculator("CalculatorSum", "+", ("#D5F3EF", "#A8E0DC"), "Coral", "robot", {"min": 1, "max": 10})
Calculator(
    "CalculatorSub", "-", ("#E6DEFF", "#C3B4F5"), "SkyDeep", "flying-saucer", {"par1min": 2, "par1rangeCount": 9}
)
Feeding()
Balls()
Rings()
Topics()
