"""A child's drawing on squared paper, ten levels of wooden blocks on it, and the shop's shelves."""
import math

import media
from drawing import BOTTOM, HIGH, TOP, WIDE, Across, Band, Box, Clipped, Cloud, Disc, Draw, Figure, Group, Hills, Path, Standing, Stroke
from page_scenes import Room

HERE = "Games/shoot_theball"
MADE = f"{HERE}/made"
FLOOR = -3.4


def Save(name, value):
    media.Json(media.Packed(f"{MADE}/{name}.json"), value)


# ---- pieces of levels ----


def Solid(points, colour, edge):
    return {"name": "Block", "order": 2, "Polygon": {"points": points, "colour": colour, "edge": edge, "border": 0.07},
            "PolygonCollider": {"points": points, "friction": 0.9}}


def Block(*points):
    return Solid(points, "#F5B971", "#B9773A")


def Ground(left, right, top=FLOOR):
    return Solid([(left, -6), (right, -6), (right, top), (left, top)], "#7BD88F", "LeafDeep")


def Post(x, top, width=0.9, bottom=FLOOR):
    return Block((x - width / 2, bottom), (x + width / 2, bottom), (x + width / 2, top), (x - width / 2, top))


def Plank(x1, y1, x2, y2):
    return Block((x1, y1), (x1, y1 - 0.35), (x2, y2 - 0.35), (x2, y2))


def Peg(x, y):
    return {"use": f"{HERE}/Peg", "place": (x, y)}


def Seesaw(x, y, half):
    plank = Solid([(-half, -0.12), (half, -0.12), (half, 0.12), (-half, 0.12)], "#FF9C8F", "CoralDeep")
    hinge = {"Body": {"mass": 2}, "HingeJoint": {"limited": True, "from": -18, "until": 18}}
    return plank | hinge | {"place": (x, y), "children": [{"name": "Pin", "order": 3, "Sprite": {"picture": f"{MADE}/peg", "size": (0.4, 0.4)}}]}


# ball, goal, pieces, walkthrough
LEVELS = [
    # Any stroke lets the ball fall.
    ((-4, 2), (4.6, FLOOR), [Ground(-13, 13), Block((-5.4, FLOOR), (1, FLOOR), (-5.4, -0.4))], [(-5.1, 0.2), (-2.6, -1)]),
    # A slide from the post.
    ((-3, 2.2), (4.6, FLOOR), [Ground(-13, 13), Post(-4.4, -0.6)], [(-4.9, 0.2), (0.4, -3.1)]),
    # A bridge.
    ((-5, 2), (4.8, -2.4), [Block((-6, -6), (-1.4, -6), (-1.4, -1.7), (-2.4, -1.7), (-2.4, -1.3), (-6, 0.4)), Ground(1.4, 13, -2.4)], [(-2.2, -1.4), (2.3, -2.1)]),
    # A slide on two pegs, to the left.
    ((3.4, 2.4), (-4.6, FLOOR), [Ground(-13, -0.5), Peg(3.6, 0), Peg(0.2, -1.2)], [(4.1, -0.1), (4.1, 0.7), (-0.8, -1.0)]),
    # A push from above.
    ((-0.8, 0.42), (4.6, FLOOR), [Ground(-13, 13), Block((-4, FLOOR), (2.5, FLOOR), (-0.6, 0), (-4, 0))], [(-2.2, 0.9), (-0.9, 2.8)]),
    # A weight tips the seesaw.
    ((-0.5, 0.2), (4.8, FLOOR), [Ground(-1, 13), Seesaw(-0.2, -0.4, 2.8)], [(1, 0.1), (2.6, 0.1)]),
    # A wall, or the ball flies past the goal.
    ((-5.2, 2.6), (0.7, FLOOR), [Ground(-1.2, 3.6), Block((-5.8, -6), (-1.2, -6), (-1.2, 0), (-2, -0.1), (-5.8, 1.9))],
     [(1.7, 0.6), (1.7, -3.1), (3.5, -3.1)]),
    # A roof over the wrong way down.
    ((-1.4, 2.6), (5, FLOOR), [Ground(1.5, 13), Block((-2.6, -1.8), (3, FLOOR), (0, -0.6)), Post(-3.4, 0.6, 0.9, -6)], [(-3.8, 1.2), (0.5, -0.35)]),
    # Down one way and back the other.
    ((-4.6, 2.7), (-4.6, FLOOR), [Ground(-13, 0.5), Plank(-5.4, 1.9, 0.6, 0.9), Post(4.6, -0.6, 0.9, -6)], [(5, 0.2), (-0.4, -3.1)]),
    # A long run over two gaps.
    ((-5.2, 2.7), (5.2, -2.8), [Post(-5.4, 0.6, 1.2, -6), Post(-0.8, -1.5, 0.8, -6), Ground(3, 13, -2.8)], [(-5.9, 1.25), (-1, -1.1), (3.7, -2.5)]),
]


