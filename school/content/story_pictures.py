"""The picture of every page of the stories: a place, who is there, and what happens. Like the text, most of them are
read from right to left."""
from scenery import *  # noqa: F403


def ElephantHat():
    def Elephant(x=840, **how):
        return Stands("elephant", x, GROUND, 520, **how)

    def Cap(x, y, size=190, **how):
        return Thing("billed-cap", x, y, size, **how)

    def Home(x):
        door = Patch(f"M{x + 10} 672 v-60 a42 42 0 0 1 84 0 v66Z", INK)
        return Shadow(x, 690, 330) + Cap(x, 760, 400) + door + Thing("mouse", x + 40, 700, 150, flip=True)

    tall = "".join(Thing("deciduous-tree", x, 690, size) for x, size in ((560, 400), (800, 460), (1030, 380)))
    return [
        Savanna() + Elephant() + Cap(390, 730) + Rays(390, 640, 30, 150, 90),
        Savanna() + Elephant() + Trail("M720 270 Q560 130 450 380") + Cap(450, 540, turn=-50) + Asks(960, 170, (800, 270)),
        Savanna() + Elephant(880, eye="shut") + Thing("dashing-away", 500, 690, 260, flip=True) + Cap(330, 470, turn=-25) + Rays(330, 400, 100, 220, 110),
        Savanna() + tall + Trail("M1240 330 Q700 -60 330 430") + Cap(310, 620, 230, turn=-20) + Thing("dove", 960, 150, 90),
        Savanna() + Home(560) + Says("house-with-garden", 880, 380, (700, 570)) + Thing("tulip", 300, 700, 110) + Thing("mushroom", 880, 700, 100),
        Savanna() + Elephant(920, eye="laughs") + Home(330) + Hearts(590, 370),
    ]


def LostSock():
    def Salma(x, **how):
        return Person("girl", x, GROUND + 10, scale=1.15, feet=(SKIN, "#00A6ED"), **how)

    cushion = Oval(430, 690, 230, 42, "#FFC93C")
    cat = cushion + SleepingCat(440, 690, 1.3) + Sock(316, 668, 0.75, 20)
    return [
        Bedroom() + Thing("bed", 300, 690, 460) + Salma(860, left="out", right="out") + Asks(600, 200, (740, 330), Sock(14, 26, 0.9)),
        Bedroom() + Thing("bed", 420, 660, 560) + Thing("spoon", 430, 770, 150, turn=-30) + Thing("balloon", 700, 680, 260) + Salma(980, left="out", turn=-8),
        Bedroom() + Thing("sandwich", 500, 440, 200, turn=-12) + Rays(490, 350, 30, 150, 115, "#FFC93C") + Stands("backpack", 500, GROUND, 290) + Salma(860, left="out"),
        Bedroom() + SleepingCat(220, 690, 0.8) + Person("boy", 640, GROUND + 10, left="out", face=LAUGHS, scale=1.2) + Salma(1010) + Asks(830, 130, (940, 280), Sock(14, 26, 0.9)),
        Bedroom() + At(-70, -245, cat, scale=1.35) + Sleep(560, 480) + Salma(1020, left="up", right="up", face=LAUGHS),
        Bedroom() + cat + Salma(830, left="out") + Hearts(560, 400),
    ]


def ShyDuck():
    def Duck(x, **how):
        feet = Stroke(f"M{x - 30} 660 v36 h-34 M{x + 30} 660 v36 h-34", "#FF9A2E", 14)
        return Shadow(x, GROUND, 220) + feet + Thing("duck", x, 665, 310, **how)

    def Swims(x, **how):
        return Thing("duck", x, 705, 310, **how) + Swimming(x)

    def Frog(x):
        legs = Oval(x - 62, 632, 34, 22, "#00B85F") + Oval(x + 62, 632, 34, 22, "#00B85F") + Oval(x, 600, 62, 50, "#00D26A")
        return Oval(x, 645, 125, 30, "#2E9E62") + legs + Thing("frog", x, 600, 180)

    return [
        Lake() + Duck(960) + Drop(940, 400, 1.3, 30) + Rays(1010, 590, -30, 40, 130, "white") + Thing("tropical-fish", 380, 690, 110),
        Lake() + Frog(420) + Duck(980) + Says("water-wave", 600, 270, (480, 440)),
        Lake() + Frog(300) + Duck(960, flip=True) + Crossed("droplet", 780, 270, (980, 400)),
        Lake() + Frog(280) + Duck(940, eye="laughs") + Thing("butterfly", 815, 440, 130, turn=-25) + Trail("M420 300 q120 -120 190 -10 t140 60"),
        Lake() + Frog(180) + Thing("duck", 620, 670, 310, turn=-48, eye="laughs") + Swimming(500) + Splash(500, 620, 260) + Thing("butterfly", 900, 380, 120, turn=20),
        Lake() + Swims(420) + Rays(330, 460, 60, 180, 90, "#FFC93C") + Thing("butterfly", 800, 400, 120, turn=20) + Thing("tulip", 950, 690, 130),
        Lake() + Frog(170) + Swims(490, eye="laughs") + Says("face-with-tears-of-joy", 640, 260, (470, 400)) + Thing("butterfly", 950, 520, 120, turn=20),
    ]


