"""A bucket of sand in a sandpit, a jug of water in a garden, and a jar for marbles in a playroom."""
from drawing import BOTTOM, TOP, Across, Band, Box, Clipped, Cloud, Disc, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Standing, Stroke, Tree
from lists import Line
from page_scenes import Bobs, Loop, Opening, Rect, Scene, Spot, Stars, Thing, Use, Wave, Writing

scene = Scene("empty_full")
FULL, EMPTY = Line("is_full"), Line("is_empty")
DAY = "#7CCBFA", "#EAF8FF"
SAND, WATER = ("#F6D98E", "#E5B95C"), ("#7FD4FF", "#3AA5EC")
ARROW = scene.Picture(
    "arrow", 200, 240, Path("M0 110L90 10H36V-110H-36V10H-90Z", "Leaf", stroke="White", stroke_width=12)
)


def Pulsing(to):
    return {
        "empty_full.TweenEffect2D": {
            "to": [to, to],
            "time": 0.6,
            "speed": -1,
            "pingPong": True,
            "loopCount": -1,
            "x": True,
            "y": True,
        }
    }


def Friend():
    bubble = Spot(
        "Bubble", 0, 420, (560, 260), hidden=True, Shape={"colour": "White", "radius": 110, "square": 1, "shadow": 2}
    )
    bubble["children"] = [Writing("Words", 0, -10, (500, 260), 140)]
    shade = Spot("Shade", 0, -236, (440, 60), Shape={"colour": "Shade", "oval": True, "takesTouches": False})
    members = {"mouthAnim": "Mouth", "dialogueObj": "Bubble", "dialogueText": "Bubble/Words"}
    return Spot(
        "Friend", -700, -330, children=[shade, Use("Mouth", rect=Rect(0, 0, 480)), bubble], **{"empty_full.Speaking": members}
    )


def Goal(name, before, after):
    """Shows the task without words: `before` is to become `after`, read from the right."""
    arrow = Path("M-60 0L10 60V24H60V-24H10V-60Z", "Leaf")
    signs = Group(*before, x=210, scale=0.36), arrow, Group(*after, x=-210, scale=0.36)
    picture = scene.Picture(f"goal_{name}", 740, 270, Box(0, 0, 724, 254, "White", 70, stroke="MistDeep", stroke_width=10), signs)
    return Thing("Goal", picture, 560, 400, (740, 270))


def Pouring(name, backdrop, goal, vessel, inside, stuff, heap, before=(), **members):
    """All places are relative to a point above the spot where the vessel is emptied."""
    stream = Spot(
        "Stream", -255, -140, (70, 500), hidden=True, Shape={"colour": stuff[0], "lower": stuff[1], "radius": 35}
    )
    stream["Animation"] = Loop(ScaleX=Wave(0.8, 1.15, 0.2))
    poured = Thing("Poured", heap, 0, 0, 0, scale=[1, 0, 1])
    poured["rect"] = {"at": [-255, -540], "size": [560, 260], "pivot": [0.5, 0]}
    members |= {
                "thresholdY": 120,
        "maxRotZ": 105,
        "rotSpeed": 70,
        "returnTime": 0.8,
        "speaker": "Friend",
    }
    members |= {
        "movMinLimit": [-100, -300],
        "movMaxLimit": [400, 300],
        "outsideContent": "Poured",
        "bucketContent": "Inside",
    }
    members |= {"pourAnim": "Stream", "dialogueTexts": [FULL, EMPTY], "tutorial": "Arrow"}
    parts = [Thing("Inside", inside, 0, 0, 560), Thing("Outside", vessel, 0, 0, 560)]
    container = Spot(
        "Container",
        330,
        -300,
        560,
        Shape={"colour": "Clear"},
        children=parts,
        **Pulsing(1.05),
        **{"empty_full.DragObject": members},
    )
    arrow = Thing("Arrow", ARROW, -137, 104, (200, 240), hidden=True, **Pulsing(1.15))
    return scene.Page(
        name, backdrop, goal, Friend(), Spot("Scene", 300, -60, children=[stream, poured, *before, arrow, container])
    )


def Morning():
    return Band(TOP, BOTTOM, DAY), Disc(-800, 560, 190, "Sun"), Cloud(-460, 440, 0.8), Cloud(1380, 400)


def Castle():
    sand, wet = "#EFC97C", "#D9AC58"

    def Tower(x, width, high, door):
        battlements = [Box(x + n * width / 2.6, high + 12, width / 4, 34, sand, 5) for n in (-1, 0, 1)]
        gate = Path(f"M{x - door} {0.4 * high}v{door}a{door} {door} 0 0 0 {2 * door} 0v{-door}Z", wet)
        return Box(x, high / 2, width, high, sand, 8), battlements, gate

    flag = Stroke("M-110 170v90", "Wood", 8), Polygon([(-106, 262), (-106, 206), (-40, 234)], "Coral")
    return Oval(0, 6, 420, 60, wet), Tower(0, 180, 120, 28), Tower(-110, 90, 150, 14), Tower(110, 90, 150, 14), flag


