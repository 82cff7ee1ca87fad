"""An easel in a painter's room, with pots of paint; a colouring book with crayons."""
import drawing
from drawing import BOTTOM, TOP, Band, Box, Bunting, Disc, Figure, Group, Path, Scattered, Star
from line_drawings import DRAWINGS, HEIGHT, WIDTH
from lists import Line
from page_scenes import Scene, Spot, Thing, Writing
from word_bank import BY_NAME

COLOURS = "#F2483F #FF8F2E #FFD43B #A5DB4A #2FAE66 #7FDBF5 #2F80ED #9B6BF2 #FF8FC1 #A6683C #8D97AD #FFFFFF".split()
scene = Scene("coloring")

assert not any(name[-1].isdigit() for name in DRAWINGS), "the name of a drawing may not end in a digit, or two areas to fill could get the same key"
pictures = [scene.Picture(name, WIDTH, HEIGHT, Box(0, 0, WIDTH, HEIGHT, "white"), lines) for name, lines in DRAWINGS.items()]
worksheets = [f"worksheets/coloring_{name.lower()}.pdf" for name in DRAWINGS]
for address, lines in zip(worksheets, DRAWINGS.values()):
    drawing.Draw(address, 842, 595, Group(drawing.Clipped(Box(0, 0, WIDTH, HEIGHT, "white"), lines), scale=0.52), kind="pdf")


def Round(name, icon, x, y, click, colour="White"):
    look = {"Shape": {"colour": colour}, "change": {"Icon": {"Image": {"picture": f"pictures/icons/{icon}"}}}}
    return {"use": "Kit/RoundButton", "name": name, "rect": [x, y, 172, 172], "Button": {"click": click}} | look


def Panel(name, x, y, size, colour, radius=40, **keys):
    return Spot(name, x, y, size, Shape={"colour": colour, "radius": radius, "shadow": 8}, **keys)


def Easel():
    surface, manager = "Paper:flood_fill.ColoringController", "flood_fill.ColoringUI"

    def Pot(n, colour):
        ring = Spot("Ring", 0, 0, 168, hidden=n > 0, Shape={"colour": "Clear", "edge": "Ink", "border": 10, "oval": True})
        paint = {"colour": colour, "oval": True, "edge": "White", "border": 10, "lip": 8}
        click = [f"{surface}.PickColor({colour})", f"{surface}.SetBorder(Pot{n}/Ring)"]
        button = {"Button": {"click": click, "pressed": "Speaker.Play"}, "Speaker": {"sound": "sounds/pop"}}
        return Spot(f"Pot{n}", 880 - 160 * n, -650, 146, Shape=paint, children=[ring], **button)

    splats = [
        scene.Picture(f"splat{tips}", 400, 400, Star(0, 0, 320, "white", tips, 0.6, stroke="white", stroke_width=50))
        for tips in (6, 7, 9)
    ]
    controller = {"PaintColor": COLOURS[0], "currentBorder": "Pot0/Ring", "splateSprites": splats}
    controller |= {"splats": "Splat", "sphashMini": "Drop"}
    stains = [Disc(x, y, 50 + y % 60, COLOURS[x % 9] + "66") for x, y in Scattered(46, 560, -500)]
    room = Band(TOP, BOTTOM, ("#E4F6F1", "#C5EADF")), stains, Bunting(760, COLOURS[:9]), Band(-548, BOTTOM, "#D9A272")
    things = Figure("artist-palette", -1380, -330, 460), Figure("paintbrush", 1380, -340, 420)
    behind = [
        scene.Backdrop(room, things, name="studio"),
        Panel("Frame", 0, 20, (WIDTH + 56, HEIGHT + 56), "#C98F5C", 28),
        Spot("Paper", 0, 20, (WIDTH, HEIGHT), Image={}, Speaker={"sound": "sounds/splash", "volume": 0.5})
        | {"flood_fill.ColoringController": controller},
        Panel("Title", 0, 654, (520, 150), "White", 75, children=[Writing("Word", 0, -8, (460, 150), 88)]),
        *[Pot(n, colour) for n, colour in enumerate(COLOURS)],
        Round("Next", "next", -880, -330, f"{manager}.LoadPicture", "Sun") | {"WayOn": {"on": False, "says": "sounds/voice_this_button", "patience": 10}},
        Round("Previous", "back", 880, -330, f"{manager}.LoadPrePicture", "Sun"),
        Round("Again", "trash", 880, 20, [f"{surface}.ResetProgress", f"{manager}.ReloadPicture"]),
        Round("Surprise", "bulb", 880, 240, f"{surface}.RandomColoring"),
        Round("Save", "camera", -880, 20, f"{surface}.SaveImage"),
        Round("Print", "print", -880, 240, f"{manager}.PrintWorksheet"),
        Thing("Splat", splats[0], 0, 0, 400, hidden=True),
        Spot("Drop", 0, 0, 36, hidden=True, Shape={"oval": True, "takesTouches": False}),
    ]
    members = {"Pictures": pictures, "WorkSheetUrl": worksheets, "currentPicture": "Paper", "HintPos": "Paper", "previous": "Previous", "next": "Next"}
    members |= {"Titles": [BY_NAME[name.lower()].word for name in DRAWINGS], "CurrentTitle": "Title/Word"}
    voice = Spot("Voice", 0, 0, Speaker={"sound": scene.Says("coloring_guide"), "playWhenShown": True, "delay": 1})
    scene.Publish("Coloring_1", Line("coloring"), "artist-palette", {manager: members, "HintHelper": {}}, [*behind, voice])