def SleepyRooster():
    def Rooster(x, **how):
        hay = Shadow(x, GROUND, 300) + Box(x - 130, 580, 260, 120, "#F2C94C", 22) + Stroke(f"M{x - 60} 584 v112 M{x + 60} 584 v112", "#C9982B", 8)
        return hay + Thing("rooster", x, 586, 290, **how)

    asleep = Rooster(930, eye="shut") + Sleep(900, 300)
    return [
        Farm("night") + Rooster(800, turn=14) + Bubble(500, 260, (690, 330), *(Thing("star", x, y, 76) for x, y in ((0, -6), (-44, 62), (44, 62)))),
        Farm("dawn") + asleep,
        Farm() + asleep + Stands("cow", 330, GROUND, 420, flip=True) + Asks(610, 190, (500, 340), Thing("alarm-clock", 0, 44, 100)),
        Farm() + Rooster(1010, eye="shut") + Stands("donkey", 420, GROUND, 440, flip=True) + Rays(610, 470, -30, 50, 40, "#FF6F61") + Says("rooster", 720, 200, (610, 400)),
        Farm() + Stands("cow", 230, GROUND, 380, flip=True, eye="laughs") + Stands("ewe", 570, GROUND, 240, flip=True) + Rooster(930) + Rays(860, 360, 60, 190, 80, "#FF6F61") + Says("face-with-tears-of-joy", 520, 240, (400, 380)),
        Farm("dawn") + Stands("donkey", 330, GROUND, 420, flip=True) + Rooster(860) + Hearts(700, 250) + Thing("musical-notes", 470, 250, 120),
    ]


def CloudAndRose():
    def Wilted(x=440):
        return Stands("wilted-flower", x, GROUND, 290) + Stroke(f"M{x - 240} 700 l50 -14 l30 18 M{x + 150} 690 l50 14 l40 -18", "#B89A55", 5)

    dry, rose = Garden(True) + Sun(170, 130), Stands("rose", 560, GROUND, 330)
    return [
        Garden() + Sun(170, 130) + Trail("M330 380 q80 -150 130 -50 t130 -30") + Cloud(780, 270, scale=2) + Thing("kite", 1130, 230, 150) + Thing("dove", 440, 190, 90, flip=True),
        Garden() + White("ewe", 900, 400, 350) + White("fish", 400, 400, 320) + Trail("M730 200 q-80 -70 -160 0"),
        dry + Cloud(850, 210, "worried") + Trail("M740 350 L560 480") + Wilted(),
        dry + Cloud(960, 190, "worried") + Wilted(400) + Says("droplet", 680, 440, (520, 540)),
        dry + Cloud(800, 220, "sneezes", 2.1, "#E4EAF5") + Thing("dashing-away", 620, 520, 200, turn=-40, flip=True) + Wilted(380),
        Garden() + Rain(580, 330, 660) + Cloud(580, 170, colour="#D5DEF0") + rose,
        Garden() + "".join(Stroke(f"M{240 + 26 * i} 520 a{420 - 26 * i} {400 - 26 * i} 0 0 1 {840 - 52 * i} 0", colour, 26, 'opacity="0.7"') for i, colour in enumerate(("#FF6F61", "#FFC93C", "#41C98A", "#8F74EA")))
        + Cloud(960, 230) + rose + Hearts(760, 500) + Thing("butterfly", 330, 620, 100, turn=-20),
    ]


def GrandpasRobot():
    def Grandpa(x, **how):
        return Person("old-man", x, GROUND + 10, scale=1.25, **how)

    def Brings(wanted, brought):
        return Parlour() + Grandpa(330, right="out") + Says(wanted, 590, 170, (440, 300)) + Robot(950, GROUND, "out") + Thing(brought, 765, 475, 190)

    sweets = Thing("candy", -20, -84, 80) + Thing("lollipop", 24, -90, 110) + Thing("candy", -26, -134, 64, turn=60)
    tea = Table(640, GROUND + 30, 420) + Thing("teapot", 640, 582, 140) + "".join(Thing("teacup-without-handle", x, 582, 90) for x in (500, 780))
    return [
        Parlour() + Grandpa(420, right="out") + Thing("wrench", 610, 510, 120) + Robot(850, GROUND) + Rays(850, 380, 30, 150, 130, "#FFC93C") + Stands("toolbox", 180, GROUND + 20, 160),
        Brings("teacup-without-handle", "running-shoe"),
        Brings("glasses", "onion"),
        Parlour() + Grandpa(380, right="out") + At(-230, -230, Robot(740, GROUND, inside=sweets), scale=1.35) + Thing("candy", 620, 730, 90) + Asks(580, 130, (480, 260)),
        Parlour() + Grandpa(230) + Robot(600, GROUND, inside=sweets) + Person("boy", 990, GROUND + 10, left="out", right="up") + Thing("candy", 850, 530, 110),
        Parlour() + Robot(660, 640) + Grandpa(290, right="out", face=LAUGHS) + Person("boy", 1000, GROUND + 10, left="out", face=LAUGHS) + tea,
    ]


