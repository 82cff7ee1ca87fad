"""Turns the text grids of layouts/ into scenes. A cell is one unit; the lowest row stands on y = 0."""
import ast
import random
from dataclasses import dataclass

from .kit import LEGEND, SIGNS, Look, Pack, Solid
from .landscapes import LANDS

GROUND, RISING, FALLING = "#", "/", "\\"
DEPTH = 2  # the lowest row goes on below the grid, under the child's thumbs


class Layout:
    def __init__(self, file):
        head, grid = file.read_text().split("\n\n", 1)
        self.name, self.number = file.name, int(file.stem)
        self.rows = grid.rstrip("\n").split("\n")[::-1]
        self.width, self.height = max(map(len, self.rows)), len(self.rows)
        self.signs, said = dict(SIGNS), {}
        for line in head.splitlines():
            if line[1:4] == " = ":
                call = ast.parse(line[4:], mode="eval").body
                self.signs[line[0]] = (LEGEND[call.func.id], {k.arg: ast.literal_eval(k.value) for k in call.keywords})
            else:
                key, value = line.split(": ", 1)
                said[key] = value
        self.land = LANDS[said["land"]]
        self.rules = ast.literal_eval(said.get("rules", "{}"))  # members of LevelMapType
        self.changes = {}  # of Games/adventure/Scene

    def At(self, x, y):
        x, y = min(max(x, 0), self.width - 1), max(y, 0)
        return self.rows[y][x] if y < self.height and x < len(self.rows[y]) else " "

    def Name(self, x, y):
        """The name of the piece that is there; for ground, its sign."""
        sign = self.At(x, y)
        return self.signs[sign][0].__name__ if sign in self.signs else sign

    def Cells(self, sign=None):
        """All cells with this sign, from left to right."""
        return [Cell(self, x, y) for x in range(self.width) for y in range(self.height) if sign in (None, self.At(x, y))]

    def Runs(self, fits):
        """Left end, length and row of each stretch of cells that fit."""
        for y in range(self.height):
            for x in range(self.width):
                if fits(x, y) and (x == 0 or not fits(x - 1, y)):
                    yield x, next(n for n in range(self.width + 1) if x + n == self.width or not fits(x + n, y)), y


@dataclass
class Cell:
    layout: Layout
    x: int
    y: int

    @property
    def land(self):
        return self.layout.land

    @property
    def sign(self):
        return self.layout.At(self.x, self.y)

    def Number(self):
        """Its number among the cells with the same sign, from 0."""
        return self.layout.Cells(self.sign).index(self)

    def Run(self):
        """How many cells with its sign follow in a row from here; 0 if this isn't the first of them."""
        runs = self.layout.Runs(lambda x, y: self.layout.At(x, y) == self.sign)
        return next((length for x, length, y in runs if (x, y) == (self.x, self.y)), 0)

    def To(self, other):
        return [other.x - self.x, other.y - self.y]


def Terrain(layout):
    land, parts = layout.land, []
    IsGround = lambda x, y: layout.At(x, y) == GROUND
    IsOpen = lambda x, y: layout.At(x, y) not in (GROUND, RISING, FALLING)
    for x, length, y in layout.Runs(IsGround):
        high = 1 + (DEPTH + 1 if y == 0 else 0)
        earth = Look(land.earth, length, high, x + length / 2, y + 1 - high / 2, 0, "Ground", repeat=[length / 2, high / 2], offset=[x % 2 / 2, (y + 1 - high) % 2 / 2])
        parts.append({**earth, **Solid(length, high)})
    for x, length, y in layout.Runs(lambda x, y: IsGround(x, y) and IsOpen(x, y + 1)):
        parts.append(Look(land.top, length, 0.8, x + length / 2, y + 0.7, 2, "Top", repeat=[length, 1]))
        parts += [Look(land.rim, 0.5, 0.8, at, y + 0.7, 3, "Rim") for at, beside in ((x + 0.1, x - 1), (x + length - 0.1, x + length)) if IsOpen(beside, y)]
    for x, length, y in layout.Runs(lambda x, y: IsGround(x, y) and IsOpen(x, y - 1)):
        parts.append(Look(land.under, length, 0.3, x + length / 2, y, 1, "Under", repeat=[length, 1]))
    for cell in layout.Cells(GROUND):
        high = 1 + (DEPTH + 1 if cell.y == 0 else 0)
        for side in (side for side in (-1, 1) if IsOpen(cell.x + side, cell.y)):
            parts.append(Look(land.side, 0.3, high, cell.x + 0.5 + side * 0.45, cell.y + 1 - high / 2, 1, "Side", repeat=[1, high]))
    for sign, side in ((RISING, 0.5), (FALLING, -0.5)):
        for cell in layout.Cells(sign):
            slope = Look(land.slope, 1.6, 1.6, cell.x + 0.5, cell.y + 0.5, 3, "Slope", mirrored=side < 0)
            parts.append({**slope, "layer": "Ground", "PolygonCollider": {"points": [[-0.5, -0.5], [0.5, -0.5], [side, 0.5]]}})
    return parts


