#!/usr/bin/env python3
"""Writes the level files of assets/Games/sliding_blocks/blockout/. It parks vehicles by chance, finds every position that
they can reach and how many moves each is from the way out, and takes the ones that need as many moves as the lists ask.
A park that is too easy has two of its vehicles changed, again and again."""
import json
import random
from pathlib import Path

# The least moves of each level. A four-year-old begins with set 0, whose first three boards are small. The three
# difficulties use sets 0, 1 and 3.
SETS = {
    0: [2, 3, 4, 4, 5, 6, 7, 9, 11, 14],
    1: [6, 7, 8, 10, 11, 12, 13, 15, 16, 18],
    2: [9, 10, 11, 12, 13, 13, 14, 15, 16, 17],
    3: [12, 13, 14, 15, 15, 16, 17, 17, 18, 19],
    4: [13, 14, 14, 15, 16, 16, 17, 18, 18, 19],
}
MOST_POSITIONS = 1500


class Park:
    """Vehicles in a car park. Each vehicle is a list of masks, one for each of its places; a position says which place
    each vehicle has."""

    def __init__(self, size, count, chance, kept=()):
        """`kept` are vehicles with their places. The red car stands at the exit."""
        self.size, self.row = size, size // 2
        self.vehicles, self.masks, self.start, taken = [], [], (), 0
        more = [((chance.random() < 0.55, chance.choice((2, 2, 2, 3)), chance.randrange(size)), chance.randrange(size - 1)) for _ in range(60)]
        for (upright, length, lane), place in [((False, 2, self.row), size - 2), *kept, *more]:
            cells = [along * size + lane if upright else lane * size + along for along in range(size)]
            masks = [sum(1 << cell for cell in cells[first : first + length]) for first in range(size - length + 1)]
            fits = place < len(masks) and not masks[place] & taken and (not taken or upright or lane != self.row)
            if fits and len(self.start) < count:
                self.vehicles.append((upright, length, lane))
                self.masks.append(masks)
                self.start += (place,)
                taken |= masks[place]

    def Moves(self, position):
        taken = sum(masks[place] for masks, place in zip(self.masks, position))
        for n, (masks, place) in enumerate(zip(self.masks, position)):
            for step in (-1, 1):
                to = place + step
                while 0 <= to < len(masks) and not masks[to] & (taken ^ masks[place]):
                    yield position[:n] + (to,) + position[n + 1 :]
                    to += step

    def Rings(self, first):
        seen, ring = set(first), set(first)
        while ring and len(seen) < MOST_POSITIONS:
            yield ring
            ring = {after for position in ring for after in self.Moves(position)} - seen
            seen |= ring
        if ring:
            raise OverflowError

    def ByMoves(self):
        try:
            return list(self.Rings([one for ring in self.Rings([self.start]) for one in ring if one[0] == self.size - 2]))
        except OverflowError:
            return []

    def Line(self, position, moves):
        blocks = [
            {"x": lane, "y": place, "w": 1, "h": length} if upright else {"x": place, "y": lane, "w": length, "h": 1}
            for (upright, length, lane), place in zip(self.vehicles, position)
        ]
        level = {"b": blocks, "e": {"x": self.size, "y": self.row}, "w": self.size, "h": self.size, "s": moves}
        return json.dumps(level, separators=(",", ":")) + "\n"


def Level(size, moves, chance):
    count = min(moves + size - 4, 12)
    while True:
        best, longest = [], 0
        for _ in range(60):
            park = Park(size, count, chance, chance.sample(best, max(len(best) - 2, 0)))
            rings = park.ByMoves()
            if len(rings) > moves:
                return park.Line(min(rings[moves]), moves)
            if rings and len(rings) >= longest:
                best, longest = list(zip(park.vehicles, chance.choice(sorted(rings[0]))))[1:], len(rings)


for number, wanted in SETS.items():
    chance = random.Random(number)
    lines = [Level(5 if number == 0 and n < 3 else 6, moves, chance) for n, moves in enumerate(wanted)]
    (Path(__file__).parents[2] / f"assets/Games/sliding_blocks/blockout/{number}.txt").write_text("".join(lines))
