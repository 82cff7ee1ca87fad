"""A bucket of sand in a sandpit, a jug of water in a garden, and a jar for marbles in a playroom."""
from drawing import BOTTOM, TOP, Across, Band, Box, Cloud, Disc, Figure, Group, Hills, Oval, Path, Stroke
from lists import Line
from page_scenes import Bobs, Loop, Opening, Rect, Scene, Spot, Stars, Thing, Use, Wave, Writing

scene = Scene("empty_full")
FULL, EMPTY = Line("is_full"), Line("is_empty")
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
    members = {"mouthAnim": "Mouth", "dialogueObj": "Bubble", "dialogueText": "Bubble/Words"}
    return Spot(
        "Friend", -700, -60, children=[Use("Mouth", rect=Rect(0, 0, 480)), bubble], **{"empty_full.Speaking": members}
    )


def Goal(name, before, after):
    """Shows without a word what is asked: this one is to become that one, read from the right."""
    arrow = Path("M-60 0L10 60V24H60V-24H10V-60Z", "Leaf")
    signs = Group(*before, x=210, scale=0.36), arrow, Group(*after, x=-210, scale=0.36)
    picture = scene.Picture(f"goal_{name}", 740, 270, Box(0, 0, 724, 254, "White", 70, stroke="MistDeep", stroke_width=10), signs)
    return Thing("Goal", picture, 560, 400, (740, 270))


def Pouring(name, backdrop, goal, vessel, inside, stuff, heap, before=(), **members):
    """Places count from a point above where it is poured."""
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


def Sand():
    pit = scene.Backdrop(
        Band(TOP, BOTTOM, ("#9ADCFF", "#FFF3D6")),
        Cloud(-100, 330),
        Hills([-160, -90, -170, -100, -150], "Hill"),
        Figure("playground-slide", 1350, -60, 560),
        Band(-380, BOTTOM, "#FBEBC0"),
        Band(-340, -400, "Wood"),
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
    garden = scene.Backdrop(
        Band(TOP, BOTTOM, ("#BDEBFF", "#F2FBE4")),
        [Box(x, -190, 110, 460, "White", 50) for x in Across(150)],
        Band(-140, -180, "#E8F3FB"),
        Hills([-380, -350, -400, -360, -390], ("Hill", "HillDeep")),
        [Figure(one, x, -440, 260) for one, x in (("tulip", -1250), ("sunflower", -1500), ("tulip", 1300))],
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


def Marbles():
    room = scene.Backdrop(
        Band(TOP, BOTTOM, "#FFE9D6"),
        [Disc(x, y, 60, "#FFFFFF90") for x in Across(260) for y in (620, 360, 100, -160)],
        Band(-400, BOTTOM, ("#D9A066", "#C58A52")),
        Oval(650, -600, 700, 230, "Grape"),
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