def Sand():
    trees = (-1500, -90, 2.2), (-980, -80, 2.1), (-520, -60, 1.5), (60, -50, 1.2), (960, -90, 2), (1250, -80, 1.5)
    pit = scene.Backdrop(
        Morning(),
        Hills([40, 130, 30, 150, 20, 110, 60], "#B5E8BE"),
        Hills([-60, -20, -80, 0, -70, -30], "Hill"),
        [Tree(*tree) for tree in trees],
        Band(-110, -240, "HillDeep"),
        Figure("playground-slide", -290, 0, 520),
        Band(-230, BOTTOM, ("#FBE7B4", "#F2D28C")),
        Band(-230, -300, "#C98A54"),
        Band(-230, -246, "#DDA26C"),
        [Box(x, -266, 10, 70, "Wood") for x in Across(500, 250)],
        [Oval(x, y, 60, 14, "#E5C27A") for x, y in Scattered(26, -340, -760, 3)],
        Standing(-1330, -430, (440, 540), Group(Castle(), y=-130)),
        name="sandpit",
    )
    wall = "M-200 130H200L150 -240H-150Z"
    empty = [
        Stroke("M-200 130Q0 -90 200 130", "Ink", 12),
        Path(wall, "#FF6F6188", stroke="CoralDeep", stroke_width=16),
        Box(0, 130, 450, 44, "Coral", 22),
    ]
    sand = [Path(wall, SAND), Path("M-195 140Q0 330 195 140Z", SAND[0])]
    bucket, inside = scene.Picture("bucket", 560, 560, empty), scene.Picture("sand", 560, 560, sand)
    goal = Goal("sand", [sand, empty], [empty])
    heap = scene.Picture("heap", 560, 260, Path("M-275 -128Q-110 -70 -40 100Q0 140 40 100Q110 -70 275 -128Z", SAND))
    return Pouring("Sand", pit, goal, bucket, inside, SAND, heap, followTouch=True, finalPos=[-180, 330])


def Water():
    trees = (-1450, 60, 2.1), (-1000, 40, 2.4), (-420, 40, 1.8), (150, 40, 1.5), (1000, 40, 2.3), (1600, 40, 2)
    beds = {"tulip": (-1640, -1280, -420, 1240, 1600), "sunflower": (-1460, -310, 960, 1420)}
    garden = scene.Backdrop(
        Morning(),
        Hills([150, 230, 120, 240, 150, 210], "#B5E8BE"),
        [Tree(*tree) for tree in trees],
        [Band(y, y - 40, "#DCE9F3") for y in (-90, -250)],
        [Path(f"M{x - 50} -370V10Q{x - 50} 60 {x} 74Q{x + 50} 60 {x + 50} 10V-370Z", "White") for x in Across(150)],
        Hills([-330, -300, -340, -300, -330], ("Hill", "HillDeep")),
        [Figure(flower, x, -300, 170) for flower, places in beds.items() for x in places],
        Oval(45, -602, 440, 60, "Shade"),
        name="garden",
    )
    wall = "M-215 220H150V-190Q150 -240 100 -240H-100Q-150 -240 -150 -190V130Z"
    empty = [
        Stroke("M150 140Q290 120 240 -30Q220 -90 150 -110", "SkyDeep", 30),
        Path(wall, "#FFFFFF50", stroke="SkyDeep", stroke_width=16),
    ]
    water = Path("M-190 185H150V-190Q150 -240 100 -240H-100Q-150 -240 -150 -190V130Z", WATER)
    jug, inside = scene.Picture("jug", 560, 560, empty), scene.Picture("water", 560, 560, water)
    goal = Goal("water", [water, empty], [empty])
    tilted = scene.Picture("water_tilted", 560, 560, Path("M-215 220H-70L-130 -230Q-150 -220 -150 -190V130Z", WATER))
    basin = "M-270 125H270Q250 -125 140 -125H-140Q-250 -125 -270 125Z"
    heap = scene.Picture("pool", 560, 260, Path("M-262 80H262Q240 -125 140 -125H-140Q-240 -125 -262 80Z", WATER))
    bowl = Thing(
        "Bowl",
        scene.Picture("bowl", 580, 280, Path(basin, "#FFFFFF50", stroke="Grape", stroke_width=14)),
        -255,
        -410,
        (580, 280),
    )
    return Pouring("Water", garden, goal, jug, inside, WATER, heap, [bowl], followTouch=True, finalPos=[-100, 370], waterTiltImage=tilted)


