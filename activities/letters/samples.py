"""Letter books in a magic night, cubes in a playroom, cards on a stage, balloons over a fair."""
from math import dist

import sounds
from drawing import BOTTOM, TOP, Across, Band, Box, Bunting, Cloud, Disc, Figure, Group, Hills, Oval, Path, Polygon, Scattered, Standing, Star
from lists import SOUNDS, Line
from page_scenes import BURST, Breathes, Digits, Loop, PictureOf, Scene, Spot, Stars, Thing, Use, Wave, Writing
from word_bank import BY_NAME, Spelling

scene = Scene("letters")
COLOURS = ["#FF8A7A", "#FFC94D", "#7ED98B", "#6CC8FF", "#B79CFF", "#FF9CC8"]
TATWEEL = "\u0640"
BY_LETTER = {sound.letter: sound for sound in SOUNDS}
NAMES = {sound.letter: scene.Voice(f"name_{sound.letter}", sound.arabic_name) for sound in SOUNDS}
FACES = [{"letter": sound.sign, "colour": COLOURS[n % 6]} for n, sound in enumerate(SOUNDS)]
KNOCKS = [sounds.Save(f"Activities/letters/made/knock{hertz}", lambda hertz=hertz: sounds.Knock(hertz)) for hertz in (330, 400, 470)]


def Panel(name, x, y, size, colour, radius=60, look=None, **keys):
    return Spot(name, x, y, size, Shape={"colour": colour, "radius": radius} | (look or {}), **keys)


def Letter(text, size, tint="Ink", x=0, y=0):
    """A text whose ink is exactly in the middle."""
    look = {"font": "fonts/lesson", "text": text, "size": size, "tint": tint, "wrap": False, "byGlyphs": True}
    return Spot("Letter", x, y, 1.5 * size, RtlText=look | {"takesTouches": False})


def Clips(plays=False, **clips):
    return {"playWhenShown": plays, "clips": [{"name": name} | Clip(**curves) for name, curves in clips.items()]}


def Clip(**curves):
    return {"tracks": [{"of": ".", "changes": what, "curve": curve} for what, curve in curves.items()]}


def Guide(line, delay=0.5):
    return Spot("Voice", 0, 0, Speaker={"sound": scene.Says(line), "playWhenShown": True, "delay": delay})


# ---- cubes ----


def Table(at, body, walls):
    """The table with the cubes' bodies, a hundred times smaller. `at` is its path in the scene."""
    knocks = {"letters.OnCubeCollision": {"knocker": at, "cubeClips": KNOCKS}}
    fixed = [{"name": name, "rect": rect, "BoxCollider": {}} for name, rect in walls.items()]
    return {"name": "Table", "rect": [0, 0, 0, 0], "scale": 0.01, "Speaker": {}, "children": [Spot("Body", 0, 0, hidden=True) | body | knocks, *fixed]}


def Strip():
    front, top, side = Box(-14, -14, 140, 140, "white", 10), [(-84, 56), (-56, 84), (84, 84), (56, 56)], [(56, 56), (84, 84), (84, -56), (56, -84)]
    picture = scene.Picture("cube", 176, 176, Polygon(top, "#E6E6E6"), Polygon(side, "#B4B4B4"), front, pixels=2)
    half = 100 * len(FACES) + 120
    cube = Spot("Cube", 0, 0, 176, hidden=True, Image={"picture": picture}, children=[Letter("", 96, x=-14, y=-14)])
    cube["letters.LetterCube"] = {"reach": [-half, 0, 2 * half, 260]}
    body = {"Body": {"gravity": 0, "drag": 4, "turnLocked": True, "fast": True}, "CircleCollider": {"radius": 84, "friction": 0}}
    walls = {"Left": (-half - 200, 0, 400, 2000), "Right": (half + 200, 0, 400, 2000), "Bottom": (0, -330, 2 * half, 400)}
    row = Spot("Row", 0, 0, (2 * half, 380), children=[cube])
    shelf = {"name": "Shelf", "rect": {"left": 0, "right": 0, "bottom": 0, "height": 380}, "Shape": {"colour": "Clear"}, "children": [row]}
    shelf["ScrollView"] = {"content": "Shelf/Row", "across": True, "upright": False}
    members = {"lowerPanel": "Shelf", "cubeParent": "Shelf/Row", "cubePrefab": "Shelf/Row/Cube", "bodyPrefab": "Table/Body", "cubeMaterials": FACES}
    return scene.Packed("Strip", {"rect": {}, "letters.CubesManager": members, "children": [shelf, Table("Table", body, walls)]})


