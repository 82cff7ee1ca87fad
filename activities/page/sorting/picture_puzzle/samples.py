"""Ten pictures on the rug of a playroom, cut into two, four and six pieces."""
from drawing import BOTTOM, TOP, Across, Band, Box, Clipped, Cloud, Disc, Figure, Group, Hills, Path, Scattered, Star
from lists import Line
from page_scenes import BURST, Draggable, FigureOf, Paged, Scene, Spot, Stars, Target, Thing, Use

scene = Scene("picture_puzzle")
WIDTH, HEIGHT, MIDDLE = 840, 780, -70  # of the picture, and its height on the screen
MARGIN = 70  # around a piece, for its knobs

MEADOW = [
    Band(400, -400, ("#8AD4FF", "#F0FBFF")),
    Disc(320, 300, 150, "Sun"),
    Cloud(-270, 290, 0.6),
    Hills([0, 0, -200, -120, -220, 0, 0], "Hill"),
    Figure("tulip", -340, -290, 130),
    Figure("blossom", 340, -310, 110),
]
SEA = [
    Band(400, -400, ("#B5F0FA", "#5CC4EA")),
    Hills([0, 0, -260, -310, -250, 0, 0], "#F8DFA0"),
    Figure("coral", -320, -260, 200),
    Figure("bubbles", 320, 280, 150),
    Figure("spiral-shell", 330, -320, 110),
    Figure("tropical-fish", -320, 290, 130),
]
NIGHT = [
    Band(400, -400, ("#2B3A8C", "#7A5FD6")),
    [Star(x, y, 44, "#FFE27A") for x, y in Scattered(16, 370, -370, 3, -410, 410)],
    Figure("crescent-moon", -310, 280, 160),
    Figure("ringed-planet", 310, -290, 170),
]
PICTURES = [  # columns and rows
    ("lion", MEADOW, 2, 1),
    ("rocket", NIGHT, 2, 1),
    ("turtle", SEA, 2, 2),
    ("house", MEADOW, 2, 2),
    ("owl", NIGHT, 2, 2),
    ("octopus", SEA, 2, 2),
    ("butterfly", MEADOW, 2, 2),
    ("robot", NIGHT, 2, 3),
    ("whale", SEA, 2, 3),
    ("tractor", MEADOW, 2, 3),
]
SCATTER = {1: (-40, -200), 2: (210, -380), 3: (340, -70, -480)}  # heights on either side, by the number of rows


