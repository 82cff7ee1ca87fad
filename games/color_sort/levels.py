#!/usr/bin/env python3
"""Writes assets/Games/color_sort/Levels.json. For each level it takes the one of some random mixtures that needs the
most pours."""
import json
import random
from collections import deque
from itertools import permutations, takewhile
from pathlib import Path

ROOM = 4
SIZES = [(2, 2), (3, 2), (4, 2), (5, 2), (6, 2), (7, 2)]  # juices and empty glasses, after the first level
FIRST = ((0, 0, 0, 1), (1, 1, 1), (0,))


def Pours(tubes):
    for a, b in permutations(range(len(tubes)), 2):
        source, target = tubes[a], tubes[b]
        run = len(list(takewhile(lambda juice: juice == source[-1], reversed(source))))
        if 0 < run < ROOM and (not target or target[-1] == source[-1] and len(target) + run <= ROOM):
            after = list(tubes)
            after[a], after[b] = source[:-run], target + source[-run:]
            yield [a, b], tuple(after)


def Solution(tubes):
    seen, waiting = set(), deque([(tubes, [])])
    while waiting:
        tubes, way = waiting.popleft()
        if all(not tube or tube == tube[:1] * ROOM for tube in tubes):
            return way
        for pour, after in Pours(tubes):
            if (alike := tuple(sorted(after))) not in seen:
                seen.add(alike)
                waiting.append((after, way + [pour]))
    return []


def Mixed(juices, empty, chance):
    units = chance.sample(list(range(juices)) * ROOM, juices * ROOM)
    return tuple(tuple(units[n : n + ROOM]) for n in range(0, len(units), ROOM)) + ((),) * empty


chance = random.Random(4)
levels = [(FIRST, Solution(FIRST))]
for size in SIZES:
    tried = [(tubes, Solution(tubes)) for tubes in (Mixed(*size, chance) for _ in range(3))]
    levels.append(max(tried, key=lambda level: len(level[1])))
lines = ",\n".join("    " + json.dumps({"tubes": tubes, "solution": way}, separators=(",", ":")) for tubes, way in levels)
file = Path(__file__).parents[2] / "assets/Games/color_sort/Levels.json"
file.write_text('{\n  "//": "Written by levels.py.",\n  "color_sort.LevelHandler": { "Levels": [\n' + lines + " ] }\n}\n")
