"""The menus and the two kinds of match."""
import media
from page_scenes import Spot, Thing

MADE, KIT = "Games/finger_soccer/made", "Games/Kit/made"
SIDE_COLOURS = "#1F6FE0", "#FF5A47"
FACE = {"takesTouches": False}

# ---- parts of screens ----


def Panel(name, x, y, size, *children, colour="White", radius=60, **keys):
    return Spot(name, x, y, size, Shape={"colour": colour, "radius": radius} | FACE, children=list(children)) | keys


def Words(name, x, y, size, text="", high=60, tint="Ink"):
    look = {"text": text, "size": high, "largest": high, "tint": tint}
    return {"use": "Kit/Title", "name": name, "rect": [x, y, *size], "RtlText": look}


def Digits(name, x, y, size, text="", high=48):
    """Groups of digits that keep their order from left to right."""
    return Spot(name, x, y, size, Text={"font": "fonts/title", "text": text, "size": high, "tint": "Ink", "wrap": False} | FACE)


def Tile(name, x, y, size, colour, *children, click=None, **keys):
    look = {"colour": colour, "radius": 70, "lip": 16}
    return Spot(name, x, y, size, Shape=look, Button={"click": click} if click else {}, children=list(children)) | keys


def Icon(icon, tint="Ink", name="Icon", size=108):
    return Spot(name, 0, 7, size, Image={"picture": f"pictures/icons/{icon}", "tint": tint, "keepAspect": True})


def Round(name, x, y, icon, colour="White", **keys):
    return Tile(name, x, y, 172, colour, Icon(icon), **keys)


def Go(name, x, y, text, click=None):
    play = Icon("play") | {"rect": [220, 7, 108, 108]}
    return Tile(name, x, y, (620, 190), "Coral", Words("Label", -55, 8, (400, 130), text, 68), play, click=click, WayOn={})


def Arrows(left, right, y, apart):
    """The icon called next points to the left, as Arabic is read."""
    return Round(left, -apart, y, "next", "Sun"), Round(right, apart, y, "back", "Sun")


def Flag(name, x, y, size, **keys):
    return Thing(name, f"{MADE}/flag0", x, y, size, **keys)


def Sketch(x, y, size, dot, colour):
    return Panel("Sketch", x, y, size, *(Panel(f"Dot{n}", 0, 0, dot, colour=colour) for n in range(5)), colour="#9BE0AC", radius=30)


def Purse(x, y):
    return Thing("Coin", "pictures/money-bag", x - 140, y, 110), Words("Money", x + 60, y, (260, 110), "0")


def Menu(name, controller, members, *children):
    evening = {"use": f"{MADE}/evening", "name": "Evening", "Image": {"takesTouches": True}}
    keys = {"Canvas": {}, f"FingerSoccer.{controller}": {"tapSfx": "sounds/tap"} | members, "children": [evening, *children]}
    media.Json(media.Packed(f"{MADE}/{name}.json"), keys)


# ---- menus ----


def Mode(n, x, y, colour, *pictures, **keys):
    figures = [Thing(f"Figure{i}", f"pictures/{picture}", (i - (len(pictures) - 1) / 2) * 230, 55, 210) for i, picture in enumerate(pictures)]
    return Tile(f"gameMode_{n}", x, y, (720, 410), colour, *figures, Words("Label", 0, -115, (640, 110), f"KEY_SOCCER_MODE_{n}"), **keys)


gift = Thing("Gift", "pictures/wrapped-gift", 240, 8, 130, HeartBeatAnimationEffect={})
free = {"FingerSoccer.FreeCoinController": {"label": "Label"}}
Menu(
    "Modes", "MenuController", {"playerMoney": "Status_2/Money"},
    Mode(1, 385, 280, "SkyLight", "child", "soccer-ball", "robot", WayOn={}),
    Mode(2, -385, 280, "#FFD1E4", "girl", "soccer-ball", "boy"),
    Mode(3, 385, -170, "#FFE9A3", "trophy"),
    Mode(4, -385, -170, "#C5F0D2", "goal-net", "gloves"),
    Round("Btn-03", -880, -590, "home"), Round("Btn-01", -675, -590, "gear"), Round("Btn-02", -470, -590, "question"),
    Tile("Status_2", -100, -590, (460, 172), "White", *Purse(0, 8)),
    Tile("FreeCoinsButton", 510, -590, (660, 172), "Sun", gift, Words("Label", -70, 8, (460, 110), high=44),
         click="FingerSoccer.FreeCoinController.Collect", **free),
)

