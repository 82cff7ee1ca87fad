"""A wood by day, at dusk and by night, and bubbles that differ by colour and by sign."""
import math

import media
from drawing import BOTTOM, HIGH, TOP, WIDE, Band, Box, Cloud, Disc, Draw, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Standing, Star, Stroke
from page_scenes import Bystander, Room, Spot
from sounds import Glide, Knock, Mix, Notes, Rush, Save

MADE = "Games/bubble_shooter/made"
SIGN = "#FFFFFFE6"
COLOURS = {
    "Black": ("#6C7596", "#2B3150", Path("M12 34A36 36 0 1 1 34 -14A29 29 0 0 0 12 34Z", SIGN)),
    "Blue": ("#6CC8FF", "#1F84E5", Path("M0 40C42 -6 30 -34 0 -34C-30 -34 -42 -6 0 40Z", SIGN)),
    "Brown": ("#C48E5E", "#86512B", Box(0, 0, 54, 54, SIGN, 10)),
    "Green": ("#7BE593", "#22A855", Polygon([(0, 38), (35, -25), (-35, -25)], SIGN)),
    "Orange": ("#FFB95E", "#F57A14", Disc(0, 0, 52, "none", stroke=SIGN, stroke_width=16)),
    "Pink": ("#FFB3E0", "#F565B6", [Group(Disc(0, 21, 29, SIGN), turn=72 * n) for n in range(5)]),
    "Purple": ("#BB9CFF", "#7A4FE0", Star(0, 0, 80, SIGN, 2, 0.75)),
    "Red": ("#FF8578", "#E5322E", Path("M0 -36C-62 6 -28 52 0 20C28 52 62 6 0 -36Z", SIGN)),
    "White": ("#FFFFFF", "#CBD6E8", Stroke("M-26 0H26M0 -26V26", "#7C8BB0", 18)),
    "Yellow": ("#FFE873", "#F5B800", Star(0, -2, 84, SIGN)),
}


def Bubble(name, light, dark, *inside):
    shine = Group(Oval(0, 56, 46, 16, "#FFFFFF90"), turn=35)
    Draw(media.Packed(f"{MADE}/{name}.png"), 160, 160, Disc(0, 0, 150, (light, dark), stroke=dark, stroke_width=5), inside, shine)


for name, look in COLOURS.items():
    Bubble(name, *look)
RAINBOW = ["#E5322E", "#F57A14", "#F5B800", "#22A855", "#1F84E5", "#7A4FE0"]
both_ways = Stroke("M-46 0H46M-26 22L-48 0L-26 -22M26 22L48 0L26 -22", "Coral", 14)
Draw(media.Packed(f"{MADE}/Stone.png"), 160, 160, Figure("rock", 0, 0, 168))
Bubble("Iron", "#C5CCDB", "#6B7488", [Group(Disc(0, 52, 14, "#4A5266"), turn=45 * n) for n in range(8)], Disc(0, 0, 60, "#8D95A8"))
Bubble("Void", "#FFFFFF10", "#FFFFFF70", Disc(0, 0, 90, "none", stroke="#FFFFFFB0", stroke_width=6, stroke_dasharray="8 16"))
Bubble("Sticky", "#FFE7A8", "#D99A2B", Figure("honey-pot", 0, 0, 110))
Bubble("Bomb", "White", "#FFDF8A", Figure("firecracker", 0, 0, 116))
Bubble("HorizontalBomb", "White", "#FFDF8A", both_ways)
Bubble("ColorBomb", "White", "#FFDF8A", [Group(Disc(0, 40, 40, colour), turn=60 * n) for n, colour in enumerate(RAINBOW)])
Bubble("Rainbow", "White", "White", [Disc(0, 0, 146 - 22 * n, colour) for n, colour in enumerate(RAINBOW)])
Bubble("Fish", "#F0FCFF", "#9ADFF5", Figure("tropical-fish", 0, 0, 122))
Bubble("Energy", "#C8FFF6", "#19C2C9", Figure("high-voltage", 0, 0, 112))
Draw(media.Packed(f"{MADE}/Leaf.png"), 160, 160, Figure("maple-leaf", 0, 0, 140))
Draw(media.Packed(f"{MADE}/Ice.png"), 160, 160, Group(Star(0, 0, 158, "#DDF5FF99", 3, 1, stroke="White", stroke_width=7)), Stroke("M-48 8L-14 44M20 -46L48 -16", "White", 8))
Draw(media.Packed(f"{MADE}/Cloud.png"), 160, 160, Disc(0, 0, 158, ("#C9D6F0", "#9FB0D6")), Cloud(0, -4, 0.36))

