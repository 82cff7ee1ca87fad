"""The owl on a long road, a cat about its house, a clock above a town, and a supermarket."""
from math import cos, pi, sin

from drawing import (
    BOTTOM,
    HIGH,
    TOP,
    WIDE,
    Across,
    Band,
    Box,
    Cloud,
    Colour,
    Disc,
    Figure,
    Group,
    Hills,
    Oval,
    Path,
    Scattered,
    Standing,
    Star,
    Stroke,
    Tree,
)
from lists import Line
from page_scenes import (
    Bobs,
    Breathes,
    Digits,
    Merged,
    Opening,
    Paged,
    PictureOf,
    Rect,
    Scene,
    Spot,
    Stars,
    State,
    Thing,
    Triggered,
)
from page_scenes import Use, Wave, Writing

scene = Scene("stories")
SKIN, AS_IT_IS = "#FFC98F", {"tint": "White"}
POPS_UP = {"tracks": [{"of": ".", "changes": "Scale", "curve": [[0, 0.3], [0.17, 1.1], [0.25, 1]]}]}


def Tappable(name, picture, x, y, size, calls, touches=True, **keys):
    look = {"Image": {"picture": picture, "keepAspect": True, "takesTouches": touches}}
    return Spot(name, x, y, size, **look, Button={"click": calls, "unusableLook": AS_IT_IS}, **keys)


def Bubble(text, x, y, **keys):
    shape = {"colour": "White", "radius": 90, "shadow": 2, "takesTouches": False}
    return Spot(
        "Bubble", x, y, (400, 210), Shape=shape, children=[Writing("Words", 0, -8, (360, 220), 120, text)], **keys
    )


def NearFar():
    land = scene.Backdrop(
        Band(TOP, BOTTOM, ("#8AD4FF", "#EFFAFF")),
        Hills([270, 380, 250, 360, 280, 340], "#BFE3D0"),
        Hills([170, 120, 190, 130, 180, 140], ("#9FE0A8", "#5CC488")),
        Path("M-14 160Q-160 -60 60 -250Q240 -440 -420 -768H520Q620 -380 260 -200Q-40 -50 14 160Z", "#F6E2B0"),
        [
            Figure("evergreen-tree", x, y, size)
            for x, y, size in (
                (-300, 210, 110),
                (330, 200, 130),
                (-930, 60, 280),
                (1350, -220, 720),
                (-1400, -240, 720),
            )
        ],
        name="road",
    )
    ring = scene.Picture("ring", 300, 200, Oval(0, 0, 280, 130, "Sun", stroke="White", stroke_width=14))
    moves = [
        State("Idle", True, Scale=Wave(1, 1.03, 2)),
        State("Near", then="Idle", Scale=Wave(1, 1.2, 0.8)),
        State("Far", then="Idle", Rotation=[[0, 0], [0.3, 12], [0.7, -12], [1, 0]]),
    ]

    def Place(n, x, y):
        word, size = ("far", 130) if n % 2 else ("near", 520)
        body = Thing(
            "Body", "pictures/owl", 0, size / 2, size, Animator=Triggered(moves, near="Near", far="Far", idle="Idle")
        )
        owl = Spot(
            "Owl",
            0,
            0,
            hidden=True,
            Speaker={"sound": scene.Says(word), "playWhenShown": True},
            children=[body, Bubble(Line(word), 0, size + 130, scale=0.01)],
        )
        place = Tappable(
            f"Place{n}",
            ring,
            x,
            y,
            (200, 180) if n % 2 else (480, 300),
            f"stories.NearFar_Page.SendQirel({n})",
            children=[owl | {"stories.NearFar_Character": {"mouth": "Body", "bubble": "Bubble"}}],
        )
        return Merged(place, {"Button": {"usable": False, "unusableLook": {"tint": "#FFFFFF40"}}})

    def Drifting(n, x, y):
        parts = {
            "TransformTweener": {"targetTransform": f"End{n}", "tweeningTime": 30},
            "Speaker": {"sound": "sounds/splash"},
        }
        return Tappable(
            f"Cloud{n}",
            scene.Picture("cloud", 400, 260, Cloud(0, 0)),
            x,
            y,
            (320, 210),
            "stories.NearFar_Page.PlayCloudAudio(.)",
            **parts,
        )

    clouds = [(-880, 620), (-480, 500), (350, 560), (760, 420)]
    places = [(620, -600), (-560, 130), (-640, -610), (0, 160), (0, -620), (560, 130)]  # no owl's word covers the next
    members = {
        "destinations": "Places/*",
        "currentQirel": "First",
        "clouds": "Clouds/*",
        "bubblySFX": "sounds/pop",
        "pressSFX": "sounds/tap",
    }
    page = scene.Page(
        "Road",
        *(Spot(f"End{n}", x + 120, y) for n, (x, y) in enumerate(clouds)),
        Spot("Clouds", 0, 0, children=[Drifting(n, *at) for n, at in enumerate(clouds)]),
        Thing("First", "pictures/owl", 60, -160, 280, Animation=Breathes()),
        Spot("Places", 0, 0, children=[Place(n, *at) for n, at in enumerate(places)]),
        **{"stories.NearFar_Page": members},
    )
    members = Paged(
        guide=True,
        Pages=[page],
        stars="Stars",
        correctSFX="sounds/star",
        doneSFX="sounds/voice_well_done",
        StartHint="Hint",
    )
    manager = {"stories.NearFar_Template": members, "HintHelper": {}}
    scene.Publish(
        "NearFar_1",
        Line("near_far"),
        "sunrise-over-mountains",
        manager,
        [land],
        [Stars(), Spot("Hint", *places[0])],
        scene.Says("near_far_guide"),
    )