PACKS = (200, "coin"), (500, "purse"), (2500, "gem-stone")
BREATHING = {"firstWait": 0.01, "growthRate": 1.5, "shrinkRate": 1.5, "finalWait": 0.01}
Menu(
    "Coins", "MoneyController", {"playerMoney": "Purse/Money", "coinsCheckout": "sounds/coins"},
    Panel("Purse", 0, 400, (460, 160), *Purse(0, 0)),
    *(Tile(f"coinPack_{n + 1}", 540 - 540 * n, -50, (480, 560), "Cream", Thing("Picture", f"pictures/{picture}", 0, 80, 260, HeartBeatAnimationEffect=BREATHING),
           Words("Coins", 0, -160, (400, 130), str(coins), 90)) for n, (coins, picture) in enumerate(PACKS)),
    Round("Btn-Back", 0, -590, "menu", WayOn={}),
)


def SidePanel(n, x):
    p, colour = f"p{n + 1}", SIDE_COLOURS[n]
    bars = []
    for row, (name, picture) in enumerate((("Power", "flexed-biceps"), ("Time", "stopwatch"), ("Aim", "bullseye"))):
        y = 70 - 76 * row
        fill = Panel(name, 0, 0, 0, colour=colour, radius=20) | {"rect": {"pivot": [1, 0.5], "left": 0, "right": 0}}
        bars += [Thing(f"{name}Sign", f"pictures/{picture}", 290, y, 68), Panel(f"{name}Track", -45, y, (560, 40), fill, colour="Mist", radius=20)]
    panel = Panel(p, x, 110, (820, 800), Flag("Flag", 0, 250, 250), *Arrows(f"{p}-TBL", f"{p}-TBR", 250, 280), *bars,
                  Sketch(0, -235, (300, 200), 40, colour), Digits("Formation", 0, -364, (300, 60), high=44), *Arrows(f"{p}-FBL", f"{p}-FBR", -255, 280))
    members = {"panel": p, "flag": f"{p}/Flag", "formationLabel": f"{p}/Formation", "formationDots": f"{p}/Sketch/*", "team": n}
    return panel, members | {f"{name.lower()}Bar": f"{p}/{name}Track/{name}" for name in ("Power", "Time", "Aim")}


(first, firstMembers), (second, secondMembers) = SidePanel(0, -440), SidePanel(1, 440)
Menu(
    "Setup", "ConfigController",
    {"buttonAnimationSpeed": 11, "p1": firstMembers, "p2": secondMembers, "p1Alone": "Alone", "p1Beside": "Beside", "timeSel": "Length",
     "gameTimeLabel": "Length/Minutes", "fieldIcon": "Field/Picture", "sketchScale": [17, 13.5],
     "availableTimes": [f"KEY_SOCCER_MINUTES_{minutes}" for minutes in (3, 5, 8)]},
    Spot("Alone", 0, 110), Spot("Beside", -440, 110), first, second,
    Panel("Field", -440, -415, (820, 210), Thing("Picture", f"{MADE}/field0", 0, 0, (310, 190)), *Arrows("Field-TBL", "Field-TBR", 0, 280)),
    Panel("Length", 440, -415, (820, 210), Thing("Sign", "pictures/hourglass-not-done", 135, 0, 90), Words("Minutes", -45, 0, (260, 110), high=52),
          *Arrows("durationBtnLeft", "durationBtnRight", 0, 280)),
    Go("Btn-Start", 0, -645, "KEY_SOCCER_START"), Round("Btn-Back", 764, -645, "menu"),
)


