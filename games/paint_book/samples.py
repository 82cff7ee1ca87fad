"""The book's menu and its easel, in a painter's garden."""
import media
from drawing import BOTTOM, TOP, Across, Band, Cloud, Disc, Figure, Hills
from line_drawings import DRAWINGS
from page_scenes import Room, Spot, Thing

MADE, MANAGER = "Games/paint_book/made", "paint_book.GameManager"
COLOURS = "#F2483F #FF8F2E #FFD43B #A5DB4A #2FAE66 #7FDBF5 #2F80ED #9B6BF2 #FF8FC1 #A6683C".split()
PAGES = {name: f"Activities/coloring/made/{name}" for name in DRAWINGS}


def Card(name, x, y, size, *children, **keys):
    return Spot(name, x, y, size, Shape={"colour": "White", "radius": 36, "shadow": 8}, children=list(children), **keys)


def PageButton(n, name):
    star = Thing("Star", "pictures/star", 170, 140, 150, hidden=True)
    return Card(name, 720 - 480 * (n % 4), 220 - 460 * (n // 4), (440, 380), Thing("Lines", PAGES[name], 0, 0, (410, 310)), star, Button={})


def Swatch(n, colour):
    look = {"tint": colour, "oval": True, "lip": 10}
    return Spot(f"Color_{n}", 855 - 190 * n, -650, 170, Shape=look, Button={"click": f"{MANAGER}.PickColor(Easel/Color_{n})"})


def Closer(name, icon, x, isDone, colour):
    button = {"click": f"{MANAGER}.ClosePaintBook({str(isDone).lower()})", "usable": not isDone}
    change = {"Icon": {"Image": {"picture": f"pictures/icons/{icon}"}}}
    return {"use": "Kit/RoundButton", "name": name, "rect": [x, -300, 210, 210], "Shape": {"colour": colour, "radius": 105}, "Button": button, "change": change}


rainbow = [Disc(0, -600, 3000 - 200 * n, "none", stroke=colour + "90", stroke_width=100) for n, colour in enumerate(COLOURS[:8])]
flowers = [Figure(("tulip", "sunflower", "hibiscus")[n % 3], x, (-500, -660, -570)[n % 3], 150) for n, x in enumerate(Across(190)) if abs(x) > 1100]
garden = Band(TOP, BOTTOM, ("#BFE8FF", "#FFF6DA")), rainbow, Cloud(-1350, 380, 1.3), Cloud(1400, 250), Hills([-380, -480, -420, -500, -380], "#B5E3A0"), flowers
Room(f"{MADE}/garden", *garden)

paper = Spot("Paper", 0, 0, (1320, 990), Image={}, PointerEvents={"down": "Easel/Help:Hide"})
easel = [
    Card("Sheet", 0, 0, (1360, 1030), paper | {"flood_fill.PaintUI": {"PaintColor": COLOURS[0], "touched": f"{MANAGER}.CountStroke"}}),
    *[Swatch(n, colour) for n, colour in enumerate(COLOURS)],
    Spot("Brush", 855, -650, children=[Thing("Picture", "pictures/paintbrush", 60, 60, 170)]),
    Closer("Done", "check", -850, True, "Leaf"),
    Closer("Shut", "book", 850, False, "White"),
    {"use": "Games/Kit/Hands/Tap", "name": "Help", "ShowsHow": {"kind": "TapsThings"}, "rect": [-400, 40, 0, 0]},  # on no line of any page
]
members = {"UICanvas": "Menu", "easel": "Easel", "brush": "Easel/Brush", "help": "Easel/Help", "paper": "Easel/Sheet/Paper", "DoneBtn": "Easel/Done"}
members |= {"paintSfx": "sounds/pop", "pages": [{"name": name, "drawing": drawing, "button": f"Menu/{name}"} for name, drawing in PAGES.items()]}
children = [
    {"use": f"{MADE}/garden"},
    Spot("Menu", 0, -40, children=[PageButton(n, name) | ({"WayOn": {}} if n == 0 else {}) for n, name in enumerate(PAGES)]),
    Spot("Easel", 0, 0, hidden=True, children=easel),
]
media.Json(media.Packed(f"{MADE}/Book.json"), {"Canvas": {}, MANAGER: members, "children": children})