# ---- directions ----

WAYS = {"up": (0, 1, 0), "right": (1, 0, -90), "left": (-1, 0, 90), "down": (0, -1, 180)}
ARROW = scene.Picture("arrow", 240, 240, Disc(0, 0, 232, "White"), Path("M0 88L74 6H30V-82H-30V6H-74Z", "Coral"))


def Outside(name, sky):
    house = (
        Box(0, -20, 700, 440, "Cream", 20),
        Path("M-420 190L-250 340H250L420 190Z", "Coral"),
        Box(0, -100, 190, 280, "Ink", 30),
    )
    windows = [Box(x, 20, 140, 140, "SkyLight", 24, stroke="Wood", stroke_width=14) for x in (-225, 225)]
    stilts = [Box(x, -430, 44, 400, "Wood") for x in (-310, 310)], Box(0, -250, 800, 44, "Wood", 16)
    trees = [Figure("deciduous-tree", x, -250, 760) for x in (-1420, 1420)]
    fence = Band(-300, -330, "#7FB2DD"), [Box(x, -350, 56, 220, "#7FB2DD", 28) for x in Across(110)]
    flowers = [Figure(one, x, -690, 130) for one, x in zip(["tulip", "blossom", "sunflower"] * 4, Across(390, 195))]
    return scene.Backdrop(
        Band(TOP, BOTTOM, sky),
        Figure("sun", -830, 610, 260),
        Cloud(600, 430, 0.9),
        Cloud(-1530, 480, 0.8),
        Hills([-120, -40, -180, -60, -150, -90], "#BFE3D0"),
        fence,
        Hills([-430, -380, -450, -400, -440], ("Hill", "HillDeep")),
        trees,
        flowers,
        stilts,
        house,
        windows,
        name=name,
    )


def Inside(name, wall, *hanging):
    table = (
        [Box(x, -330, 56, 600, "#8A552F", 16) for x in (-330, 330)],
        Box(0, -20, 860, 76, "Wood", 30),
        Path("M-400 20H400L360 -110H-360Z", "White"),
    )
    paper = [Box(x, 0, 90, HIGH, "#FFFFFF50") for x in Across(180)], Band(-250, -540, "#FFFFFF70")
    window = (
        Box(-720, 520, 380, 320, "SkyLight", 30, stroke="White", stroke_width=26),
        Cloud(-740, 500, 0.5),
        Stroke("M-720 680V360", "White", 14),
        [Path(f"M{-720 + 230 * side} 700h{-150 * side}q0 -250 {150 * side} -370Z", "Coral") for side in (-1, 1)],
        Box(-720, 700, 520, 26, "Wood", 13),
    )
    lamp = Stroke("M0 768V660", "Ink", 10), Disc(0, 560, 80, "#FFF3B0"), Path("M-60 670H60L140 560H-140Z", "Sun")
    floor = Band(-540, BOTTOM, ("#D9A066", "#C58A52"))
    rug = Oval(0, -650, 1200, 190, "Grape"), Oval(0, -650, 1040, 130, "none", stroke="#FFFFFF80", stroke_width=12)
    things = (
        Figure("couch-and-lamp", 1400, -330, 620),
        Figure("potted-plant", -1380, -400, 440),
        Figure("yarn", -890, -680, 130),
    )
    return scene.Backdrop(
        Band(TOP, BOTTOM, wall), paper, window, lamp, floor, rug, things, hanging, table, name=name
    )


