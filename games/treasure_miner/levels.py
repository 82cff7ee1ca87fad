#!/usr/bin/env python3
"""Writes assets/Games/treasure_miner/Levels.json: a winding way from right to left, with pieces around it that mislead."""
import json
import random
from pathlib import Path

STEPS = [(-1, 0), (0, -1), (1, 0), (0, 1)]  # up, left, down, right
SIGNS = {"|": {0, 2}, "-": {1, 3}, "J": {0, 1}, "7": {1, 2}, "F": {2, 3}, "L": {3, 0}}
# rows, columns, length of the way, share of the other cells that hold a piece
SIZES = [(2, 2, 3, 0), (2, 3, 4, 0), (3, 3, 5, 0), (3, 3, 7, 0), (3, 4, 8, 0.3), (3, 4, 8, 0.8), (4, 4, 10, 0.5), (4, 5, 11, 0.6), (4, 5, 13, 0.8),
         (4, 6, 14, 0.8), (5, 5, 15, 0.8), (5, 6, 16, 0.8), (5, 6, 18, 0.9), (5, 7, 19, 0.9), (5, 7, 21, 1), (5, 7, 23, 1)]  # fmt: skip
PACKS = {"EasyLevels": 0, "MedLevels": 3, "HardLevels": 6}  # the size that each begins with
FIRST = {"laid": ["$-|-M"], "solved": ["$---M"]}  # the helping hand taps the middle


def Way(rows, columns, length, chance):
    """A random way, with the entrance before it and the gold behind it."""
    while True:
        row = chance.randrange(rows)
        way = [(row, columns + 1), (row, columns)]
        while len(way) <= length:
            around = [(way[-1][0] + down, way[-1][1] + across) for down, across in STEPS]
            free = [cell for cell in around if cell not in way and 0 <= cell[0] < rows and 1 <= cell[1] <= columns]
            if not free:
                break
            way.append(chance.choice(free))
        if len(way) > length and way[-1][1] == 1 and len({row for row, _ in way}) == rows:
            return way + [(way[-1][0], 0)]


def IsSolved(grid, entrance):
    (row, column), side = entrance, 1
    while True:
        row, column = row + STEPS[side][0], column + STEPS[side][1]
        sign = grid[row][column] if 0 <= row < len(grid) else "."
        if (side + 2) % 4 not in SIGNS.get(sign, ()):
            return sign == "$"
        (side,) = SIGNS[sign] - {(side + 2) % 4}


def Level(rows, columns, length, filled, chance):
    way = Way(rows, columns, length, chance)
    Filler = lambda: chance.choice(list(SIGNS)) if chance.random() < filled else "."
    solved = [["."] + [Filler() for _ in range(columns)] + ["."] for _ in range(rows)]
    for before, (row, column), after in zip(way, way[1:], way[2:]):
        sides = {STEPS.index((near[0] - row, near[1] - column)) for near in (before, after)}
        solved[row][column] = next(sign for sign in SIGNS if SIGNS[sign] == sides)
    solved[way[0][0]][-1], solved[way[-1][0]][0] = "M", "$"
    Turned = lambda sign: chance.choice("|-" if sign in "|-" else "J7FL") if sign in SIGNS else sign
    laid = solved
    while IsSolved(laid, way[0]):
        laid = [list(map(Turned, row)) for row in solved]
    shown = [[sign if (row, column) in way else "." for column, sign in enumerate(signs)] for row, signs in enumerate(solved)]
    return {"laid": list(map("".join, laid)), "solved": list(map("".join, shown))}


packs = []
for name, first in PACKS.items():
    levels = [Level(*SIZES[first + n - (first == 0)], random.Random(100 * first + n)) if n else FIRST for n in range(10)]
    packs.append(f'  "{name}": [\n' + ",\n".join("    " + json.dumps(level) for level in levels) + " ]")
text = '{ "//": "Written by games/treasure_miner/levels.py.", "treasure_miner.Levels": {\n' + ",\n".join(packs) + " } }\n"
(Path(__file__).parents[2] / "assets/Games/treasure_miner/Levels.json").write_text(text)
