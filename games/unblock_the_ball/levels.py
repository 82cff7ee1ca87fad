"""Writes Levels.json; run it by hand. It lays a way first. For a sliding level, a breadth-first search then finds a
board that is the wanted number of moves away from the solved one. For a turning level, tiles of the way are turned."""
import json
import random
from pathlib import Path

STEPS = [(1, 0), (0, -1), (-1, 0), (0, 1)]
ENDS = {"Start": [0], "Goal": [0], "Straight": [0, 2], "Bend": [0, 1], "Solid": []}

# columns, rows, cells of the way, how many of them are screwed down, empty cells, moves
SLIDING = [
    (3, 3, 5, 2, 3, 1), (3, 3, 5, 1, 3, 2), (3, 3, 5, 0, 2, 2), (3, 3, 6, 1, 2, 3), (4, 3, 6, 1, 4, 3),
    (4, 3, 7, 2, 3, 4), (4, 3, 7, 1, 3, 4), (4, 4, 7, 2, 5, 5), (4, 4, 8, 2, 4, 5), (4, 4, 8, 2, 4, 6),
    (4, 4, 7, 1, 3, 6), (4, 4, 8, 2, 3, 7), (4, 4, 8, 1, 3, 7), (4, 4, 9, 2, 3, 8), (4, 4, 9, 2, 3, 9),
    (4, 4, 9, 1, 3, 9), (4, 4, 10, 2, 2, 10), (4, 4, 10, 2, 2, 11), (4, 4, 9, 1, 2, 12), (4, 4, 10, 1, 2, 14),
]
# columns, rows, cells of the way, how many of them are turned wrongly
TURNING = [(3, 3, 5, 1), (3, 3, 5, 2), (3, 3, 7, 3), (4, 3, 7, 4), (4, 3, 8, 5), (4, 4, 9, 6), (4, 4, 10, 7), (4, 4, 12, 9), (5, 4, 14, 11), (5, 4, 16, 14)]


def Beside(cell, side):
    return cell[0] + STEPS[side % 4][0], cell[1] + STEPS[side % 4][1]


def Ends(cell, tile):
    return {Beside(cell, side + tile[1]) for side in ENDS[tile[0]]}


def IsSolved(board, start):
    """Whether the way from the start is whole. A board is {cell: (type, turns, fixed, star)}."""
    before, (cell,) = start, Ends(start, board[start])
    while cell in board and before in (ends := Ends(cell, board[cell])):
        if len(ends) == 1:
            return True
        before, (cell,) = cell, ends - {before}
    return False


def LayWay(chance, cells, length):
    way = []
    while len(way) < length:
        free = [cell for side in range(4) if (cell := Beside(way[-1], side)) in cells and cell not in way] if way else cells
        way = way + [chance.choice(free)] if free else []
    stars, board = chance.sample(way[1:-1], 3), {}
    for n, cell in enumerate(way):
        types = ["Start"] if n == 0 else ["Goal"] if n == length - 1 else ["Straight", "Bend"]
        neighbours = set(way[max(n - 1, 0) : n + 2]) - {cell}
        fit = next((kind, turns) for kind in types for turns in range(4) if Ends(cell, (kind, turns)) == neighbours)
        board[cell] = (*fit, len(neighbours) == 1, cell in stars)
    return way, board


def Scramble(chance, board, cells, start, depth):
    """Finds a board so many slides away, and the way back. None if there is no such board."""
    seen, layer = {frozenset(board.items())}, [(board, [])]
    for _ in range(depth):
        further = []
        for state, back in layer:
            for hole in (cell for cell in cells if cell not in state):
                for source in (Beside(hole, side) for side in range(4)):
                    if source in state and not state[source][2]:
                        moved = {hole if cell == source else cell: tile for cell, tile in state.items()}
                        if (key := frozenset(moved.items())) not in seen and not IsSolved(moved, start):
                            seen.add(key)
                            further.append((moved, [(hole, source)] + back))
        layer = further
    Misplaced = lambda found: sum(found[0].get(cell) != tile for cell, tile in board.items() if tile[0] != "Solid")
    chance.shuffle(layer)
    return max(layer, key=Misplaced, default=None)


def Sliding(chance, columns, rows, length, screwed, holes, depth):
    cells = [(x, y) for y in range(rows) for x in range(columns)]
    while True:
        way, board = LayWay(chance, cells, length)
        for cell in chance.sample(way[1:-1], screwed):
            board[cell] = (*board[cell][:2], True, board[cell][3])
        for cell in chance.sample([cell for cell in cells if cell not in way], len(cells) - length - holes):
            board[cell] = ("Solid", 0, False, False)
        found = Scramble(chance, board, cells, way[0], depth)
        # Start and goal lie well apart, so that no short cut passes the stars by.
        if found and abs(way[0][0] - way[-1][0]) + abs(way[0][1] - way[-1][1]) > 2:
            return Written(columns, rows, *found, way, board, False)


def Turning(chance, columns, rows, length, wrong):
    cells = [(x, y) for y in range(rows) for x in range(columns)]
    while True:
        way, solved = LayWay(chance, cells, length)
        Filler = lambda: (chance.choice(["Straight", "Bend"]), chance.randrange(4), False, False) if wrong > 3 else ("Solid", 0, True, False)
        board, taps, early = {cell: solved.get(cell) or Filler() for cell in cells}, [], False
        for cell in chance.sample(way[1:-1], wrong):
            for _ in range(chance.randint(1, 3) if board[cell][0] == "Bend" and wrong > 1 else 1):
                board[cell] = (board[cell][0], (board[cell][1] + 1) % 4, *board[cell][2:])
                taps.insert(0, (cell, cell))
                early |= IsSolved(board, way[0])
        if not early:
            return Written(columns, rows, board, taps, way, solved, True)


def Written(columns, rows, board, moves, way, solved, turning):
    Cell = lambda cell: {"column": cell[0], "row": cell[1]}
    Laid = lambda cell, tile: {"type": tile[0], "cell": Cell(cell), "turns": tile[1]}
    Flags = lambda tile: {"fixed": tile[2] or turning, "rotatable": turning and not tile[2], "star": tile[3]}
    return {
        "columns": columns,
        "rows": rows,
        "tiles": [Laid(cell, tile) | {flag: True for flag, on in Flags(tile).items() if on} for cell, tile in board.items()],
        "way": [Laid(cell, solved[cell]) for cell in way],
        "solution": [{"from": Cell(source), "to": Cell(target)} for source, target in moves],
    }


if __name__ == "__main__":
    levels = [Sliding(random.Random(n), *row) for n, row in enumerate(SLIDING)]
    levels += [Turning(random.Random(n), *row) for n, row in enumerate(TURNING)]
    lines = ",\n    ".join(json.dumps(level, separators=(",", ":")) for level in levels)
    file = Path(__file__).parents[2] / "assets/Games/unblock_the_ball/Levels.json"
    file.write_text(f'{{\n  "//": "Written by levels.py.",\n  "Levels": {{ "StandardLevelsP1": [\n    {lines} ] }}\n}}\n')