def Cat(name, x, y, word=None):
    if not word:
        return Thing(name, "pictures/cat", x, y, 320, hidden=True, Animation=POPS_UP)

    def Nods(curve):
        return {"tracks": [{"of": "Body", "changes": "Rotation", "curve": curve}]}

    moves = [
        {"name": "Appearing", "next": [{"to": "Saying", "atEnd": True}]} | POPS_UP,
        {"name": "Saying", "loop": True, "next": [{"to": "Sitting", "when": ["!Talk"]}]}
        | Nods([[0, 0], [0.12, 6], [0.36, -6], [0.48, 0]]),
        {"name": "Sitting"} | Nods([[0, 0]]),
    ]
    said = Bubble(Line(f"dir_{word}"), *((-380, 40) if x == 0 else (0, 290)))
    parts = [Thing("Body", "pictures/cat", 0, 0, 320), said]
    return Spot(name, x, y, 320, hidden=True, Animator={"states": moves}, children=parts)


OUTSIDE_CATS, INSIDE_CATS = [(0, 490), (700, -420), (-700, -420), (0, -480)], [
    (0, 170),
    (700, -470),
    (-700, -470),
    (0, -470),
]


def Screen(kind, backdrop, isLast, **members):
    places = INSIDE_CATS if isLast else OUTSIDE_CATS
    isFree = kind.endswith("Free")
    arrows = []
    for n, (way, (dx, dy, turn)) in enumerate(WAYS.items()):
        calls = [f"stories.{kind}.SetCatObject(Cats/Cat{n})", ".:Hide"]
        if n == 3 and not isLast and not isFree:
            calls[1:1] = [f"stories.{kind}.SwitchScreen", "Peeping:Hide"]
        arrows.append(
            Tappable(
                f"Arrow{n}",
                ARROW,
                620 * dx,
                -100 + (400 if dy > 0 else 120) * dy,
                260,
                calls,
                rotation=turn,
                hidden=True,
            )
        )
    members |= {
        "directionArrows": "Arrows/*",
        "directionVOs": [scene.Says(f"dir_{way}") for way in WAYS],
        "islastScene": isLast,
    }
    members |= {"introVOs": [scene.Says("tap_arrow")], "whoopSfx": "sounds/pop", "bigwhoopSfx": "sounds/whoosh"}
    children = [backdrop, Spot("Cats", 0, 0, children=[Cat(f"Cat{n}", *places[n], way) for n, way in enumerate(WAYS)])]
    if isFree and isLast:
        members |= {"readyToGoCat": "Cats/Cat3"}
    elif isFree:  # one arrow more, on the door
        arrows.append(Tappable("Arrow4", ARROW, 0, -130, 260, [f"stories.{kind}.SwitchScreen", ".:Hide"], hidden=True))
        children[1]["children"].append(Cat("Cat4", *places[3], "in"))
        members["directionVOs"].append(scene.Says("dir_in"))
        members |= {"readyToGoCat": "Cats/Cat4", "outsideCat": "Cats/Cat4"}
    if not isLast:
        opening = {"on": False, "states": [State("Opening", ScaleX=[[0, 1], [0.2, 0.1], [1.2, 0.1], [1.6, 1]])]}
        children.append(
            Spot("Door", 0, -100, (190, 280), scale=1, Shape={"colour": "Wood", "radius": 30}, Animator=opening)
        )
        children += [
            Spot("Doorway", 0, -110, scale=0.01),
            Thing("Dust", "pictures/dashing-away", 60, -440, 240, hidden=True, Animation=POPS_UP),
        ]
        children.append(Thing("Peeping", "pictures/cat-face", 225, 10, 120, hidden=True))
        members |= {
            "insideScreen": "Inside",
            "goOutDest": "Doorway",
            "dust": "Dust",
            "doorWindow": "Door",
            "hideCat": "Peeping",
        }
    children.append(Spot("Arrows", 0, 0, children=arrows))
    return {
        "name": "Inside" if isLast else "Outside",
        "rect": {},
        "hidden": isLast,
        "Speaker": {},
        f"stories.{kind}": members,
        "children": children,
    }


