"""The dragon, the monkey and the eagle: their parts, and the states of their animators. All look to the right."""
from adventure.maker.kit import Drawn, Effect, Look, Track
from adventure.maker.owl import EYES, Flap, dizzy, eyes
from drawing import Box, Disc, Group, Oval, Path, Polygon, Stroke

STILL, WHOLE = ((0, 0),), ((0, 1),)


def State(name, *next, loop=False, face=eyes, arm=STILL, wings=STILL, stretch=WHOLE, lean=STILL, hop=STILL, size=WHOLE, calls=()):
    """Each of `next` is a state and its conditions. A state without conditions follows when the clip ends."""
    tracks = [
        Track("Turning/Figure/Pose", "ScaleY", *stretch), Track("Turning/Figure/Pose", "ScaleX", *((at, 2 - value) for at, value in stretch)),
        Track("Turning/Figure/Pose", "Rotation", *lean), Track("Turning/Figure/Pose", "Y", *hop), Track("Turning/Figure", "Scale", *size),
        Track("Turning/Figure/Pose/Arm", "Rotation", *arm), Track("Turning/Figure/Pose/Wing", "Rotation", *wings),
        Track("Turning/Figure/Pose/Stars", "Shown", (0, int(face == dizzy))),
        {"of": "Turning/Figure/Pose/Eyes", "changes": "Picture", "pictures": [{"at": 0, "picture": face}]},
    ]
    ways = [{"to": to, "when": when, "fade": 0.1} if when else {"to": to, "atEnd": True, "fade": 0.1} for to, *when in next]
    return {"name": name, "loop": loop, "tracks": tracks, "next": ways, "calls": [{"at": at, "call": call} for at, call in calls]}


def Animator(states, **starts):
    return {"Animator": {"states": states, "anyState": [{"to": to, "when": [when]} for when, to in starts.items()]}}


def Turning(parts, eyesAt, points=()):
    """Everything that turns with a boss: the figure, and the places where things leave its hand."""
    x, y = eyesAt
    stars = {**Effect("Glitter"), "name": "Stars", "hidden": True, "place": [x, y + 0.7], "scale": 1.6, "Particles": {"pictures": ["pictures/star"]}}
    pose = {"name": "Pose", "children": [*parts, Look(eyes, 0.88, 0.44, x, y, 8, "Eyes"), stars]}
    return {"name": "Turning", "scale": [-1, 1, 1], "children": [{"name": "Figure", "children": [pose]}, *({"name": name, "place": [x, y]} for name, x, y in points)]}


def Portrait(name, head, eyesAt, middle, size):
    return Drawn(name, size, size, Group(head, Group(EYES, x=eyesAt[0], y=eyesAt[1], scale=1.1), x=-middle[0], y=-middle[1]), pixels=1.6)


def Dizzy(**more):
    return State("Dizzy", loop=True, face=dizzy, lean=Flap(-8, 8, 1), stretch=((0, 0.92),), **more)


BACK = ("Idle",)

# ---- the dragon ----