def Level(number, ball, goal, pieces, walkthrough):
    length = sum(map(math.dist, walkthrough, walkthrough[1:]))
    return {"use": f"{HERE}/Level", "name": f"Level{number}", "hidden": True,
            "shoot_theball.Pencil": {"maxInkCapacity": max(24, round(length / 0.22))},
            "change": {"Ball": {"place": ball}, "Goal": {"place": (goal[0], goal[1] + 0.65)},
                       "Walkthrough": {"Line": {"points": [(x, y, 0) for x, y in walkthrough]}},
                       "Hud/Finger": {"hidden": number > 1},
                       "Hud/Hint": {"shoot_theball.HintNode": {"cost": 0 if number < 3 else 10}},
                       "Pieces": {"children": [piece | {"name": f"Piece{n}"} for n, piece in enumerate(pieces)]}}}


Save("Levels", {"children": [Level(number, *level) for number, level in enumerate(LEVELS, 1)]})
Save("Tiles", {"children": [{"use": f"{HERE}/Tile", "name": f"Tile{number}"} for number in range(1, len(LEVELS) + 1)]})

# ---- looks ----

INKS = ["#3E63DD", "#F2483F", "#22A866", "#8F5BE8", "#FF8A1E", "#F05FB0"]
for number, colour in enumerate(INKS):
    Save(f"Ink{number}", {"Material": {"colour": colour}})
    drop = Path("M0 92C30 40 66 4 66 -28A66 64 0 0 0 -66 -28C-66 4 -30 40 0 92Z", colour)
    Draw(media.Packed(f"{MADE}/ink{number}.png"), 200, 200, drop, Disc(-28, -22, 26, "#FFFFFFA0"))
Save("Cells", {"children": [{"use": f"{HERE}/Cell", "name": f"{kind}{index}", "shoot_theball.CustomizeNode_UI": {"kind": kind, "index": index}}
                            for kind in ("Ball", "Brusher", "Material") for index in range(6)]})

# ---- pictures ----

squares = [Box(x, 0, 3, HIGH, "#FFFFFF70") for x in Across(96)], [Box(0, y, WIDE, 3, "#FFFFFF70") for y in range(BOTTOM, TOP, 96)]


def Crayon(height, colour, stripes, lean=150):
    """A hill as a child colours it in: leaning strokes that don't quite meet."""
    hill = Hills(height, colour)
    return hill, Clipped(hill, [Stroke(f"M{x} {BOTTOM}l{lean} 900", stripes, 22) for x in Across(52)])


def Sun(x, y):
    rays = [Group(Stroke("M0 190V270", "#FFB400", 26), turn=turn) for turn in range(0, 360, 30)]
    return Standing(x, y, (570, 570), rays, Figure("sun-with-face", 0, 0, 330), scale=0.85)


arcs = [Stroke(f"M{1180 - size} -420a{size} {size} 0 0 0 {2 * size} 0", colour, 44)
        for size, colour in zip(range(620, 370, -46), ("#FF8A80", "#FFB868", "#FFE07A", "#8FDF9F", "#7FC4F5", "#B9A2F2"))]
far = Crayon([-300, -180, -330, -420, -400, -300, -170, -280], "#A5D8F3", "#98CFEE")  # in colours of the sky, so that it doesn't look like ground for the ball
near = Crayon([-300, -330, -580, -820, -820, -820, -580, -350, -320], "#93D97F", "#7FCC6C", -120)
things = [Figure(*thing) for thing in (("house-with-garden", -1200, -320, 400), ("deciduous-tree", -1560, -310, 280), ("deciduous-tree", 1500, -260, 340),
                                       ("tulip", -944, -440, 160), ("sunflower", 1150, -385, 260), ("tulip", 944, -440, 160))]
Room(f"{MADE}/paper", Band(TOP, BOTTOM, ("#79CDFB", "#E9F9FF")), squares, arcs, Sun(-1290, 190),
     Cloud(330, 560, 0.8), Cloud(1480, 400, 0.9), far, near, things, pixels=0.7, free=960)
eyes = [(Disc(x, 12, 40, "White", stroke="Ink", stroke_width=4), Disc(x + 5, 10, 20, "Ink")) for x in (-26, 26)]
Draw(media.Packed(f"{MADE}/face.png"), 128, 128, eyes, Stroke("M-18 -20q18 -20 36 0", "Ink", 8))
Draw(media.Packed(f"{MADE}/peg.png"), 128, 128, Disc(0, 0, 124, "GrapeDeep"), Disc(0, 0, 100, "Grape"), Disc(-18, 20, 28, "#FFFFFF90"))