def BracketPlace(stage, slot):
    """The eight teams stand in a row below; winners go up."""
    return 805 - 230 * ((slot + 0.5) * 2**stage - 0.5), -350 + 255 * stage


lines, seats = [], []
for stage in range(4):
    for slot in range(8 >> stage):
        x, y = BracketPlace(stage, slot)
        seats.append(Panel(f"Seat{stage}{slot}", x, y, 204, colour="Sun" if stage == 3 or stage == slot == 0 else "White", radius=102))
        if stage:
            span = 115 * 2**stage
            lines.append(Panel(f"Across{stage}{slot}", x, y, (span + 14, 14), radius=7))
            lines += [Panel(f"Up{stage}{slot}{side}", x + side * span / 2, y - 127, (14, 255), radius=7) for side in (-1, 1)]
levels = [Spot(f"Level{'ABCD'[stage]}", 0, 0, children=[Flag(f"Flag{slot}", *BracketPlace(stage, slot), 180) for slot in range(8 >> stage)]) for stage in range(4)]
Menu(
    "Tournament", "TournamentManager",
    {"buttonAnimationSpeed": 11, "btnStartText": "BtnStart/Label", "btnExit": "BtnExit"} | {f"Level{level}Teams": f"Level{level}/*" for level in "ABCD"},
    *lines, *seats, *levels, Thing("Cup", "pictures/trophy", -230, 440, 210, HeartBeatAnimationEffect={}),
    Go("BtnStart", 0, -630, "KEY_SOCCER_START"), Round("Btn-Back", 805, -630, "menu"), Round("BtnExit", -805, -630, "trash"),
)

# ---- on the field ----

MIDDLE, HALF_LENGTH, HALF_WIDTH, GOAL_DEPTH = -1, 16.4, 9.8, 2.5


def Sprite(name, picture, size, order, place=(0, 0), **look):
    size = size if isinstance(size, tuple) else (size, size)
    return {"name": name, "place": place, "order": order, "Sprite": {"picture": picture, "size": size} | FACE | look}


def Disc(name, colour, mass, x, y):
    rim = Sprite("Rim", f"{MADE}/disc_{colour}", 2.8, 5)
    ring = Sprite("Ring", f"{MADE}/ring", 3.4, 3) | {"Animation": {"loop": True, "tracks": [{"of": ".", "changes": "Rotation", "curve": [[0, 0], [9, 360]]}]}}
    children = [ring, rim, Sprite("Flag", f"{MADE}/flag0", 1.6, 6)]
    controller, members = "OpponentUnitController", {"flag": "Flag", "selectionCircle": "Ring", "unitsBallHit": f"{MADE}/click", "kickSfx": f"{KIT}/kick"}
    if name != "OpponentUnit-c#":
        aim = [Sprite("shootCircle", f"{MADE}/circle", 1, 2), Sprite("arrowPlane", f"{MADE}/arrow", 1, 9),
               Sprite("aimArrow", f"{MADE}/dots", (3.6, 0.18), 4, pivot=[0, 0.5]),
               Sprite("helperBegin", f"{MADE}/lamp", 0.9, 9), Sprite("helperEnd", f"{MADE}/lamp", 0.4, 4)]
        children.append({"name": "Aim", "hidden": True, "children": aim})
        controller, members = "playerController", members | {"aimDisplay": "Aim"} | {part["name"]: f"Aim/{part['name']}" for part in aim}
    body = {"mass": mass, "drag": 1.4, "turnLocked": True, "gravity": 0, "smooth": True}
    return {"name": name, "place": [x, y], "Body": body, "CircleCollider": {"radius": 1.2, "bounce": 0.8, "friction": 0},
            f"FingerSoccer.{controller}": members, "children": children}


def Team(name, disc, colour, side, count, mass=1.3):
    return {"name": name, "FingerSoccer.Team": {}, "children": [Disc(disc, colour, mass, side * (3 + 2.6 * n), -9) for n in range(count)]}


