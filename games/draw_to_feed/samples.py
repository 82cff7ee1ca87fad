"""A jungle clearing, and ten levels in it with their hints and thumbnails. Places are the world's."""
import math

import media
from drawing import BOTTOM, HIGH, TOP, Across, Band, Box, Cloud, Disc, Draw, Figure, Group, Hills, Oval, Polygon, Scattered, Standing, Stroke
from page_scenes import Room
from sounds import Notes, Save

HERE = "Games/draw_to_feed"
MADE = f"{HERE}/made"
FLOOR = -3.2
DASH = 0.2  # distance from one dash to the next


def Shape(*points):
    return {"place": (0, 0), "Obstacle": {"shape": "Polygon", "points": points}}


def Block(left, right, top, bottom=-6):
    return {"place": ((left + right) / 2, (top + bottom) / 2), "Obstacle": {"shape": "Square", "size": (right - left, top - bottom)}}


def Round(x, y, size=0.6):
    return {"place": (x, y), "Obstacle": {"shape": "Circle", "size": (size, size)}}


def Puff(x, y):
    return {"place": (x, y), "Obstacle": {"shape": "Custom", "size": (2, 1.2), "customObstacleImg": f"{MADE}/cloud"}}


def Yellow(piece):
    return piece | {"Body": {"kind": "Fixed"}, "Obstacle": piece["Obstacle"] | {"obstacleType": "Yellow"}}


def Pinned(piece):
    return Yellow(piece) | {"HingeJoint": {}, "children": [{"use": f"{HERE}/Pin"}]}


# character and its place, food and its place, obstacles, hint
LEVELS = [
    # Both slopes lead to the food: whatever is drawn beside them wins.
    (("monkey-face", -3.4, 1.8), ("banana", 1.2, -2.5), [Shape((-5.4, -6), (5.4, -6), (5.4, -1), (2.4, -3), (0, -3), (-5.4, -0.6))], [(-5.3, 0.3), (-0.3, -2)]),
    # A slide.
    (("rabbit-face", -3, 2), ("carrot", 4, -2.7), [Block(-5, -4, -0.6), Block(-0.8, 5.6, FLOOR)], [(-4.9, 0.15), (0.6, -2.95)]),
    # A bridge.
    (("mouse-face", -4.6, 1.8), ("cheese-wedge", 4.2, -1.9), [Shape((-5.6, -6), (-1.4, -6), (-1.4, -1.7), (-2.5, -1.7), (-2.5, -1.3), (-5.6, 0.3)), Block(1.3, 5.6, -2.4)],
     [(-2.3, -1.4), (2.4, -2.1)]),
    # To the left, from a cloud.
    (("dog-face", 2.6, 2.2), ("bone", -4.2, -2.7), [Puff(3.8, -0.6), Block(-5.6, 0.2, FLOOR)], [(4, 0.7), (-1, -2.95)]),
    # A hook on two pegs.
    (("cat-face", -3.2, 2.2), ("fish", 4.2, -2.7), [Round(-3.6, 0), Round(-0.2, -1.2), Block(0.8, 5.6, FLOOR)], [(-4.15, -0.2), (-4.15, 0.7), (0.9, -1.05)]),
    # The yellow ball gives the push.
    (("panda", 1.2, -1.53), ("tanabata-tree", 4.6, -2.7), [Yellow(Round(-3.4, 2.2, 1)), Block(-5.2, -4.4, -0.2), Shape((-2, -6), (5.8, -6), (5.8, FLOOR), (4, FLOOR), (1.8, -2), (-2, -2))],
     [(-5.1, 0.4), (-0.8, -1.75)]),
    # A weight on the right end tips the plank the right way.
    (("bear", -0.6, 0.3), ("honey-pot", 4.2, -2.7), [Pinned(Block(-3, 2.6, -0.3, -0.55)), Block(1.2, 1.9, -1.3), Block(1.9, 5.8, FLOOR)],
     [(0.6, 0.1), (2.8, 0.1)]),
    # A roof over the wrong way down.
    (("fox", 1.4, 2.4), ("grapes", -4.6, -2.7), [Shape((2.6, -1.8), (-3, FLOOR), (0, -0.6)), Block(3, 3.9, 0.6), Block(-5.8, -2.6, FLOOR)], [(3.9, 1.2), (-0.6, -0.4)]),
    # The yellow box has to be caught, or it blocks the way.
    (("hamster", -4.8, 2), ("peanuts", 4.4, -2.7), [Shape((-5.6, -6), (5.8, -6), (5.8, FLOOR), (0, FLOOR), (-5.6, -0.6)), Yellow(Block(1.1, 2.7, 2.3, 0.9)), Round(0.4, -0.9), Round(3.4, -0.9)],
     [(-0.2, -0.2), (4, -0.2)]),
    # Down one way and back the other.
    (("lion", -4.4, 2.4), ("meat-on-bone", -4.2, -2.7), [Shape((-5.2, 1.6), (-5.2, 1.25), (0.6, 0.35), (0.6, 0.7)), Block(4.1, 5, -0.6), Block(-5.8, 0.5, FLOOR)], [(5, 0.3), (-0.5, -2.95)]),
]


