"""Writes the scenes of page activities (activities/README.md). Objects are dictionaries with the keys of data files;
every helper takes further keys as keywords. Places count from the middle of the screen, y up. A tablet shows 1024 to
either side and 768 up and down; the top 230 belong to Back, the bar and the stars.
"""
import math

import drawing
import media
from catalogue import ACTIVITIES, Activity, Shelve, ShelveLetter
from lists import Line
from word_bank import BY_NAME

KIT = "Activities/Kit"


class Scene:
    """Makes an activity's files in assets/Activities/<folder>/made/. Each call returns how data files refer to them."""

    def __init__(self, folder):
        self._folder = f"Activities/{folder}/made"

    def Picture(self, name, width, height, *shapes, pixels=1):
        drawing.Draw(media.Packed(f"{self._folder}/{name}.png"), width, height, *shapes, pixels=pixels)
        return f"{self._folder}/{name}"

    def Backdrop(self, *shapes, name="backdrop"):
        return Backdrop(f"{self._folder}/{name}", *shapes, pixels=0.75)

    def Voice(self, name, text):
        return media.PackedVoice(f"{self._folder}/{name}", text)

    def Says(self, line):
        return self.Voice(line, Line(line))

    def Word(self, word):
        return self.Voice(f"word_{word}", BY_NAME[word].word)

    def Packed(self, name, thing):
        """An object in a file of its own: a page, or anything else that is copied."""
        media.Json(media.Packed(f"{self._folder}/{name}.json"), thing)
        return {"use": f"{self._folder}/{name}"}

    def Page(self, name, *children, **components):
        return self.Packed(name, Use("Page", name, children=list(children), **components))

    def Publish(
        self, content, title, picture, manager, behind, front=(), guide=None, ending=None, kind="Common_Game_Template", letter=None
    ):
        """Writes the activity's root, and enters it as a content of the library. `manager` has the root's
        components, the manager first. The pages come between the objects `behind` and `front`. The manager's `task`
        is the `guide`, or what is said first, unless it names another. `ending` has keys for the win screen. With a
        `letter`, the content is put on the shelf of letters."""
        name, members = next(iter(manager.items()))
        children = [*behind, {"name": "Pages", "rect": {}}, *front]
        members = {"WinScreen": "WinScreen", "task": guide or SaidFirst(*behind, *front)} | members
        if guide:
            children.append({"name": "Guide", "Speaker": {"sound": guide}})
        root = {"name": content, "Canvas": {}, **manager, name: members}
        root["children"] = [*children, Use("WinScreen", **(ending or {}))]
        plays = self.Packed(content, root)["use"]
        names = [Activity(content, kind, title, picture, plays)]
        ShelveLetter(letter, names) if letter else Shelve(ACTIVITIES, names)


def Backdrop(file, *shapes, pixels, free=1024):
    """A drawn place behind everything. Things at its sides keep to the edge of the screen, and are hidden where they
    would come nearer to the middle than `free`. Small things, such as flowers in the grass, stay where they are."""
    shapes = list(drawing.Single(shapes))
    beside = [shape for shape in shapes if IsBystander(shape)]
    rest = [shape for shape in shapes if shape not in beside]
    size = drawing.WIDE, drawing.HIGH
    drawing.Draw(media.Packed(f"{file}.png"), *size, *rest, pixels=pixels)
    strewn, standing = [], []
    for thing in beside:
        isSmall = thing.size[0] < 100
        (strewn if isSmall else standing).append(Bystander(file, thing, abs(thing.x) if isSmall else free))
    return Thing("Backdrop", file, 0, 0, size, children=[Spot("Strewn", 0, 0, children=strewn), *standing])


def Room(file, *shapes, pixels=0.6, free=1024):
    """A backdrop as an object of its own, for data files that are written by hand: "use": "./made/nook"."""
    media.Json(media.Packed(f"{file}.json"), Backdrop(file, *shapes, pixels=pixels, free=free))


