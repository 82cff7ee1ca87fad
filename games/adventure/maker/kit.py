"""Helpers for the legends. Pictures are drawn with 100 points per unit of the world."""
import drawing
import media
import sounds

MADE = "Games/adventure/made"
LEGEND, SIGNS = {}, {}


def Piece(sign=None):
    """Enters a function into the legend, by its name and perhaps by a sign of its own. The function gets a
    grids.Cell and the values from the layout, and returns an object or a list of them. Their places count from the
    middle of the cell's lower edge."""

    def Enter(function):
        assert function.__name__ not in LEGEND and sign not in SIGNS, f"{function.__name__} {sign} is in the legend twice"
        LEGEND[function.__name__] = function
        if sign:
            SIGNS[sign] = (function, {})
        return function

    return Enter


def Drawn(name, width, height, *shapes, pixels=1.28):
    drawing.Draw(media.Packed(f"{MADE}/{name}.png"), width, height, *shapes, pixels=pixels)
    return f"{MADE}/{name}"


def Pack(name, value):
    """Writes a packed object, and returns how others refer to it."""
    media.Json(media.Packed(f"{MADE}/{name}.json"), value)
    return {"use": f"{MADE}/{name}"}


def Sound(name, sound):
    return sounds.Save(f"{MADE}/{name}", sound)


def Effect(name):
    return {"use": f"Games/Kit/Effects/{name}"}


def Look(picture, width, height=None, x=0, y=0, order=0, name="Look", **sprite):
    """A picture without a folder is one of assets/pictures/. The hero's order is 10, the ground's 0 to 3."""
    picture = picture if "/" in picture else f"pictures/{picture}"
    return {"name": name, "place": [x, y], "order": order, "Sprite": {"picture": picture, "size": [width, height or width], **sprite}}


def Solid(width, height, x=0, y=0, layer="Ground"):
    return {"layer": layer, "BoxCollider": {"size": [width, height], "at": [x, y]}}


def Area(width, height, x=0, y=0):
    return {"BoxCollider": {"size": [width, height], "at": [x, y], "trigger": True}}


def Track(of, changes, *curve):
    return {"of": of, "changes": changes, "curve": curve}


def Loop(*tracks):
    return {"Animation": {"loop": True, "tracks": tracks}}


def Reacts(trigger, *tracks):
    """An animator that plays these tracks once at each trigger."""
    return {"Animator": {"states": [{"name": "Rest"}, {"name": "React", "tracks": tracks}], "anyState": [{"to": "React", "when": [trigger]}]}}