# ---- books ----


def BookPage(number, sound):
    def Item(name, x, y, size, clip, *children):
        return Spot(name, x, y, size, Shape={"colour": "Clear"}, children=list(children)) | {"letters.OnPressCharacters": {"clip": clip}}

    words = [name for name, word in BY_NAME.items() if word.first == sound.letter and word.picture and word.kind == "noun"]
    chosen = list(dict.fromkeys([key[2:] for key in sound.start.split() if key.startswith("w_")] + words))
    shown = [(PictureOf(word), BY_NAME[word].word, scene.Word(word)) for word in chosen[:3]]
    assert len(shown) >= 3, f"the page of {sound.letter} needs three words with pictures"
    disc = Panel("Disc", 0, 0, 560, COLOURS[number % 6], 280, {"takesTouches": False}, Animation=Breathes(0.06, 1.6))
    items = [Item("Alphabet", 440, 0, 560, NAMES[sound.letter], disc, Letter(sound.sign, 360))]
    for n, ((picture, word, voice), (x, y)) in enumerate(zip(shown, ((-240, 215), (-630, 215), (-435, -215))), 1):
        parts = Thing("Picture", picture, 0, 60, 250), Writing("Word", 0, -135, (370, 150), 84, word)
        items.append(Item(f"Item{n}", x, y, (370, 410), voice, *parts))
    return scene.Page(f"page_{sound.letter}", *items)


LIFTS = Loop(ScaleX=[[0, 1], [2, 1], [2.5, 0.84], [2.8, 0.88], [3.1, 0.84], [3.6, 1], [4, 1]])  # the free edge of a cover