def Directions():
    visits = [
        ("DirectionsTemplate", ("#8AD4FF", "#EFFAFF"), "#FFE9D6"),
        ("DirectionsTemplate_Free", ("#FFB3A7", "#FFF0C2"), "#DDF3E4"),
    ]
    for n, (kind, sky, wall) in enumerate(visits, 1):
        room = Inside(f"room{n}", wall, Figure("framed-picture", 700, 360, 260))
        screens = [Screen(kind, Outside(f"house{n}", sky), False), Screen(kind, room, True)]
        scene.Publish(
            f"Directions_{n}",
            Line(f"directions_{n}"),
            ["house", "cat"][n - 1],
            {"stories.DirectionsActivity": {"task": scene.Says("tap_arrow")}},
            screens,
        )

    kind = "stories.DirectionsTemplate_Selection"
    arrows = [
        Tappable(f"Arrow{n}", ARROW, 160 * dx, 160 * dy, 170, f"{kind}.SetNextCat({n})", False, rotation=turn)
        for n, (dx, dy, turn) in enumerate(WAYS.values())
    ]
    pad = Spot(
        "Pad",
        690,
        200,
        530,
        Shape={"colour": "Grape", "oval": True, "shadow": 2},
        children=[Spot("Arrows", 0, 0, children=arrows)],
    )
    cats = Spot("Cats", 0, 0, children=[Cat(f"Cat{n}", *at) for n, at in enumerate(INSIDE_CATS)])
    members = {
        "introVOs": [scene.Says(line) for line in ("cat_hello", "cat_hides", "tap_arrow", "directions_3")],
        "whereIsTheCatVo": scene.Says("directions_3"),
        "task": scene.Says("directions_3"),
    }
    members |= {
        "cats": "Cats/*",
        "directionArrows": "Pad/Arrows/*",
        "catGoIn": "Visitor",
        "goInDest": "Rug",
        "recordingImage": "Pad",
        "whoopSfx": "sounds/pop",
    }
    room = [
        Inside("room3", "#E6DEFF"),
        cats,
        Spot("Rug", -620, -500),
        Thing("Visitor", "pictures/cat", -1900, -500, 360),
        pad,
    ]
    scene.Publish(
        "Directions_3", Line("directions_3"), "cat-face", {kind: members, "HintHelper": {}, "Speaker": {}}, room
    )


def Town(dusk, part, panes):
    """A street of houses and trees. Their colours are mixed with `dusk`: `part` is its share, from 0 to 1."""
    street = -700

    def Seen(name):
        pairs = zip(bytes.fromhex(Colour(name)[1:7]), bytes.fromhex(dusk[1:]))
        return "#" + bytes(round(own + (dark - own) * part) for own, dark in pairs).hex()

    def Arch(x, y, width, height, fill, **more):
        return Path(f"M{x - width / 2} {y}v{height - width / 2}a{width / 2} {width / 2} 0 0 0 {width} 0V{y}Z", fill, **more)

    def House(x, kind, wide, high, wall, roof):
        top, half = street + high, wide / 2
        if kind == "gable":
            roof = Path(f"M{-half - 24} {top - 6}L0 {top + 0.42 * wide}L{half + 24} {top - 6}Z", Seen(roof), stroke=Seen(roof), stroke_width=16)
        elif kind == "dome":
            roof = Stroke(f"M0 {top}v{0.46 * wide}", Seen(roof), 12), Arch(0, top, 0.72 * wide, 0.4 * wide, Seen(roof)), Box(0, top, wide + 24, 30, Seen("White"), 12)
        else:
            roof = Box(0, top + 4, wide + 24, 40, Seen(roof), 14)
        windows = [Arch(side * 0.27 * wide, y, 52, 74, panes, stroke=Seen("White"), stroke_width=10) for y in range(top - 120, street + 100, -130) for side in (-1, 1)]
        return Group(Box(0, street + high / 2, wide, high, Seen(wall), 10), roof, windows, Arch(0, street, 76, 122, Seen("Wood")), x=x)

    houses = [
        ("gable", 300, 250, "#FFE6C4", "#F08A70"),
        ("dome", 330, 330, "#FFF3DC", "Sky"),
        ("flat", 250, 430, "#FFD3C9", "Grape"),
        ("gable", 280, 330, "#DDEEFF", "CoralDeep"),
        ("flat", 300, 240, "#FFEDB8", "LeafDeep"),
        ("dome", 280, 280, "#F6DDF0", "#F2B04A"),
    ]
    places = list(enumerate(Across(350, -60)))
    return (
        Hills([-420, -330, -400, -300, -420, -340], Seen("Hill")),
        [House(x, *houses[n % len(houses)]) for n, x in places],
        [Tree(x + 175, street - 4, 1 + n % 2 / 4, *map(Seen, ("HillDeep", "Hill", "Wood"))) for n, x in places],
        Band(street + 4, BOTTOM, Seen("HillDeep")),
    )


