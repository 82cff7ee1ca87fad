"""Contents that look different from others of their kind. Names are those that the activities' packed objects give their
parts (ThemeColorTarget, ThemeImageTarget, ThemeTransformTarget): "Option" is every answer, "Option2" the second one."""
from random import Random

WIDTH, HEIGHT = 1600, 900  # stretched over every screen: nothing in it may need to be round


def Sky(upper, lower):
    return (
        f'<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="{upper}"/><stop offset="1" stop-color="{lower}"/>'
        f'</linearGradient></defs><rect width="{WIDTH}" height="{HEIGHT}" fill="url(#sky)"/>'
    )


def Glow(x, colour):
    return (
        f'<defs><radialGradient id="glow"><stop stop-color="{colour}"/><stop offset="1" stop-color="{colour}" '
        f'stop-opacity="0"/></radialGradient></defs><ellipse cx="{x}" cy="190" rx="420" ry="330" fill="url(#glow)"/>'
    )


def Waves(y, depth, count, colour):
    """From side to side; a hill is a slow wave."""
    step = WIDTH / count
    line = "".join(f"q{step / 4} {-depth} {step / 2} 0 t{step / 2} 0 " for _ in range(count))
    return f'<path d="M0 {y} {line}V{HEIGHT} H0 Z" fill="{colour}"/>'


def Stars(count):
    chance = Random(7)
    return "".join(
        f'<circle cx="{chance.randrange(WIDTH)}" cy="{chance.randrange(520)}" r="{chance.choice([3, 4, 6])}" fill="#FFFFFFB8"/>'
        for _ in range(count)
    )


PICTURES = {
    "ImagesLibrary/Backgrounds/sea.png": Sky("#BDEBFF", "#FFF6E0")
    + Glow(330, "#FFF3B8")
    + Waves(600, 50, 5, "#8ADAF5")
    + Waves(690, 56, 4, "#5CC3EE")
    + Waves(780, 60, 3, "#3BA9E0"),
    "ImagesLibrary/Backgrounds/night.png": Sky("#34418C", "#A99BE8")
    + Glow(330, "#7C7BD0")
    + Stars(40)
    + Waves(690, 110, 2, "#6A66C2")
    + Waves(800, 90, 1, "#514FA6"),
    "ImagesLibrary/Backgrounds/dunes.png": Sky("#FFE3B0", "#FFFBF0")
    + Glow(1250, "#FFF6D8")
    + Waves(680, 120, 1, "#FBD491")
    + Waves(790, -100, 2, "#F3BE6C"),
}


def Theme(background, colours):
    return {
        "_colorsMapping": colours,
        "_imagesMapping": {"Background": f"ImagesLibrary/Backgrounds/{background}.png"},
        "_transformsMapping": {},
    }


THEMES = {
    "CWG_2": Theme("dunes", {"Option": "#FFF3D6"}),
    "DropInBox_3": Theme("sea", {"Option": "#E3F6FF"}),
    "MCQ_2": Theme("sea", {}),
    "MatchingOptions_3": Theme("dunes", {}),
    "MemoryPun_2": Theme("night", {}),
}
