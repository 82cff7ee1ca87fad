"""The two scenes of the letter kit. Their camera shows 100 screen units for each of the world."""
from drawing import BOTTOM, HIGH, TOP, WIDE, Band, Box, Figure, Group, Hills, Silhouette
from page_scenes import Scene, Spot, Thing
from strokes import STROKES, Fitted, Thick
from tracing_scenes import INKS, Around, Board, Ink

scene = Scene("letter_kit")


def Button(name, message, size, colour, sign, **keys):
    def Face(state, sunk):
        face = Box(0, 7 - sunk, size, size - 14, colour, 48), Group(sign, y=7 - sunk)
        return scene.Picture(f"{name}_{state}", size, size, Box(0, -7, size, size - 14, "#23305C50", 48), face)

    normal = Face("up", 0)
    button = {"normalIcon": normal, "hoverIcon": Face("down", 12), "message": message, "clickReleaseSFx": "sounds/tap"}
    look = {"Sprite": {"picture": normal}, "BoxCollider": {"size": [size / 100, size / 100]}}
    return {"name": name, "tag": "UIButton", "order": 1, "tracing.Button_Tracing": button} | look | keys


def Tool(name, message, icon, x, y):
    """Its place is given in fractions of the screen."""
    button = Button(name, message, 176, "White", Silhouette("Ink", Figure(f"icons/{icon}", 0, 0, 108)))
    return button | {"tracing.Responsive": {"xposfrac": x, "yposfrac": y, "doScale": False}}


def Letter(index, written):
    sign = Thick(Fitted(written, 130, 130, 1.7), "white", 16)
    place = [7.8 - 2.6 * (index % 7), 3.2 - 2.6 * (index // 7)]
    return Button(f"Letter-{index}", "LoadLetter", 220, INKS[index % 8], sign, place=place)


def Room(name, *children):
    camera = {"name": "Camera", "tag": "MainCamera", "place": [0, 0, -10], "Camera": {"size": 7.68}, "tracing.InputsHandler": {}}
    scene.Packed(name, {"children": [camera, {"name": "Wall", "Sprite": {"picture": WALL, "size": [WIDE / 100, HIGH / 100]}}, *children]})


WALL = scene.Picture("wall", WIDE, HIGH, Band(TOP, BOTTOM, ("#E4DBFF", "#FFF3D6")), Hills([-560, -640, -540, -620], "#C9B8F7"), pixels=0.5)
Room("Menu", Tool("Music", "ToggleMusic", "music", 0.07, 0.9), *(Letter(*each) for each in enumerate(STROKES.values())))

letters = [{"use": f"Activities/tracing/made/letter_{name}", "name": name, "hidden": True, "tracing.TracingLetters_Tutorial": {"HandTut": []}} for name in STROKES]
handler = {
    "letters": [f"Items/{name}" for name in STROKES], "strokeTemplate": Ink(76), "LineRenderers_Parent": "Strokes", "hand": "Hand",
    "menu": "Menu", "winDialog": "WinDialog", "positiveSound": "sounds/right", "cheeringSound": "sounds/cheer",
}  # fmt: skip
hand = Spot("Hand", 0, 0, 170, hidden=True, children=[Thing("Crayon", "pictures/crayon", 160, 75, 170)])
praise = {"use": "Kit/Card", "name": "Praise", "hidden": True, "rect": [0, 0, 700, 700], "Button": {"click": "tracing.WritingHandler.CloseWinDialog"},
          "children": [Thing("Star", "pictures/star", 0, 0, 480)]}  # fmt: skip
fading = {
    "states": [{"name": name, "tracks": [{"of": "Praise", "changes": "Shown", "curve": [[0, shown]]}]} for shown, name in enumerate(["Out", "In"])],
    "anyState": [{"to": "In", "when": ["isFadingIn"]}, {"to": "Out", "when": ["!isFadingIn"]}],
}
win = Spot("WinDialog", 0, 0, children=[praise], Animator=fading)
board = [Board(0, 0, 1480, 1260), Around(), Spot("Items", 0, 0, children=letters), Spot("Strokes", 0, 0), hand, win]
tools = [
    Tool("Back", "LoadAlphabetMenu", "back", 0.935, 0.9),
    Tool("Previous", "LoadThePreviousLetter", "skip_next", 0.935, 0.5),
    Tool("Next", "LoadTheNextLetter", "skip_back", 0.065, 0.5),
    Tool("Erase", "EraseLetter", "eraser", 0.065, 0.9),  # the corner below belongs to the help button
]
Room("Writing", {"name": "Menu", "children": tools}, {"name": "Letters", "Canvas": {}, "tracing.WritingHandler": handler, "children": board})