def Books():
    manager = "letters.MagicalEbookManager"
    moon, wand = Figure("crescent-moon", -1400, 380, 380), Figure("magic-wand", 1400, -80, 380)
    sparks = [
        Standing(x, y, (54, 54), Star(0, 0, 54, "#FFE9A0", tips=4, inner=0.35), scale=0.45 + y % 30 / 54)
        for x, y in Scattered(60, 730, -380)
        if all(dist((x, y), (thing.x, thing.y)) > 220 for thing in (moon, wand))
    ]
    night = Band(TOP, BOTTOM, ("#3B2A8A", "#8A5CC9")), sparks, moon, wand
    backdrop = scene.Backdrop(night, Band(-650, BOTTOM, ("#C98F5C", "#96623A")), name="night")
    leaves = [Group(Path("M0 -450Q400 -400 860 -450V450Q400 500 0 430Z", fill), mirrored=side) for side, fill in ((False, "#FFF8E7"), (True, "#FFFDF6"))]
    opened = scene.Picture("book", 1800, 1000, Box(0, -10, 1790, 950, "#D9443A", 36), leaves, Box(0, -10, 6, 880, "#00000020"))
    strip, pages = Strip(), [BookPage(n, sound) for n, sound in enumerate(SOUNDS)]
    sand = {"rate": 0, "loops": True, "size": {"from": 8, "to": 20}, "speed": {"from": 40, "to": 220}, "gravity": 500, "colours": ["#FFD54D", "#FFF3C4"]}
    book = {"name": "Book", "rect": {}, "hidden": True}
    book["children"] = [
        Thing("Opened", opened, 0, 65, (1800, 1000)),
        Spot("Leaf", 0, 65, (1800, 1000)),
        strip | {"name": "Strip"},
        Use("PrintButton", "Next", Shape={"colour": "Sun", "lipColour": "SunDeep"}, Button={"click": f"{manager}.LoadPage"},
            change={"Icon": {"Image": {"picture": "pictures/icons/next"}}}),
        Spot("Sand", 0, 0, Particles=sand) | {"letters.MoveParticleOnTouch": {}},
    ]  # fmt: skip

    turning = Spot("Turning", 0, 0, Speaker={"sound": "sounds/page_turn"})

    def Publish(content, title, signs, first, pages, **keys):
        front = [Panel("Label", 0, 120, 560, "Cream", 280, {"takesTouches": False}), Letter(signs, 340 if len(signs) == 1 else 170, y=120)]
        front.append(Writing("Title", 0, -340, (760, 220), 110, title, "White"))
        front.append(Spot("Name", 0, 0, Speaker={"sound": scene.Voice(f"title_{content}", title), "playWhenShown": True, "delay": 2}))
        lid = {"name": "Lid", "rect": {"at": [450, 0], "size": [900, 1180], "pivot": [1, 0.5]}, "Animation": LIFTS, "children": front}
        lid["Shape"] = {"colour": "#D9443A", "radius": 40, "edge": "Sun", "border": 18, "shadow": 20}
        lines = [Panel("Line", -300, y, (240, 14), "#E3D3B0", 7) for y in range(-480, 500, 80)]
        cover = Panel("Cover", 0, -50, (900, 1180), "Cream", 40, {"shadow": 20}, children=[*lines, lid, Spot("Edge", -400, -260)])
        cover |= {"Button": {"click": ["Turning:Speaker.Play", f"{manager}.OnPressPage"]}}
        cover["Speaker"] = {"sound": scene.Says("letter_book_open"), "playWhenShown": True}
        members = {"PagesPrefab": pages, "firstLetter": first, "cover": "Cover", "edge": "Cover/Edge", "book": "Book", "cubes": "Book/Strip"}
        members |= {"task": scene.Says("letter_book_open"), "pageTask": scene.Says("letter_book_touch")}
        members |= {"MagicalEbookMainPrefab": "Book/Leaf", "nextButton": "Book/Next"}
        scene.Publish(content, title, "open-book", {manager: members, "SeveralTouches": {}}, [backdrop, turning, book, cover], **keys)

    Publish("LetterBook_1", Line("letter_book"), " ".join(sound.sign for sound in SOUNDS[:3]), 1, pages)
    for n, (sound, page) in enumerate(zip(SOUNDS, pages), 1):
        Publish(f"LetterBook_{sound.letter}", sound.arabic_name, sound.sign, n, [page], letter=sound.letter)


# ---- boards ----