def Book():
    manager = "coloring_book.ColoringController"
    outline = {"stroke": "#9A9A9A", "stroke_width": 5}
    wax = scene.Picture(
        "crayon", 420, 100, Path("M120 -34L205 -8V8L120 34Z", "white", **outline), Box(-40, 0, 330, 84, "white", 16, **outline),
        [Box(x, 0, 16, 84, "#B4B4B4") for x in (-150, 70)], drawing.Oval(-40, 0, 130, 44, "#B4B4B4"),
    )  # fmt: skip
    crayon = Spot("Crayon", 0, 0, (420, 106), hidden=True, Shape={"colour": "Clear"}, Speaker={"sound": "sounds/pop"})
    crayon |= {"Button": {"pressed": "Speaker.Play"}, "children": [Thing("Wax", wax, 0, 0, (420, 100))]}
    thumbnail = Panel("Thumbnail", 0, 0, 0, "White", hidden=True, Button={}, children=[Thing("Lines", pictures[0], 0, 0, (400, 300))])
    grid = Spot("Grid", 0, 0, (1900, 800), Grid={"cell": [440, 360], "spacing": [36, 50], "align": "Middle", "fromRight": True})
    picker = {"name": "Picker", "rect": {}, "hidden": True, "Shape": {"colour": "#14204AD0"}}
    picker["children"] = [grid, Round("Close", "close", 0, -580, f"{manager}.ClosePagesBrowser")]
    paper = {"name": "Paper", "rect": {}, "Image": {}, "KeepAspect": {}, "flood_fill.PaintUI": {}}
    cloth = Band(TOP, BOTTOM, "#FFE3D6"), [Box(x, 0, 128, 1536, "#FF9F8A40") for x in drawing.Across(256)]
    checks = [Band(y + 64, y - 64, "#FF9F8A40") for y in range(-768, 769, 256)]
    behind = [
        scene.Backdrop(cloth, checks, Figure("teddy-bear", 1420, -380, 480), Figure("scissors", -1450, 380, 340), name="cloth"),
        Spot("Crayons", -802, 0, (420, 1400), Column={"align": "Middle", "spacing": 8}),
        Panel("Sheet", 240, -30, (1500, 1140), "White", 24, children=[Spot("Room", 0, 0, (1460, 1100), children=[paper])]),
        Round("Browse", "picture", 230, 660, f"{manager}.OpenPagesBrowser", "Sun"),
        Round("Surprise", "again", 10, 660, f"{manager}.InitWithRandomColoringPage"),
        Spot("Voice", 0, 0, Speaker={"sound": scene.Says("coloring_guide"), "playWhenShown": True, "delay": 1}),
        crayon,
        thumbnail,
        picker,
    ]
    members = {"ColoringPages": pictures, "ColorPalette": COLOURS, "surface": "Sheet/Room/Paper"}
    members |= {"CrayonsContainerContent": "Crayons", "ColorButtonPrefab": "Crayon", "ColoringPagesPicker": "Picker"}
    members |= {"ColoringPagesPickerContainerContent": "Picker/Grid", "ColoringPageButonPrefab": "Thumbnail"}
    scene.Publish("ColoringBook_1", Line("coloring_book"), "crayon", {manager: members}, behind)


Easel()
Book()
