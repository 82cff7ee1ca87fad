"""A face in a mirror, a child at the doctor's, and a hippo in its bathroom."""
import sounds
from drawing import BOTTOM, TOP, Across, Band, Box, Clipped, Disc, Figure, Group, Oval, Path, Star, Stroke
from lists import Line
from page_scenes import BURST, Bar, Draggable, Merged, Paged, Scene, Spot, State, Target, Thing, Use, Wave

scene = Scene("me")
SKIN, LINE = "#FFC98F", "#D9935A"
HAIRS = ["#3B2A20", "#8A552F", "#D9822B", "Ink"]
CALLS = {"on": False, "states": [State("Calling", True, Scale=Wave(1, 1.14, 0.8))]}


def Hair(n, isGirl):
    """Around a head of 560 by 620, in a picture of 860."""
    colour = HAIRS[n]
    fringe = [
        "Q150 250 -290 30",
        "Q200 200 0 230Q-200 200 -290 30",
        "l-90 130l-80 -40l-100 90l-110 -80l-90 40L-290 30",
        "Q260 190 0 180Q-260 190 -290 30",
    ][n]
    shapes = [Path(f"M-290 30Q-320 370 0 360Q320 370 290 30{fringe}Z", colour)]
    if n == 3:
        shapes += [Disc(x, y, 150, colour) for x, y in ((-250, 200), (-150, 310), (0, 345), (150, 310), (250, 200))]
    if isGirl and n == 0:
        ring = "M0 400C470 400 400 -200 250 -300Q0 -480 -250 -300C-400 -200 -470 400 0 400ZM0 240C-330 240 -330 -300 0 -305C330 -300 330 240 0 240Z"
        return [Path(ring, "Grape", fill_rule="evenodd")]
    if isGirl:
        shapes += [
            [
                Oval(side * 335, [-110, 170, -60][n - 1], 150, [420, 190, 330][n - 1], colour),
                Disc(side * 300, 110, 70, "Coral"),
            ]
            for side in (-1, 1)
        ]
    return shapes


def Eyes(n):
    colour = ["#5C361B", "SkyDeep", "LeafDeep", "Ink"][n]
    glasses = [
        [Disc(x, 0, 180, "none", stroke="Coral", stroke_width=16) for x in (-110, 110)],
        Stroke("M-20 0H20", "Coral", 16),
    ] * (n == 3)
    return [
        [
            Oval(x, 0, 124, 136, "White", stroke=LINE, stroke_width=5),
            Disc(x, -6, 80, colour),
            Disc(x, -6, 40, "Ink"),
            Disc(x + 16, 12, 22, "White"),
        ]
        for x in (-110, 110)
    ], glasses


def Nose(n):
    edge = {"stroke": "#B9713A", "stroke_width": 7}
    wide = Path("M0 62Q-26 60 -32 4Q-76 -14 -58 -42Q0 -64 58 -42Q76 -14 32 4Q26 60 0 62Z", "#F2A96B", **edge)
    slim = Path("M0 60Q-90 -60 0 -50Q90 -60 0 60Z", "#F2A96B", **edge)
    return [wide, slim][n], [Oval(x / (1 + n / 2), -30, 22, 14, "#8A552F") for x in (-25, 25)]


def Mouth(n):
    grin = "M-120 36H120Q100 -74 0 -74Q-100 -74 -120 36Z"
    return [
        Stroke("M-110 26Q0 -80 110 26", "#B5443C", 22),
        [Path(grin, "#B5443C"), Clipped(Path(grin, "White"), Box(0, 24, 240, 44, "White")), Stroke(grin, "#B5443C", 12)],
        [Path(grin, "#8C2F2B"), Oval(0, -50, 110, 46, "Coral")],
        Oval(0, -10, 100, 120, "#B5443C"),
    ][n]


def Room(name, wall, *more):
    tiles = [Box(x, y, 236, 236, "#FFFFFF45", 24) for x in Across(256) for y in range(-640, 800, 256)]
    return scene.Backdrop(Band(TOP, BOTTOM, wall), tiles, more, name=name)


def Part(n, kind, picture, x, y, size, slot, **more):
    part = Draggable(
        f"Part{n}",
        picture,
        x,
        y,
        size,
        "me.AllAboutMeDrag",
        index=slot,
        secondaryIndex=n,
        Target=f"Slot{slot}",
        isCheckUsingContain=True,
        **more,
    )
    return Merged(part, {"PointerEvents": {"click": f"me.PlayAudios.PlayVO({n})"}}), scene.Says(f"part_{kind}")


