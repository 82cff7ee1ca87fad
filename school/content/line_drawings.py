"""Line drawings, by the word that each shows. What comes later covers what came before."""
from functools import partial

import drawing
from drawing import Group

WIDTH, HEIGHT = 1400, 1050
OUTLINED = {"fill": "white", "stroke": "black", "stroke_width": 10}
Box, Oval, Disc, Path, Polygon, Star = (
    partial(shape, **OUTLINED)
    for shape in (drawing.Box, drawing.Oval, drawing.Disc, drawing.Path, drawing.Polygon, drawing.Star)
)
Line = partial(drawing.Stroke, colour="black", width=10)


def Eye(x, y):
    return drawing.Disc(x, y, 44, "black")


def Ground(y):
    return Path(f"M-720 {y}Q-350 {y + 90} 0 {y}T720 {y}V-550H-720Z")


def Waves(y):
    return Path(f"M-720 {y}q90 70 180 0" + "t180 0" * 7 + "V-550H-720Z")


def Sun(x, y):
    return Star(x, y, 330, tips=8, inner=0.62), Disc(x, y, 170)


def Cloud(x, y):
    return Group(Path("M-130 -60a62 62 0 0 0 0 124a85 85 0 0 0 160 30a72 72 0 0 0 110 -50a53 53 0 0 0 0 -104Z"), x=x, y=y)


def Both(*shapes):
    return shapes, Group(shapes, mirrored=True)


def Fish():
    fins = Path("M200 60L500 260Q420 60 500 -140Z"), Path("M-150 240Q50 480 170 190Z"), Path("M-90 -130Q60 -330 140 -90Z")
    body = Oval(-60, 60, 700, 440)
    stripes = drawing.Clipped(drawing.Oval(-60, 60, 700, 440, "white"), [Line(f"M{x} 300q110 -240 0 -480") for x in (-230, -80, 70)])
    weeds = [Path(f"M{x} -550C{x - 110} -350 {x + 40} -300 {x} -150C{x + 170} -300 {x + 40} -400 {x + 100} -550Z") for x in (-600, 520)]
    bubbles = Disc(-520, 230, 110), Disc(-440, 400, 140)
    return weeds, Ground(-420), fins, body, stripes, Eye(-290, 120), Line("M-390 0q50 -30 90 0"), bubbles


def House():
    walls = Box(220, 230, 100, 220), Box(60, -130, 620, 460), Polygon([(-330, 100), (60, 420), (450, 100)])
    openings = Path("M-30 -360V-130a90 90 0 0 0 180 0V-360Z"), Box(-140, -80, 140, 160), Box(260, -80, 140, 160), Disc(60, 220, 120)
    tree = Box(-500, -230, 100, 320), Disc(-500, 20, 300)
    return Ground(-290), Sun(-480, 350), Cloud(490, 380), tree, walls, openings


def Butterfly():
    wings = Path("M0 -20C200 20 520 -100 440 -330C360 -500 60 -360 0 -20Z"), Path("M0 0C100 420 560 520 560 240C560 20 260 -60 0 0Z")
    spots = Disc(370, 230, 190), Disc(180, 110, 100), Oval(280, -230, 170, 150)
    feeler = Line("M20 280Q40 400 110 430"), drawing.Disc(110, 430, 40, "black")
    return Both(wings, spots, feeler), Oval(0, -70, 130, 500), Disc(0, 220, 180), Both(Eye(35, 235)), Line("M-30 180q30 -24 60 0")


def Car():
    body = Path("M-300 20L-190 250H190L330 20Z"), Box(0, -90, 1040, 240, radius=90), Box(0, -90, 300, 240)
    windows = Both(Polygon([(25, 60), (25, 205), (150, 205), (235, 60)]))
    wheels = Both(Disc(310, -220, 270), Disc(310, -220, 120))
    return Ground(-260), Sun(480, 340), Cloud(-450, 360), body, windows, Oval(-460, -50, 100, 100), wheels


def Flower():
    petals = [Group(Oval(0, 200, 190, 250), y=160, turn=60 * n) for n in range(6)]
    leaves = Both(Path("M0 -290Q120 -110 340 -160Q260 -340 0 -290Z"))
    pot = Polygon([(-190, -370), (190, -370), (150, -540), (-150, -540)]), Box(0, -370, 460, 90, radius=20)
    face = Disc(0, 160, 260), Both(Eye(45, 190)), Line("M-50 110q50 -40 100 0")
    return Ground(-440), Sun(-510, 330), Cloud(510, 300), leaves, Box(0, -180, 80, 400), pot, petals, face


def Boat():
    sails = Path("M40 -40V440Q330 240 380 -40Z"), Path("M-40 -40V360L-350 -40Z"), Box(0, 170, 80, 620, radius=30)
    hull = Path("M-470 -110H470Q400 -380 260 -380H-260Q-400 -380 -470 -110Z"), [Disc(x, -210, 110) for x in (-220, 0, 220)]
    return Waves(-200), Sun(-490, 330), Cloud(500, 380), sails, Star(170, 110, 220, inner=0.55), hull, Waves(-370)


def Cat():
    tail = Path("M180 -400C560 -420 560 -60 440 20C330 40 420 -260 180 -280Z")
    body = Oval(0, -200, 480, 480), Oval(0, -230, 240, 300), Both(Oval(140, -420, 210, 120))
    head = Both(Polygon([(70, 330), (250, 480), (260, 200)])), Oval(0, 170, 560, 420)
    face = Both(Eye(110, 210), Line("M0 120q0 -70 70 -50M150 130l90 20M150 95l80 -20")), drawing.Oval(0, 135, 60, 40, "black")
    return Ground(-330), tail, body, head, face, Disc(-480, -340, 240), Star(-480, -340, 190, inner=0.55)


def Rocket():
    flame = Path("M-100 -260Q-130 -420 0 -510Q130 -420 100 -260Z")
    body = Both(Polygon([(120, 0), (310, -200), (310, -370), (110, -240)])), Path("M-130 -270Q-260 200 0 480Q260 200 130 -270Z")
    rocket = flame, body, Line("M-128 270H128M-154 -140H154"), Disc(0, 80, 200)
    sky = Oval(-460, 280, 420, 130), Disc(-460, 280, 240), Star(500, -60, 240), Star(-500, -260, 220), Disc(500, -350, 190)
    return sky, Group(rocket, turn=-20)


DRAWINGS = {draw.__name__: draw() for draw in (Fish, House, Butterfly, Car, Flower, Boat, Cat, Rocket)}