def Boards():
    dots = [Disc(x + y % 512 // 2, y, 60, "#FFFFFF70") for x in Across(256) for y in range(-512, 768, 256)]
    room = Band(TOP, BOTTOM, ("#D6F0FF", "#BCE3FA")), dots, Band(-620, BOTTOM, "#D9A272"), Figure("teddy-bear", 1400, -470, 460)
    playroom = scene.Backdrop(room, Figure("potted-plant", -1400, -440, 480), name="playroom")

    block = scene.Picture("block", 330, 330, Box(0, 0, 330, 330, "#C8C8C8", 40), Box(0, 0, 270, 270, "white", 24))
    cube = Spot("Cube", 0, 0, 330, hidden=True, Image={"picture": block}, children=[Letter("", 195)])
    cube["letters.LetterCube"] = {"reach": [-735, -340, 1470, 1200]}
    body = {"Body": {"gravity": 2, "turnLocked": True, "fast": True}, "BoxCollider": {"size": [330, 330]}}
    walls = {"CenterWall": (0, -30, 2000, 60), "Left": (-1100, 0, 400, 6000), "Right": (1100, 0, 400, 6000), "Bottom": (0, -610, 2000, 400)}
    wood = [Panel("Wood", x, y, size, "#C98F5C", 24) for x, y, size in ((0, -30, (1900, 60)), (-925, 180, (50, 1100)), (925, 180, (50, 1100)))]
    board = Spot("Board", 0, -460, children=[*wood, Table("Board/Table", body, walls), cube])
    members = {"SuffledCubes": [face | {"voice": NAMES[sound.letter]} for face, sound in zip(FACES[:10], SOUNDS)], "cubePrefab": "Board/Cube", "bodyPrefab": "Board/Table/Body", "centerWall": "Board/Table/CenterWall"}
    manager = {"letters.LetterCubeBoard": members | {"dropFrom": [720, 1400]}}
    scene.Publish("CubeBoard_1", Line("cube_board"), "package", manager, [playroom, board, Guide("cube_board_guide")])

    slots, tiles = [], []
    for n, (sound, place) in enumerate(zip(SOUNDS[4:9], (3, 0, 4, 1, 2))):
        slots.append(Panel(f"Slot{n}", 784 - 392 * n, 170, 380, "#96623A", 50, children=[Letter(sound.sign, 240, "#FFFFFFA0")]))
        tile = Panel(f"Tile{n}", 784 - 392 * place, -400, 370, COLOURS[n], 50, {"lip": 20}, children=[Letter(sound.sign, 240)])
        tiles.append(tile | {"letters.BoardTileDrag": {"slot": f"Board/Slot{n}", "voice": NAMES[sound.letter]}})
    board = Spot("Board", 0, 0, children=[Panel("Wood", 0, 170, (2010, 470), "#C98F5C", 60, {"lip": 18}), *slots, *tiles])
    dance = Clip(Scale=[[0, 0], [0.3, 1.1], [0.4, 1], [3.7, 1], [4, 0]], Rotation=[[0, 0], *([0.6 + 0.4 * n, 10 * (-1) ** n] for n in range(8)), [4, 0]])
    feast = {"use": "Kit/Mascot", "name": "Feast", "hidden": True, "rect": [0, -390, 420, 480], "Speaker": {"sound": "sounds/cheer", "playWhenShown": True}}
    feast["Animation"] = dance | {"calls": [{"at": 4, "call": "Feast:Hide"}]}
    manager = {"placed": ["Right:Speaker.Play", BURST], "allPlaced": "Feast:Show"}
    behind = [playroom, board, Guide("tile_board_guide"), Spot("Right", 0, 0, Speaker={"sound": "sounds/right"}), Use("Burst"), feast]
    scene.Publish("TileBoard_1", Line("tile_board"), "puzzle-piece", {"letters.LetterTileBoard": manager}, behind)


# ---- cards ----


def CardPage(name, cards, character, answer, faces, **members):
    """The first of the faces is the right one."""
    shown = Clips(True, ZoomInEffect={"Scale": [[0, 0], [0.4, 1.1], [0.55, 1]]}, OnPressCharacter={"Scale": [[0, 1], [0.15, 1.12], [0.3, 1]]},
                  FadeOutCharacter={"Scale": [[0, 1], [0.3, 0]]})  # fmt: skip
    effects = Clips(CorrectAnswerEffect={"Scale": [[0, 1], [0.25, 1.25], [0.5, 1.12]]}, WrongAnswerEffect={"Rotation": [[0, 0], [0.1, 8], [0.3, -8], [0.4, 0]]})
    places = [260 * (cards - 1) - 520 * n for n in range(cards)]
    children = [
        character | {"Animation": shown, "Button": {"click": "letters.CardPageManager.OnPressCharacter"}},
        answer | {"hidden": True, "Animation": Clips(FadeInAnswer={"Opacity": [[0, 0], [0.6, 1]]})},
        *[Panel(f"Card{n}", x, -430, 430, "White", 56, {"lip": 16, "lipColour": "MistDeep"}, Button={}, Animation=effects) for n, x in enumerate(places)],
        Spot("Faces", 0, 0, hidden=True, children=[face | {"name": f"Face{n}"} for n, face in enumerate(faces)]),
    ]
    members |= {"cards": [f"Card{n}" for n in range(cards)], "correctCard": "Faces/Face0", "WiggleSFX": "sounds/wrong_oops"}
    members |= {"otherCards": [f"Faces/Face{n}" for n in range(1, len(faces))], "characterAnimator": "Character", "answerTextAnimator": "Answer"}
    return scene.Page(name, *children, **{"letters.CardPageManager": members})


def CardGames():
    def Starting(letter):
        return BY_LETTER[letter].start.split()[0][2:]

    def Matching(n, letter):
        word, others = Starting(letter), [Starting(other) for other in ("ayn", "qaf", "nun", "kaf")]
        character = Panel("Character", 0, 180, 600, COLOURS[n], 300, {"edge": "White", "border": 20}, children=[Letter(BY_LETTER[letter].sign, 380)])
        answer = Panel("Answer", 0, 180, (1000, 480), "Cream", 90, children=[Writing("Word", 0, 0, (900, 440), 250, BY_NAME[word].word)])
        faces = [Thing("Face", PictureOf(each), 0, 8, 340) for each in (word, *others)]
        return CardPage(f"begins_{letter}", 2 + (n > 1), character, answer, faces, cardSFX=scene.Word(word), CharacterSFX=NAMES[letter])

    def Middle(n, word):
        first, middle, last = Spelling(word)
        gap = Writing("Gap", -250, 0, (640, 400), 210, f"{first}{TATWEEL}    {TATWEEL}{last}")
        blank = Panel("Blank", -250, -70, (130, 12), "Coral", 6)
        character = Panel("Character", 0, 180, (1300, 540), "Cream", 90, children=[Thing("Picture", PictureOf(word), 360, 0, 420), gap, blank])
        whole = Writing("Word", 0, 0, (640, 400), 210, BY_NAME[word].word, "LeafDeep")
        answer = Panel("Answer", -250, 180, (680, 480), "Cream", 60, {"takesTouches": False}, children=[whole])
        faces = [Letter(TATWEEL + piece + TATWEEL, 220) for piece in (middle, *(BY_LETTER[other].sign + middle[1:] for other in ("kaf", "fa", "ayn", "shin")))]
        sound = scene.Voice(f"middle_{word}", middle)
        return CardPage(f"middle_{word}", 2 + (n > 1), character, answer, faces, cardSFX=sound, CharacterSFX=scene.Word(word), characterSpeaks=True)

    def Stage(name, wall, curtain):
        folds = [Box(side * x, 100, 130, 1400, curtain[x // 110 % 2], 60) for side in (-1, 1) for x in range(1870, 950, -110)]
        beam = Polygon([(-200, TOP), (200, TOP), (800, -560), (-800, -560)], "#FFFFFF30")
        hem = [Disc(x, TOP, 260, curtain[0]) for x in Across(240)]
        return scene.Backdrop(Band(TOP, BOTTOM, wall), beam, Band(-560, BOTTOM, ("#D9A272", "#B57C4B")), folds, hem, name=name)

    def Publish(content, line, picture, manager, pages, stage):
        again = Use("PrintButton", "Again", change={"Icon": {"Image": {"picture": "pictures/icons/again"}}}, Button={"click": f"{manager}.OnPressResetButton"})
        members = {"parent": "Pages", "pages": pages, "Star": "Stars"}
        scene.Publish(content, Line(line), picture, {manager: members}, [stage, Guide(f"{line}_guide")], [Stars(), again])

    pages = [Matching(n, letter) for n, letter in enumerate(("ba", "sin", "fa", "jim", "mim"))]
    Publish("MatchingAlphabet_1", "first_letter", "duck", "letters.MatchingAlphabetGameManager", pages, Stage("red_stage", ("#2F3E8F", "#5568C4"), ("#D9443A", "#B8322B")))
    pages = [Middle(n, word) for n, word in enumerate(("moon", "mountain", "honey", "tiger", "camel"))]
    Publish("MidLetter_1", "middle_letter", "camel", "letters.MidLetterGameManager", pages, Stage("green_stage", ("#1F7A78", "#4DB6A8"), ("#FFB938", "#EE9D1E")))


# ---- balloons ----


def Balloons():
    manager = "letters.BaloonGameFramework"

    def Balloon(n, colour):
        string = Path("M0 -150q40 -50 0 -80t0 -60", "none", stroke="White", stroke_width=6)
        body = Polygon([(0, -120), (-26, -165), (26, -165)], colour), Oval(0, 70, 360, 420, colour, stroke="White", stroke_width=8)
        return scene.Picture(f"balloon{n}", 400, 600, string, body, Group(Oval(0, 0, 70, 130, "#FFFFFF80"), x=-85, y=170, turn=-25))

    def Pill(name, x, width, picture, digits):
        icon = Thing("Icon", picture, 85 - width / 2, 0, 110)
        return Panel(name, x, 650, (width, 150), "White", 75, {"shadow": 2, "takesTouches": False}, children=[icon, digits])

    fair = [Figure(name, x, -470, 440) for name, x in (("circus-tent", -620), ("ferris-wheel", 640), ("carousel-horse", 1400), ("roller-coaster", -1420))]
    sky = Band(TOP, BOTTOM, ("#6CC3F5", "#DDF4FF")), [Cloud(x, y, 0.9) for x, y in Scattered(6, 420, -60)], Bunting(760, COLOURS)
    pictures = [Balloon(n, colour) for n, colour in enumerate(("#F2483F", "#FF9F1E", "#2FAE66", "#9B6BF2", "#FF6FB0"))]
    balloon = Spot("Balloon", 0, 1200, (500, 750), Image={"picture": pictures[0]}, PointerEvents={"down": [f"{manager}.Burst", f"{manager}.PlayAnim"]})
    freed = Panel("Freed", 0, 0, 420, "Cream", 210, {"edge": "Sun", "border": 16, "takesTouches": False}, hidden=True, children=[Letter("", 260)])
    pop = Thing("Pop", scene.Picture("pop", 260, 260, Star(0, 0, 256, "Sun", tips=11, inner=0.6), pixels=2), 0, 0, 260, hidden=True)
    praise = Writing("Words", 0, 0, (460, 180), 96, Line("balloons_great"))
    pulse = Loop(Scale=Wave(1, 1.25, 1)) | {"playWhenShown": False}
    front = [
        Pill("Clock", 0, 500, "pictures/hourglass-not-done", Digits("Time", 60, 0, 84, tint="Ink", Animation=pulse)),
        Pill("Count", -800, 360, pictures[0], Digits("Letters", 60, 0, 84, 0, "Ink")),
        Panel("Great", 0, -620, (520, 190), "Sun", 95, {"takesTouches": False}, hidden=True, Animation=Breathes(0.08, 1), children=[praise]),
    ]
    members = {"task": scene.Says("balloons_guide"), "GreatText": "Great", "Intro_VO": scene.Says("balloons_guide"), "burstSfx": ["sounds/pop"], "balloonSprites": pictures}
    members |= {"balloonDestroyTimer": 7, "balloonCurrent": "Air/Balloon", "letterPerfab": "Air/Freed", "balloonPopPerfab": "Air/Pop"}
    members |= {"TimerText": "Clock/Time", "LetterCountText": "Count/Letters"}
    members["lettersSprites"] = [{"letter": sound.sign, "audio": NAMES[sound.letter]} for sound in SOUNDS]
    behind = [scene.Backdrop(sky, Hills([-520, -600, -540, -620, -520], "#7CC576"), fair, name="fair"), Spot("Air", 0, 0, children=[balloon, freed, pop])]
    scene.Publish("LetterBalloons_1", Line("balloons"), "balloon", {manager: members, "Speaker": {}}, behind, front)


Books()
Boards()
CardGames()
Balloons()
