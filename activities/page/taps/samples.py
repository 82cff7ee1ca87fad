"""Balloons over a town, a toy shop's shelves, letters under the sea, cards on a pinboard, and pairs in a tent at night."""
import random
from math import dist

import media
from drawing import BOTTOM, TOP, Across, Band, Box, Cloud, Disc, Figure, Hills, Oval, Path, Polygon, Scattered, Standing, Star, Stroke
from lists import SOUNDS, Line
from page_scenes import (
    Digits,
    Drifts,
    FigureOf,
    Paged,
    PictureOf,
    PrintButton,
    Scene,
    Spot,
    Stars,
    Thing,
    Use,
    Wave,
    Writing,
)
from page_scenes import State, Triggered
from strokes import AsSvg
from word_bank import BY_NAME

scene = Scene("taps")
COLOURS = ["Coral", "Sky", "Leaf", "Grape", "#FFA23C", "#F2648F"]
AS_IT_IS = {"tint": "White"}  # for a button that looks the same when it can't be tapped


def Feelings():
    faces = "happy sad angry surprised cold sick".split()
    lanes = [-870 + 286 * n for n in range(6)]  # none passes under Back

    def Balloon(group, n):
        colour = COLOURS[(n + 3 * group) % 6]
        string = Stroke("M0 -110q-24 50 0 90t0 70", "White", 6), Polygon([(0, -96), (-22, -130), (22, -130)], colour)
        picture = scene.Picture(
            f"balloon{group}{n}", 300, 560, string, Oval(0, 70, 290, 350, colour), FigureOf(faces[n], 0, 70, 220)
        )
        darts = {"tweeningTime": 7 + (n * 5) % 6, "targetsTransforms": "Darts/*", "initialtransform": "."}
        darts["onTagetTransformReached"] = [f"taps.EmojiManager.FlyABalloon({n})", "taps.EmojiManager.CheckReachEnd"]
        parts = {"TransformTweener": darts, "taps.Emojiballoon_moveManager": {}}
        touch = {"Image": {"picture": picture}, "PointerEvents": {"down": f"taps.EmojiManager.ShowBurstEffect({n})"}}
        return Spot(f"Balloon{n}", lanes[n], -1060, (300, 560), **parts, **touch)

    houses = [
        [
            Box(x, -640, 250, 340 + 90 * (n % 3), "#FFFFFF70", 24),
            [Box(x + dx, -560, 46, 60, "#8AD4FF80", 10) for dx in (-55, 55)],
        ]
        for n, x in enumerate(Across(300))
    ]
    sky = scene.Backdrop(
        Band(TOP, BOTTOM, ("#6EC6FF", "#FFE9F2")), houses, Hills([-690, -720, -680, -730, -690], "Hill"), name="town"
    )
    cloud = scene.Picture("cloud", 400, 260, Cloud(0, 0))
    behind = [
        sky,
        *(Thing(f"Cloud{x}", cloud, x, y, (520, 340), Animation=Drifts(x)) for x, y in ((-700, 300), (520, 120))),
    ]
    behind += [Spot(f"Set{group}", 0, 0, children=[Balloon(group, n) for n in range(6)]) for group in (0, 1)]
    behind += [
        Spot(name, 0, 0, children=[Spot(f"At{x}", x, y) for x in lanes])
        for name, y in (("Starts", -1060), ("Ends", 1060))
    ]
    behind.append(
        Spot(
            "Darts",
            0,
            0,
            children=[
                Spot(f"At{n}", *at)
                for n, at in enumerate([(-200, 300), (260, 420), (-100, 520), (-500, 440), (-730, 630)])
            ],
        )
    )
    pill = {"colour": "White", "radius": 70, "shadow": 2, "takesTouches": False}
    warning = {"on": False, "states": [State("Soon", True, Scale=Wave(1, 1.15, 1))]}
    front = [
        Spot(
            "Counter",
            -730,
            640,
            (380, 140),
            Shape=pill,
            children=[Thing("Icon", "pictures/balloon", -100, 0, 110), Digits("Score", 60, 0, 84, tint="Ink")],
        ),
        Spot(
            "Clock",
            0,
            640,
            (480, 140),
            Shape=pill,
            children=[
                Thing("Icon", "pictures/hourglass-not-done", -165, 0, 96),
                Digits("Time", 50, 0, 76, tint="Ink", Animator=warning),
            ],
        ),
        {"name": "Guide", "Speaker": {"sound": scene.Says("feelings_guide"), "playWhenShown": True}},
    ]
    members = {
        "balloons": "Set0/*",
        "balloons_RoundTwo": "Set1/*",
        "emojiVOs": list(map(scene.Word, faces)),
        "countDownTimer": 90,
    }
    members |= {
        "PathsData": {"starts": "Starts/*", "dests": "Ends/*"},
        "timerText": "Clock/Time",
        "scoreText": "Counter/Score",
    }
    members |= {"burstFX": "sounds/whoosh", "jiggleFX": "sounds/pop"}
    scene.Publish("Feelings_1", Line("feelings"), "balloon", {"taps.EmojiManager": members}, behind, front)