SCALES, DEEP, BELLY = "#9A7BF0", "#5E43C8", "#FFE9B0"
EDGE = {"stroke": DEEP, "stroke_width": 5}
DRAGON_HEAD = [
    [Path(f"M{x - 13} 112Q{x - 16} 140 {x - 26} 150Q{x + 8} 142 {x + 13} 114z", "Sun", stroke="#D98E1B", stroke_width=4) for x in (4, 50)],
    Oval(26, 74, 128, 108, ("#B49BFF", SCALES), **EDGE), Oval(66, 46, 104, 62, "#B49BFF", **EDGE), Oval(30, 58, 70, 56, "#A488F6"),
    [Oval(x, 60, 8, 11, DEEP) for x in (82, 100)], Stroke("M38 42Q66 22 100 35", DEEP, 5), Polygon([(58, 32), (72, 30), (65, 19)], "White"), Disc(6, 52, 24, "#FF9DB5"),
]
DRAGON = [
    [Polygon([(x - 15, y - 8), (x + 15, y + 12), (x - 22, y + 28)], "Sun", stroke="Sun", stroke_width=6) for x, y in ((-36, 24), (-62, -14), (-76, -56))],
    Path("M-50 -60Q-110 -84 -140 -44Q-146 -128 -30 -128z", SCALES, **EDGE), Polygon([(-154, -52), (-120, -46), (-143, -18)], "Sun", stroke="Sun", stroke_width=8),
    Oval(44, -134, 62, 30, SCALES, **EDGE), Oval(0, -52, 152, 172, (SCALES, "#8463E4"), **EDGE), Oval(24, -62, 88, 126, BELLY),
    [Stroke(f"M{24 - wide} {y}q{wide} -12 {2 * wide} 0", "#EBC379", 4) for y, wide in ((-30, 32), (-58, 38), (-86, 33))], Oval(-24, -134, 68, 32, SCALES, **EDGE), DRAGON_HEAD,
]
dragonFace = Portrait("dragon_face", DRAGON_HEAD, (34, 88), (38, 80), 170)
dragonWing = Drawn("dragon_wing", 140, 130, Path("M62 -56Q50 40 -20 58Q-56 50 -64 6Q-40 18 -34 -18Q-10 -4 2 -40Q26 -30 62 -56", ("#FFB0C8", "#F272A0"), **EDGE), Stroke("M-18 54L-32 -14M-18 54L2 -36", DEEP, 4))
dragonArm = Drawn("dragon_arm", 60, 90, Box(0, 4, 32, 72, SCALES, 16, **EDGE), Disc(0, -22, 42, "#B49BFF", **EDGE))
dragon = Turning(
    [Look(dragonWing, 1.4, 1.3, -0.35, 1.35, 5, "Wing", pivot=[0.92, 0.1]), Look(Drawn("dragon", 320, 310, DRAGON), 3.2, 3.1, 0, 1.5, 6, "Body"), Look(dragonArm, 0.6, 0.9, -0.08, 1.4, 7, "Arm", pivot=[0.5, 0.82])],
    (0.34, 2.38), [("Centre", 0, 1), ("Fist", 1, 0.7), ("Hand", 0.9, 1.7), ("Low", 0.9, 0.6)],
)
ON_FOOT = ("Fly", "isFlying"), ("Flinch", "hit")  # a hit never cuts off an attack's clip, because the attack waits for the clip's call


def Swing(name, call, at, **more):
    """The boss reaches back first, so that a child sees the blow coming."""
    return State(name, arm=((0, 0), (at - 0.15, -150), (at, 90), (at + 0.3, 70)), lean=((0, 0), (at - 0.15, 12), (at, -14), (at + 0.3, 0)), calls=[(at, f"BOSS_1.{call}")], **more)


def Then(state, *next):
    return {**state, "next": State("", *next)["next"]}