def Shelf(x, y, *toys):
    board = Box(0, -10, 460, 34, "#C98A54", 12), [Box(side * 165, -50, 26, 60, "Wood", 8) for side in (-1, 1)]
    return Standing(x, y, (480, 320), board, [Figure(toy, 150 * (n - 1), 78, 150) for n, toy in enumerate(toys)])


def Marbles():
    pane = Box(0, 0, 360, 410, DAY)
    view = Clipped(pane, pane, Disc(-80, 110, 90, "Sun"), Oval(80, -220, 420, 200, "Hill"))
    window = Box(0, 0, 420, 470, "White", 40), view, Box(0, 0, 20, 410, "White"), Box(0, 0, 360, 20, "White"), Box(0, -244, 480, 36, "#F3DCC5", 14)
    room = scene.Backdrop(
        Band(TOP, BOTTOM, "#FFE3CC"),
        [Disc(x, y, 46, "#FFFFFF80") for row, y in enumerate((620, 460, 300, 140, -20)) for x in Across(260, 130 * (row % 2))],
        Band(-150, -330, "#FFF4E6"),
        [Band(y, y - 26, "#F3C9A4") for y in (-140, -310)],
        Band(-330, BOTTOM, ("#E0A972", "#C98F58")),
        [Stroke(f"M{x} -340L{1.5 * x} {BOTTOM}", "#C48A52", 6) for x in Across(240)],
        Group(window, x=-250, y=290),
        Shelf(-770, 190, "rocket", "soccer-ball", "train"),
        Shelf(1400, 190, "castle", "kite", "puzzle-piece"),
        Oval(300, -600, 1500, 280, "Grape"),
        Oval(300, -600, 1370, 236, "#B3A0F2"),
        Figure("teddy-bear", -1350, -330, 420),
        name="playroom",
    )
    empty = Path("M-190 250V-210Q-190 -260 -140 -260H140Q190 -260 190 -210V250", "#FFFFFF55", stroke="SkyDeep", stroke_width=18)
    glass = scene.Picture("jar", 440, 560, empty)
    colours = ["Coral", "Sky", "Leaf", "Sun", "#F2648F"]
    heap = [Disc(x, y, 176, colour) for (x, y), colour in zip([(-92, -165), (92, -165), (0, -10), (-92, 145), (92, 145)], colours)]
    walls = [{"size": [60, 560], "at": [x, 0]} for x in (-212, 212)] + [{"size": [480, 120], "at": [0, -312]}]

    def Marble(n, colour):
        picture = scene.Picture(
            f"marble{n}",
            180,
            180,
            Disc(0, 0, 176, colour),
            Stroke("M-70 -30Q-10 -50 0 0T70 30", "#FFFFFF90", 20),
            Disc(-34, 44, 30, "White"),
        )
        members = {"followTouch": True, "returnTime": 0.35, "thresholdX": [-170, 170], "thresholdY": 20}
        falls = {"Body": {"on": False}, "CircleCollider": {"on": False, "radius": 86, "bounce": 0.3}}
        place = (440 + 210 * (n % 3) + 105 * (n // 3), -620 + 190 * (n // 3))
        return Spot(
            f"Marble{n}",
            *place,
            180,
            Image={"picture": picture},
            **falls,
            **{"empty_full.DragMarbles": members, "empty_full.MarbleCollision": {}},
        )

    members = {
        "arrow": "Arrow",
        "tweenObject": "Jar",
        "speaker": "Friend",
        "textsToDisplay": [EMPTY, FULL],
        "numOfGoals": 5,
    }
    touch = {
        "Image": {"picture": glass},
        "PointerEvents": {"down": "empty_full.HandleDraggedObjects.OnTweenObjTouched"},
    }
    return scene.Page(
        "Marbles",
        room,
        Goal("marbles", [empty], [heap, empty]),
        Friend(),
        Spot("Jar", 0, -340, (440, 560), **touch, **Pulsing(1.06)),
        Spot("Walls", 0, -340, BoxCollider=walls),
        Thing("Arrow", ARROW, 0, 180, (200, 240), rotation=180, hidden=True, Animation=Bobs(180, 50, 1)),
        *(Marble(n, colour) for n, colour in enumerate(colours)),
        HintHelper={},
        **{"empty_full.HandleDraggedObjects": members},
    )


clips = [{"name": "Full", "clip": scene.Says("is_full")}, {"name": "Empty", "clip": scene.Says("is_empty")}]
members = {"levelsPrefabs": [Sand(), Water(), Marbles()], "stage": "Pages", "stars": "Stars", "audiClips": clips}
members |= {"sand": "sounds/whoosh", "water": "sounds/splash", "marble": "sounds/ding"}
scene.Publish(
    "EmptyFull_1",
    Line("empty_full"),
    "bucket",
    {"empty_full.EmptyGameManager": members, "PhysicsWorld": {"typicalSize": 170, "gravity": [0, -3000]}},
    [],
    [Stars(), Opening(scene.Says("empty_full"))],
)
