"""An autumn clearing, a bow, and a target that hangs from balloons."""
import media
from drawing import Band, Box, Cloud, Disc, Draw, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Standing, Stroke, BOTTOM, TOP
from page_scenes import Room
from sounds import Knock, Rush, Save

HOME = "Games/archery/made"


def Picture(name, width, height, *shapes, pixels=1.6):
    Draw(media.Packed(f"{HOME}/{name}.png"), width, height, *shapes, pixels=pixels)


def Tree(x, y, scale, crown, trunk):
    """The place is that of its foot."""
    crowns = Disc(0, 100, 250, crown), Disc(-90, 10, 190, crown), Disc(90, 15, 200, crown)
    return Standing(x, y + 200 * scale, (390, 460), Box(0, -110, 36, 220, trunk, 12), crowns, scale=scale)


far = Group([Tree(x, y, 0.55, "#F3C891", "#E2B98A") for x, y in Scattered(20, -350, -400)])
trees = [Tree(x, -530, size, crown, "Wood") for x, size, crown in ((-1420, 1.4, "#F08A3C"), (-1220, 0.8, "#F7B53D"), (1400, 1.4, "#F7B53D"), (1160, 0.85, "#E8683F"))]
Room(f"{HOME}/clearing", Band(TOP, BOTTOM, ("#8FD8E8", "#FFF0C8")), Disc(-250, 330, 330, "#FFFFFF50"), Disc(-250, 330, 230, "#FFF6C9"),
     Cloud(-1250, 380, 1.1), Cloud(330, 470, 0.8), Cloud(1400, 300),
     Hills([-130, -40, -190, -110, -210, -60, -150], "#F6DDAE"), far, Hills([-330, -390, -350, -400, -340], "#DCCB72"),
     Hills([-470, -510, -480, -520, -460], ("#A9C94F", "#7FAE3E")), trees,
     [Figure(("maple-leaf", "mushroom", "fallen-leaf")[n % 3], x, y, 80) for n, (x, y) in enumerate(Scattered(14, -700, -725, 3))],
     Figure("hedgehog", 120, -570, 150), pixels=0.7, free=880)
Picture("archer", 260, 400, Path("M-85 -190Q-60 -150 -62 -20H62Q60 -150 85 -190Z", "#8A5530"), Stroke("M-25 -50V-140M22 -80V-165", "#6F4224", 8),
        Oval(0, -20, 126, 36, "#E8BE84"), Figure("owl", 0, 70, 200),
        Path("M-66 140L5 196L66 140Z", "LeafDeep", stroke="LeafDeep", stroke_width=8), Stroke("M-15 165L-60 192", "Coral", 12))
LIMBS = "M-45 135Q-30 120 0 100Q55 60 30 0Q55 -60 0 -100Q-30 -120 -45 -135"
Picture("bow", 140, 300, Stroke(LIMBS, "#6F4224", 22), Stroke(LIMBS, "#C98545", 12), Box(31, 0, 30, 52, "Coral", 10), [Disc(-45, y, 24, "Sun") for y in (-135, 135)])
ARROW = [Box(0, -5, 11, 160, "#6F4224", 5), [Polygon([(0, -42), (side, -58), (side, -84), (0, -72)], "Grape") for side in (-20, 20)],
         Polygon([(0, 83), (-16, 52), (16, 52)], "Ink", stroke="Ink", stroke_width=4)]
Picture("arrow", 50, 170, ARROW)
Picture("quiver", 170, 170, [Group(ARROW, x=x, y=-x, turn=-45) for x in (-18, 18)])
Picture("dot", 24, 24, Disc(0, 0, 19, "White", stroke="Ink", stroke_width=4))
RINGS = ((330, "White"), (260, "Ink"), (190, "Sky"), (120, "Coral"), (50, "Sun"))
Picture("board", 260, 620, [[Stroke(f"M10 160L{x} 215", "White", 4), Oval(x, 250, 70, 84, colour), Oval(x - 14, 266, 14, 22, "#FFFFFF90")] for x, colour in ((-34, "Grape"), (56, "Leaf"), (10, "Coral"))],
        Oval(22, 0, 178, 346, "#8A5530"), Oval(0, 0, 178, 346, "#C98545"), [Oval(0, 0, size / 2, size, colour) for size, colour in RINGS])

DIGITS = {"0": "M0 32C26 32 26 -32 0 -32S-26 32 0 32", "1": "M-10 20L6 32V-32", "2": "M-17 18C-12 42 34 32 10 0L-17 -32H18", "3": "M-15 26C15 44 28 6 -2 2C32 0 18 -46 -17 -26",
          "4": "M10 -32V32L-20 -12H20", "5": "M15 32H-11L-14 4C30 16 26 -48 -17 -28", "+": "M-15 0H15M0 -15V15"}


def Written(text, colour):
    return [[Group(Stroke(DIGITS[sign], ink, width), x=56 * (n - 1)) for n, sign in enumerate(text)] for ink, width in (("White", 30), (colour, 15))]


for points, colour in zip(range(10, 60, 10), ("Ink", "Ink", "SkyDeep", "Coral", "#E89B00")):
    Picture(f"plus{points}", 200, 110, Written(f"+{points}", colour))
Picture("plus_arrows", 260, 130, Written("+2", "Grape"), Group(ARROW, x=80, turn=-40, scale=0.75))
Save(f"{HOME}/impact", lambda: Knock(220, 0.25))
Save(f"{HOME}/swoosh", lambda: Rush(0.3, 0.4, 0.2))
