"""What story pictures are made of: places, figures and the signs of what happens. Each is a piece of SVG on a sheet of
WIDTH x HEIGHT. Figures stand at about GROUND; below CALM there is only floor, so that a text can lie there. What stands
at a side keeps 60 from the edge, because films zoom in."""
import math

from media import Embedded

WIDTH, HEIGHT, GROUND, CALM = 1280, 960, 700, 740
INK, SKIN, WOOD, WATER = "#23305C", "#FFC83D", "#A6683C", "#5CC4F2"


def Box(x, y, width, height, colour, radius=0):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}" fill="{colour}"/>'


def Oval(x, y, across, up, colour):
    return f'<ellipse cx="{x}" cy="{y}" rx="{across}" ry="{up}" fill="{colour}"/>'


def Dot(x, y, radius, colour):
    return Oval(x, y, radius, radius, colour)


def Patch(path, colour):
    return f'<path d="{path}" fill="{colour}"/>'


def Stroke(path, colour, width, more=""):
    return (
        f'<path d="{path}" fill="none" stroke="{colour}" stroke-width="{width}" stroke-linecap="round" '
        f'stroke-linejoin="round" {more}/>'
    )


def At(x, y, *parts, scale=1, turn=0, flip=False):
    across = -scale if flip else scale
    return f'<g transform="translate({x} {y}) rotate({turn}) scale({across} {scale})">{"".join(parts)}</g>'


# ---- figures ----

# Where the eye of a packed picture is, on a square of 140, and the colour around it.
EYES = {
    "elephant": (22, 57, "#9B9B9B"),
    "duck": (46, 28, "#44911B"),
    "rooster": (36, 28, "#FFB02E"),
    "cow": (30, 40, "#D3D3D3"),
    "giraffe": (30, 27, "#FFB02E"),
}


def Thing(name, x, y, size, flip=False, turn=0, over="", eye=None):
    """A packed picture with the middle of its foot at x, y. Animals look to the left unless flipped. `over` is drawn
    on it, on a square of 140; `eye` is "shut" or "laughs"."""
    if eye:
        across, up, colour = EYES[name]
        bend = 6 if eye == "shut" else -7
        over += Dot(across, up, 5.6, colour) + Stroke(f"M{across - 4} {up} q4 {bend} 8 0", "#212121", 2)
    return At(x, y, At(-70, -131, Embedded(name, 0, 0, 140), over), scale=size / 140, turn=turn, flip=flip)


def Shadow(x, y, width):
    return Oval(x, y, width / 2, width / 16, "#14204A22")


def Stands(name, x, y, size, **how):
    return Shadow(x, y, size * 0.8) + Thing(name, x, y, size, **how)


HANDS = {"down": (78, -95), "out": (135, -185), "up": (120, -300), "in": (22, -130)}
SAD = Oval(70, 106, 19, 11, SKIN) + Stroke("M59 110 q11 -11 22 0", "#990838", 4) + Patch("M44 90 q-8 13 0 14 q8 -1 0 -14", WATER)
LAUGHS = Oval(70, 106, 19, 11, SKIN) + Patch("M53 100 h34 q-3 21 -17 21 q-14 0 -17 -21", "#990838") + Box(57, 100, 26, 5, "white", 2)
PEOPLE = {"girl": ("#FF6F61", 1), "boy": ("#41C98A", 0), "old-man": ("#F7F3EA", 2), "old-woman": ("#8F74EA", 2)}


def Person(head, x, y, left="down", right="down", face="", scale=1, feet=("#23305C", "#23305C"), turn=0):
    """About 400 high. Children wear a shirt or a dress, grandparents a long robe."""
    colour, cut = PEOPLE[head]
    legs = "".join(
        Stroke(f"M{26 * side} -90 V-16", SKIN if cut else "#3E6BC9", 30) + Oval(34 * side, -12, 30, 15, foot)
        for side, foot in zip((-1, 1), feet)
    )
    arms = "".join(
        Stroke(f"M{42 * side} -200 L{HANDS[pose][0] * side} {HANDS[pose][1]}", "#14204A22", 36)
        + Stroke(f"M{42 * side} -200 L{HANDS[pose][0] * side} {HANDS[pose][1]}", colour, 30)
        + Dot(HANDS[pose][0] * side, HANDS[pose][1], 19, SKIN)
        for side, pose in ((-1, left), (1, right))
    )
    wide, hem = ((54, -84), (80, -66), (76, -22))[cut]
    body = Patch(f"M-50 -200 q0 -30 50 -30 q50 0 50 30 L{wide} {hem} H{-wide}Z", colour)
    return Shadow(x, y, 190 * scale) + At(x, y, legs, body, arms, Thing(head, 0, -212, 200, over=face), scale=scale, turn=turn)


