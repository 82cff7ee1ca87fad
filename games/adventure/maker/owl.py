"""The owl's figure: parts that move by themselves, and the states of its animator."""
from drawing import Disc, Oval, Path, Polygon, Stroke

from .kit import Drawn, Look, Loop, Pack, Track

BROWN, DARK, CREAM = "#B4703C", "#7E4726", "#FFEBC8"

TRUNK = [
    [Polygon([(side * 40, 26), (side * 41, 57), (side * 12, 44)], DARK, stroke=DARK, stroke_width=6) for side in (-1, 1)],
    Oval(0, -3, 96, 104, ("#C9854A", BROWN), stroke=DARK, stroke_width=3),
    Oval(7, -29, 60, 46, CREAM),
    [Stroke(f"M{x} {y}q5 -7 10 0", "#D9A568", 3) for x, y in ((-12, -28), (2, -28), (16, -28), (-5, -38), (9, -38))],
    [Disc(x, 17, 46, CREAM) for x in (-12, 24)],
    Stroke("M-43 -6Q4 -24 45 -6", "Coral", 11),
    Polygon([(0, 8), (16, 8), (9, -6)], "#FFAE2B", stroke="#FFAE2B", stroke_width=4),
]
EYES = [[Disc(x, 0, 34, "White"), Disc(x + 4, 0, 21, "Ink"), Disc(x + 8, 5, 8, "White")] for x in (-18, 18)]

body = Drawn("owl_body", 120, 130, TRUNK, pixels=2)
eyes = Drawn("owl_eyes", 80, 40, EYES, pixels=2)
happy = Drawn("owl_happy", 80, 40, [Stroke(f"M{x - 10} -4q10 18 20 0", "Ink", 5) for x in (-18, 18)], pixels=2)
dizzy = Drawn("owl_dizzy", 80, 40, [Stroke(f"M{x} 0a3 3 0 0 1 6 0a7 7 0 0 1 -14 0a11 11 0 0 1 22 0", "Ink", 3.5) for x in (-19, 17)], pixels=2)
wing = Drawn("owl_wing", 40, 60, Path("M0 28C24 22 18 -10 6 -27Q2 -18 -4 -24Q-6 -14 -13 -16C-20 4 -16 26 0 28", DARK), pixels=2)
foot = Drawn("owl_foot", 36, 20, [Oval(x, -1, 15, 15, "#FFAE2B") for x in (-9, 0, 9)], pixels=2)
scarf = Drawn("owl_scarf", 50, 30, Path("M24 2Q4 16 -23 9L-15 0L-22 -10Q4 -8 24 2", "CoralDeep"), pixels=2)
Drawn("owl", 130, 130, [Oval(x, -57, 26, 13, "#FFAE2B") for x in (-14, 20)], TRUNK, f'<g transform="translate(6 17)">', EYES, "</g>", pixels=2.5)


def State(name, next=(), loop=True, face=eyes, wings=((0, 0),), step=0, stretch=((0, 1),), lean=((0, 0),), hop=((0, 0),)):
    Swing = lambda far: ((0, -far), (0.14, far), (0.28, -far)) if far else ((0, 0),)
    tracks = [
        Track("Figure", "ScaleY", *stretch),
        Track("Figure", "ScaleX", *((at, 2 - value) for at, value in stretch)),
        Track("Figure", "Rotation", *lean),
        Track("Figure", "Y", *hop),
        Track("Figure/Wing", "Rotation", *((at, -angle) for at, angle in wings)),
        Track("Figure/FarWing", "Rotation", *wings),
        Track("Figure/Foot", "X", *((at, x - 0.14) for at, x in Swing(step))),
        Track("Figure/FarFoot", "X", *((at, 0.18 - x) for at, x in Swing(step))),
        {"of": "Figure/Eyes", "changes": "Picture", "pictures": [{"at": 0, "picture": face}]},
    ]
    ways = [{"to": to, "when": when, "fade": 0.06} if when else {"to": to, "atEnd": True} for to, *when in next]
    return {"name": name, "loop": loop, "tracks": tracks, "next": ways}


def Flap(low, high, time):
    return (0, low), (time / 2, high), (time, low)


LEAVES, LANDS, CLINGS = ("Rise", "!isGrounded"), ("Land", "isGrounded"), ("Wall", "isWall")
STATES = [
    State("Idle", [LEAVES, ("Run", "speed > 0.6")], stretch=Flap(1, 1.04, 1.8), wings=Flap(0, 8, 1.8)),
    State("Run", [LEAVES, ("Idle", "speed < 0.6")], step=0.17, wings=Flap(15, 45, 0.28), lean=Flap(-9, -4, 0.28), hop=((0, 0), (0.07, 0.07), (0.14, 0), (0.21, 0.07), (0.28, 0))),
    State("Rise", [LANDS, CLINGS, ("Fall", "height_speed < 0")], loop=False, stretch=((0, 1.2), (0.35, 1.03)), wings=((0, 130), (0.25, 25))),
    State("Fall", [LANDS, CLINGS, ("Rise", "height_speed > 2")], wings=Flap(70, 135, 0.16)),
    State("Land", [LEAVES, ("Idle",)], loop=False, stretch=((0, 0.74), (0.13, 1))),
    State("Wall", [LANDS, ("Rise", "!isWall")], wings=Flap(120, 140, 0.3), lean=((0, 10),)),
    State("Throw", [("Idle",)], loop=False, wings=((0, 150), (0.2, -40)), lean=((0, 10), (0.2, -10))),
    State("Hurt", [("Idle",)], loop=False, face=dizzy, lean=((0, 0), (0.1, 22), (0.4, 0)), wings=Flap(40, 120, 0.4)),
    State("Dizzy", face=dizzy, lean=Flap(-14, 14, 0.9), wings=((0, 50),)),
    State("Cheer", face=happy, wings=Flap(60, 150, 0.5), hop=Flap(0, 0.6, 0.5), stretch=Flap(0.9, 1.1, 0.5)),
]
TRIGGERS = {"dead": "Dizzy", "finish": "Cheer", "reset": "Idle", "hurt": "Hurt", "range_attack": "Throw", "doubleJump": "Rise"}

PARTS = [
    {**Look(scarf, 0.5, 0.3, -0.38, 0.52, 8, "Scarf", pivot=[0.95, 0.55]), **Loop(Track(".", "Rotation", *Flap(-6, 22, 0.6)))},
    Look(wing, 0.4, 0.6, 0.36, 0.56, 8, "FarWing", pivot=[0.5, 0.85]),
    Look(foot, 0.36, 0.2, 0.18, 0.07, 9, "FarFoot"),
    Look(body, 1.2, 1.3, 0, 0.63, 10, "Body"),
    Look(foot, 0.36, 0.2, -0.14, 0.07, 11, "Foot"),
    {**Look(eyes, 0.8, 0.4, 0.06, 0.8, 11, "Eyes"), **Loop(Track(".", "ScaleY", (0, 1), (2.7, 1), (2.8, 1), (2.87, 0.1), (2.94, 1), (3, 1)))},
    Look(wing, 0.4, 0.6, -0.36, 0.54, 12, "Wing", pivot=[0.5, 0.85]),
]
Pack("OwlFigure", {"Animator": {"states": STATES, "anyState": [{"to": to, "when": [when]} for when, to in TRIGGERS.items()]}, "children": [{"name": "Figure", "children": PARTS}]})