HOURS = [(("#7FD6C8", "#E9F7C4"), "#8FD49A", "#5DBB74", "#2F9460"), (("#F08FA0", "#FFDFA0"), "#D9A07A", "#A8B45C", "#C9703A"), (("#283A7A", "#5E7FC4"), "#3F6A9A", "#3C8A80", "#1F5F66")]


def Wood(sky, far, grass, crown):
    firs = [Polygon([(x - 150, -420), (x, y), (x + 150, -420)], far) for x, y in Scattered(22, 200, -120)]
    leaves = [Disc(x, y, 420, crown) for x, y in Scattered(20, 860, 720)]
    return Band(TOP, BOTTOM, sky), firs, Hills([-240, -300, -230, -310, -250], far), leaves, Hills([-480, -540, -500, -550, -470], grass)


# The trunks and small figures are the same at every time of day.
trunks = [Standing(x, 100, (width, 1400), Box(0, 0, width, 1400, ("#8A5A36", "#6E4428"), 30)) for x, width in ((-1620, 150), (-1230, 90), (1260, 100), (1640, 160))]
small = [Figure(["mushroom", "herb", "blossom", "snail"][n % 4], x, -650, 130) for n, x in enumerate((-1500, -1360, -1110, 1130, 1390, 1530))]
Room(f"{MADE}/wood0", Wood(*HOURS[0]), trunks, small)
for number in (1, 2):
    Draw(media.Packed(f"{MADE}/wood{number}.png"), WIDE, HIGH, Wood(*HOURS[number]), pixels=0.6)


def Trees(column, x):
    return [Figure(["evergreen-tree", "deciduous-tree"][(row + column) % 3 == 0], side * (x + 50 * (row % 2)), 660 - 440 * row, 420)
            for row in range(4) for side in (-1, 1)]


# One turn of the trail of levels. It repeats: the upper edge fits the lower one.
TURN = 1800
bends = "M" + "L".join(f"{400 * math.sin(math.tau * (y / TURN + 0.5)):.0f} {y}" for y in range(-1020, 1021, 30))
by_the_way = [("hedgehog", -200, -450), ("mushroom", -480, -640), ("tulip", -500, -230), ("chipmunk", 200, 450), ("sunflower", 490, 650), ("snail", 500, 230)]
Draw(media.Packed(f"{MADE}/trail.png"), WIDE, TURN, Box(0, 0, WIDE, TURN, "#86D07C"), Stroke(bends, "#6DBB68", 300), Stroke(bends, "#F6DFA4", 240),
     Trees(0, 800), [Figure(name, x, y, 190) for name, x, y in by_the_way], pixels=0.5)
outer = [Bystander(f"{MADE}/trail", tree, free=1040) for tree in Trees(1, 1460)]
media.Json(media.Packed(f"{MADE}/trail.json"), Spot("Turn", 0, 0, (WIDE, TURN + 4), Image={"picture": f"{MADE}/trail", "takesTouches": False}, children=outer))

Save(f"{MADE}/Shoot", lambda: Glide(300, 800, 0.12))
Save(f"{MADE}/Bubble", lambda: Knock(420, 0.08))
Save(f"{MADE}/Explode", lambda: Glide(700, 1400, 0.05))
Save(f"{MADE}/Energy", lambda: Mix(Glide(200, 1600, 0.35), Rush(0.35, 0.5)))
Save(f"{MADE}/Bomb", lambda: Mix(Rush(0.45, 0.1, 0.03), Glide(200, 60, 0.3)))
Save(f"{MADE}/BombHorizontal", lambda: Rush(0.4, 0.4, 0.2))
Save(f"{MADE}/ColorBomb", lambda: Notes(72, 76, 79, 84, apart=0.05))
Save(f"{MADE}/Sticky", lambda: Glide(320, 140, 0.2))
Save(f"{MADE}/LevelComplete", lambda: Notes(67, 72, 76, 79, 84))