dragonMoves = Animator(
    [
        State("Idle", *ON_FOOT, ("Walk", "speed > 0.2"), loop=True, stretch=Flap(1, 1.04, 1.6), wings=Flap(0, 12, 1.6), arm=((0, 20),)),
        State("Walk", *ON_FOOT, ("Idle", "speed < 0.2"), loop=True, lean=Flap(-7, 2, 0.5), hop=((0, 0), (0.12, 0.12), (0.25, 0), (0.37, 0.12), (0.5, 0)), arm=Flap(-10, 50, 0.5), wings=Flap(0, 15, 0.5)),
        State("Flinch", BACK, lean=Flap(0, 9, 0.2), stretch=Flap(1, 0.92, 0.2)),
        State("Greet", BACK, hop=Flap(0, 0.9, 0.7), wings=Flap(0, 50, 0.7), arm=Flap(20, 150, 0.7)),
        Then(Swing("Swat", "AnimMeleeAttack", 0.6), BACK),
        Then(Swing("Throw", "AnimThrowAttack", 0.45), BACK),
        Then(Swing("Boomerang", "AnimBoomerang", 0.7), ("Idle", "!boomerangAttack")),
        State("Stamp", BACK, hop=Flap(0, 0.6, 0.4), stretch=((0, 1), (0.2, 1.1), (0.42, 0.8), (0.6, 1))),
        State("Reach", ("Pull", "fallingAttackB"), arm=((0, 20), (0.3, 165)), stretch=((0, 1), (0.3, 1.1))),
        State("Pull", BACK, arm=((0, 165), (0.15, 30)), stretch=((0, 1.1), (0.15, 0.85), (0.4, 1))),
        State("Fan", BACK, wings=[(n / 10, 60 * (n % 2)) for n in range(11)], stretch=((0, 1), (0.7, 0.85), (0.8, 1.1), (1, 1)), calls=[(0.8, "BOSS_1.AnimTornatoAttack")]),
        State("Vanish", BACK, size=((0, 1), (0.3, 1.1), (0.8, 0), (1.2, 0), (1.7, 1.1), (2, 1)), wings=Flap(0, 60, 2)),
        State("Fly", ("Idle", "!isFlying"), ("Dive", "isFlyingAttack"), loop=True, wings=Flap(-15, 60, 0.3), hop=Flap(0.1, 0, 0.3)),
        State("Dive", ("Idle", "!isFlyingAttack"), lean=((0, -35),), wings=((0, 50),), arm=((0, 110),)),
        State("Puff", BACK, stretch=((0, 1), (0.3, 0.8), (0.4, 1.15), (0.5, 1)), wings=Flap(0, 60, 0.5), calls=[(0.4, "BOSS_1.AnimSpreadAttack")]),
        Dizzy(calls=[(0.1, "Prize:Show")]),
    ],
    isDead="Dizzy", showup="Greet", meleeAttack="Swat", Throw="Throw", boomerangAttack="Boomerang", SuperAttack="Stamp", fallingAttack="Reach", tornadoAttack="Fan", disappear="Vanish", SkillSpread="Puff",
)

# ---- the monkey ----

FUR, SKIN = "#8A5530", "#FFD9A8"
OUTLINE = {"stroke": "#573018", "stroke_width": 5}
MONKEY_HEAD = [
    [[Disc(x, 46, 46, FUR, **OUTLINE), Disc(x, 46, 24, SKIN)] for x in (-56, 70)], Oval(6, 46, 122, 108, ("#A0663A", FUR), **OUTLINE),
    [Disc(x, 56, 54, SKIN) for x in (-8, 32)], Oval(14, 22, 88, 48, SKIN), [Disc(x, 32, 6, "#573018") for x in (9, 20)], Path("M-10 21Q14 -6 38 21z", "#B23A3A"),
    Path("M-22 92L-16 128H24L32 92Q4 100 -22 92", "#E5484D", stroke="#A82A35", stroke_width=4), Stroke("M4 128q-28 2 -30 -20", "Sun", 5),
]
MONKEY = [
    Stroke("M-36 -90Q-104 -96 -98 -44Q-94 -18 -72 -28", "#573018", 20), Stroke("M-36 -90Q-104 -96 -98 -44Q-94 -18 -72 -28", FUR, 11),
    Oval(0, -52, 106, 116, FUR, **OUTLINE), Oval(10, -56, 62, 80, SKIN), [Oval(x, -106, 52, 26, SKIN, **OUTLINE) for x in (-24, 36)], MONKEY_HEAD,
]
monkeyFace = Portrait("monkey_face", MONKEY_HEAD, (12, 58), (6, 58), 180)
monkeyArm = Drawn("monkey_arm", 50, 100, Box(0, 6, 26, 80, FUR, 13, **OUTLINE), Disc(0, -30, 34, SKIN, **OUTLINE))
Limb = lambda name, x, order: Look(monkeyArm, 0.5, 1, x, 1, order, name, pivot=[0.5, 0.85])
monkey = Turning([Limb("Wing", 0.36, 5), Look(Drawn("monkey", 230, 270, MONKEY), 2.3, 2.7, 0, 1.2, 6, "Body"), Limb("Arm", -0.3, 7)], (0.12, 1.78), [("Hand", 0.7, 1.6)])
monkeyMoves = Animator(
    [
        State("Idle", loop=True, hop=Flap(0, 0.15, 0.7), stretch=Flap(0.96, 1.04, 0.7), wings=Flap(110, 150, 0.7), arm=Flap(-25, -10, 0.7)),
        State("Throw", BACK, arm=((0, 0), (0.4, -170), (0.55, -280), (0.8, -340)), lean=((0, 0), (0.4, 12), (0.55, -14), (0.8, 0)), wings=((0, 40),), calls=[(0.55, "BOSS_2.ThrowStone")]),
        Dizzy(calls=[(0.1, "Prize:Show")]),
    ],
    Dead="Dizzy", Attack="Throw",
)

