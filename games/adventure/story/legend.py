"""The wind has blown away the owl's three books. Here are the comic that tells this, the friends on the way, and the
bosses who have the books."""
import media
from adventure.bosses import fights, figures
from adventure.enemies.figures import Around
from adventure.maker import owl
from adventure.maker.kit import MADE, Area, Drawn, Look, Loop, Pack, Piece, Track
from adventure.things.legend import KEY
from drawing import Disc, Figure, Group, Silhouette, Stroke
from lists import Line

OWL = f"{MADE}/owl"
BOOKS = "green-book", "orange-book", "blue-book"


def Words(name):
    text = Line(f"adventure_{name}")
    return text, media.PackedVoice(f"{MADE}/{name}", text)


def Lines(who, face, speakers, first=1):
    """`speakers` has a letter for each line: "o" for the owl, "t" for the other one."""
    lines = [Words(f"{who}_{first + n}") for n in range(len(speakers))]
    return [{"rightIcon": face, "isLeftFirst": speaker == "o", "messages": text, "soundMessages": voice} for speaker, (text, voice) in zip(speakers, lines)]


def Talk(dialogs, **values):
    return {"DialogUITrigger": {"dialogs": dialogs, "setCameraLimitMin": False, "setCameraLimitMax": False, "soundDetectPlayer": "sounds/pop", **values}}


def Rimmed(picture):
    """Without a white rim a camel would be lost in the sand. Unlike an enemy, a friend has no dark line."""
    return Drawn(f"friend_{picture}", 110, 110, Silhouette("White", Around(picture, 3.5)), Figure(picture, 0, 0, 94), pixels=3)


@Piece()
def Friend(cell, who, picture, speakers, size=1.3, key=False):
    """A friend who gives the key says another line whenever the hero comes by again."""
    face = f"pictures/{picture}"
    again = {"givePlayerAKey": True, "keyItem": KEY, "canTalkAgain": True, "talkAgainDialogs": Lines(who, face, "t", len(speakers) + 1)} if key else {}
    look = {**Look(Rimmed(picture), size * 1.1, y=-0.1, order=4, pivot=[0.5, 0]), **Loop(Track(".", "ScaleY", (0, 1), (0.7, 1.05), (1.4, 1)))}
    return {**Area(0.4, 30, -1.8, 15), **Talk(Lines(who, face, speakers), **again), "children": [look]}


thrown = Drawn(
    "how_to_throw", 260, 260, Group(owl.TRUNK, Group(owl.EYES, x=6, y=17), x=-80, y=62, scale=0.8), Stroke("M-28 70Q10 110 60 60", "MistDeep", 6, stroke_dasharray="1 14"), Figure("chestnut", 86, 48, 52),
    Disc(0, -66, 120, "SunDeep"), Disc(0, -60, 116, "Sun"), Figure("chestnut", 0, -56, 70), Figure("backhand-index-pointing-left", 84, -72, 84), pixels=2,
)


@Piece()
def Advice(cell):
    """The picture that shows how to throw."""
    return {**Area(0.4, 30, y=15), "TutorialFlag": {"tutorialSprite": thrown}}


@Piece()
def Rival(cell, who):
    """The boss's arena begins here."""
    make, face, speakers, book = {
        "dragon": (fights.Dragon, figures.dragonFace, "ot", BOOKS[0]),
        "monkey": (fights.Monkey, figures.monkeyFace, "to", BOOKS[1]),
        "eagle": (fights.Eagle, figures.eagleFace, "to", BOOKS[2]),
    }[who]
    boss = make()
    reveal = {"hideBossOnStart": boss[0].get("hidden", False), "showBossEffect": fights.BIG_PUFF, "bossVisibleSound": "sounds/whoosh"}
    talk = {"name": "Talk", **Talk(Lines(who, face, speakers), bossObject="Boss", activeBoss=True, **reveal)}
    arena = fights.BossArena(cell, [*boss, talk], book)
    arena["CameraLookPoint"]["looked"] = "Talk:DialogUITrigger.OnContactPlayer"
    return arena


# ---- the comic ----


def Image(picture, x, y, size, *tracks, loop=True, name="Picture"):
    image = {"name": name, "rect": [x, y, size, size], "Image": {"picture": picture if "/" in picture else f"pictures/{picture}", "keepAspect": True, "takesTouches": False}}
    return {**image, **({"Animation": {"loop": loop, "tracks": tracks}} if tracks else {})}