def Different():
    pages = [
        "cat ball, apple car, sun fish",
        "duck cow, banana drum, bus rose",
        "lion tiger, moon star, orange apple",
        "hen rooster, train bus, horse donkey",
        "sad happy, sheep goat, pear lemon",
    ]
    heights = [350, -70, -490]
    shelves = [
        [Box(0, y - 178, 1760, 40, "Wood", 16), [Box(x, y - 220, 40, 60, "#8A552F", 10) for x in (-760, 760)]]
        for y in heights
    ]
    toys = [
        Figure(toy, x, y, 330)
        for toy, x, y in (("teddy-bear", -1350, -540), ("kite", 1350, 300), ("yo-yo", 1300, -580))
    ]
    shop = scene.Backdrop(
        Band(TOP, BOTTOM, "#D6F2E4"),
        [Box(x, 0, 110, 1536, "#FFFFFF55") for x in Across(220)],
        shelves,
        toys,
        name="shop",
    )

    def Row(row):
        def Toy(n):
            button = {"click": "taps.StD_pageTemplate.WrongChoice(.)", "unusableLook": {"tint": "#FFFFFF50"}}
            if n == 0:
                button = {
                    "click": f"taps.StD_pageTemplate.CorrectChoice(Row{row})",
                    "unusableLook": {"tint": "#FFE27A"},
                }
            shape = {"colour": "White", "radius": 56, "lip": 14}
            return Spot(
                f"Item{n}",
                630 - 420 * n,
                0,
                320,
                Shape=shape,
                Button=button,
                children=[Thing("Picture", "pictures/star", 0, 6, 250)],
            )

        return Spot(f"Row{row}", 0, heights[row], children=[Toy(n) for n in range(4)])

    layouts, data = [], []
    for number, page in enumerate(pages):
        rows = [pair.split() for pair in page.split(", ")]
        sheet = [
            FigureOf(row[n != (r + number) % 4], -210 + 140 * n, 220 - 220 * r, 110)
            for r, row in enumerate(rows)
            for n in range(4)
        ]
        members = {"taps.StD_pageTemplate": {"itemsGroup": "Rows/*", "rightSfx": "sounds/right"}}
        button = PrintButton(f"different_{number + 1}", sheet, page="taps.StD_pageTemplate")
        layouts.append(
            scene.Page(f"Shelves{number}", Spot("Rows", 0, 0, children=[Row(n) for n in range(3)]), button, **members)
        )
        groups = [{"items": list(map(PictureOf, row)), "correctVo": scene.Word(row[0])} for row in rows]
        data.append({"itemsGroup": groups, "correctAnsCount": 3})
    manager = {"taps.StD_Manager": Paged(guide=True, Pages=layouts, PagesData=data)}
    scene.Publish(
        "Different_1",
        Line("different"),
        "magnifying-glass-tilted-left",
        manager,
        [shop],
        guide=scene.Says("different_guide"),
    )


