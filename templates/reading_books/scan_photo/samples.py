"""What to draw or write on paper, and the desk on which it lies."""
from catalogue import Inputs
from drawing import BOTTOM, TOP, Band, Box, Figure, Polygon, Standing, Stroke
from lists import Line
from page_scenes import Room
from word_bank import Key

Inputs("ScanPhoto", [{"_paragraph": Key(Line(line))} for line in ("draw_home", "write_ba", "colour_sky")])


def Pencil(x, y, turn, colour):
    tip = Polygon([(170, 20), (170, -20), (230, 0)], "#FBE3BC"), Polygon([(208, 8), (208, -8), (230, 0)], colour)
    return Standing(x, y, (460, 40), Box(0, 0, 340, 40, colour, 6), Box(0, 8, 340, 8, "#FFFFFF50"), tip, turn=turn)


def Drawing(x, y, turn, picture):
    return Standing(x, y, (400, 480), Box(6, -10, 380, 460, "Shade", 16), Box(0, 0, 380, 460, "White", 16), Figure(picture, 0, 0, 270), turn=turn)


wood = Band(TOP, BOTTOM, ("#F3CF9C", "#E9B97E")), [Band(y, y - 6, "#A6683C24") for y in range(-520, TOP, 260)]
squares = [Stroke(f"M{x} -410V430", "#FFFFFF38", 3) for x in range(-800, 801, 100)], [Stroke(f"M-860 {y}H860", "#FFFFFF38", 3) for y in range(-390, 420, 100)]
mat = Box(0, 10, 1780, 900, "#6CC3B5", 60), squares
pencils = Pencil(-700, -590, 24, "Coral"), Pencil(-620, -660, 14, "Sky"), Pencil(960, 180, 84, "Grape"), Pencil(-960, 60, 97, "Leaf")
things = Drawing(-1430, 190, 9, "rainbow"), Drawing(1440, -240, -8, "house-with-garden"), Figure("artist-palette", -1330, -440, 380), Figure("scissors", 1400, 300, 260)
Room("Prefabs/Templates/scan_photo/made/desk", wood, mat, pencils, things)