# ---- the eagle ----

PLUME = "#C9783C"
RIM = {"stroke": "#6B3A1A", "stroke_width": 5}
EAGLE_HEAD = [
    Path("M-16 0L-4 -16L12 -4L28 -20L44 -6L62 -16Q96 20 86 56Q70 96 24 92Q-6 90 -30 96L-20 76L-36 72Q-20 50 -16 0", "White", stroke="#8E99B5", stroke_width=5),
    Path("M58 36Q104 48 116 14Q116 2 108 -4Q102 12 58 10z", "Sun", stroke="#D98E1B", stroke_width=4),
]
EAGLE = [
    Path("M-50 -20L-120 -22L-106 -40L-118 -58L-100 -62L-102 -80L-40 -60z", "White", stroke="#8E99B5", stroke_width=5),
    [Stroke(f"M{x} -76v-14m-12 -4q12 10 24 0", "Sun", 9) for x in (-12, 24)], Oval(0, -26, 142, 112, (PLUME, "#9C5528"), **RIM),
    [Stroke(f"M{x} {y}q7 -9 14 0", "#F2B878", 4) for x, y in ((16, -40), (36, -36), (24, -56))], EAGLE_HEAD,
]
eagleFace = Portrait("eagle_face", EAGLE_HEAD, (38, 54), (40, 38), 170)
eagleWing = Drawn("eagle_wing", 170, 150, Path("M76 -64Q86 30 10 58Q-30 72 -78 66Q-66 44 -44 40Q-62 30 -68 16Q-44 8 -26 12Q-42 -4 -42 -18Q-18 -22 0 -12Q-8 -32 -2 -44Q30 -66 76 -64", ("#E39A55", "#9C5528"), **RIM))
Pinion = lambda name, x, order: Look(eagleWing, 1.7, 1.5, x, 0.75, order, name, pivot=[0.85, 0.12])
eagle = Turning([Pinion("Wing", 0.1, 5), Look(Drawn("eagle", 250, 210, EAGLE), 2.5, 2.1, 0, 0.95, 6, "Body"), Pinion("Arm", -0.3, 7)], (0.38, 1.49))
eagleMoves = Animator(
    [
        State("Idle", ("Swoop", "isCharging"), loop=True, arm=Flap(-5, 70, 0.6), wings=Flap(-35, 45, 0.6), hop=Flap(0, 0.15, 0.6)),
        State("Swoop", ("Idle", "!isCharging"), loop=True, lean=((0, -18),), arm=Flap(30, 50, 0.2), wings=Flap(10, 30, 0.2)),
        Dizzy(calls=[(0.1, "Prize:Show")], arm=((0, 90),), wings=((0, 60),)),
    ],
    Dead="Dizzy",
)