def Robot(x, y, hand="down", inside=""):
    """With something inside, the door of its belly is open."""
    reach = (-170, -215) if hand == "out" else (-115, -100)
    limbs = Stroke(f"M-38 -70 V-18 M38 -70 V-18 M75 -195 L115 -100 M-75 -195 L{reach[0]} {reach[1]}", "#8B93A8", 24)
    ends = Box(-72, -24, 62, 24, "#F8312F", 10) + Box(10, -24, 62, 24, "#F8312F", 10)
    ends += Dot(115, -100, 21, "#F8312F") + Dot(*reach, 21, "#F8312F")
    door = Box(-56, -195, 112, 108, "#E9E4F0", 14) + Dot(-24, -160, 12, "#41C98A") + Dot(24, -160, 12, SKIN)
    if inside:
        door = Box(-62, -200, 124, 118, INK, 12) + inside + Patch("M62 -200 l70 -22 v162 l-70 -22Z", "#E9E4F0")
    return Shadow(x, y, 220) + At(x, y, limbs, ends, Box(-84, -225, 168, 165, "#B9AECB", 30), door, Thing("robot", 0, -222, 200))


def SleepingCat(x, y, scale=1):
    fur, dark = "#F3AD61", "#D3883E"
    return At(
        x, y,
        Oval(30, -62, 135, 64, fur), Stroke("M20 -120 v34 M62 -119 v34 M104 -108 v30", dark, 13),
        Stroke("M150 -40 q10 34 -100 28", dark, 26),
        Patch("M-150 -92 l2 -62 l46 34Z M-36 -92 l-2 -62 l-46 34Z", dark), Oval(-93, -64, 70, 62, fur),
        Oval(-93, -38, 34, 24, "#FFDEA7"), Stroke("M-134 -72 q13 13 26 0 M-78 -72 q13 13 26 0", "#212121", 5),
        Patch("M-102 -52 h18 l-9 11Z", "#FF8687"), scale=scale,
    )  # fmt: skip


def Sock(x, y, scale=1, turn=0):
    foot = Stroke("M0 -60 V0 L-34 22", "#00A6ED", 40) + Dot(-34, 22, 20, SKIN)
    return At(x, y, foot, Box(-22, -84, 44, 24, SKIN, 6), Box(-20, -46, 40, 10, "white"), scale=scale, turn=turn)


def Puff(x, y, scale=1, colour="white"):
    lumps = ((-90, 12, 56), (-30, -26, 70), (46, -14, 62), (100, 18, 50))
    return At(x, y, *(Dot(*lump, colour) for lump in lumps), Box(-95, 10, 200, 58, colour, 20), scale=scale)


def Cloud(x, y, mood="glad", scale=1.7, colour="white"):
    """A cloud with a face."""
    eyes = Dot(-30, 0, 7, INK) + Dot(30, 0, 7, INK)
    mouths = {
        "glad": eyes + Stroke("M-16 22 q16 18 32 0", INK, 5),
        "worried": At(0, 10, eyes) + Stroke("M-12 42 q12 -10 24 0", INK, 5),
        "sneezes": Stroke("M-40 -8 l16 8 l-16 8 M40 -8 l-16 8 l16 8", INK, 5) + Oval(0, 32, 10, 13, INK),
    }
    cheek = 24 if mood == "sneezes" else 13
    return Puff(x, y, scale, colour) + At(x, y, Dot(-56, 24, cheek, "#FFC2C2"), Dot(56, 24, cheek, "#FFC2C2"), mouths[mood], scale=scale)


def White(name, x, y, size):
    """A cloud in the shape of a picture."""
    white = '<filter id="white"><feMorphology operator="dilate" radius="7"/><feColorMatrix values="0 0 0 0 1 0 0 0 0 1 0 0 0 0 1 0 0 0 1 0"/></filter>'
    return f'{white}<g filter="url(#white)">{Thing(name, x, y, size)}</g><g opacity="0.16">{Thing(name, x, y, size)}</g>'


def Table(x, y, width=380):
    """A table, whose top is 150 above the floor."""
    legs = Stroke(f"M{x - width / 2 + 40} {y - 130} V{y - 8} M{x + width / 2 - 40} {y - 130} V{y - 8}", "#8A5430", 24)
    return Shadow(x, y, width) + legs + Box(x - width / 2, y - 150, width, 32, WOOD, 14)


# ---- what happens ----