def Palette(parts, guide, **members):
    return {
        "me.PlayAudios": {
            "FaceParts": [part["name"] for part, _ in parts],
            "itemsVOs": [voice for _, voice in parts],
            "clips": [scene.Says(guide)],
            **members,
        },
        "Speaker": {},
    }


def AboutMe():
    middle = (-500, 20)
    slots = [(0, 0, 860, 860), (0, 20, 420, 200), (0, -100, 200, 140), (0, -205, 280, 180)]  # on the head

    def Page(gender, shirt):
        isGirl = gender == "Girl"
        looks = [
            ("hair", [Hair(n, isGirl) for n in range(4)]),
            ("eyes", map(Eyes, range(4))),
            ("nose", map(Nose, range(2))),
            ("mouth", map(Mouth, range(4))),
        ]
        parts, tiles = [], []
        for slot, (kind, drawings) in enumerate(looks):
            for n, drawing in enumerate(drawings):
                picture = scene.Picture(f"{gender}_{kind}{n}", *slots[slot][2:], drawing)
                x, y = 860 - 236 * n, 380 - 236 * slot
                tiles.append(
                    Spot(
                        f"Tile{len(parts)}",
                        x,
                        y,
                        206,
                        Shape={"colour": "#FFEBD2", "radius": 44, "shadow": 2, "takesTouches": False},
                    )
                )
                parts.append(Part(len(parts), kind, picture, x, y, 186, slot + 1, onSuccess=[BURST, "Pop:Speaker.Play"]))
        bust = (
            Path("M-330 -500Q-300 -330 0 -330Q300 -330 330 -500Z", shirt),
            Box(0, -310, 170, 120, SKIN, 50),
            [Oval(x, -20, 90, 130, SKIN) for x in (-285, 285)],
        )
        head = scene.Picture(
            f"{gender}_head",
            860,
            1000,
            bust,
            Oval(0, 0, 560, 620, SKIN),
            [Disc(x, -120, 90, "#FF6F6140") for x in (-180, 180)],
        )
        worn = [
            Thing(f"Worn{n}", "pictures/star", x, y, (width, height), hidden=True)
            for n, (x, y, width, height) in enumerate(slots)
        ]
        save = Spot(
            "Save",
            510,
            -610,
            (420, 200),
            Shape={"colour": "Leaf", "radius": 100, "lip": 18},
            Button={"click": "me.PlayAudios.SaveProgress"},
            Animator=CALLS,
            WayOn={"on": False, "says": "sounds/voice_green_button", "patience": 10},
        )
        save["children"] = [Thing("Icon", "pictures/icons/check", 0, 8, 130, "Ink")]
        return scene.Page(
            gender,
            Thing("Head", head, *middle, (860, 1000), children=worn),
            *(
                Target(f"Slot{n + 1}", None, middle[0] + x, middle[1] + y, 900, id=n + 1)
                for n, (x, y, _, _) in enumerate(slots)
            ),
            save,
            *tiles,
            Use("Burst"),
            Spot("Pop", 0, 0, Speaker={"sound": "sounds/pop"}),
            *(part for part, _ in parts),
            **Palette(
                parts,
                "about_me_guide",
                AvatarParts=[f"Head/Worn{n}" for n in range(4)],
                ProgressBtn="Save",
                customType=f"ABM_{gender}",
            ),
        )

    def Choice(n, picture):
        look = {
            "Shape": {"colour": "White", "oval": True, "lip": 12},
            "Button": {"click": f"me.AllAboutMeTemplate.LoadPage({n})"},
            "Animator": CALLS | {"on": n == 0},
        }
        return Spot(
            f"{picture.title()}Button",
            -370 - 260 * n,
            -630,
            210,
            children=[Thing("Face", f"pictures/{picture}", 0, 6, 160)],
            **look,
        )

    mirror = Box(-500, 50, 960, 1100, ("#EAF8FF", "#C9ECFF"), 200, stroke="Sun", stroke_width=36)
    members = Paged(task=scene.Says("about_me_guide"), Pages=[Page("Boy", "Sky"), Page("Girl", "#F2648F")], BoyBtn="BoyButton", GirlBtn="GirlButton")
    scene.Publish(
        "AboutMe_1",
        Line("about_me"),
        "mirror",
        {"me.AllAboutMeTemplate": members},
        [Room("mirror", "#E6DEFF", mirror)],
        [Choice(0, "boy"), Choice(1, "girl")],
    )