def Clock():
    def Sky(name, colours, town, *more, **look):
        return Merged(scene.Backdrop(Band(TOP, BOTTOM, colours), more, town, name=name), {"name": name, "Image": look})

    stars = [Star(x, y, 34, "#FFF3C4") for x, y in Scattered(50, TOP, -300)]
    skies = [
        Sky("day", ("#6EC6FF", "#E6F7FF"), Town("#FFFFFF", 0, "#8FD0F5"), Cloud(-1480, 480), Cloud(1460, 120, 0.8)),
        Sky("evening", ("#5B4B9E", "#FF9E7A"), Town("#5B4B9E", 0.5, "#FFE08A"), tint="Clear"),
        Sky("night", ("#141B4A", "#35307A"), Town("#1B2154", 0.74, "#FFD873"), stars, tint="Clear"),
        Spot("veil", 0, 0, (WIDE, HIGH), Shape={"tint": "Clear", "takesTouches": False}),
    ]
    at = [(round(425 * sin(n * pi / 6)), round(425 * cos(n * pi / 6))) for n in range(13)]
    numbers = [Digits(f"Number{n}", *at[n], 104, n or 12, "Ink") for n in range(12)]
    hours = [
        Spot(
            f"Hour{n}",
            *at[n],
            190,
            Shape={"colour": "Mist", "oval": True},
            Button={"click": f"stories.WatchManager.PopOut({n})", "unusableLook": AS_IT_IS},
        )
        for n in range(13)
    ]

    def Hand(name, length, width, colour, **keys):
        return {
            "name": name,
            "rect": {"size": [width, length], "pivot": [0.5, 0.08], "at": [0, 0]},
            "Shape": {"colour": colour, "radius": 30, "takesTouches": False},
        } | keys

    shine = Triggered(
        [State("Resting", Scale=[[0, 1], [1, 1]]), State("Shining", True, Scale=Wave(1, 1.12, 0.4))],
        shine="Shining",
        Idle="Resting",
    )
    parts = [
        Spot("Hours", 0, 0, children=hours),
        Spot("Numbers", 0, 0, children=numbers),
        Hand("Minutes", 340, 26, "Sky"),
        Hand("Hand", 240, 44, "Coral", Animator=shine),
    ]
    parts += [
        Spot("Pin", 0, 0, 70, Shape={"colour": "Ink", "oval": True}),
        Thing("Cursor", "pictures/backhand-index-pointing-up", 70, 290, 170, Animation=Bobs(290, 30, 0.8)),
    ]
    face = Spot(
        "Face",
        400,
        -40,
        1160,
        Shape={"colour": "White", "oval": True, "edge": "Sun", "border": 44, "shadow": 2},
        children=parts,
    )
    pictures = "sun pot-of-food open-book soccer-ball artist-palette bicycle sunset fork-and-knife-with-plate bathtub toothbrush bed sleeping-face crescent-moon"
    items = [
        Merged(Thing(f"Item{n}", f"pictures/{one}", 0, 0, 400), {"Image": {"tint": "Clear"}})
        for n, one in enumerate(pictures.split())
    ]
    cloud = {"colour": "White", "oval": True, "shadow": 2, "takesTouches": False}
    thoughts = [Spot(f"Thought{size}", x, y, size, Shape=cloud) for x, y, size in ((-625, -188, 42), (-660, -125, 66))]
    thoughts.append(Spot("Items", -620, 230, 620, Shape=cloud | {"oval": False, "radius": 200}, children=items))
    members = {
        "ClockLongHand": "Face/Minutes",
        "ClockHand": "Face/Hand",
        "Cursor": "Face/Cursor",
        "ClockDing": "sounds/ding",
        "allHours": scene.Says("clock_all"),
        "BG": [sky["name"] for sky in skies],
    }
    members |= {
        "ClockNums": [f"Face/Numbers/Number{n % 12}" for n in range(13)],
        "NumsPositions": "Face/Hours/*",
        "Items": "Items/*",
    }
    members |= {"VOs": [scene.Says(f"hour_{n}") for n in range(13)], "eyes": "Mouth", "mouth": "Mouth"}
    behind = [*skies, *thoughts, Use("Mouth", rect=Rect(-620, -420, 480)), face, Opening(scene.Says("clock"))]
    scene.Publish("Clock_1", Line("clock"), "alarm-clock", {"stories.WatchManager": members, "Speaker": {}}, behind)