def View(land, *things, x=0, width=1760):
    """A window on a landscape."""
    layers = [{"name": name, "rect": [0, 120, 2400, 1200], "Image": {"picture": f"{MADE}/{land}_{name}", "takesTouches": False}} for name in ("sky", "layer0", "layer1", "layer2")]
    frame = {"name": "Frame", "rect": [x, 90, width + 32, 872], "Shape": {"colour": "White", "radius": 72, "shadow": 2, "shadowColour": "Shade"}}
    return {**frame, "children": [{"name": "View", "rect": [width, 840], "Mask": {"corner": 58}, "children": [*layers, *things]}]}


def Hops(y, high=30, time=1.2):
    return Track(".", "Y", (0, y), (time / 2, y + high), (time, y))


def Blown(book, n):
    tracks = Track(".", "X", (0, 20 + 220 * n), (4, 260 + 250 * n)), Track(".", "Y", (0, -290), (1.5, 40 * n), (4, 290 - 130 * n)), Track(".", "Rotation", (0, 0), (4, -380))
    return Image(book, 0, 0, 220, *tracks, loop=False)


tree = Image("deciduous-tree", -600, -30, 820)
PICTURES = [
    [View("forest", tree, Image(OWL, -260, -220, 380, Hops(-220, 16)), *(Image(book, 60 + 240 * n, -290, 220) for n, book in enumerate(BOOKS)))],
    [View("forest", Image("wind-face", -620, 200, 420, Hops(200)), Image(OWL, -260, -220, 380, Track(".", "Rotation", (0, -4), (0.3, -16), (0.6, -4))), *map(Blown, BOOKS, range(3)))],
    [
        View(land, Image(face, 0, -200, 380), Image(book, 0, 0, 220, Track(".", "Y", (0, 560), (0.3 + 0.7 * n, 560), (1 + 0.7 * n, 110)), loop=False), x=600 - 600 * n, width=540)
        for n, (land, face, book) in enumerate(zip(("forest", "oasis", "snow"), (figures.dragonFace, figures.monkeyFace, figures.eagleFace), BOOKS))
    ],
    [View("forest", tree, Image("triangular-flag", 700, -200, 380), Image(OWL, 0, 0, 380, Hops(-220, 130, 0.7)))],
]
pages = [{"name": f"Page{n}", "rect": {}, "hidden": n > 0, "children": picture} for n, picture in enumerate(PICTURES)]


def Shows(name, page, next):
    return {"name": name, "tracks": [Track(f"Page{n}", "Shown", (0, int(n == page))) for n in range(len(pages))], "next": [{"to": to, "when": ["next"]} for to in next]}


states = [Shows("Cover", 0, ["Told0"])] + [Shows(f"Told{n}", n, [f"Told{n + 1}"][: len(pages) - 1 - n]) for n in range(len(pages))]
scenes = [{"message": text, "sound": voice, "sceneLengthTime": time} for (text, voice), time in zip(map(Words, (f"story_{n}" for n in (1, 2, 3, 4))), (4.5, 4.5, 5.5, 2.5))]
caption = {"use": "Kit/Reading", "name": "Words", "rect": {"left": 120, "right": 120}, "RtlText": {"size": 96, "bestFit": False, "align": "Right"}, "TextTyper": {"letterPause": 0.03}}
Pack("Comic", {
    "Canvas": {}, "Shape": {"colour": "Sun", "lower": "Cream"}, "Animator": {"states": states},
    "StoryComic": {"textTyper": "Caption/Words", "textObj": "Caption", "LoadingObj": "Loading", "delay": 0.5, "sceneDatas": scenes},
    "children": [
        *pages,
        {"use": "Kit/Card", "name": "Caption", "rect": [110, -520, 1570, 260], "children": [caption]},
        {"use": "Kit/RoundButton", "name": "Skip", "rect": [-800, -520, 172, 172], "Button": {"click": "StoryComic.Skip"}, "change": {"Icon": {"Image": {"picture": "pictures/icons/skip_next"}}}},
        {"name": "Black", "rect": {}, "Shape": {"colour": "White", "takesTouches": False}, "BlackScreenUI": {}},
        {"name": "Loading", "rect": {}, "hidden": True, "Shape": {"colour": "Ink"}},
        {"use": "Games/Kit/Header", "name": "Header", "change": {name: {"hidden": True} for name in ("Score", "Level", "Settings")}},
    ],
})
