"""Twelve jigsaws on a green table, four for each way of offering the pieces."""
import media
import scenery
from drawing import BOTTOM, TOP, Across, Band, Box, Figure, Path, Star
from lists import Line
from page_scenes import Scene, Spot, State

scene = Scene("jigsaw")
MADE = "Activities/jigsaw/made"
ONE, COLUMN, AROUND = "ShowOnePieceAtATime", "LeftSliderWithPieces", "AroundPieces"


def Sea():
    waves = "".join(scenery.Stroke(f"M{x} {y}q25 22 50 0q25 22 50 0", "white", 7) for x, y in ((380, 780), (1130, 640)))
    return scenery.Sky("#8AD4FF", "#F0FBFF") + scenery.Box(0, 560, scenery.WIDTH, 400, "#00A6ED") + waves


# Mode, columns, rows, place, and who is there: the hero, a friend, three in the air, three on the ground;
# "-" where the place has something of its own.
PUZZLES = [
    (ONE, 2, 2, scenery.Savanna, "elephant giraffe parrot butterfly - turtle mushroom snail"),
    (ONE, 3, 2, scenery.Farm, "cow rooster - honeybee kite baby-chick carrot sunflower"),
    (ONE, 3, 3, scenery.Garden, "rabbit sunflower butterfly rainbow honeybee lady-beetle carrot snail"),
    (ONE, 3, 3, scenery.Bedroom, "teddy-bear rocket - kite - soccer-ball drum locomotive"),
    (COLUMN, 3, 2, scenery.Lake, "duck flamingo - dove rainbow tropical-fish crab turtle"),
    (COLUMN, 3, 3, scenery.Savanna, "camel goat eagle airplane - lizard cactus hedgehog"),
    (COLUMN, 4, 3, scenery.Farm, "tractor ewe - helicopter balloon watermelon hatching-chick ear-of-corn"),
    (COLUMN, 4, 3, scenery.Jungle, "monkey sloth owl crescent-moon parrot banana snake pineapple"),
    (AROUND, 2, 2, scenery.Parlour, "cat potted-plant - butterfly - yarn mouse glass-of-milk"),
    (AROUND, 3, 2, scenery.Garden, "horse dog rainbow dove butterfly red-apple hedgehog tulip"),
    (AROUND, 3, 3, Sea, "sailboat swan airplane kite dove blowfish octopus crab"),
    (AROUND, 3, 3, scenery.Jungle, "rocket flying-saucer ringed-planet comet - telescope robot gem-stone"),
]
CUT_IN_ADVANCE = {"sailboat"}  # README.md tells how


def Picture(place, names):
    """The picture is drawn so that no piece is only sky or only grass."""
    hero, friend, *others = names
    spots = [(190, 270), (640, 210), (1090, 290), (190, 920), (640, 935), (1090, 920)]
    figures = [scenery.Thing(friend, 230, 690, 380), scenery.Thing(hero, 800, 770, 620)]
    figures += [scenery.Thing(name, x, y, 200) for name, (x, y) in zip(others, spots) if name != "-"]
    media.Svg(media.Packed(f"{MADE}/{hero}.png"), scenery.WIDTH, scenery.HEIGHT, place() + "".join(figures))
    return f"{MADE}/{hero}"


def Joint(name, outline):
    return scene.Picture(f"joint_{name}", 256, 256, Box(0, 0, 256, 256, "#FFFFFF"), Path(outline, "#000000"))


JOINTS = [
    Joint("round", "M128 84C112 36 72 34 44 58C-20 116 -88 74 -88 0C-88 -74 -20 -116 44 -58C72 -34 112 -36 128 -84Z"),
    Joint("wide", "M128 80C116 40 84 36 62 62C10 128 -66 104 -66 0C-66 -104 10 -128 62 -62C84 -36 116 -40 128 -80Z"),
    Joint("dovetail", "M128 44L-40 90V-90L128 -44Z"),
]

TABLE = scene.Backdrop(
    Band(TOP, BOTTOM, ("#3FB6A8", "#23897F")),
    [Star(x, y, 56, "#FFFFFF14") for n, y in enumerate(range(-680, 700, 170)) for x in Across(260, 130 * (n % 2))],
    [
        Figure(*thing, turn=turn)
        for *thing, turn in (
            ("teddy-bear", -1400, 260, 300, 20),
            ("cookie", -1460, -360, 260, 0),
            ("magnifying-glass-tilted-left", 1420, 320, 320, 0),
            ("crayon", 1400, -380, 240, -50),
        )
    ],
)