def Dashes(corners):
    dashes = []
    for start, end in zip(corners, corners[1:]):
        count = max(round(math.dist(start, end) / DASH), 1)
        dashes += [[a + (b - a) * n / count for a, b in zip(start, end)] + [0] for n in range(count)]
    return dashes + [[*corners[-1], 0]]


def Edges(piece):
    """The edges of a square or polygon, counter-clockwise."""
    obstacle, (x, y) = piece["Obstacle"], piece["place"]
    corners = obstacle.get("points", [])
    if obstacle["shape"] == "Square":
        right, top = (side / 2 for side in obstacle["size"])
        corners = [(-right, -top), (right, -top), (right, top), (-right, top)]
    corners = [(x + across, y + up) for across, up in corners]
    edges = list(zip(corners, [*corners[1:], *corners[:1]]))
    isClockwise = sum(a * d - b * c for (a, b), (c, d) in edges) < 0
    return [(end, start) for start, end in reversed(edges)] if isClockwise else edges


def Ways(steps):
    """Joins steps that continue each other into one way, from left to right."""
    ways = []
    for start, end in sorted(steps):
        before = next((way for way in ways if way[-1] == start), None)
        before.append(end) if before else ways.append([start, end])
    return ways


def Depth(edges, x, y):
    """How far inside the edges a place is; below 0 if it is outside, perhaps in a bay."""
    isInside = sum((b > y) != (d > y) and x < a + (c - a) * (y - b) / (d - b) for (a, b), (c, d) in edges) % 2
    Away = lambda a, b, c, d: max(0, min(1, ((x - a) * (c - a) + (y - b) * (d - b)) / math.dist((a, b), (c, d)) ** 2))
    return min(math.dist((x, y), (a + (c - a) * part, b + (d - b) * part)) for (a, b), (c, d) in edges for part in [Away(a, b, c, d)]) if isInside else -1


def Garden(piece):
    """Earth with stones, and turf wherever something can lie on it; or a log, or a white cloud."""
    obstacle, edges = piece["Obstacle"], Edges(piece)
    if not edges:
        picture = f"{MADE}/log" if obstacle["shape"] == "Circle" else obstacle["customObstacleImg"]
        return [{"name": "Look", "place": piece["place"], "order": 3, "Sprite": {"picture": picture, "size": [side + 0.1 for side in obstacle["size"]]}}]
    tops = Ways(((c, d, 0), (a, b, 0)) for (a, b), (c, d) in edges if a - c > abs(b - d) / 2)
    stones = []
    for x, y in Scattered(60, 0, -480, seed=7, left=-560, right=560):
        x, y, size = x / 100, y / 100, 0.3 + y % 5 / 12
        if Depth(edges, x, y) > 0.35 + size / 2 and all(math.dist((x, y), stone[:2]) > 0.35 + size + stone[2] / 2 for stone in stones):
            stones.append((x, y, size))
    earth = {"points": [start for start, _ in edges], "colour": "#BC8150", "edge": "#9C683D", "border": 0.1}
    return [
        {"name": "Earth", "order": 3, "Polygon": earth},
        *({"name": "Stone", "place": (x, y), "order": 3, "Sprite": {"picture": f"{MADE}/dot", "size": (1.3 * size, size), "tint": "#D9A877"}} for x, y, size in stones),
        *({"name": "Turf", "order": 3, "Line": {"inWorld": False, "width": 0.6, "picture": f"{MADE}/turf", "points": top}} for top in tops),
    ]


def Alive(piece):
    """Gives a face to each large piece that will move."""
    size = 0.8 * min(piece["Obstacle"].get("size", [0]))
    if "Body" not in piece or size < 0.5:
        return piece
    return piece | {"children": [{"name": "Face", "order": 4, "Sprite": {"picture": f"{MADE}/face", "size": (size, size)}}]}


def Drawn(piece):
    obstacle, (x, y) = piece["Obstacle"], piece["place"]
    colour = "Sun" if "Body" in piece else "#BC8150"
    if obstacle["shape"] == "Polygon":
        return Polygon([(30 * x, 30 * y) for x, y in obstacle["points"]], colour)
    return (Box if obstacle["shape"] == "Square" else Oval)(30 * x, 30 * y, *(30 * side for side in obstacle["size"]), colour)