HAND = "M56 -30V74a13 13 0 0 1 -26 0V92a13 13 0 0 1 -26 0V98a13 13 0 0 1 -26 0V82a13 13 0 0 1 -26 0V14L-70 40a14 14 0 0 1 -24 -14L-58 -40Q-46 -84 -10 -84H14Q56 -84 56 -30Z"
FOOT = "M-48 74H24V22Q112 12 112 -24Q112 -52 84 -52H-24Q-54 -52 -54 -22Z"


def Patient(hand, foot):
    """A boy who lacks one hand, one foot and all of his face."""
    shirt = "M-70 84Q0 40 70 84L130 74Q180 62 236 10L196 -66L150 -40V-270Q0 -300 -150 -270V-40L-196 -66L-236 10Q-180 62 -130 74Z"
    shorts = "M-150 -250H150L168 -440Q168 -456 150 -456H24L6 -330H-6L-24 -456H-150Q-168 -456 -168 -440Z"
    shade = "#F2B577"
    return (
        Oval(0, -640, 620, 70, "Shade"),
        [Stroke(f"M{side * 130} 14Q{side * 262} -26 {side * 322} 62", SKIN, 70) for side in (-1, 1)],
        Group(hand, x=-330, y=160, mirrored=True),
        [Box(-84, -470, 84, 170, SKIN), Box(84, -462, 84, 112, SKIN)],
        Group(foot, x=-104, y=-580, mirrored=True),
        Path(shorts, "SkyDeep"),
        Box(0, 104, 96, 90, shade, 20),
        Path(shirt, "Coral"),
        Star(0, -100, 130, "Sun"),
        [[Disc(side * 170, 306, 84, SKIN), Disc(side * 174, 306, 40, shade)] for side in (-1, 1)],
        Oval(0, 320, 336, 372, SKIN),
        [Disc(x, 238, 62, "#FF6F6138") for x in (-112, 112)],
    )