# ---- the supermarket ----

SECTIONS = {620: "apple banana carrot grapes", 60: "milk cheese butter egg", -500: "bread cake pie honey"}


def Lips(y):
    states = [
        State("Shut", ScaleY=[[0, 0.45], [1, 0.45]]),
        State("Talking", True, ScaleY=Wave(0.4, 1.1, 0.3)),
        State("Thinking", ScaleY=[[0, 0.15], [1, 0.15]]),
    ]
    picture = scene.Picture("lips", 90, 60, Path("M-40 24H40Q36 -28 0 -28Q-36 -28 -40 24Z", "#B5443C"), pixels=2)
    return Thing(
        "Lips", picture, 0, y, (90, 60), Animator=Triggered(states, talk="Talking", idle="Shut", think="Thinking")
    )


def Boy(**walk):
    legs = [[Box(x, -230, 56, 160, "Ink", 20), Box(x - 12, -304, 90, 40, "Coral", 20)] for x in (-38, 38)]
    head = Disc(0, 160, 230, SKIN), Path("M-118 170Q-130 300 0 292Q130 300 118 170Q70 250 -118 170Z", "#5C361B")
    body = scene.Picture(
        "boy", 300, 660, legs, Box(0, -60, 190, 230, "Sky", 60), head, Stroke("M-70 0L-140 -70", SKIN, 40)
    )
    basket = Path("M-200 70H170L130 -110H-160Z", "#FFFFFF28", stroke="SkyDeep", stroke_width=14), Stroke(
        "M170 70l40 60M-150 -150H130V-110", "SkyDeep", 14
    )
    cart = scene.Picture("cart", 440, 420, basket, [Disc(x, -182, 54, "Ink") for x in (-120, 110)])
    slots = [
        Thing(f"Slot{n}", "pictures/star", 100 - 72 * (n % 4), -50 + 66 * (n // 4), 110, hidden=True) for n in range(11)
    ]
    looks = [State("Ahead", Y=[[0, 160], [1, 160]]), State("Up", Y=[[0, 178], [1, 178]])]
    eyes = Thing(
        "Eyes",
        scene.Picture("eyes", 140, 50, [Oval(x, 0, 26, 36, "Ink") for x in (-42, 42)], pixels=2),
        0,
        160,
        (140, 50),
        Animator=Triggered(looks, up="Up", front="Ahead"),
    )
    arm = {
        "name": "Arm",
        "rect": {"at": [78, 10], "size": [42, 180], "pivot": [0.5, 0.9]},
        "Shape": {"colour": SKIN, "radius": 21, "takesTouches": False},
    }

    def Gesture(name, *curve):
        return {
            "name": name,
            "tracks": [{"of": "Arm", "changes": "Rotation", "curve": curve}],
            "next": [{"to": "Standing", "atEnd": True}],
        }

    gestures = [
        Gesture("Standing", [0, 10], [1, 14], [2, 10]),
        Gesture("Waving", [0, 10], [0.3, 150], [0.55, 120], [0.8, 155], [1.2, 10]),
    ]
    gestures += [
        Gesture("Thinking", [0, 10], [0.4, 195], [2, 195], [2.4, 10]),
        Gesture("Pointing", [0, 10], [0.3, 120], [1.2, 120], [1.5, 10]),
        Gesture("Grabbing", [0, 10], [0.25, 170], [0.6, 10]),
    ]
    children = [
        arm,
        Thing("Body", body, 0, 0, (300, 660)),
        eyes,
        Lips(100),
        Spot(
            "Cart", -345, -115, children=[Spot("Slots", 0, 0, children=slots), Thing("Basket", cart, 0, 0, (440, 420))]
        ),
    ]
    parts = {
        "stories.BoyCtrl": {"Eyes": "Eyes", "Mouth": "Lips", "cartItems": "Cart/Slots/*"},
        "TransformTweener": {"targetTransform": "Entrance", "tweeningTime": 1.6, **walk},
    }
    return Spot(
        "Boy",
        2300,
        -420,
        **parts,
        Animator=Triggered(gestures, wave="Waving", think="Thinking", point="Pointing", grab="Grabbing"),
        children=children,
    )


def Shop(name, wall, kind, members, boy, items, wishes, till):
    """items(section, word) and till say what a tap on them calls; wishes are the things on the list."""
    shelves = [
        [
            Box(x, 90, 550, 880, colour, 36),
            Box(x, 250, 510, 520, "#FFFDF6", 24),
            [Box(x, y, 520, 26, "Wood", 10) for y in (250, 0)],
            [[Box(x + side, -180, 230, 250, "#FFFFFF40", 20), Disc(x + side / 3, -180, 28, "White")] for side in (-125, 125)],
        ]
        for x, colour in zip(SECTIONS, ["Leaf", "Sky", "#FFA23C"])
    ]
    awning = [Box(x, 760, 180, 240, ["Coral", "White"][n % 2], 90) for n, x in enumerate(Across(180))]
    crates = [
        Standing(x, -210, (420, 310), [Figure(fruit, aside, 60, 150) for aside in (-120, 0, 120)], Box(0, -60, 420, 190, "Wood", 20))
        for x, fruit in ((-1420, "watermelon"), (1300, "pineapple"))
    ]
    floor = Band(-330, BOTTOM, "#F3F0E8"), [Box(x, y, 220, 110, "#DDE6F0") for x in Across(440) for y in (-385, -605)]
    room = scene.Backdrop(Band(TOP, BOTTOM, wall), awning, floor, shelves, crates, name=name)
    head = (
        Disc(0, 90, 250, "Grape"),
        Path("M-150 -200Q-130 0 0 0Q130 0 150 -200Z", "Grape"),
        Oval(0, 80, 170, 190, SKIN),
        [Oval(x, 100, 22, 30, "Ink") for x in (-36, 36)],
    )
    desk = scene.Picture(
        "till",
        360,
        760,
        head,
        Box(0, -270, 350, 210, ("Sun", "SunDeep"), 24),
        Box(80, -130, 130, 90, "Ink", 16),
        Box(80, -120, 100, 40, "Leaf", 8),
    )
    lady = Tappable("Till", desk, -820, -360, (360, 760), till, False, children=[Lips(34)])
    goods = [
        Spot(
            f"Shelf{s}",
            x,
            250,
            children=[
                items(s, word, 125 - 250 * (n % 2), 125 - 245 * (n // 2)) for n, word in enumerate(words.split())
            ],
        )
        for s, (x, words) in enumerate(SECTIONS.items())
    ]
    stands = {"Stop0": 760, "Stop1": 320, "Stop2": -30, "Entrance": 560, "AtTill": -70}
    stops = [Spot(stop, x, -420) for stop, x in stands.items()]
    board = Spot(
        "List",
        0,
        1000,
        (820, 220),
        Shape={"colour": "Cream", "radius": 60, "shadow": 2},
        TransformTweener={"targetTransform": "Hook", "tweeningTime": 0.6, "toTargetEaseCurve": "BackOut"},
        children=wishes,
    )
    members |= {
        "boy": "Boy",
        "foodList": "List",
        "ladyMouth": "Till/Lips",
        "CasherVo": [scene.Says(f"pay_{n}") for n in range(4)],
    }
    members |= {"introVOs": [scene.Says(line) for line in ("shop_hello", "shop_think", "shop_list")], "task": scene.Says("shop_think")}
    scene.Publish(
        name,
        Line(f"shop_{name[-1]}"),
        "shopping-cart",
        {kind: members, "HintHelper": {}},
        [room, *goods, *stops, Spot("Hook", 0, 640), lady, boy, board],
    )


def ShopWithList():
    kind, wishes = "stories.SupermarketTemplate", {"milk": 1, "bread": 2, "carrot": 0}
    words = list(wishes)

    def Item(section, word, x, y):
        calls = ["Boy:stories.BoyCtrl.GrabAnim", f"Boy:stories.BoyCtrl.PutInCart({PictureOf(word)})"]
        if word == "apple":
            calls += [f"{kind}.WalkTo(AtTill)", f"{kind}.ShowHintWithoutDelay(Till)"]
        elif word == words[-1]:
            calls.append(f"{kind}.PlayFruitsVo")
        elif word in words:
            calls += [
                f"{kind}.PlayItemName({scene.Word(word)})",
                f"{kind}.ShowHintWithoutDelay(List/Wish{words.index(word) + 1})",
            ]
        return Tappable(word, PictureOf(word), x, y, 210, [*calls, ".:Hide"], False)

    def Wish(n, word):
        calls = [
            f"{kind}.Rest(.)",
            f"{kind}.PlayMenuItemVO({n})",
            f"{kind}.WalkTo(Stop{wishes[word]})",
            f"{kind}.ShowHint(Shelf{wishes[word]}/{word})",
        ]
        calls += ["Boy:stories.BoyCtrl.EyeLookUP", "Boy:stories.BoyCtrl.PointAnim", "Tick:Show"]
        return Tappable(
            f"Wish{n}",
            PictureOf(word),
            260 - 260 * n,
            0,
            180,
            calls,
            False,
            children=[Thing("Tick", "pictures/check-mark-button", 70, -60, 70, hidden=True)],
        )

    names = list(map(scene.Word, words))
    members = {
        "ReadMenu": True,
        "menuItemsVo": names,
        "menuItemsReadVo": names,
        "menuButtons": "List/*",
        "hintDelay": 2,
    }
    members |= {"fruitsVo": [scene.Says("shop_fruit")], "fruitsBtn": "Shelf0/apple"}
    boy = Boy() | {"Animation": {"tracks": [], "calls": [{"at": 1.6, "call": f"{kind}.PlayIntroVo"}]}}
    Shop(
        "Supermarket_1",
        "#D5F3EF",
        kind,
        members,
        boy,
        Item,
        [Wish(n, word) for n, word in enumerate(words)],
        [f"{kind}.Rest(.)", f"{kind}.PlayCasherVo"],
    )


def ShopFreely():
    kind = "stories.SupermarketFreeTemplate"

    def Item(section, word, x, y):
        calls = [
            f"{kind}.Rest(.)",
            "Boy:stories.BoyCtrl.GrabAnim",
            f"{kind}.AddItemToCart({PictureOf(word)})",
            f"{kind}.PlayItemName({scene.Word(word)})",
            ".:Hide",
        ]
        return Merged(
            Tappable(word, PictureOf(word), x, y, 210, calls), {"Button": {"unusableLook": {"tint": "#FFFFFF90"}}}
        )

    signs = [
        Tappable(
            f"Sign{s}",
            PictureOf(words.split()[0]),
            260 - 260 * s,
            0,
            180,
            [f"{kind}.EnableSection({s})", f"{kind}.WalkTo(Stop{s})"],
            False,
            Animation=Breathes(0.1),
        )
        for s, words in enumerate(SECTIONS.values())
    ]
    members = {
        "sections": [{"button": f"List/Sign{s}", "items": f"Shelf{s}/*"} for s in range(3)],
        "collectSfx": "sounds/pop",
        "casherDest": "Till",
    }
    Shop("Supermarket_2", "#FFE9D6", kind, members, Boy(), Item, signs, [f"{kind}.Rest(.)", f"{kind}.WalkTo(AtTill)"])


NearFar()
Directions()
Clock()
ShopWithList()
ShopFreely()