def Bubble(x, y, towards, *parts, radius=105):
    """What somebody says or wants; `towards` is the mouth. Its parts are placed from its middle."""
    across, up = towards[0] - x, towards[1] - y
    side = 26 / math.hypot(across, up)
    tail = Patch(f"M{-up * side} {across * side} L{across} {up} L{up * side} {-across * side}Z", "white")
    return At(x, y, Dot(0, 6, radius, "#14204A18"), tail, Dot(0, 0, radius, "white"), *parts)


def Says(name, x, y, towards):
    return Bubble(x, y, towards, Thing(name, 0, 66, 150))


def Asks(x, y, towards, *parts):
    """A bubble with the Arabic question mark, which opens to the right."""
    mark = Thing("red-question-mark", 48 if parts else 0, 52, 120)
    return Bubble(x, y, towards, At(-36, 0, *parts), mark)


def Crossed(name, x, y, towards):
    return Bubble(x, y, towards, Thing(name, 0, 62, 140), Stroke("M-55 -55 L55 55 M55 -55 L-55 55", "#FF6F61", 14))


def Trail(path):
    return Stroke(path, "white", 9, 'stroke-dasharray="2 24"')


def Rays(x, y, first, last, radius=60, colour="#FFE27A"):
    """Short strokes around a place, between two angles: noise, laughter, a discovery. 0 is right, 90 up."""
    angles = (math.radians(first + (last - first) * i / 3) for i in range(4))
    ends = ((math.cos(angle), -math.sin(angle)) for angle in angles)
    return Stroke(" ".join(f"M{x + a * radius:.0f} {y + b * radius:.0f} l{a * 42:.0f} {b * 42:.0f}" for a, b in ends), colour, 10)


def Drop(x, y, scale=1, turn=0):
    return At(x, y, Patch("M0 -22 q-24 36 0 38 q24 -2 0 -38", "#2FA5E8"), scale=scale, turn=turn)


def Splash(x, y, radius=150):
    angles = map(math.radians, (-75, -50, -22, 22, 50, 75))
    return "".join(Drop(round(x + radius * math.sin(a)), round(y - radius * math.cos(a)), 1.5, 180 + math.degrees(a)) for a in angles)