def BodyParts():
    creases = {"colour": "#EBAA6C", "width": 5}
    hand = Path(HAND, SKIN), Stroke("M30 70V34M4 74V34M-22 74V34", **creases)
    foot = Path(FOOT, SKIN), Stroke("M60 -50q-3 12 2 20M78 -50q-3 12 2 20M94 -48q-3 12 2 18", **creases)
    hair = "M-190 -102Q-206 96 0 94Q206 96 190 -102Q128 0 0 16Q-128 0 -190 -102Z"
    eyes = "M-104 0a38 42 0 1 0 76 0a38 42 0 1 0 -76 0ZM28 0a38 42 0 1 0 76 0a38 42 0 1 0 -76 0Z"
    nose = "M0 37Q-16 36 -19 2Q-46 -8 -35 -25Q0 -38 35 -25Q46 -8 19 2Q16 36 0 37Z"
    mouth = "M-74 22H74Q62 -46 0 -46Q-62 -46 -74 22Z"
    pieces = [  # its outline, where on the body, and how large
        ("hair", Path(hair, HAIRS[1]), hair, (0, 440), (420, 230)),
        ("eyes", Group(Eyes(0), scale=0.6), eyes, (0, 335), (260, 130)),
        ("nose", Group(Nose(0), scale=0.6), nose, (0, 268), (110, 90)),
        ("mouth", Group(Mouth(1), scale=0.6), mouth, (0, 186), (170, 110)),
        ("hand", hand, HAND, (330, 160), (200, 230)),
        ("foot", foot, FOOT, (104, -580), (240, 170)),
    ]
    left = -380
    ruler = Box(-900, 20, 130, 1000, "Sun", 30), [Box(-926 + 12 * (n % 2), -420 + 88 * n, 78 - 24 * (n % 2), 12, "SunDeep", 6) for n in range(11)]
    room = Room(
        "doctor",
        ("#8ED0CB", "#B5E4DC"),
        Band(-560, BOTTOM, "#6FB8AF"),
        Figure("stethoscope", -1350, 100, 360),
        Figure("potted-plant", 1380, -400, 440),
        ruler,
        Box(570, -40, 760, 1100, "#5FAAA2", 80, stroke="White", stroke_width=14),
        [Box(750 - 350 * (n % 2), 310 - 350 * (n // 2), 310, 310, "#FFFFFFA8", 50) for n in range(6)],
        Group(Patient(hand, foot), x=left),
    )
    parts, targets = [], []
    for n, (kind, drawing, outline, (x, y), size) in enumerate(pieces):
        picture = scene.Picture(f"body_{kind}", *size, drawing, pixels=1.5)
        landed = {
            "AllowScalingOnDrag": True,
            "OnDragscale": [max(size) / 260] * 3,
            "onSuccess": [BURST, f"Outline{n}:Hide", "me.BodyParts_Mgr.DragCount", f"me.PlayAudios.PlayVO({n})"],
        }
        parts.append(Part(n, kind, picture, 750 - 350 * (n % 2), 310 - 350 * (n // 2), 260, n + 1, **landed))
        slot = Path(outline, "#FFFFFF80", stroke="White", stroke_width=9, stroke_dasharray="20 15")
        targets += [
            Thing(f"Outline{n}", scene.Picture(f"slot_{kind}", *size, slot), left + x, y, size),
            Target(f"Slot{n + 1}", None, left + x, y, 320, id=n + 1),
        ]
    counter = {"me.BodyParts_Mgr": {"DragPlaces": [f"Slot{n + 1}" for n in range(6)]}}
    page = scene.Page(
        "Body", *targets, *(part for part, _ in parts), Use("Burst"), **Palette(parts, "body_guide"), **counter
    )
    manager = {
        "me.AllAboutMeTemplate": Paged(task=scene.Says("body_guide"), Pages=[page], isBodyParts=True, StartHint="From", EndHint="To"),
        "HintHelper": {},
    }
    scene.Publish(
        "BodyParts_1",
        Line("body_parts"),
        "person-raising-hand",
        manager,
        [room],
        [Spot("From", 750, 310), Spot("To", left, 440)],
    )


def Teeth():
    teeth = [(-425 + 170 * n, y) for y in (-60, -390) for n in range(6)]
    mouth = Box(0, -225, 1140, 540, "#8C2F4B", 200)
    hippo = (
        [[Disc(x, 500, 190, "#A58FE0"), Disc(x, 500, 110, "#F7B6D2")] for x in (-360, 360)],
        Oval(0, 290, 860, 560, "#A58FE0"),
        Box(0, -190, 1360, 820, "#B9A6F0", 340),
    )
    inside = Clipped(mouth, Oval(0, -330, 620, 260, "#F2768F"), [Box(x, y, 158, 210, "White", 46) for x, y in teeth])
    face = scene.Picture(
        "hippo", 1400, 1300, hippo, [Oval(x, 130, 70, 46, "#7A62C0") for x in (-170, 170)], mouth, inside
    )
    germ = scene.Picture(
        "germ",
        120,
        120,
        Star(0, 0, 116, "#9BB83C", 9, 0.72),
        [[Disc(x, 10, 28, "White"), Disc(x, 8, 13, "Ink")] for x in (-18, 18)],
        Stroke("M-14 -22q14 10 28 0", "Ink", 5),
        pixels=1.5,
    )
    bristles = [Box(-50 + 25 * n, 0, 18, 100, "#CDEFFF", 9, stroke="Sky", stroke_width=3) for n in range(5)]
    brush = scene.Picture(
        "brush",
        1120,
        240,
        bristles,
        Path("M-70 -40H130Q200 -40 260 -26H520Q560 -60 520 -100H260Q200 -84 130 -84H-70Z", "Coral"),
    )
    circle = scene.Picture(
        "circle", 200, 200, Stroke("M70 0A70 70 0 1 1 30 -63", "Leaf", 22), Path("M30 0H110L70 -60Z", "Leaf")
    )
    sides = scene.Picture(
        "sides", 200, 200, Stroke("M-60 0H60", "Leaf", 22), [Path(f"M{end} 0L{tip} -42V42Z", "Leaf") for end, tip in ((-94, -44), (94, 44))]
    )
    foam = scene.Picture(
        "foam",
        1200,
        120,
        [
            Disc(x, (x * 7) % 30 - 15, 70 + x % 30, "White", stroke="SkyLight", stroke_width=4)
            for x in range(-520, 521, 65)
        ],
    )

    def Eye(x):
        pupil = Spot(
            "Pupil",
            0,
            0,
            70,
            Shape={"colour": "Ink", "oval": True},
            **{"me.EyeballLook": {"reference": "Brush", "limit": 44}},
        )
        return Spot(f"Eye{x}", x, 0, 170, Shape={"colour": "White", "oval": True}, children=[pupil])

    blink = {"states": [State("Blinking", True, ScaleY=[[0, 1], [2.6, 1], [2.7, 0.1], [2.8, 1]])]}
    spots = [Thing(f"Spot{n}", germ, x, y, 120, **{"me.MoveCurved": {}}) for n, (x, y) in enumerate(teeth)]
    head = Thing(
        "Hippo",
        face,
        -60,
        -60,
        (1400, 1300),
        children=[Spot("Eyes", 0, 350, Animator=blink, children=[Eye(-170), Eye(170)])],
    )
    mouthArea = Spot(
        "Teeth",
        -60,
        -60,
        children=[
            Spot("Area", 0, -225, (1200, 620)),
            Thing("Foam", foam, 0, -490, (1200, 120), hidden=True),
            Spot("Spots", 0, 0, children=spots),
        ],
    )
    members = {
        "target": "Teeth/Area",
        "collider": "Handle/Head",
        "toothManager": "Teeth_1",
        "bubble": "Effects/Bubble",
        "sparkle": "Effects/Sparkle",
        "Fom": "Teeth/Foam",
    }
    events = {
        "click": "me.DragTooth.OnClick",
        "dragBegin": "me.DragTooth.StartDrag",
        "dragEnd": ["me.DragTooth.EndDrag", "me.ToothManager.PlayEyeAnim"],
    }
    handle = Thing(
        "Handle",
        brush,
        0,
        0,
        (1120, 240),
        children=[Spot("Head", 0, 0, 140), Spot("Grip", 230, -40, (720, 280), Shape={"colour": "Clear"})],
    )
    scrub = sounds.Save("Activities/me/made/scrub", lambda: sounds.Rush(0.35, 0.5))
    toothbrush = Spot(
        "Brush",
        420,
        -640,
        PointerEvents=events,
        Speaker={"sound": scrub},
        children=[handle],
        **{"me.DragTooth": members},
    )
    turning = State("Turning", True, Rotation=[[0, 0], [2, -360]], X=[[0, 0]])
    sliding = State("Sliding", True, Rotation=[[0, 0]], X=[[0, 0], [0.3, 26], [0.9, -26], [1.2, 0]])
    moves = {"states": [turning | {"next": [{"to": "Sliding", "when": ["scale"]}]}, sliding | {"next": [{"to": "Turning", "when": ["!scale"]}]}]}
    sign = Spot(
        "Sign",
        -850,
        560,
        260,
        Shape={"colour": "White", "oval": True, "shadow": 2},
        children=[Thing("Stroke", circle, 0, 0, 200, Animator=moves)],
    )
    models = [
        Thing("Bubble", "pictures/bubbles", 0, 0, 170, hidden=True),
        Thing("Sparkle", "pictures/sparkles", 0, 0, 190, hidden=True),
    ]
    members = {
        "spritesGesture": [{"sprite": circle, "gesture": "Circle"}, {"sprite": sides, "gesture": "RightLeft"}],
        "CounterForGesture": 18,
        "reach": 4,
        "cavityImages": "Teeth/Spots/*",
    }
    members |= {
        "mainImageGesture": "Sign/Stroke",
        "toothBrush": "Brush",
        "InitScale": ["Hippo/Eyes", "Sign"],
        "ProgressBar": "Bar/Track/Fill",
    }
    members |= {"task": scene.Says("teeth_1"), "VOs": [scene.Says(f"teeth_{n}") for n in range(3)], "OnAllDone": ["me.ToothManager.AllDone", "Sign:Hide"]}
    bathroom = Room(
        "bathroom",
        "#BDEBFF",
        Band(-600, BOTTOM, "White"),
        Figure("soap", -1350, -500, 300),
        Figure("shower", 1400, 230, 460),
    )
    scene.Publish(
        "Teeth_1",
        Line("teeth"),
        "toothbrush",
        {"me.ToothManager": members, "Speaker": {"sound": "sounds/pop"}},
        [bathroom, head, mouthArea, sign, toothbrush, Spot("Effects", 0, 0, children=models)],
        [Bar()],
    )


AboutMe()
BodyParts()
Teeth()