def IsBystander(shape):
    """Whether some screens would cut this thing. Pale things are a pattern, which may be cut."""
    if not isinstance(shape, drawing.Standing) or shape.more.get("opacity", 1) < 1:
        return False
    turn, (width, height) = math.radians(shape.more.get("turn", 0)), shape.size
    across = abs(width * math.cos(turn)) + abs(height * math.sin(turn))
    return abs(shape.x) + across * shape.more.get("scale", 1) / 2 > 1024


def Bystander(file, thing, free):
    """An object that is seen whole or not at all."""
    picture = getattr(thing, "picture", None)
    if not picture:
        file += media.Digest(drawing.Joined(thing.shapes))[:8]  # so that many stars share one picture
        drawing.Draw(media.Packed(f"{file}.png"), *thing.size, *thing.shapes)
    look = Thing("Bystander", f"pictures/{picture}" if picture else file, thing.x, thing.y, thing.size, Bystander={"free": free})
    look["Image"]["mirrored"] = thing.more.get("mirrored", False)
    return look | {"rotation": thing.more.get("turn", 0), "scale": thing.more.get("scale", 1)}


def Paged(bar=False, number=False, guide=False, **members):
    """The members of a PagedActivity whose root has Bar(), PageNumber() or a guide."""
    parts = {
        "ProgressBar": bar and "Bar/Track/Fill",
        "PageNumTxt": number and "PageNumber/Text",
        "GuideAudio": guide and "Guide",
    }
    return {"Panel_RunTimeElementsParent": "Pages"} | {key: path for key, path in parts.items() if path} | members


def PictureOf(word):
    return f"pictures/{BY_NAME[word].picture}"


def FigureOf(word, x, y, size, **more):
    """The word's picture, for a drawing."""
    return drawing.Figure(BY_NAME[word].picture, x, y, size, **more)


# ---- objects ----


def Opening(clip, delay=0.8):
    """Says what to do here, for children who can't read the title, after what the scene itself says first."""
    return {"name": "Opening", "Speaker": {"sound": clip, "playWhenShown": True, "delay": delay}}


def SaidFirst(*things):
    """The clip of the first thing that speaks as soon as it shows."""
    speakers = [thing["Speaker"] for thing in things if "Speaker" in thing]
    return next((speaker["sound"] for speaker in speakers if speaker.get("playWhenShown")), None)


def Rect(x, y, size):
    """A size is one number, or width and height."""
    return [x, y, *(size if isinstance(size, tuple) else (size, size))]


def Use(kit, name=None, **keys):
    return {"use": f"{KIT}/{kit}", "name": name or kit} | keys


def Spot(name, x, y, size=0, **keys):
    """An invisible object."""
    return {"name": name, "rect": Rect(x, y, size)} | keys


def Thing(name, picture, x, y, size, tint="White", **keys):
    """A picture to look at."""
    look = {"picture": picture, "tint": tint, "keepAspect": True, "takesTouches": False}
    return Spot(name, x, y, size, Image=look) | keys


def Digits(name, x, y, size, text="", tint="White", **keys):
    look = {"font": "fonts/title", "size": size, "text": str(text), "tint": tint, "wrap": False, "byGlyphs": True}
    return Spot(name, x, y, (1.6 * size, size), Text=look | {"takesTouches": False}) | keys


def Writing(name, x, y, room, size, text="", tint="Ink", **keys):
    """Arabic to read; it shrinks to fit its room."""
    look = {"text": text, "size": size, "largest": size, "tint": tint}
    return {"use": "Kit/Reading", "name": name, "rect": Rect(x, y, room), "RtlText": look} | keys


