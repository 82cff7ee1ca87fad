"""What the scenes in which a finger draws have in common (templates/tracing/README.md)."""
import drawing
from catalogue import ACTIVITIES, Activity, Shelve
from drawing import Box, Disc, Figure, Group
from lists import Read
from page_scenes import Opening, Scene, Spot, Thing, Use
from strokes import Arrows, Fitted, Numbers, Thick

INKS = ["Coral", "SkyDeep", "LeafDeep", "Grape", "#FF9A2E", "#F062A8", "#17B3B0", "#5468E0"]
scene = Scene("tracing")
FROM_THE_FIRST_DOT = next(row.arabic for row in Read("instructions") if (row.template, row.use) == ("TracingTemplate", "next"))
BEGIN_HERE = {"beginHere": scene.Voice("begin_here", FROM_THE_FIRST_DOT)}  # for a child who makes mistake after mistake


def Ink(width):
    """The object that is copied for each stroke."""
    line = {"inWorld": False, "width": width}
    ink = Spot("Stroke", 0, 0, tag="LineRenderer", Line=line) | {"tracing.LineRendererAttributes": {"colors": INKS}}
    return scene.Packed(f"Ink{width}", ink)


def Area(name, tag, depth, lines, radius, **more):
    """A band along lines. Of several, the finger meets the one with the least depth."""
    lines = [[[round(x), round(y)] for x, y in line] for line in lines]
    area = {"lines": lines, "radius": radius} | more
    return {"name": name, "tag": tag, "place": [0, 0, depth], "tracing.TracingArea": area}


def Paper(x, y, width, height, depth=2):
    area = Spot("Paper", x, y, (width, height), tag="Letter") | {"tracing.TracingArea": {}}
    return {"name": "PaperDepth", "place": [0, 0, depth], "children": [area]}


def Around():
    return Area("Around", "Background", 3, [[(0, 0)]], 9000)


def Guide(name, points, seconds=0.12):
    """A hand that follows the points again and again, or comes to a single one. Its tweener is `name`/Hand."""
    isLine = len(points) > 1
    start = points[0] if isLine else (points[0][0] + 130, points[0][1] - 130)
    goals = {"targetsTransforms": "Way/*"} if isLine else {"targetTransform": "Way/W0"}
    tweener = {"initialtransform": "Start", "hasMultiTarget": isLine, "tweeningTime": seconds if isLine else 0.6} | goals
    stops = [points[0]] * 3 + points + [points[-1]] * 3 if isLine else points  # it rests at both ends
    finger = Thing("Finger", "pictures/backhand-index-pointing-up", 50, -96, 200, rotation=20)
    hand = Spot("Hand", *start, hidden=True, TransformTweener=tweener, children=[finger])
    way = Spot("Way", 0, 0, children=[Spot(f"W{n}", round(x), round(y)) for n, (x, y) in enumerate(stops)])
    return Spot(name, 0, 0, children=[Spot("Start", *start), way, hand])


def Hands(count):
    return {"tracing.TracingLetters_Tutorial": {"HandTut": [f"Guide{n}/Hand" for n in range(count)]}}


def Board(x, y, width, height, colour="White", edge="Wood"):
    look = {"colour": colour, "radius": 70, "edge": edge, "border": 18, "shadow": 30}
    return Spot("Board", x, y, (width, height), Shape=look)


def Worksheet(name, written):
    """A line for the child's name, the model, rows to trace, and a row to fill alone."""
    model, small = Fitted(written, 220, 190, 2.6), Fitted(written, 84, 84, 1.1)
    shapes = [Group(Thick(model, "#CFE6F5", 22), Arrows(model, "#23305C", 10, 50), Numbers(model, "#2FAF75", 18), y=260)]
    shapes += Figure("pencil", 254, 392, 34), Box(130, 378, 200, 2, "#9FB3C8")
    for row, y in enumerate(range(80, -400, -135)):
        shapes.append(Box(0, y, 540, 120, "none", 12, stroke="#9FB3C8"))
        dotted = Thick(small, "#7C8CA8", 3, 'stroke-dasharray="0.1 6"'), Numbers(small[:1], "#2FAF75", 9)
        dots = [Disc(*stroke[0], 7, "#7C8CA8") for stroke in small if len(stroke) == 1]
        shapes += [Group(dotted, dots, x=212 - 106 * n, y=y) for n in range(5 if row < 3 else 1)]
    address = f"worksheets/tracing_{name}.pdf"
    drawing.Draw(address, 595, 842, shapes, kind="pdf")
    return address


def Publish(content, title, picture, kind, members, backdrop, children, shelved=True, speaks=False, **more):
    """Writes the root with its manager, and enters the content. With `speaks`, the manager itself says what to do.
    One of the `children` must be named "Strokes"."""
    says = scene.Voice(f"title_{content}", title)
    members = {"WinScreen": "WinScreen", "task": says, "LineRenderers_Parent": "Strokes"} | members
    touchable = backdrop | {"Image": backdrop["Image"] | {"takesTouches": True}}
    root = {"name": content, "Canvas": {}, f"tracing.{kind}": members} | more
    root["children"] = [touchable, *children, Use("WinScreen")]
    if not speaks:
        delay = 1.9 if "lettersVo" in members else 0.8  # after the shape's name; the oval's is the longest
        root["children"].append(Opening(says, delay))
    Activity(content, "Common_Game_Template", title, picture, scene.Packed(content, root)["use"])
    if shelved:
        Shelve(ACTIVITIES, [content])
    return content