def Panel(name, x, y, size, colour, **look):
    return Spot(name, x, y, size, Shape={"colour": colour, "radius": 44, "takesTouches": False} | look)


def Button(name, icon, rect, operation):
    return {
        "use": "Kit/RoundButton",
        "name": name,
        "rect": rect,
        "Button": {"click": f"View/Board:jigsaw.PPPuzzleController.{operation}"},
        "change": {"Icon": {"Image": {"picture": f"pictures/icons/{icon}"}}},
    }


def Layout(mode, count):
    """The board's middle and size, the room of a waiting cell, the lowest waiting place, and what else is there."""
    if mode == ONE:
        return (300, -90), (1260, 945), (370, 420), (-690, -90), [Panel("Tray", -690, -90, (590, 700), "#14504A66")]
    if mode == COLUMN:
        tray = Panel("Tray", -690, -100, (480, 960), "#14504A66")
        earlier = Button("Earlier", "up", [-690, 470, 172, 172], "MoveSliderDown")
        later = Button("Later", "down", [-690, -664, 172, 172], "MoveSliderUp")
        return (280, -90), (1296, 972), (260, 185), (-690, -410), [tray, earlier, later]
    heights = {4: (300, -260), 6: (350, -80, -510), 9: (370, 10, -350)}[count]
    places = [(x, y) for x in (-780, 780) for y in heights] + [(x, -560) for x in (-410, 0, 410)][: count // 9 * 3]
    holder = {"name": "PositionHolder", "children": [Spot(f"Place{n}", *place) for n, place in enumerate(places)]}
    return (0, 60 if count == 9 else -20), (1024, 768), (300, 290 if count < 9 else 220), (0, 0), [holder]


def Publish(number, mode, columns, rows, place, names):
    hero = names.split()[0]
    (x, y), (width, height), room, waiting, beside = Layout(mode, columns * rows)
    controller = {
        "PuzzleImage": Picture(place, names.split()),
        "JointMaskImage": JOINTS,
        "PiecesInRow": columns,
        "PiecesInCol": rows,
        "PiecesDisplayMode": mode,
        "waitingScale": min(1, room[0] * columns / width, room[1] * rows / height),
        "CameraAnimator": "View",
        "OnPuzzleComplete": ["Beside:Hide", "Again:Hide"],
    }
    if mode == AROUND:
        controller["PositionHolder"] = "Beside/PositionHolder"
    if hero in CUT_IN_ADVANCE:
        controller |= {"UseFilePath": True, "PMFilePath": f"{hero}.pm"}
    board = {
        "use": "Activities/jigsaw/Board",
        "rect": [x, y, width, height],
        "jigsaw.PPPuzzleController": controller,
        "jigsaw.ObjectsVerticalSlider": {"CurrentPosition": [waiting[0] - x, waiting[1] - y], "spacing": 310},
        "change": {"ActualPuzzle": {"rect": [0, 0, width, height]}},
    }
    frame = Panel("Frame", x, y, (width + 56, height + 56), "Cream", edge="#E0A458", border=22)
    zoom = 1640 / width
    closer = State("Closer", Scale=[[0, 1], [1.5, zoom]], X=[[0, 0], [1.5, -x * zoom]], Y=[[0, 0], [1.5, -y * zoom - 60]])
    view = Spot("View", 0, 0, Animator={"on": False, "states": [closer]}, children=[frame, board])
    again = Button("Again", "again", [0, 636, 172, 172], "Reset")
    things = [TABLE, Spot("Beside", 0, 0, children=beside), again, view]
    guide = {"name": "Guide", "Speaker": {"sound": scene.Says("jigsaw_guide"), "playWhenShown": True, "delay": 0.5}}
    manager = {"jigsaw.JigsawActivity": {}}
    scene.Publish(f"Jigsaw_{number}", Line(f"jigsaw_{hero}"), hero, manager, things, [guide])


for number, puzzle in enumerate(PUZZLES, 1):
    Publish(number, *puzzle)