def EidGift():
    def Yusuf(x, **how):
        return Person("boy", x, GROUND + 10, **{"scale": 1.1} | how)

    def Grandma(x, **how):
        return Person("old-woman", x, GROUND + 10, scale=1.3, **how)

    juice = Patch("M440 420 q60 -30 70 30 q50 30 0 60 v50 q-10 26 -22 0 v-30 q-90 30 -100 -40 q0 -50 52 -70", "#FF9A2EDD")
    return [
        FeastRoom() + Yusuf(880, right="up") + Bubble(540, 340, (760, 390), Thing("old-woman", -62, 70, 160), Thing("wrapped-gift", 70, 66, 140), radius=165),
        Garden() + Stands("goat", 470, GROUND, 400, flip=True) + Thing("rose", 770, 500, 170, turn=-72) + Yusuf(930, left="out", face=SAD) + "".join(Thing("rose", x, GROUND, 130) for x in (110, 200, 1150)),
        FeastRoom() + Table(520, GROUND, 460) + Thing("birthday-cake", 520, 552, 300) + SleepingCat(520, 385, 1.05) + Sleep(620, 260) + Yusuf(970, left="up", right="up", face=SAD),
        FeastRoom() + Table(520, GROUND, 520) + Thing("framed-picture", 440, 552, 270) + juice + Thing("beverage-box", 700, 440, 180, turn=-65) + Stroke("M545 350 q-60 0 -75 80", "#FF9A2E", 16) + Thing("crayon", 680, 570, 90, turn=35) + Yusuf(990, left="out", face=SAD),
        Garden() + Thing("house-with-garden", 240, 680, 560) + Grandma(560, right="out") + Yusuf(1000, left="out", right="out", face=SAD),
        FeastRoom() + Grandma(560, right="out", left="in", face=LAUGHS) + Yusuf(720, left="out", right="up", face=LAUGHS, turn=-6) + Hearts(980, 330),
    ]


def BananaInTheSky():
    def Monkey(x, y=GROUND, size=330, **how):
        return Thing("monkey", x, y, size, **how)

    def Bucket(x):
        return Stands("bucket", x, GROUND + 10, 260) + Oval(x, 508, 104, 26, "#00A6ED") + Oval(x, 508, 90, 18, "#2B3C86") + At(x, 524, f'<g transform="scale(1.5 0.55)">{Thing("crescent-moon", 0, 0, 64)}</g>')

    sad = Oval(51, 64, 11, 8, "#E39D89") + Stroke("M45 67 q6 -7 12 0", "#6D4534", 2.4)
    night = Jungle() + Moon()
    return [
        night + Monkey(820, size=380) + Says("banana", 620, 230, (740, 400)),
        night + Thing("deciduous-tree", 820, GROUND + 10, 560) + Monkey(810, 290, 230) + Trail("M690 190 H480"),
        night + Stands("giraffe", 900, GROUND + 10, 560) + Monkey(760, 235, 200) + Trail("M660 150 H480"),
        night + Bucket(540) + Monkey(860, over=sad),
        night + Bucket(560) + Thing("rock", 800, 730, 270) + Monkey(740, 530, turn=-8) + Splash(520, 520, 110) + Says("banana", 960, 150, (780, 260)),
        night + Bucket(480) + Monkey(840, over=sad) + Drop(700, 640) + Drop(672, 690) + Oval(700, 716, 70, 10, WATER) + Asks(1000, 230, (860, 400)),
        night + Stands("giraffe", 900, GROUND + 10, 560, eye="laughs") + Thing("banana", 600, 440, 180, turn=-10) + Rays(590, 350, 100, 220, 95) + Monkey(380, flip=True),
        night + Stands("giraffe", 1000, GROUND + 10, 480) + Monkey(560, size=380) + Thing("banana", 410, 620, 190) + Hearts(720, 300),
    ]


# story -> its pages, and the one that is its cover
PICTURES = {
    "elephant_hat": (ElephantHat, 1),
    "lost_sock": (LostSock, 1),
    "shy_duck": (ShyDuck, 2),
    "sleepy_rooster": (SleepyRooster, 2),
    "cloud_and_rose": (CloudAndRose, 7),
    "grandpas_robot": (GrandpasRobot, 1),
    "eid_gift": (EidGift, 1),
    "banana_in_the_sky": (BananaInTheSky, 1),
}