for number, ((who, *start), (food, *goal), pieces, hint) in enumerate(LEVELS, 1):
    media.Json(media.Packed(f"{MADE}/Level{number}.json"), {
        "use": f"{HERE}/Level", "TutorialSetting": {"tutorialType": "Auto" if number <= 2 else "Manual"},
        "change": {
            "Hungry/Face": {"Sprite": {"picture": f"pictures/{who}"}}, "Food/Picture": {"Sprite": {"picture": f"pictures/{food}"}},
            "Field/Start": {"place": start}, "Field/Goal": {"place": goal}, "Field/Dashed": {"Line": {"points": Dashes(hint)}},
            "Field": {"children": [Alive(piece) | {"name": f"Obstacle{n}", "order": 2, "layer": "Solids"} for n, piece in enumerate(pieces)]
                                  + [thing for piece in pieces if "Body" not in piece for thing in Garden(piece)]}}})
    figures = [Figure(name, 30 * x, 30 * y, 44) for name, (x, y) in ((who, start), (food, goal))]
    Draw(media.Packed(f"{MADE}/LevelScreenShots/{number}.png"), 400, 300, Box(0, 0, 400, 300, "#F1FBD9"), map(Drawn, pieces), figures)


def Leaf(x, y, turn, colour, scale=1):
    return Group(Oval(0, -110, 120, 260, colour), Stroke("M0 0V-200", "#FFFFFF40", 6), x=x, y=y, turn=turn, scale=scale)


def Vine(x, length):
    """It hangs out of the leaves above."""
    leaves = [Leaf(0, y, 60 if n % 2 else -60, "#6CC467", 0.4) for n, y in enumerate(range(length // 2 - 40, -length // 2, -90))]
    return Standing(x, TOP - 120 - length // 2, (210, length + 60), Stroke(f"M0 {length // 2}v{-length}", "#4FA65A", 12), leaves)


trunks = [Box(x, 0, width, HIGH, "#BFE6A540") for x, width in ((-760, 130), (-180, 90), (420, 150), (900, 100))]
trees = [(Box(x, 0, 190, HIGH, "#A9764B"), Box(x + 50, 0, 40, HIGH, "#93633C")) for x in (-1560, 1580)]
canopy = [Leaf(x + shift, TOP + 50, x * 7 % 70 - 35, colour, size) for colour, shift, size in (("#3E9E5B", 60, 1), ("#5DBB63", 0, 0.8)) for x in Across(130)]
bushes = Hills([-380, -520, -470, -560, -500, -540, -400], "#CBEDAE"), Hills([-560, -620, -690, -640, -700, -610, -540], "#A6DD8F")
sides = [(Figure("herb", side * 1380, -600, 380, mirrored=side > 0), Vine(side * 1120, 640)) for side in (-1, 1)]
Room(f"{MADE}/jungle", Band(TOP, BOTTOM, ("#BDEBA4", "#FBFBD2")), trunks, bushes, trees, sides,
     Figure("parrot", 1320, 150, 260), Figure("hibiscus", -1560, -560, 190), canopy)
Draw(media.Packed(f"{MADE}/cloud.png"), 400, 240, Cloud(0, -20))
rings = [Disc(0, 0, size, "none", stroke="#C98F58", stroke_width=7) for size in (130, 84, 38)]
Draw(media.Packed(f"{MADE}/log.png"), 200, 200, Disc(0, 0, 194, "Wood"), Disc(0, 0, 164, "#E8B981"), rings)
Draw(media.Packed(f"{MADE}/dot.png"), 64, 64, Disc(0, 0, 62, "White"))
drips = [Disc(x, y, size, "#4FB35F") for x, y, size in ((-100, -8, 66), (-52, -16, 62), (0, -6, 70), (52, -20, 60), (100, -8, 66))]
blades = [Polygon([(x - 13, 20), (x + 13, 20), (x + lean, 46)], "#6CC467") for x, lean in ((-80, 6), (-34, -8), (12, 5), (58, -5))]
Draw(media.Packed(f"{MADE}/turf.png"), 200, 100, Box(0, 8, 200, 30, "#4FB35F"), drips, blades, Box(0, 16, 200, 16, "#8ADB6E"))
eyes = [(Disc(x, 30, 74, "White"), Disc(x, 24, 42, "Ink")) for x in (-48, 48)]
Draw(media.Packed(f"{MADE}/face.png"), 200, 200, eyes, Stroke("M-30 -36q30 -34 60 0", "Ink", 14))

for star in range(3):
    Save(f"{MADE}/score{star + 1}", lambda: Notes(72 + 4 * star, 79 + 4 * star))

for name, piece in (("Chapters", "Chapter"), ("LevelButtons", "LevelButton"), ("Lights", "Light")):
    media.Json(media.Packed(f"{MADE}/{name}.json"), {"Row": {"spacing": 12 if piece == "Light" else 40, "align": "Middle", "fit": "Width", "backwards": True},
                                                     "children": [{"use": f"{HERE}/menus/{piece}", "name": f"{piece}{n}"} for n in range(1, 11)]})