def Rain(x, top, bottom):
    return "".join(Drop(x + 70 * i - 175 + 35 * (y // 70 % 2), y) for i in range(5) for y in range(top, bottom, 70))


def Hearts(x, y):
    return Thing("red-heart", x, y, 110, turn=12) + Thing("pink-heart", x - 95, y - 55, 70, turn=-15)


def Sleep(x, y):
    return Dot(x, y, 12, "white") + Dot(x + 30, y - 36, 20, "white") + Dot(x + 95, y - 115, 66, "white") + Thing("crescent-moon", x + 92, y - 76, 92)


# ---- places ----


def Sky(top, low):
    gradient = f'<linearGradient id="sky" x2="0" y2="0.7"><stop stop-color="{top}"/><stop offset="1" stop-color="{low}"/></linearGradient>'
    return gradient + Box(0, 0, WIDTH, HEIGHT, "url(#sky)")


def Hills(far, near):
    return Patch("M0 500 Q220 400 520 490 T1280 450 V960 H0Z", far) + Patch("M0 600 Q380 540 700 590 T1280 570 V960 H0Z", near)


def Stars():
    return "".join(Thing("star", 40 + i * 337 % 1220, 50 + i * 131 % 330, 20 + i % 3 * 10) for i in range(17))


def Tufts(colour):
    places = ((70, 690), (250, 640), (560, 630), (930, 640), (1200, 700))
    return "".join(Stroke(f"M{x} {y} l-12 -24 M{x} {y} v-30 M{x} {y} l12 -24", colour, 6) for x, y in places)


def Sun(x, y):
    return Dot(x, y, 105, "#FFE27A55") + Dot(x, y, 72, "#FFE27A")


def Savanna():
    trees = Thing("deciduous-tree", 175, 560, 300) + Thing("deciduous-tree", 330, 520, 180) + Thing("palm-tree", 1090, 560, 300)
    return Sky("#7CCBF7", "#FFF3CF") + Sun(1040, 130) + Puff(330, 130, 0.7) + Hills("#C9DE8A", "#9FD27B") + trees + Tufts("#6FB257")


def Garden(isDry=False):
    far, near, tufts = ("#E8D9A0", "#DDC383", "#B89A55") if isDry else ("#A9E2B0", "#74CF93", "#45AE72")
    houses = Thing("house-with-garden", 180, 530, 230) + Thing("deciduous-tree", 1140, 540, 240)
    return Sky("#58B8F0", "#CDEEFF") + Hills(far, near) + houses + Tufts(tufts)


def Lake():
    """The bank is on the right, the water on the left."""
    water = Patch("M0 540 H640 Q800 600 690 690 T760 960 H0Z", WATER)
    waves = Stroke("M60 600 q25 16 50 0 q25 16 50 0 M420 580 q25 16 50 0 q25 16 50 0 M130 720 q25 16 50 0", "#C9EEFF", 7)
    reeds = "".join(Stroke(f"M{x} 570 V{y}", "#45AE72", 8) + Box(x - 10, y - 40, 20, 64, WOOD, 10) for x, y in ((75, 420), (115, 390), (153, 440)))
    land = Hills("#A9E2B0", "#74CF93") + Thing("deciduous-tree", 1115, 560, 320)
    return Sky("#8AD4FF", "#F0FBFF") + Sun(200, 140) + Puff(760, 120, 0.7) + land + water + waves + reeds + Thing("lotus", 110, 690, 90)


def Swimming(x):
    """Water in front of a figure that swims there."""
    return Oval(x, 700, 200, 42, WATER) + Stroke(f"M{x - 180} 672 " + "q30 -22 60 0 " * 6, "#E6F7FF", 9)


def Farm(hour="day"):
    sky = {
        "night": Sky("#1B2559", "#4A56A6") + Stars() + Thing("full-moon", 180, 220, 150),
        "dawn": Sky("#FFB88C", "#FFF0B8") + Rays(560, 450, 20, 160, 170, "#FFC93C") + Thing("sun-with-face", 560, 560, 280),
        "day": Sky("#8AD4FF", "#FFF6DA") + Sun(170, 140),
    }[hour]
    land = Hills("#3F7A78", "#356B66") if hour == "night" else Hills("#B5E3A0", "#86CF7E")
    barn = Patch("M1000 590 V380 l130 -110 l130 110 V590Z", "#D95A4E") + Stroke("M985 390 l145 -125 l145 125", "#7A3B34", 22)
    door = Box(1070, 450, 120, 140, "#7A3B34") + Stroke("M1070 450 h120 v138 h-120Z l120 138 m0 -138 l-120 138", "#FFF8E9", 9)
    fence = Stroke("M0 545 H955 M0 590 H955 " + " ".join(f"M{x} 515 V620" for x in range(25, 955, 130)), "#E9CFA3", 16)
    return sky + land + At(-45, 0, barn, door) + fence


def Jungle():
    palms = Thing("palm-tree", 215, 600, 380) + Thing("palm-tree", 1080, 600, 340) + Thing("herb", 1080, 640, 120)
    return Sky("#1B2559", "#6A5FB8") + Stars() + Hills("#3D7F86", "#4E9E83") + palms + Tufts("#2F7565")


def Moon(x=330, y=250):
    return Dot(x, y - 90, 125, "#FFF3B022") + Thing("crescent-moon", x, y, 210)


def Room(wall, stripe, floor, rug, window=220):
    stripes = "".join(Box(x, 0, 40, 590, stripe) for x in range(30, WIDTH, 120))
    view = Box(-120, 0, 240, 220, "white", 18) + Box(-104, 16, 208, 188, "#A6E1FF", 8) + Puff(20, 80, 0.45)
    curtains = Patch("M-150 -14 h80 q0 150 -50 260 h-30Z M150 -14 h-80 q0 150 50 260 h30Z", rug) + Stroke("M-165 -14 H165", WOOD, 14)
    room = Box(0, 0, WIDTH, HEIGHT, wall) + stripes + Box(0, 590, WIDTH, 370, floor) + Box(0, 574, WIDTH, 22, "white")
    return room + At(window, 110, view, Stroke("M0 16 V204 M-104 120 H104", "white", 9), curtains) + Oval(640, 700, 520, 72, rug + "66")


def Bedroom():
    shelf = Box(980, 220, 240, 18, WOOD, 9) + Thing("teddy-bear", 1040, 220, 120) + Thing("books", 1160, 220, 100)
    return Room("#FFE3E6", "#FFD6DC", "#EBC79A", "#8F74EA") + shelf


def Parlour():
    things = Thing("framed-picture", 1110, 260, 170) + Thing("potted-plant", 1170, 630, 210)
    return Room("#DDF3EC", "#CDEBE1", "#D9B283", "#FF6F61", window=215) + things


def FeastRoom():
    """A room with pennants for the feast."""
    colours = ("#FF6F61", "#FFC93C", "#41C98A", "#4CB8F5", "#8F74EA")
    pennants = "".join(Patch(f"M{420 + 86 * i} {30 + 5 * i * (9 - i) // 2} h70 l-35 70Z", colours[i % 5]) for i in range(10))
    lamp = Stroke("M1170 0 V170", INK, 4) + Thing("crescent-moon", 1160, 270, 120)
    return Room("#FFF1D0", "#FFE8B8", "#D9A877", "#41C98A") + lamp + pennants
