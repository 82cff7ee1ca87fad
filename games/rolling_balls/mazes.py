#!/usr/bin/env python3
"""Carves the thirty mazes: a tree through all cells, some further gaps, and ways out that don't lie below at the start."""
import json
import random
from pathlib import Path

FOLDER = Path(__file__).parents[2] / "assets/Games/rolling_balls/mazes"
MIDDLE, OUT = "middle", "out"


# Each shape gives its sizes, and its walls as (list, first number, second number, one cell, the other cell).
def Circle(rings, sections):
    Cell = lambda gap, j: MIDDLE if gap < 0 else OUT if gap > rings else (gap, j % sections)
    walls = [("removedCircleSections", i, j, Cell(i - 1, j), Cell(i, j)) for i in range(rings + 2) for j in range(sections)]
    walls += [("removedStraightSections", i, j, Cell(i, j - 1), Cell(i, j)) for i in range(rings + 1) for j in range(sections)]
    isHigh = lambda wall: not 0.25 < (wall[2] + 0.5) / sections < 0.75
    return {"levelType": 0, "numInnerRings": rings, "numStraightWalls": sections}, walls, isHigh


def Square(middle, band):
    count = middle + 2 * band

    def Cell(x, y):
        if not (0 <= x < count and 0 <= y < count):
            return OUT
        return MIDDLE if band <= x < band + middle and band <= y < band + middle else (x, y)

    walls = [("removedVertSections", i, j, Cell(i - 1, j), Cell(i, j)) for i in range(count + 1) for j in range(count)]
    walls += [("removedHorSections", i, j, Cell(i, j - 1), Cell(i, j)) for i in range(count) for j in range(count + 1)]
    return {"levelType": 1, "gridMiddleSize": middle, "gridOuterSize": band}, walls, lambda wall: wall[2] < count / 2


def Triangle(inner, band):
    rows = inner + 3 * band

    def Cell(r, k, down):  # a triangle that points down is right of the upright one with the same numbers
        if r < 0 or k < 0 or k + down >= rows - r:
            return OUT
        return MIDDLE if r >= band and k >= band and k + down < rows - r - band else (r, k, down)

    sides = ("removedLeftWalls", 0, -1), ("removedRightWalls", 0, 0), ("removedBottomWalls", -1, 0)
    walls = [(side, r, r + k, Cell(r, k, 0), Cell(r + up, k + right, 1)) for r in range(rows) for k in range(rows - r) for side, up, right in sides]
    return {"levelType": 2, "innerTriangleSize": inner, "numOuterTriangles": band}, walls, lambda wall: wall[1] >= rows // 2


def Carve(shape, further, exits, chance):
    sizes, walls, isHigh = shape
    chance.shuffle(walls)
    walls.sort(key=lambda wall: MIDDLE in wall and chance.random() < 0.75)  # most of the middle's wall stays
    rooms, gaps, standing = {}, [], []

    def Room(cell):
        return Room(rooms[cell]) if cell in rooms else cell

    for wall in (wall for wall in walls if OUT not in wall):
        one, other = Room(wall[3]), Room(wall[4])
        if one != other:
            rooms[one] = other
            gaps.append(wall)
        elif wall[3] != wall[4]:
            standing.append(wall)
    gaps += standing[:further] + [wall for wall in walls if OUT in wall and isHigh(wall)][:exits]
    lists = sorted({wall[0] for wall in walls})
    return sizes | {name: "_".join(f"{wall[1]}_{wall[2]}" for wall in sorted(gaps, key=str) if wall[0] == name) for name in lists}


# shape, further gaps, ways out
LEVELS = [
    [(Circle(0, 4), 1, 1), (Square(3, 0), 0, 1), (Triangle(3, 0), 0, 1)],
    [(Square(2, 1), 2, 2), (Triangle(4, 0), 0, 1), (Circle(0, 6), 2, 2)],
    [(Triangle(2, 1), 4, 3), (Circle(0, 8), 1, 2), (Square(2, 1), 1, 2)],
    [(Circle(1, 5), 2, 1), (Square(3, 1), 2, 2), (Triangle(2, 1), 3, 2)],
    [(Square(3, 1), 1, 2), (Triangle(2, 1), 3, 2), (Circle(1, 6), 2, 1)],
    [(Triangle(3, 1), 4, 3), (Circle(1, 7), 2, 2), (Square(3, 1), 1, 1)],
    [(Circle(1, 8), 2, 1), (Square(2, 2), 7, 3), (Triangle(2, 1), 2, 2)],
    [(Square(2, 2), 6, 3), (Triangle(3, 1), 3, 2), (Circle(2, 6), 4, 2)],
    [(Triangle(3, 1), 3, 2), (Circle(2, 7), 4, 2), (Square(2, 2), 6, 2)],
    [(Circle(2, 8), 4, 2), (Triangle(3, 1), 2, 2), (Square(2, 2), 5, 2)],
]

for level, mazes in enumerate(LEVELS, 1):
    for number, maze in enumerate(mazes, 1):
        (FOLDER / f"{level}-{number}.txt").write_text(json.dumps(Carve(*maze, random.Random(10 * level + number))) + "\n")
