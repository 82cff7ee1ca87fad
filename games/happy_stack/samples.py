"""The circus ring, the five shapes and their faces. The tent's cloth is clear: each level has a colour of its own."""
import media
import sounds
from drawing import *

MADE = "Games/happy_stack/made/"
Made = lambda name: media.Packed(f"{MADE}{name}.png")


def Block(name, width, height, light, deep, radius=20):
    Draw(Made(name), width, height, Box(0, 0, width, height, deep, radius), Box(0, 3, width - 14, height - 20, light, radius - 6))


Block("cube", 220, 220, "Sun", "#D18F1F")
Block("rectangle", 440, 120, "Leaf", "#23885A")
Block("sphere", 210, 210, "Sky", "#2A7FB8", 105)
Draw(Made("cylinder"), 180, 300, Box(0, 0, 180, 300, "#5D45B0", 22), Box(0, 3, 166, 280, "#A58CF5", 18), Oval(0, 120, 150, 32, "#CDBDFF"))
Draw(Made("triangle"), 280, 230, Polygon([(-124, -106), (124, -106), (0, 100)], "#FF8A7D", stroke="#C4483D", stroke_width=14))

cheeks = [Oval(x, -14, 26, 16, "#FF5F7E88") for x in (-56, 56)]
Eyes = lambda size, look: [(Disc(x, 18, size, "White"), Disc(x, 18 + look, 20, "Ink")) for x in (-30, 30)]
Draw(Made("happy"), 160, 120, cheeks, Eyes(38, 0), Path("M-24 -12H24A24 26 0 0 0 -24 -12Z", "Ink"), Oval(0, -31, 22, 11, "Coral"))
Draw(Made("amazed"), 160, 120, cheeks, Eyes(48, -9), Oval(0, -28, 26, 34, "Ink"))

Draw(Made("podium"), 100, 140, Box(0, 0, 104, 140, "Cream"), Polygon([(-50, 50), (50, 50), (0, -60)], "Coral"),
     Box(0, 58, 104, 24, "Ink"), Box(0, -62, 104, 16, "Ink"), Star(0, 14, 36, "Sun"), pixels=2)


def Curtain(side):
    cloth = Path("M1130 768Q1180 100 1560 -180Q1420 -400 1400 -620H1800V768Z", ("#E8564C", "#B93A45"))
    folds = [Stroke(f"M{x} 768Q{x + 20} 150 {1480 + x / 12} -180", "#00000018", 22) for x in (1280, 1430, 1580)]
    return Group(cloth, folds, Box(1680, -185, 280, 44, "Sun", 22), mirrored=side < 0)


tent = [
    [Polygon([(x / 3 - 45, 900), (x / 3 + 45, 900), (x + 140, -600), (x - 140, -600)], "#FFFFFF38") for x in range(-4480, 4481, 560)],
    Polygon([(-130, 800), (130, 800), (640, -600), (-640, -600)], ("#FFFFFF20", "#FFFFFF70")),
    Bunting(740, ["Coral", "Sun", "Sky", "Leaf", "Grape"]),
    Band(-470, -580, "#C4483D"), Band(-455, -480, "Sun"), [Star(x, -528, 56, "Cream") for x in Across(220)],
    Band(-580, BOTTOM, ("#F6D9A0", "#E9B96E")),
    Figure("elephant", 835, -470, 270), Figure("drum", -780, -510, 190),
    Curtain(-1), Curtain(1),
]
Draw(Made("tent"), WIDE, HIGH, tent, pixels=0.6)
Draw(Made("circus"), WIDE, HIGH, Band(TOP, BOTTOM, "#FFD9B0"), tent, pixels=0.5)
Draw(Made("dial"), 256, 256, Disc(0, 0, 256, "Leaf"))

sounds.Save(MADE + "clock", lambda: sounds.Mix(*((n / 2, sounds.Knock(900 if n % 2 else 1200)) for n in range(10))))
