"""Pairs to join, and the pictures of the mazes."""
import media
from catalogue import ACTIVITIES, PICTURE, TEXT, Inputs, Instruct, Shelve
from check import Different, Expect
from lists import PAIRS, Line, Sign
from word_bank import Key, Word

COLUMNS, MAZE, ROWS = 0, 1, 2


def MatchingOptions():
    def Pair(first, firstKind, second, secondKind):
        return {first: firstKind, second: secondKind}

    opposites = [pair for pair in PAIRS if pair.kind == "opposite"]
    friends = [("bee", "honey"), ("cow", "milk"), ("hen", "egg"), ("key", "lock")]
    letters = [("ba", "duck"), ("mim", "banana"), ("shin", "sun")]
    return [
        {
            "_matchingGameType": COLUMNS,
            "_matchingInputs": [Pair(Key(Sign(letter)), TEXT, Word(name), PICTURE) for letter, name in letters],
        },
        {
            "_matchingGameType": MAZE,
            "_matchingInputs": [Pair(Word(a), PICTURE, Word(b), PICTURE) for a, b in friends[:3]],
        },
        {"_matchingGameType": ROWS, "_matchingInputs": [Pair(Word(a), PICTURE, Word(b), PICTURE) for a, b in friends]},
        {
            "_matchingGameType": COLUMNS,
            "_matchingInputs": [Pair(Key(p.first), TEXT, Key(p.second), TEXT) for p in opposites[:4]],
        },
        {"_matchingGameType": MAZE, "_matchingInputs": [Pair(Word(friends[3][1]), PICTURE, Word(friends[3][0]), PICTURE)]},
        {
            "_matchingGameType": MAZE,
            "_matchingInputs": [Pair(Word(name), PICTURE, Key(Sign(letter)), TEXT) for letter, name in letters[:2]],
        },
    ]


def Check(name, record):
    for pair in record["_matchingInputs"]:
        Expect(len(pair) == 2, name, "a pair needs two different members")
    Different(name, [member for pair in record["_matchingInputs"] for member in pair])


contents = Inputs("MatchingOptions", MatchingOptions(), Check)
Instruct(contents[3], 0, Line("match_opposites"))
Shelve(ACTIVITIES, contents[1:])

# ---- the mazes' pictures ----

MADE = "Prefabs/Templates/matching/made"
ENDS = {"L": "-10 80", "R": "170 80", "T": "80 -10", "B": "80 170", "D": "80 170"}


def Drawn(name, size, body):
    media.Svg(media.Packed(f"{MADE}/{name}.png"), size, size, body)
    return f"{MADE}/{name}"


def Package(name, ground, rim, way, frame, decorations):
    """Decorations by footprint: small, wide, tall, large."""

    def Tile(sides):
        steps = " ".join(f"M80 80 L{ENDS[side]}" for side in sides)
        layers = [
            f'<path d="{steps}" stroke="{colour}" stroke-width="{width}" stroke-linecap="round"/>'
            for colour, width in ((rim, 148), (way, 120))
        ]
        return Drawn(f"{name}_{sides}", 160, "".join(layers))

    card = f'<rect x="12" y="12" width="376" height="376" rx="96" fill="white" stroke="{frame}" stroke-width="22"/>'
    footprints = ("oneByOneDecor", "oneByTwoDecor", "twoByOneDecor", "twoByTwoDecor")
    return {
        "ground": ground,
        "startSprite": Tile("L"),
        "endSprite": Tile("R"),
        **{f"connector{sides}": Tile(sides) for sides in "LR TD LT LTR LTB LB RB RT RTB LBR LTRB".split()},
        "starterObject": [Drawn(f"{name}_frame", 400, card)] * 3,  # all alike, or they would tell the answer
        "paintColors": ["#E8503F", "#755FC0", "#1F7FC4"],
        **{key: [f"pictures/{each}" for each in names.split()] for key, names in zip(footprints, decorations)},
    }


GARDEN = ("tulip blossom butterfly", "snail turtle", "sunflower tulip", "deciduous-tree evergreen-tree")
DESERT = ("rock lizard", "camel rock", "cactus palm-tree", "palm-tree tent")
SEA = ("spiral-shell crab tropical-fish", "fish dolphin", "coral squid", "sailboat spouting-whale")
packages = [
    Package("garden", "#7FD08F", "#C99A5B", "#FFEFC9", "#35A571", GARDEN),
    Package("desert", "#C8703A", "#96502A", "#FFF3D0", "#D1803A", DESERT),
    Package("sea", "#1F62AD", "#D9B46F", "#FFF3D0", "#3E97C9", SEA),
]
media.Json(media.Packed(f"{MADE}/Packages.json"), {"matching.TilePackageProvider": {"packages": packages}})
Drawn("arrow", 96, '<path d="M80 48H18M44 20L16 48L44 76" fill="none" stroke="white" stroke-width="16" stroke-linecap="round"/>')