def Playroom():
    return scene.Backdrop(
        Band(TOP, BOTTOM, ("#F6D7B0", "#EDC596")),
        [Band(y, y - 6, "#DDB07C") for y in range(TOP, BOTTOM, -192)],
        [
            Box(x, y - 96, 6, 192, "#DDB07C")
            for row, y in enumerate(range(TOP, BOTTOM, -192))
            for x in Across(700, 260 * (row % 3))
        ],
        Box(0, -95, 2030, 1250, "#E8709C", 160),
        Box(0, -95, 1960, 1180, "#FBB8CE", 125),
        [Star(x + y % 400 // 2, y - 60, 70, "#FDCFDE") for x in range(-850, 800, 200) for y in range(-400, 401, 200)],
        Box(0, -95, 1900, 1120, "none", 95, stroke="White", stroke_width=10, stroke_dasharray="30 26"),
        [
            Figure(*toy, turn=turn)
            for *toy, turn in (
                ("teddy-bear", -1440, 260, 380, 14),
                ("crayon", -1400, -380, 220, 0),
                ("kite", 1470, 300, 340, 0),
                ("soccer-ball", 1400, -400, 240, 0),
            )
        ],
        Box(0, MIDDLE, WIDTH + 60, HEIGHT + 60, "White", 30, stroke="#C98F4E", stroke_width=20),
    )


def Edge(start, end, knob):
    """A piece's edge up to the next corner, with a knob to the left (1), to the right (-1) or without one (0)."""
    (x0, y0), (x1, y1) = start, end
    length = abs(x1 - x0) + abs(y1 - y0)
    dx, dy = (x1 - x0) / length, (y1 - y0) / length

    def At(along, out):
        return f"{(x0 + x1) / 2 + dx * along - dy * out * knob} {(y0 + y1) / 2 + dy * along + dx * out * knob}"

    return (f"L{At(-26, 0)}C{At(-80, 84)} {At(80, 84)} {At(26, 0)}" if knob else "") + f"L{x1} {y1}"


def Outline(column, row, columns, rows):
    """A piece's outline, counter-clockwise from the lower left. Neighbours have opposite knobs."""
    left, right = (WIDTH * ((column + n) / columns - 0.5) for n in (0, 1))
    bottom, top = (HEIGHT * ((row + n) / rows - 0.5) for n in (0, 1))
    way = 1 if (column + row) % 2 else -1
    corners = [(left, bottom), (right, bottom), (right, top), (left, top)]
    knobs = [way * (row > 0), -way * (column < columns - 1), way * (row < rows - 1), -way * (column > 0)]
    edges = "".join(Edge(corners[n], corners[(n + 1) % 4], knobs[n]) for n in range(4))
    return f"M{left} {bottom}{edges}Z", (left + right) / 2, (bottom + top) / 2


def Piece(n, picture, x, y, size):
    """It can be touched once it has flown to its place beside the board."""
    arrived = ["DraggedPiece.SetOrginalPos", "CanvasGroup.SetTakesTouches(true)"]
    keys = {
        "CanvasGroup": {"takesTouches": False},
        "TransformTweener": {"tweeningTime": 0.6, "toTargetEaseCurve": "BackOut", "onTagetTransformReached": arrived},
    }
    return Draggable(
        f"Item{n}", picture, x, y, size, "DraggedPiece", keys, index=n, Target=f"Target{n}", OnAllSuccess=BURST
    )


def Page(word, view, columns, rows):
    whole = [view, FigureOf(word, 0, -10, 640)]
    cuts = [Outline(column, row, columns, rows) for row in range(rows) for column in range(columns)]
    size = (WIDTH // columns + 2 * MARGIN, HEIGHT // rows + 2 * MARGIN)
    targets, pieces = [], []
    for n, (outline, x, y) in enumerate(cuts):
        cut = Group(
            Clipped(Path(outline, "White"), whole), Path(outline, "none", stroke="White", stroke_width=8), x=-x, y=-y
        )
        targets.append(Target(f"Target{n}", None, x, MIDDLE + y, size, id=n, playAudio=True))
        pieces.append(Piece(n, scene.Picture(f"{word}{n}", *size, cut), x, MIDDLE + y, size))
    lines = [Path(outline, "none", stroke="InkFaint", stroke_width=5) for outline, _, _ in cuts]
    board = scene.Picture(f"{word}_board", WIDTH, HEIGHT, Group(whole, opacity=0.25), lines)
    places = [Spot(f"Place{x}_{y}", x, y) for x in (-740, 740) for y in SCATTER[rows]]
    members = {
        "Pieces": [piece["name"] for piece in pieces],
        "PiecesPos": [place["name"] for place in places],
        "OriginalPic": "Whole",
        "isTwoHalves": len(pieces) == 2,
        "correctAnsCount": len(pieces),
    }
    return scene.Page(
        word.title(),
        Thing("Board", board, 0, MIDDLE, (WIDTH, HEIGHT)),
        *targets,
        *places,
        *pieces,
        Thing("Whole", scene.Picture(word, WIDTH, HEIGHT, whole), 0, MIDDLE, (WIDTH, HEIGHT), hidden=True),
        Use("Explosion", "Burst"),
        PuzzlePageTemplate=members,
        Speaker={"sound": scene.Word(word)},
    )


manager = {
    "PuzzleDragTemplate": Paged(
        Pages=[Page(*picture) for picture in PICTURES], DoneSFX="sounds/chime", isLpContent=True, stars="Stars"
    ),
    "Speaker": {"sound": "sounds/cheer"},
    "DragTemplateSoundContainer": {"success": "sounds/pop"},
}
guide = {"name": "Guide", "Speaker": {"sound": scene.Says("picture_puzzle_title"), "playWhenShown": True, "delay": 1}}
scene.Publish(
    "PicturePuzzle_1",
    Line("picture_puzzle_title"),
    "puzzle-piece",
    manager,
    [Playroom(), Use("Bubbles")],
    [guide, Stars(), Use("Pause")],
)
