"""A vegetable garden with pipes, and three missions: paths are laid first, then every piece is turned at random."""
import random

import media
from drawing import BOTTOM, TOP, Across, Band, Box, Cloud, Disc, Draw, Figure, Group, Hills, Oval, Polygon, Scattered, Standing
from page_scenes import Room
from sounds import Glide, Knock, Mix, Notes, Ring, Rush, Save

MADE = "Games/pipes/made"
COLUMNS, ROWS = 8, 6
SIDES = "LTRB"  # clockwise; a piece is named by its open sides
STEPS = {"L": (-1, 0), "T": (0, -1), "R": (1, 0), "B": (0, 1)}
PIECES = ["".join(side for n, side in enumerate(SIDES) if bits >> n & 1) for bits in range(1, 16)]

# ---- pictures ----


def Pipe(piece, rim, inside, shine):
    Arms = lambda *shapes: [Group(shapes, turn=180 - 90 * SIDES.index(side)) for side in piece]
    Layer = lambda width, colour: (Arms(Box(64, 0, 128, width, colour)), Disc(0, 0, width, colour))
    return Layer(108, rim), Layer(80, inside), Layer(20, shine), Arms(Box(119, 0, 22, 132, rim, 8))


catalogue = []
for piece in PIECES:
    Draw(media.Packed(f"{MADE}/dry{piece}.png"), 256, 256, Pipe(piece, "#6B7A99", "#F1F4FA", "#DDE3EE"))
    Draw(media.Packed(f"{MADE}/wet{piece}.png"), 256, 256, Pipe(piece, "#1B6FB8", "#35B2FF", "#A6E1FF"))
    openings = {f"{name}Path": side in piece for side, name in zip(SIDES, ("left", "top", "right", "bottom"))}
    catalogue.append({"identifier": piece, "sprite": f"./dry{piece}", "connectSprite": f"./wet{piece}", "openings": openings})
media.Json(media.Packed(f"{MADE}/Pipes.json"), {"pipes.PipesManager": {"pipes": catalogue}})

spokes = [Group(Box(0, 0, 196, 22, "White"), Disc(108, 0, 36, "White"), Disc(-108, 0, 36, "White"), turn=turn) for turn in (0, 60, 120)]
Draw(media.Packed(f"{MADE}/wheel.png"), 256, 256, spokes, Disc(0, 0, 190, "none", stroke="White", stroke_width=28))

fence = [Polygon([(x - 50, -20), (x - 50, 270), (x, 330), (x + 50, 270), (x + 50, -20)], "Cream") for x in Across(136)]
plants = ["sunflower", "carrot", "tulip", "leafy-green", "tomato", "blossom"]
beds = [
    Standing(x * side, y, (290, 240), Oval(0, -85, 250, 70, "#7A5230"), Figure(plants[(row * 2 + n + side) % 6], 0, 0, 190))
    for side in (-1, 1) for row, y in enumerate((-110, -360, -610)) for n, x in enumerate((1200, 1520))
]
tufts = [Oval(x, y, 60, 16, "#FFFFFF22") for x, y in Scattered(60, -40, BOTTOM)]
clouds = Cloud(-1350, 480, 1.1), Cloud(1400, 440, 0.9), Cloud(100, 560, 0.8)
Room(f"{MADE}/garden", Band(TOP, BOTTOM, ("#6FCBF5", "#FFF6CF")), clouds, Hills([330, 400, 300, 380, 320], "#A5DE8F"),
     Band(210, 170, "#E8D9B5"), fence, Band(30, BOTTOM, ("#7CCB62", "#4FA84F")), tufts, beds, free=860)

Save(f"{MADE}/turn", lambda: Mix(Knock(520, 0.06), (0.05, Knock(700, 0.06))))
Save(f"{MADE}/flow", lambda: Mix(Rush(1.0, 0.3), (0.2, Notes(72, 76, 79, 84))))
Save(f"{MADE}/drop", lambda: Glide(700, 300, 0.3))
Save(f"{MADE}/count", lambda: Ring([(1568, 0.15)], 0.05))

# ---- levels ----


def Named(sides):
    return "".join(side for side in SIDES if side in sides)


def Turned(piece, times):
    return Named([SIDES[(SIDES.index(side) + times) % 4] for side in piece])


def Walk(chance, free, length):
    """A random way, cell by cell, with the sides by which it enters and leaves each cell. None if it runs into a dead
    end."""
    cell = chance.choice(sorted(free))
    way = {cell: ""}
    while len(way) < length:
        ahead = [(side, (cell[0] + x, cell[1] + y)) for side, (x, y) in STEPS.items()]
        ahead = [(side, other) for side, other in ahead if other in free and other not in way]
        if not ahead:
            return None
        side, other = chance.choice(ahead)
        way[cell] += side
        way[cell := other] = Turned(side, 2)
    start = next(iter(way))
    isFar = abs(start[0] - cell[0]) + abs(start[1] - cell[1]) >= (3 if length < 8 else 4)
    return way if isFar else None


def Level(hardness, chance):
    width, height = (4, 2) if hardness < 2 else (6, 4) if hardness < 6 else (COLUMNS, ROWS)
    bed = {(x + (COLUMNS - width) // 2, y + (ROWS - height) // 2) for x in range(width) for y in range(height)}
    count = 1 if hardness < 5 else 2 if hardness < 10 else 3
    ways = [None]
    while not all(ways):
        ways = []
        while len(ways) < count and all(ways):
            ways.append(Walk(chance, bed.difference(*ways), min(4 + 2 * hardness, 22 + hardness // 3) // count + count - 1))
    pieces, solution = {}, {}
    for way in ways:
        for cell, sides in way.items():
            isEnd = len(sides) == 1
            solution[cell] = Named(sides + (chance.choice(SIDES) if not isEnd and chance.random() < hardness / 50 else ""))
            pieces[cell] = Turned(solution[cell], 0 if isEnd else chance.choice((0, 1, 1, 2, 3, 3)))
        second = list(way)[1]  # closed to the source, so that no level begins solved
        while way[second][0] in pieces[second]:
            pieces[second] = Turned(pieces[second], 1)
    for cell in sorted(bed - set(pieces)):
        if chance.random() < (hardness - 2) / 9:
            pieces[cell] = chance.choice(PIECES if hardness > 7 else [piece for piece in PIECES if len(piece) == 2])
    Index = lambda cell: cell[0] + cell[1] * COLUMNS
    cells = [(x, y) for y in range(ROWS) for x in range(COLUMNS)]
    return {
        "cells": [{"pipeIdentifier": pieces.get(cell, "None"), "enableBackground": cell in bed, "solution": solution.get(cell, "")} for cell in cells],
        "paths": [{"sourceIndex": Index(list(way)[0]), "destinationIndex": Index(list(way)[-1])} for way in ways],
    }


for mission, (first, period) in enumerate([(0, 45), (4, 40), (8, 35)], 1):
    levels = [Level(first + number, random.Random(100 * mission + number)) for number in range(12)]
    grid = {"numberOfCols": COLUMNS, "numberOfRows": ROWS, "firstGridCellBackground": "#F3D9A4", "secondGridCellBackground": "#EBC98A"}
    media.Json(media.Packed(f"{MADE}/Mission{mission}.json"), {"pipes.LevelsManager": {**grid, "starsTimePeriod": period, "levels": levels}})
