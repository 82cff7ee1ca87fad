"""A plain version of the adventure's own home. To see it: build/drive --show Games/adventure/made/Home."""
import media


BECKONS = {"playWhenShown": False, "loop": True, "tracks": [{"of": ".", "changes": "Scale", "curve": [[0, 1], [0.5, 1.08], [1, 1]]}]}


def Icon(name, picture, rect, click, **more):
    return {"use": "Kit/RoundButton", "name": name, "rect": rect, "Button": {"click": click}, "change": {"Icon": {"Image": {"picture": f"pictures/icons/{picture}"}}}, **more}


def Image(name, picture, rect, **more):
    return {"name": name, "rect": rect, "Image": {"picture": picture, "keepAspect": True, "takesTouches": False}, **more}


def Title(name, rect):
    return {"use": "Kit/Title", "name": name, "rect": rect}


def Panel(name, *children, **more):
    return {"name": name, "rect": {}, "hidden": True, **more, "children": [*children, Icon("Back", "back", {"right": 46, "top": 46}, "MainMenuHomeScene.OpenStartMenu")]}


def Level(number):
    page, place = divmod(number, 10)
    values = {"levelNumber": number, "imgLock": "Lock", "imgOpen": "Open", "imgPass": "Pass", "TextLevel": "Number", "stars": ["Star1", "Star2", "Star3"]}
    marks = [Image("Lock", "pictures/locked", [130, 130]), Image("Open", "pictures/owl", [0, 120, 90, 90]), Image("Pass", "pictures/triangular-flag", [0, 120, 80, 80])]
    stars = [Image(f"Star{n}", "pictures/scroll", [(n - 2) * 64, -84, 56, 56]) for n in (1, 2, 3)]
    rect = [page * 4000 + place % 5 * 300 - 600, 170 - place // 5 * 340, 250, 250]
    return {"use": "Kit/Card", "name": f"Level{number}", "rect": rect, "Button": {"click": "MainMenu_Level.LoadScene"}, "MainMenu_Level": values, "Animation": BECKONS, "children": [*marks, Title("Number", [200, 110]), *stars]}


def Offer(name, picture, x, click, *below, **more):
    buy = {"use": "Games/Kit/Buy", "name": "Buy", "rect": [0, -260, 440, 180], "Button": {"click": click}}
    return {"name": name, "rect": [x, 0, 460, 700], **more, "children": [Image("Picture", picture, [0, 160, 260, 260]), Title("Count", [0, -60, 400, 120]), *below, buy]}


def Strip(name, children, turner):
    """Three pages, their dots and the two buttons."""
    dots = [{"name": f"Dot{n}", "rect": [n * 70 - 70, -480, 28, 28], "Shape": {"oval": True}} for n in range(3)]
    buttons = [Icon("Next", "back", [300, -480, 172, 172], f"{turner}.Next"), Icon("Pre", "next", [-300, -480, 172, 172], f"{turner}.Pre")]
    return [{"name": name, "rect": [0, 0, 10, 10], "children": children}, {"name": "Dots", "rect": {}, "children": dots}, *buttons]


OWL = "Games/adventure/made/owl"
shop = {"livePriceTxt": "Life/Buy/Label", "bulletPriceTxt": "Dart/Buy/Label", "livesTxt": "Life/Count", "bulletTxt": "Dart/Count", "coinsTxt": "Coins/Number", "normalBtn": "Dart", "notEnoughCoins": "TooFew", "boughtSound": "sounds/coins"}
hero = {"unlockDefault": True, "UnlockButton": "Buy", "pricetxt": "Buy/Label", "state": "Count"}
pages = {"Dots": "Dots/*", "step": 4000, "btnNext": "Next", "btnPre": "Pre"}
Switch = lambda name, x, music: {"use": "Games/Kit/Switch", "name": name, "rect": [x, 0, 230, 230], "SoundSwitch": {"music": music}, "Button": {"click": "SoundSwitch.OnPress"}}

panels = [
    {"name": "StartMenu", "rect": {}, "children": [
        Image("Owl", OWL, [0, 240, 500, 500]),
        Icon("ToMap", "map", [0, -250, 220, 220], "MainMenuHomeScene.OpenWorldChoose", MainMenu_World={"Locked": "Lock"}, children=[Image("Lock", "pictures/locked", [120, 120])]),
        Icon("ToShop", "coin", [-300, -250, 220, 220], "MainMenuHomeScene.OpenShop(true)"),
        Icon("ToSettings", "gear", [300, -250, 220, 220], "MainMenuHomeScene.OpenSettings(true)"),
        Icon("ToHelp", "question", [600, -250, 220, 220], "MainMenuHelper.ShowHelper"),
        Icon("ToStory", "book", [-600, -250, 220, 220], "OpenScene.Open", OpenScene={}),
        Icon("Leave", "exit", {"right": 46, "top": 46}, "MainMenuHomeScene.Exit")]},
    Panel("Map", *Strip("Levels", [Level(number) for number in range(1, 30)], "MapControllerUI"), MapControllerUI={**pages, "BlockLevel": "Levels", "dotColour": "Sun"}),
    Panel("Shop", {"use": "Games/Kit/Coins", "name": "Coins", "rect": {"left": 46, "top": 60}},
          Offer("Life", "pictures/red-heart", -750, "MainMenuShopItems.BuyLive"), Offer("Dart", "pictures/chestnut", -250, "MainMenuShopItems.BuyBullet"),
          Offer("Lives", "pictures/two-hearts", 250, "ShopItemUI.Buy", ShopItemUI={"rewarded": 12}), Offer("Hero", OWL, 750, "MainMenu_CharacterChoose.Pick", Icon("Choose", "check", [0, -260, 172, 172], "MainMenu_CharacterChoose.Pick"), MainMenu_CharacterChoose=hero),
          Icon("TooFew", "exclamation", [0, 480, 220, 220], "TooFew:Hide", hidden=True), MainMenuShopItems=shop),
    Panel("Settings", Switch("Music", -180, True), Switch("Sound", 180, False), Icon("Rate", "star", [0, -300, 172, 172], "GameMode.OpenStoreLink"), GameMode={}),
    {"name": "Help", "rect": {}, "Shape": {"colour": "Sky"}, "CharacterSwitch": {**pages, "BlockLevel": "Pages"}, "children": [
        *Strip("Pages", [Image(f"Page{n}", picture, [n * 4000, 120, 700, 700]) for n, picture in enumerate(("pictures/triangular-flag", "pictures/scroll", "Games/adventure/made/how_to_throw"))], "CharacterSwitch"),
        Icon("Back", "back", {"right": 46, "top": 46}, "MainMenuHelper.HideHelper")]},
    Panel("Loading", Image("Hourglass", "pictures/hourglass-not-done", [300, 300])),
    {"name": "Black", "rect": {}, "Shape": {"tint": "Ink", "takesTouches": False}, "BlackScreenSprite": {}},
]
home = {"StartMenu": "StartMenu", "WorldsChoose": "Map", "LoadingScreen": "Loading", "Shop": "Shop", "Settings": "Settings"}
media.Json(media.Packed("Games/adventure/made/Home.json"), {
    "Canvas": {}, "Shape": {"colour": "Sky", "lower": "Hill"}, "MainMenuHomeScene": home, "MainMenuHelper": {"Helper": "Help"}, "DefaultValue": {}, "CharacterHolder": {"Characters": [{"use": "Games/adventure/Owl"}]}, "children": panels})