def Walls(mouth):
    """Boards all round with cut corners, and a net behind each goal's mouth."""
    Wall = lambda x, y, wide, high, angle=0: {"at": [x, MIDDLE + y], "size": [wide, high], "angle": angle, "bounce": 0.9, "friction": 0}
    walls = [Wall(0, up * (HALF_WIDTH + 2), 46, 4) for up in (-1, 1)]
    for side in (-1, 1):
        walls.append(Wall(side * (HALF_LENGTH + GOAL_DEPTH + 2), 0, 4, 24) | {"bounce": 0.05})
        for up in (-1, 1):
            walls += [Wall(side * (HALF_LENGTH + 2), up * (mouth / 2 + 4), 4, 8), Wall(side * HALF_LENGTH, up * HALF_WIDTH, 1.1, 1.1, 45)]
    return {"name": "Border", "BoxCollider": walls}


def Pitch(mouth, firstGoalSide, ballMass):
    """The lighter the ball, the sooner it leaves the boards, where no disc gets behind it."""
    Trigger = lambda name, side: {"name": name, "place": [side * (HALF_LENGTH + 2), MIDDLE], "BoxCollider": {"size": [2, mouth], "trigger": True}}
    goals = [Sprite(f"Goal{n}", f"{MADE}/goal", (3, mouth * 1.1), 1, (side * (HALF_LENGTH + 1.25), MIDDLE), mirrored=side < 0) for n, side in enumerate((-1, 1))]
    ball = {
        "name": "Ball", "place": [0, -0.81], "Body": {"mass": ballMass, "drag": 0.9, "turnLocked": True, "gravity": 0, "fast": True, "smooth": True},
        "CircleCollider": {"radius": 0.6, "bounce": 0.9, "friction": 0},
        "FingerSoccer.BallManager": {"playerGate": "Goal0" if firstGoalSide < 0 else "Goal1", "opponentGate": "Goal1", "picture": "Picture", "trail": "Trail"},
        "children": [{"name": "Trail", "order": 4, "Trail": {"width": 0.9, "seconds": 0.3, "colour": "#FFFFFF99"}}, Sprite("Picture", "pictures/soccer-ball", 1.4, 7)],
    }
    return [Sprite("Stadium", f"{MADE}/stadium", (58, 32), -3), {"use": f"{MADE}/Fans"}, Sprite("Field", f"{MADE}/field0", (34.6, 21.4), -1, (0, MIDDLE)), *goals, Walls(mouth),
            Trigger("playerGoalTrigger", firstGoalSide), Trigger("OpponentGoalTrigger", 1), ball]


# ---- over the field ----

PAUSE = "FingerSoccer.PauseManager"
FIGURES = {"goals": "soccer-ball", "passes": "footprints", "shoots": "running-shoe", "shootsToGate": "goal-net"}


def Cover(name, *children, **keys):
    return {"name": name, "rect": {}, "hidden": True, "Shape": {"colour": "Night"}, "children": list(children)} | keys


def EndPanel():
    rows = []
    for row, (name, picture) in enumerate(FIGURES.items()):
        y = 20 - 115 * row
        rows += [Thing(name, f"pictures/{picture}", 230, y, 90), Words(f"{name}Label", -50, y, (420, 100), f"KEY_SOCCER_{name.upper()}", 48)]
        rows += [Words(f"{name}{n}", x, y, (200, 120), "0", 60 if row else 96, SIDE_COLOURS[n]) for n, x in enumerate((-460, 460))]
    card = Panel("Card", 0, 20, (1300, 980), Thing("Winner", f"{MADE}/won_nobody", 0, 290, (520, 330)), Flag("Flag0", -460, 220, 220), Flag("Flag1", 460, 220, 220), *rows)
    sides = [{"flag": f"Card/Flag{n}"} | {name: f"Card/{name}{n}" for name in FIGURES} for n in range(2)]
    buttons = [Tile("MenuBtn", -520, -590, 190, "White", Icon("menu", name="Leave"), click=f"{PAUSE}.GoToMenu"),
               Tile("RestartBtn", 0, -590, (620, 190), "Sun", Icon("again"), click=f"{PAUSE}.Restart"),
               Go("ContinueTournamentBtn", 0, -590, "KEY_SOCCER_CONTINUE", f"{PAUSE}.ContinueTournament")]
    return Cover("End", card, *buttons, **{"FingerSoccer.GameSummaryManager": {"sides": sides}})