def Draggable(name, picture, x, y, size, kind="DraggedObject", keys=None, **members):
    """`members` are those of its component `kind`: index, Target, onSuccess ... Without picture, `keys` bring its look."""
    events = {"dragBegin": f"{kind}.StartDrag", "dragEnd": f"{kind}.EndDrag"}
    look = {"Image": {"picture": picture, "keepAspect": True}} if picture else {}
    thing = Use("Draggable", name, rect=Rect(x, y, size), PointerEvents=events) | look | {kind: members}
    return Merged(thing, keys or {})


def Target(name, picture, x, y, size, places=(), keys=None, **members):
    """`members` are those of its AnswerInfo. What is dropped lands on its `places`, if it has any."""
    thing = Thing(name, picture, x, y, size) if picture else Spot(name, x, y, size)
    children = [Spot(f"Place{n}", *place) for n, place in enumerate(places)]
    return Merged(thing | {"AnswerInfo": members, "children": children}, keys or {})


def Merged(thing, keys):
    """Adds these keys. A component that is there already keeps its other members."""
    return thing | {
        key: thing[key] | value if isinstance(thing.get(key), dict) else value for key, value in keys.items()
    }


BURST = "Burst:OnDragSuccessEffect.OnSuccessDrag"  # for onSuccess, on a page that has Use("Burst") or Use("Explosion", "Burst")


def Bar(scaled=False):
    return Use("ScaledBar" if scaled else "Bar", "Bar")


def PageNumber():
    return Use("PageNumber")


def Stars(count=3):
    """A row of stars. Managers refer to it as "Stars"."""
    stars = [{"use": "Kit/Star", "name": f"Star{n}", "rect": [110, 110]} for n in range(count)]
    return Use("Stars", rect={"width": 134 * count + 50}, children=stars)


def PrintButton(name, *shapes, page="ActivityPage"):
    """A print button and its worksheet, 595 by 842. It calls PrintWorksheet of the component `page`."""
    address = f"worksheets/{name}.pdf"
    drawing.Draw(address, 595, 842, *shapes, kind="pdf")
    return Use("PrintButton", Button={"click": f"{page}.PrintWorksheet({address})"})


# ---- what moves by itself: Thing(..., Animation=Sways()) ----


def Loop(**curves):
    return {"loop": True, "tracks": [{"of": ".", "changes": what, "curve": curve} for what, curve in curves.items()]}


def Wave(low, high, seconds):
    return [[0, low], [seconds / 2, high], [seconds, low]]


def Ornament(seconds, **curves):
    """Marks slow loops as ornaments, which needn't be drawn in every frame."""
    return Loop(**curves) | ({"ornament": True} if seconds >= 2 else {})


def Sways(degrees=4, seconds=3):
    return Ornament(seconds, Rotation=Wave(-degrees, degrees, seconds))


def Breathes(by=0.04, seconds=2.4):
    return Ornament(seconds, Scale=Wave(1, 1 + by, seconds))


def Bobs(y, by=24, seconds=3):
    return Ornament(seconds, Y=Wave(y, y + by, seconds))


def Drifts(x, by=160, seconds=24):
    return Ornament(seconds, X=Wave(x, x + by, seconds))


def Cheers():
    """The Animator of a draggable with hasAnimation."""
    curve = [[0, 0], [0.2, 0], [0.35, 12], [0.55, -12], [0.75, 7], [0.95, 0]]
    return {"on": False, "states": [{"name": "Glad", "tracks": [{"of": ".", "changes": "Rotation", "curve": curve}]}]}


def State(name, loop=False, then=None, **curves):
    """A state of an Animator; the state `then` follows it."""
    tracks = [{"of": ".", "changes": what, "curve": curve} for what, curve in curves.items()]
    return {"name": name, "loop": loop, "tracks": tracks, "next": [{"to": then, "atEnd": True}] if then else []}


def Triggered(states, **triggers):
    """An Animator whose triggers lead to states: Triggered(states, shake="Shaking")."""
    return {"states": states, "anyState": [{"to": to, "when": [trigger]} for trigger, to in triggers.items()]}
