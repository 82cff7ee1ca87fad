#!/usr/bin/env python3
"""Writes assets/Games/dot_connect/levels/: three packs of levels that have exactly one solution each."""
import json
import random
from collections import Counter
from pathlib import Path

OPEN, BLOCK, HOLE = range(3)
SIDES = (3, 4, 4, 4, 5, 5, 5, 6, 6, 6, 7), (3, 4, 4) + (5,) * 8 + (6,) * 7 + (7,) * 3, (5,) * 5 + (6,) * 11 + (7,) * 15
FOLDER = Path(__file__).parents[2] / "assets/Games/dot_connect/levels"


def Around(cell):
    row, col = cell
    return (row - 1, col), (row, col + 1), (row + 1, col), (row, col - 1)


def Cover(cells, count, chance):
    """Covers all cells with paths, none of which touches itself: random paths are joined, or take a cell from each
    other's end."""
    paths = [[cell] for cell in cells]
    for _ in range(6000):
        if len(paths) == count and min(map(len, paths)) >= 3:
            return paths
        path = chance.choice(paths)
        path.reverse()
        cell = chance.choice(Around(path[-1]))
        other = next((other for other in paths if other is not path and cell in (other[0], other[-1])), None)
        if not other:
            continue
        if other[0] != cell:
            other.reverse()
        for taken in (len(other), 1):
            longer = path + other[:taken]
            touches = sum(near in longer for cell in longer for near in Around(cell))
            if touches == 2 * (len(longer) - 1) and (taken < len(other) or len(paths) > count):
                path[:], other[:] = longer, other[taken:]
                break
        paths = [path for path in paths if path]


def Solutions(cells, paths, side):
    """Counts the solutions cell by cell. The key is what crosses the border of the finished part: 0 nothing, above 0
    a colour, below 0 the two ends of a piece that has no colour yet."""
    dots = {path[end]: colour for colour, path in enumerate(paths, 1) for end in (0, -1)}
    ways = Counter({(0,) * (side + 1): 1})
    for row, col in cells:
        exits = [at for at, cell in ((col, (row + 1, col)), (side, (row, col + 1))) if cell in cells]
        before, ways = ways, Counter()
        for border, count in before.items():
            coming = [end for end in (border[col], border[side], dots.get((row, col))) if end]
            rest = [0 if at in (col, side) else end for at, end in enumerate(border)]
            after = []
            if len(coming) == 1:
                after = [rest[:at] + coming + rest[at + 1 :] for at in exits]
            elif not coming and len(exits) == 2:
                after = [[-99 if at in exits else end for at, end in enumerate(rest)]]
            elif len(coming) == 2:
                low, high = sorted(coming)
                if (low == high) == (low > 0):
                    after = [[high if end == low else end for end in rest]]
            for border in after:
                ways[tuple(-1 - border.index(end) if end < 0 else end for end in border)] += count
    return sum(ways.values())


def Level(side, number, chance):
    while True:
        grid = [[OPEN] * side for _ in range(side)]
        if number % 4 == 3:
            for row, col in chance.sample([(0, 0), (0, -1), (-1, 0), (-1, -1)], 2):
                grid[row][col] = HOLE
        if number % 3 == 2:
            grid[chance.randrange(1, side - 1)][chance.randrange(1, side - 1)] = BLOCK
        cells = [(row, col) for row in range(side) for col in range(side) if grid[row][col] == OPEN]
        paths = Cover(cells, side - (number % 3 == 2 and side < 6) + (side == 7 and number % 2), chance)
        if paths and Solutions(cells, paths, side) == 1:
            return grid, paths


def First(side):
    """Straight lines; the helping hand draws the one in the middle."""
    return [[OPEN] * side] * side, [[(row, col) for col in range(side)] for row in range(side)]


FOLDER.mkdir(exist_ok=True)
for pack, sides in enumerate(SIDES):
    for number, side in enumerate(sides):
        grid, paths = Level(side, number, random.Random(100 * pack + number)) if number else First(side)
        lines = [[n for cell in path for n in cell] for path in paths]
        level = {"rows": len(grid), "cols": len(grid), "cells": grid, "line_coords": lines}
        (FOLDER / f"{pack}_{number}.txt").write_text(f"L{pack}_{number}\n{json.dumps(level, separators=(',', ':'))}\n")