def Plants(layout):
    """Plants wherever there is room, and the same ones each time."""
    chance, plants = random.Random(layout.number), []
    for cell in layout.Cells(GROUND):
        picture, size = chance.choice(layout.land.plants)
        wide = range(-1, 2) if size > 1.5 else [0]
        hasRoom = all(layout.At(cell.x + dx, cell.y) == GROUND and layout.At(cell.x + dx, cell.y + 1 + dy) == " " for dx in wide for dy in range(int(size) + 1))
        if chance.random() < 0.4 and hasRoom:
            plants.append(Look(picture, size, size, cell.x + 0.5, cell.y + 1 + size * 0.42, -6 if size > 1.5 else -5, "Plant"))
    return plants


def Things(layout):
    things = []
    for cell in layout.Cells():
        if cell.sign in (" ", GROUND, RISING, FALLING):
            continue
        assert cell.sign in layout.signs, f"{layout.name}: {cell.sign} at {cell.x}, {cell.y} isn't in the legend"
        piece, values = layout.signs[cell.sign]
        made = piece(cell, **values) or []
        for thing in made if isinstance(made, list) else [made]:
            x, y = thing.get("place", [0, 0])
            things.append({"name": piece.__name__, **thing, "place": [cell.x + 0.5 + x, cell.y + y]})
    return things


BLOCKS = {GROUND, "Brick", "Crate", "GiftBox", "Spring", "Treasure", "Well"}
FIRM = BLOCKS | {"Ledge"}
FLEETING = {"Bridge", "Crumbling"}
CARRIES = FIRM | FLEETING | {RISING, FALLING}
HURTS = {"Thorns", "KillZone"}


def Signs(layout):
    """Yields a sign for each place from which the hero can't just run on to the right. It names the hand that shows a
    child what to do there. "Right" means that no jump helps, only something that moves, such as a raft. Near ground
    that falls, the hand is "Climb", which is several jumps in a row, because nobody should stop there."""
    Is = lambda x, y, names: layout.Name(x, y) in names
    Stands = lambda x, y: Is(x, y - 1, CARRIES) and not Is(x, y, CARRIES | HURTS)
    for ground in layout.Cells():
        x, y, ahead = ground.x, ground.y + 1, ground.x + 1
        if not Is(x, ground.y, FIRM | FLEETING) or not Stands(x, y) or ahead == layout.width:
            continue
        leaps = "Climb" if any(Is(x + far, ground.y + up, FLEETING) for far in range(6) for up in (-1, 0, 1)) else "Over"
        if Is(ahead, y, BLOCKS):
            isHigh = all(Is(ahead, y + up, BLOCKS) for up in range(4))
            hasPassed = any(Is(x - back, y, {"Spring", "Well"}) for back in range(3))
            yield {"hand": leaps if not isHigh else "Left" if hasPassed else "Climb", "at": [ahead, y]}
            continue
        column = [layout.Name(ahead, low) for low in range(y, -1, -1) if low < y or not Is(ahead, y, {"Ledge"})]
        below = next((name for name in column if name in CARRIES | HURTS), None)
        isSafe = below in CARRIES and not (below in FLEETING and Is(x, ground.y, FIRM))
        isThrown = Is(x, ground.y, {"Spring"})
        if not isSafe or isThrown:
            # The farther a jump goes, the lower it ends.
            hasLand = any(Stands(x + far, high) for far in range(2, 6) for high in range(1, y + min(4, 7 - far)))
            yield {"hand": leaps if hasLand or isThrown else "Right", "at": [x + 0.75, y]}


def Scene(layout):
    things = Things(layout)
    limits = {"limitLeft": 0, "limitRight": layout.width, "limitDown": -DEPTH, "limitUp": max(layout.height + 5, 12)}
    return {
        "use": "Games/adventure/Scene",
        "LevelMapType": layout.rules,
        "WaySigns": {"signs": list(Signs(layout))},
        "change": {"Camera": {"CameraFollow": limits, "children": layout.land.Sky()}, **layout.changes},
        "children": [
            {"name": "Landscape", "children": layout.land.Layers(layout.width) + Plants(layout)},
            {"name": "Terrain", "children": Terrain(layout)},
            {"name": "Things", "children": things},
        ],
    }


def MakeScenes(folder):
    layouts = [Layout(file) for file in sorted(folder.glob("*.txt"))]
    names = [Pack(f"Layout{layout.number}", Scene(layout))["use"] for layout in layouts]
    Pack("Levels", {"AdventureLevelManager": {"levels": names}})