def Alphabet():
    weeds = [
        Stroke(f"M{x} -780q-60 110 0 220t0 {140 + x % 90}", "#2FA58A", 36)
        for x in (-1500, -1380, -1130, 1120, 1400, 1520)
    ]
    air = [Disc(x, y, 26 + 9 * (n % 4), "#FFFFFF30") for n, (x, y) in enumerate(Scattered(36, TOP, -600))]
    sea = scene.Backdrop(
        Band(TOP, BOTTOM, ("#43C4E8", "#2269B8")),
        air,
        weeds,
        Hills([-720, -750, -710, -755, -715], "#F0D9A0"),
        Figure("tropical-fish", -1330, 200, 260),
        Figure("octopus", 1330, -120, 300),
        name="sea",
    )
    lit = {"of": "Light", "changes": "Opacity", "curve": [[0, 1], [1, 1]]}
    states = [State("Still"), State("Shaking", then="Still", Rotation=[[0, 0], [0.1, 16], [0.25, -16], [0.4, 0]])]
    states += [
        State("Shining", Scale=[[0, 1], [0.2, 1.3], [0.45, 1.08]]),
        State("Dancing", True, Scale=Wave(1.08, 1.25, 0.6)),
    ]
    for state in states[2:]:
        state["tracks"].append(lit)

    def Circle(n):
        light = Spot("Light", 0, 0, 206, Shape={"colour": "Sun", "oval": True, "tint": "Clear", "takesTouches": False})
        letter = Writing("Letter", 0, 0, (170, 300), 130)
        letter["RtlText"] |= {"byGlyphs": True}
        button = {"click": "taps.AlphabetPageManager.CheckLetter(Letter)", "unusableLook": AS_IT_IS}
        look = {
            "Shape": {"colour": "White", "lower": "#DDF3FF", "oval": True, "edge": "SkyLight", "border": 8},
            "Button": button,
        }
        moves = Triggered(states, shake="Shaking", shine="Shining", finish="Dancing")
        return Spot(
            f"Circle{n}",
            780 - 260 * (n % 7),
            -90 - 236 * (n // 7) + 22 * (n % 2),
            206,
            **look,
            Animator=moves,
            children=[light, letter],
        )

    def Touchable(name, x, width, calls, child):
        shape = {"colour": "White", "radius": 70, "shadow": 2}
        return Spot(
            name,
            x,
            320,
            (width, 440),
            Shape=shape,
            Button={"click": [f"taps.AlphabetPageManager.{call}" for call in calls]},
            children=child,
        )

    big = Writing("Big", 0, 0, (360, 700), 300, tint="CoralDeep", Speaker={})
    big["RtlText"] |= {"byGlyphs": True}
    word = [Thing("Picture", "pictures/star", -330, 0, 330), Writing("Word", 180, -20, (620, 380), 190)]
    members = {"MainLetter": "Sought/Big", "PageName": "Example/Word", "Picture": "Example/Picture"}
    members |= {"LettersInCircles": [f"Circles/Circle{n}/Letter" for n in range(21)]}
    members |= {"RightSFX": "sounds/right", "WrongSFX": "sounds/wrong", "FinishSFX": "sounds/cheer"}
    page = scene.Page(
        "Bubbles",
        Touchable("Sought", 570, 440, ["PlayLetterVo"], [big]),
        Touchable("Example", -250, 1080, ["PlayWordVo", "WiggleWord(1)", "WigglePicture(1)"], word),
        Spot("Circles", 0, 0, children=[Circle(n) for n in range(21)]),
        Use("PrintButton", Button={"click": "taps.AlphabetPageManager.Print"}),
        Speaker={},
        **{"taps.AlphabetPageManager": members},
    )

    def Record(sound):
        word, sheet = sound.start.split()[0][2:], f"worksheets/letter_{sound.letter}.pdf"
        rows = [
            f'<g transform="translate({30 + 180 * (n % 3)} {280 + 180 * (n // 3)}) scale(1.7)">{AsSvg(sound.letter, "#BEC7CE", 3)}</g>'
            for n in range(9)
        ]
        media.Svg(sheet, 595, 842, media.Embedded(BY_NAME[word].picture, 198, 50, 200) + "".join(rows), kind="pdf")
        record = {
            "PageName": BY_NAME[word].word,
            "Picture": PictureOf(word),
            "MainLetter": sound.sign,
            "CorrectLetter": sound.sign,
        }
        return record | {
            "ItemSound": scene.Word(word),
            "LetterSound": scene.Voice(f"letter_{sound.letter}", sound.arabic_name),
            "WorksheetUrl": sheet,
        }

    for group in range(4):
        sounds = SOUNDS[7 * group : 7 * group + 7]
        members = Paged(
            guide=True, Page=page, AllLetters=[sound.sign for sound in SOUNDS], PagesData=list(map(Record, sounds))
        )
        manager = {
            "taps.AlphabetTemplateManager": members | {"stars": "Stars", "StartHint": "Hint"},
            "HintHelper": {},
        }
        title = f"{Line('alphabet')} {sounds[0].sign} - {sounds[-1].sign}"
        scene.Publish(
            f"Alphabet_{group + 1}",
            title,
            "bubbles",
            manager,
            [sea],
            [Stars(), Spot("Hint", 570, 220)],
            scene.Says("alphabet_guide"),
        )


def FlashCards():
    cork = [Disc(x, y, 10, "#B9794A55") for x, y in Scattered(260, 700, -700)]

    def Pinned(picture, x, y, turn):
        pin = Disc(0, 210, 44, "Coral"), Disc(-8, 218, 14, "#FFFFFFA0")
        return Standing(x, y, (480, 520), Box(0, -8, 470, 500, "#00000018", 16), Box(0, 0, 460, 490, "White", 16), Figure(picture, 0, -30, 330), pin, turn=turn)

    board = scene.Backdrop(
        Band(TOP, BOTTOM, "Wood"),
        Band(730, -730, ("#E9BE86", "#DDA868")),
        cork,
        Pinned("rainbow", -1370, 300, 6),
        Pinned("house-with-garden", -1350, -330, -5),
        Pinned("sailboat", 1360, -330, 5),
        Pinned("sunflower", 1330, 210, -4),
        name="pinboard",
    )
    quiet = {"radius": 56, "shadow": 2, "takesTouches": False}
    letter = Writing("Letter", 0, 0, (380, 700), 290)
    letter["RtlText"] |= {"byGlyphs": True}
    front = Spot(
        "Front",
        0,
        0,
        (430, 560),
        Shape=quiet | {"colour": "Sky", "lower": "Grape", "edge": "White", "border": 16},
        children=[letter],
    )
    back = Spot("Back", 0, 0, (430, 560), Shape=quiet | {"colour": "White"}, hidden=True)
    back["children"] = [Thing("Picture", "pictures/star", 0, 90, 300), Writing("Word", 0, -170, (390, 240), 120)]
    members = {"wordImage": "Paper/Back/Word", "wordPicture": "Paper/Back/Picture", "letterImage": "Paper/Front/Letter"}
    members |= {
        "cardBg": "Paper",
        "front": "Paper/Front",
        "back": "Paper/Back",
        "FlipCardSfx": "sounds/page_turn",
        "fliptTime": 0.6,
    }
    card = Spot(
        "Card",
        0,
        0,
        (430, 560),
        hidden=True,
        Shape={"colour": "Clear"},
        Button={"click": "taps.FlashCardMGR.MoveCard"},
        TransformTweener={},
    )
    card |= {"taps.FlashCardMGR": members, "children": [Spot("Paper", 0, 0, children=[front, back])]}
    grid = Spot(
        "Cards",
        0,
        -90,
        (1900, 1180),
        Grid={"cell": [430, 560], "spacing": [50, 50], "columns": 4, "fromRight": True, "align": "Middle"},
    )
    words = [(sound.sign, sound.start.split()[0][2:]) for sound in SOUNDS[:8]]
    data = [
        {"Alphabet": sign, "Word": BY_NAME[word].word, "Picture": PictureOf(word), "WordVo": scene.Word(word), "Paper": colour}
        for (sign, word), colour in zip(words, COLOURS + COLOURS[3:5])
    ]
    front = [
        Use("QuitButton", Button={"click": "taps.FlashTemplate.ExitGame"}),
        {"name": "Guide", "Speaker": {"sound": scene.Says("flash_guide"), "playWhenShown": True}},
    ]
    manager = {"taps.FlashTemplate": {"PagesData": data, "CardSample": "Card", "cardsContainer": "Cards"}}
    scene.Publish("FlashCards_1", Line("flash_cards"), "card-index-dividers", manager, [board, grid, card], front)


def MemoryCards():
    def Fir(x, scale):
        return Standing(x, 250 * scale - 570, (340, 500), Polygon([(-170, -250), (0, 250), (170, -250)], "#1E4F5C"), scale=scale)

    moon = Figure("crescent-moon", -830, 610, 190)
    stars = [
        Standing(x, y, (40, 40), Star(0, 0, 40, "#FFF3C4"), scale=0.55 + 0.22 * (n % 3))
        for n, (x, y) in enumerate(Scattered(60, 740, -200))
        if (abs(x) > 330 or y < 500) and dist((x, y), (moon.x, moon.y)) > 110
    ]
    canvas = Path("M-90 140H130L240 -140H20Z", "Coral"), Path("M-90 140L-240 -140H20Z", "#FF9A8C"), Path("M-90 60L-150 -140H-30Z", "Ink")
    camp = scene.Backdrop(
        Band(TOP, BOTTOM, ("#1F2A66", "#5B4B9E")),
        stars,
        moon,
        Hills([-520, -560, -510, -570, -520], "#2C7A66"),
        [Fir(x, 1 - x % 130 / 500) for x in Across(380)],
        Standing(1400, -520, (480, 280), canvas),
        name="camp",
    )
    back = scene.Picture(
        "card",
        400,
        480,
        Box(0, 0, 392, 472, ("#FFA23C", "Coral"), 56, stroke="White", stroke_width=8),
        Star(0, 0, 220, "#FFFFFFC0"),
    )
    states = [
        State("Still"),
        State("Opening", ScaleX=[[0, 1], [0.5, 0], [0.75, 1]]),
        State("Closing", ScaleX=[[0, 0], [0.3, 1]]),
    ]

    def Card(word, x, y):
        face = Spot(
            "Face", 0, 0, (400, 480), hidden=True, Shape={"colour": "White", "radius": 56, "takesTouches": False}
        )
        face |= {
            "Speaker": {"sound": scene.Word(word), "playWhenShown": True},
            "children": [Thing("Picture", PictureOf(word), 0, 0, 310)],
        }
        button = {"click": "taps.MemoryCardMgr.SelectCard(.)", "unusableLook": AS_IT_IS}
        moves = Triggered(states, selected="Opening", flipback="Closing")
        return Spot(word, x, y, (400, 480), Image={"picture": back}, Button=button, Animator=moves, children=[face])

    def Page(number, names):
        words = names.split() * 2
        random.Random(number + 4).shuffle(words)
        columns = len(words) // 2
        cards = [
            Card(word, 460 * (n % columns - (columns - 1) / 2), 210 - 540 * (n // columns))
            for n, word in enumerate(words)
        ]
        members = {"Cards": "Cards/*", "CardFlipSfx": "sounds/page_turn", "sfxCorrectAnswer": "sounds/right"}
        return scene.Page(f"Pairs{number}", Spot("Cards", 0, 0, children=cards), **{"taps.MemoryCardMgr": members})

    pages = [Page(n, names) for n, names in enumerate(["owl moon", "fox bear frog", "hedgehog bat squirrel rabbit"])]
    manager = {
        "taps.MemoryGameTemplate": Paged(guide=True, Pages=pages, DoneSFX="sounds/voice_well_done", stars="Stars")
    }
    scene.Publish("MemoryCards_1", Line("memory_cards"), "tent", manager, [camp], [Stars()], scene.Says("memory_guide"))


Feelings()
Different()
Alphabet()
FlashCards()
MemoryCards()
