"""Figures of rounded solids, as packed objects. They stand on y = 0, look along z and are about one unit high:

    Save("Games/road_crossing/made/Hen", Animal("White", Cone("Beak", (0, 0.68, 0.42), 0.14, 0.2, "Sun", turn=(90, 0, 0))))
"""
import media


def Solid(form, name, place, size, colour, turn=(0, 0, 0), **more):
    return {"name": name, "place": place, "rotation": turn, "Solid": {"form": form, "size": size, "colour": colour, **more}}


def Box(name, place, size, colour, **more):
    return Solid("Box", name, place, size, colour, **{"round": min(size) * 0.3, **more})


def Ball(name, place, width, colour, stretch=(1, 1, 1), **more):
    return Solid("Ball", name, place, (width, width, width), colour, **more) | {"scale": stretch}


def Cylinder(name, place, width, height, colour, **more):
    return Solid("Cylinder", name, place, (width, height, width), colour, **{"round": min(width, height) * 0.25, **more})


def Cone(name, place, width, height, colour, **more):
    return Solid("Cone", name, place, (width, height, width), colour, **more)


def Group(name, *parts, place=(0, 0, 0), scale=1):
    """Parts, or lists of them, which a clip moves together."""
    children = [one for part in parts for one in (part if isinstance(part, list) else [part])]
    return {"name": name, "place": place, "scale": scale, "children": children}


def Pair(part):
    """A part on the right, and its twin on the left."""
    x, y, z = part["place"]
    return [part | {"name": f"Right{part['name']}"}, part | {"name": f"Left{part['name']}", "place": (-x, y, z)}]


def Eyes(apart, y, z, width=0.16):
    eye = Group("Eye", Ball("White", (0, 0, 0), width, "White"), Ball("Pupil", (0, 0, width * 0.3), width * 0.6, "Ink"), place=(apart / 2, y, z))
    return Pair(eye)


def Animal(colour, *more, feet="Sun"):
    """Body, head, eyes and feet. Ears, beak and tail make it a kind of its own."""
    body = Box("Body", (0, 0.33, -0.04), (0.62, 0.5, 0.7), colour)
    head = Box("Head", (0, 0.74, 0.1), (0.56, 0.48, 0.5), colour)
    return Group("Animal", body, head, Eyes(0.26, 0.8, 0.32), Pair(Box("Foot", (0.17, 0.05, 0.1), (0.18, 0.1, 0.3), feet)), *more)


def Car(colour):
    wheels = [Pair(Cylinder(name, (0.42, 0.2, z), 0.4, 0.16, "Ink", turn=(0, 0, 90))) for name, z in (("Front", 0.5), ("Rear", -0.5))]
    cabin = Box("Cabin", (0, 0.7, -0.12), (0.7, 0.42, 0.8), "SkyLight")
    return Group("Car", Box("Body", (0, 0.38, 0), (0.84, 0.4, 1.6), colour), cabin, Pair(Ball("Lamp", (0.25, 0.42, 0.76), 0.16, "Sun")), *wheels)


def Tree(colour="Leaf"):
    crown = [Ball("Crown", (0, 1.3, 0), 1.3, colour), Ball("Top", (0.25, 1.85, 0.1), 0.8, colour)]
    return Group("Tree", Cylinder("Trunk", (0, 0.4, 0), 0.28, 0.8, "Wood"), crown)


def Save(name, figure):
    media.Json(media.Packed(f"{name}.json"), figure)
    return name
