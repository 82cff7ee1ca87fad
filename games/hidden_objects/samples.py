"""An attic with a rug, and the things of the word bank that lie on it."""
import media
from drawing import BOTTOM, TOP, Across, Band, Box, Disc, Draw, Figure, Group, Polygon, Standing, Stroke
from lists import Alone
from page_scenes import Room
from word_bank import BY_NAME

MADE = "Games/hidden_objects/made"
WORDS = """rabbit lion elephant giraffe duck owl frog fish butterfly bee apple banana lemon carrot egg cake house key chair lamp
candle watch basket gift bell car bus plane train ship bicycle rocket""".split()

things = [
    {"objectName": word.word, "namePlural": Alone(word.plural), "MySprite": f"pictures/{word.picture}", "voice": media.PackedVoice(f"{MADE}/{name}", word.word)}
    for name in WORDS
    for word in [BY_NAME[name]]
]
media.Json(media.Packed(f"{MADE}/Things.json"), {"hidden_objects.Things": {"objectList": things}})

wall = Band(TOP, 380, ("#5A3A52", "#7A4F5E")), [Box(x, 580, 8, 400, "#14204A30") for x in Across(200)]
rafters = [Stroke(f"M{x - 420} 400L{x} 800L{x + 420} 400", "#A56C45", 46) for x in Across(840, 420)]
floor = Band(400, BOTTOM, ("#B9793F", "#D39A5E")), [Band(y, y - 6, "#8F5B3470") for y in range(240, BOTTOM, -170)], Band(414, 380, "#8F5B34")
pane = Disc(0, 0, 300, "#A56C45"), Disc(0, 0, 250, ("#6CC3F5", "#DDF4FF")), Stroke("M-125 0H125M0 -125V125", "#A56C45", 16)
beam = Polygon([(90, 370), (290, 370), (200, -580), (-320, -580)], "#FFF3B030")
window = Standing(-1370, 160, (640, 1160), Group(pane, x=190, y=430), beam)
junk = [("package", -1500, -60, 380), ("teddy-bear", -1270, -260, 280), ("luggage", 1530, 160, 320), ("guitar", 1250, -120, 340), ("yarn", 1520, -430, 220)]
Room(f"{MADE}/attic", wall, rafters, floor, window, [Figure(*thing) for thing in junk], pixels=0.5, free=1015)

fringe = [Stroke(f"M{side * 970} {y}h{side * 36}", "#FFF3DC", 8) for side in (-1, 1) for y in range(-540, 560, 24)]
diamonds = [Group(Box(0, 0, 20, 20, "#FFE1A8"), x=x, y=y, turn=45) for x in range(-900, 920, 60) for y in (-538, 538)]
rug = Box(0, 0, 1950, 1140, "#2C8A96", 30), Box(0, 0, 1840, 1012, "#E6F4EE", 24, stroke="#FF9C7A", stroke_width=12)
Draw(media.Packed(f"{MADE}/rug.png"), 2030, 1150, fringe, rug, diamonds, pixels=0.6)