def FormationPlane():
    names = "1-2-2", "1-3-1", "1-2-1-1", "1-4-0", "1-1-1-1-1"
    buttons = [Tile(f"BtnFormation-0{n + 1}", 740 - 370 * n, 0, (340, 400), "White", Sketch(0, 55, (300, 240), 40, "Ink"), Digits("Name", 0, -120, (300, 90), name, 52),
                    click=f"FingerSoccer.IngameFormation.Choose({n})") for n, name in enumerate(names)]
    tick = Spot("Tick", 0, 0, children=[Thing("Mark", "pictures/check-mark-button", 0, 230, 120)])
    members = {"availableFormationButtons": "Buttons/*", "tickGo": "Tick", "requestByLabel": "Player", "sketchScale": [17, 17]}
    done = Tile("BtnDone", 0, -380, (400, 190), "Leaf", Icon("check", name="Ok"), click="Formations:Hide")
    return Cover("Formations", Words("Player", 0, 400, (800, 130), high=80, tint="White"), Spot("Buttons", 0, 0, children=buttons), tick, done,
                 **{"FingerSoccer.IngameFormation": members})


def Hud(*more, covers=()):
    board = Panel("Board", 0, 0, 0, Flag("Flag0", -195, 0, 120), Flag("Flag1", 195, 0, 120), Digits("Clock", 0, -58, (250, 70), "90 : 00", 48),
                  *(Words(f"Goals{n}", x, 30, (120, 120), "0", 88, SIDE_COLOURS[n]) for n, x in enumerate((-66, 66))), rect={"top": 16, "size": [550, 196]})
    pause = Tile("PauseBtn", 0, 0, 0, "White", Icon("pause", name="Pause"), click=f"{PAUSE}.TogglePause", rect={"right": 46, "top": 30, "size": [172, 172]})
    balls = [Thing(f"Ball{side}", "pictures/soccer-ball", 480 * side, 0, 220) for side in (-1, 1)]
    banner = Panel("Banner", 2600, 0, (1300, 340), Words("Word", 0, 0, (700, 300), "KEY_SOCCER_GOAL", 190), *balls, colour="Sun", radius=170, hidden=True)
    hint = {"use": "Games/Kit/Hands/Drag", "name": "PullHint", "hidden": True}
    paused = {"name": "Paused", "hidden": True, "StopsTime": {}, "StopsSound": {}}
    return {"name": "Hud", "Canvas": {}, "children": [hint, board, pause, *more, banner, *covers, EndPanel(), paused]}


def Match(name, members, displays, children, **keys):
    members |= {
        "playerTeam": "PlayerTeam", "cpuTeam": "CpuTeam", "ball": "Ball", "field": "Field", "timeText": "Hud/Board/Clock", "goalPlane": "Hud/Banner", "hint": "Hud/PullHint",
        "displays": [{"flag": f"Hud/Board/Flag{n}", "goals": f"Hud/Board/Goals{n}"} | display for n, display in enumerate(displays)],
        "gameStatusPlane": "Hud/End", "continueTournamentBtn": "Hud/End/ContinueTournamentBtn", "restartBtn": "Hud/End/RestartBtn",
        "statusTextureObject": "Hud/End/Card/Winner", "statusModes": [f"{MADE}/won_{who}" for who in ("child", "computer", "first", "second", "nobody")],
        "crowdBg": f"{MADE}/stands", "startWistle": f"{KIT}/whistle", "finishWistle": f"{KIT}/last_whistle", "goalSfx": [f"{MADE}/net"],
        "goalHappenedSfx": [f"{MADE}/roar", "sounds/cheer"], "crowdChants": [f"{MADE}/chant1", f"{MADE}/chant2"],
    }
    match = {"FingerSoccer.GlobalGameManager": members, PAUSE: {"pausePlane": "Hud/Paused"}, "Speaker": {}, "ShowsAgain": {"kind": "Otherwise"}, "children": children}
    media.Json(media.Packed(f"{MADE}/{name}.json"), match | keys)


