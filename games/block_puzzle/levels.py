"""Grows connected shapes over a grid until it is covered: a level is its own solution."""
import math
import random

# For the ten levels of the three packs: how many shapes, and about how many cells each has.
PACKS = [
    [(2, 2), (2, 3), (3, 2.4), (3, 3), (3, 3.4), (3, 4), (4, 3), (4, 3.4), (4, 3.7), (4, 4)],
    [(4, 4), (4, 4.5), (5, 3.6), (5, 4), (5, 4.4), (5, 4.8), (6, 3.8), (6, 4), (6, 4.4), (6, 4.8)],
    [(6, 4.6), (7, 4), (7, 4.3), (7, 4.6), (8, 4), (8, 4.2), (8, 4.5), (9, 4), (9, 4.3), (9, 4.6)],
]
TYPES = {"square": "0,False", "triangle": "1,False", "standing": "2,False", "lying": "2,True"}


def Middle(form, x, y):
    if form == "triangle":
        return x * 0.866, y * 1.5 + (0.25 if (x + y) % 2 == 0 else -0.25)
    return {"square": (x, y), "standing": (x + y % 2 / 2, y * 0.866), "lying": (x * 0.866, y + x % 2 / 2)}[form]


def Cut(chance, form, cells, count):
    """Returns {cell: shape}, or nothing if a cell is left over or the shapes differ too much in size."""
    beside = {cell: [other for other in cells if abs(math.dist(Middle(form, *cell), Middle(form, *other)) - 1) < 0.01] for cell in cells}
    for _ in range(200):
        shapes = [[cell] for cell in chance.sample(cells, count)]
        owner = {shape[0]: n for n, shape in enumerate(shapes)}
        while growing := [(n, free) for n, shape in enumerate(shapes) if (free := [c for cell in shape for c in beside[cell] if c not in owner])]:
            n, free = min(growing, key=lambda one: len(shapes[one[0]]) + 1.5 * chance.random())
            shapes[n].append(chance.choice(free))
            owner[shapes[n][-1]] = n
        sizes = sorted(map(len, shapes))
        if len(owner) == len(cells) and sizes[0] >= 2 and sizes[-1] - sizes[0] <= 3:
            return owner


def Level(form, pack, index):
    """The text of the level's file, without its timestamp."""
    count, each = PACKS[pack][index]
    chance, owner = random.Random(f"{form} {pack} {index}"), None
    while not owner:
        centre, wide = Middle(form, 10, 10), chance.uniform(0.85, 1.3)
        centre = centre[0] + chance.choice((0, 0.5)), centre[1] + chance.choice((0, 0.5))
        Far = lambda x, y: (abs(x - centre[0]) / wide) ** 3 + abs(y - centre[1]) ** 3
        cells = sorted(((x, y) for y in range(21) for x in range(21)), key=lambda cell: Far(*Middle(form, *cell)))
        cells = cells[: round(count * each) + pack]
        blocks = chance.sample(cells[: len(cells) // 2], pack if index % 2 else 0)
        owner = Cut(chance, form, [cell for cell in cells if cell not in blocks], count)
    values = {cell: 1 for cell in blocks} | {cell: n + 2 for cell, n in owner.items()}
    # Starts at an even column and row, so that no cell changes its form or its neighbours.
    columns, rows = (range(min(line) // 2 * 2, max(line) + 1) for line in zip(*values))
    return ",".join(map(str, [TYPES[form], len(rows), len(columns), *(values.get((x, y), 0) for y in rows for x in columns)]))