def BothTeams(count, offCentre, computersMass):
    """The computer kicks harder than a child can. The heavier its discs, the weaker it plays."""
    computer = {"FingerSoccer.OpponentAI": {"target": "Ball", "PlayerBasketCenter": "Goal0", "discSize": offCentre}}
    return Team("PlayerTeam", "playerUnit-c#", "blue", -1, count), Team("CpuTeam", "OpponentUnit-c#", "red", 1, count, computersMass) | computer


timeBars = [Sprite(f"TimeBar{n}", f"{MADE}/bar", (10.5, 0.5), 1, (side * 5.4, 9.25), pivot=[1 - n, 0.5], tint=SIDE_COLOURS[n]) for n, side in enumerate((-1, 1))]
openers = [Tile(f"P{n + 1}-newFormationButton", 0, 0, 0, SIDE_COLOURS[n], Icon("people", "White"), click=f"Formations:FingerSoccer.IngameFormation.Open({n + 1})",
                rect=corner | {"top": 30, "size": [172, 172]}) for n, corner in enumerate(({"left": 46}, {"right": 248}))]
Match(
    "Match", {"player2Team": "Player2Team"}, [{"timeBar": f"TimeBar{n}", "formationButton": f"Hud/P{n + 1}-newFormationButton"} for n in range(2)],
    [*Pitch(7.4, -1, 0.05), *timeBars, *BothTeams(5, 1, 6.5), Team("Player2Team", "player2Unit-c#", "red", 1, 5) | {"hidden": True}, Hud(*openers, covers=[FormationPlane()])],
    **{PAUSE: {"pausePlane": "Hud/Paused", "formationPlane": "Hud/Formations"}},
)

child, computer = BothTeams(1, 1.3, 2.6)
child["children"][0]["FingerSoccer.GoalKeeperController"] = {"penalties": "Penalties", "penaltyHelperArrow": "Hint"}
computer["children"][0]["FingerSoccer.GoalKeeperController"] = {"penalties": "Penalties"}
hint = Sprite("Hint", "pictures/up-down-arrow", 2.4, 8, (10, MIDDLE)) | {"hidden": True, "HeartBeatAnimationEffect": {}}
rows = [Panel(f"Row{n}", -490, 10 - 190 * n, (600, 150), *(Thing(f"Lamp{kick}", f"{MADE}/lamp", 224 - 112 * kick, 0, 104) for kick in range(5)), colour=SIDE_COLOURS[n], radius=85)
        for n in range(2)]
penalties = {"player1Lights": "Hud/Row0/*", "player2Lights": "Hud/Row1/*", "resultMat": [f"{MADE}/lamp{kind}" for kind in ("", "_goal", "_miss")],
             "playerGoalTrigger": "playerGoalTrigger", "opponentGoalTrigger": "OpponentGoalTrigger"}
Match("ShootOut", {"penalties": "Penalties"}, [{}, {}],
      [*Pitch(12, 1, 0.3), child, computer, hint, {"name": "Penalties", "FingerSoccer.PenaltyController": penalties}, Hud(*rows)])

lists = {"availableFlags": [f"{MADE}/flag{team}" for team in range(32)], "availableFields": [f"{MADE}/field{n}" for n in range(3)]}
media.Json(media.Packed(f"{MADE}/Teams.json"), {"FingerSoccer.HandleFingerSoccerBehavior": lists})
