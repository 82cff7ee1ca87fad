"""The codes that shaped texts consist of: core/arabic writes them, and every font must draw them."""

import unicodedata

JOINER = "\u200d"  # gives a neighbour its joined shape
ALEF = "\u0627"  # never joins the next letter, so that one gets its isolated shape

FATHATAN, DAMMATAN, KASRATAN, FATHA, DAMMA, KASRA, SHADDA, SUKUN = (chr(c) for c in range(0x64B, 0x653))
MADDA, SMALL_ALEF = "\u0653", "\u0670"
PLAIN_MARKS = [FATHA, DAMMA, KASRA, FATHATAN, DAMMATAN, KASRATAN, SHADDA, SUKUN, SMALL_ALEF]

# Code: the marks that it shows.
MARKS = {ord(mark): mark for mark in PLAIN_MARKS + [MADDA]} | {
    0xFC5E: SHADDA + DAMMATAN,
    0xFC5F: SHADDA + KASRATAN,
    0xFC60: SHADDA + FATHA,
    0xFC61: SHADDA + DAMMA,
    0xFC62: SHADDA + KASRA,
    0xFC63: SHADDA + SMALL_ALEF,
    0x00CC: SHADDA + FATHATAN,
}

# Other codes for the same marks: the line shaper chooses one for each kind of letter.
SAME_MARKS = {
    code: mark
    for mark, codes in {
        0x652: (0xC0, 0xCE, 0xD6),
        0x64F: (0xC1, 0xD1, 0xD4),
        0x64E: (0xC2, 0xCF, 0xD5),
        0x650: (0xC6, 0xC8, 0xDD, 0xE0),
        0x64D: (0xC9, 0xCA),
        0x651: (0xD0, 0xDA),
        0x64C: (0xD2, 0xDE, 0xDF),
        0x64B: (0xD3, 0xD9),
        0xFC60: (0xC3, 0xD7, 0xDC),
        0xFC61: (0xC5, 0xD8, 0xDB),
        0xFC5F: (0xCB,),
        0xFC5E: (0xCD,),
        0xFC62: (0xC7,),
        0xFC63: (0xE1,),
    }.items()
    for code in codes
}

TATWEEL = "\u0640"
FONT_TATWEEL = 0xC4

# Lam with alef is one shape. The text element writes an invisible companion behind it, which carries the alef's marks.
COMPANIONS = {
    0xFEFB: 0x142,
    0xFEFC: 0xF0,
    0xFEF5: 0x17E,
    0xFEF6: 0xA4,
    0xFEF7: 0x161,
    0xFEF8: 0xFE,
    0xFEF9: 0xFD,
    0xFEFA: 0xA6,
}

# The codes of the multiplication sign and of some Latin letters are marks here, so these signs get other codes.
SIGNS = {0x2A2F: 0xD7, 0x2715: 0xD7} | {0xE000 + code: code for code in [*range(0xC0, 0xE2), *COMPANIONS.values(), 0x153]}

ORDINARY = (
    [c for c in range(0x20, 0x180) if not 0x7F <= c < 0xA0 and not 0xC0 <= c < 0xE2 and c not in COMPANIONS.values()]
    + list(range(0x660, 0x66E))
    + [0x60C, 0x61B, 0x61F, 0x25CC, 0x2013, 0x2014, 0x2018, 0x2019, 0x201C, 0x201D, 0x2022, 0x2026, 0x2212]
    + [0xFD3E, 0xFD3F]
)


def letters():
    """Maps each code to (text before, letters, text after), with which an ordinary layout engine draws its shape."""
    plain = [*range(0x621, 0x63B), *range(0x641, 0x64B), 0x67E, 0x686, 0x698, 0x6A9, 0x6AF, 0x6CC]
    found = {code: (ALEF, chr(code), "") for code in plain}
    found[ord(TATWEEL)] = found[FONT_TATWEEL] = ("", TATWEEL, "")
    around = {
        "<isolated>": (ALEF, ""),
        "<initial>": ("", JOINER),
        "<medial>": (JOINER, JOINER),
        "<final>": (JOINER, ""),
    }
    for code in [*range(0xFB50, 0xFBB2), *range(0xFE80, 0xFEFD)]:
        shape, *parts = unicodedata.decomposition(chr(code)).split()
        text = "".join(chr(int(part, 16)) for part in parts)
        if code >= 0xFE80 or ord(text) in plain:
            found[code] = (around[shape][0], text, around[shape][1])
    # Alef maksura has special shapes at the beginning and in the middle of a word.
    return found | {
        0xFBFC: (ALEF, "\u0649", ""),
        0xFBFD: (JOINER, "\u0649", ""),
        0xFBFE: ("", "\u06cc", JOINER),
        0xFBFF: (JOINER, "\u06cc", JOINER),
    }


def shapes_of_roots():
    """Maps each letter to its codes at the beginning, in the middle and at the end of joined letters, and alone."""
    shapes = {}
    for code in range(0xFE81, 0xFEF5):
        kind, root = unicodedata.decomposition(chr(code)).split()[:2]
        shapes.setdefault(int(root, 16), {})[kind] = code
    return {
        root: (
            own.get("<initial>", root),
            own.get("<medial>", own["<final>"]),
            own["<final>"],
            root,
        )
        for root, own in shapes.items()
    } | {0x621: (0x621,) * 4, 0x640: (0x640,) * 4}


def carrier(code, ligature):
    """Returns which letter of a lam-alef carries the mark: 0 for lam, 1 for alef."""
    if ligature in (0xFEF9, 0xFEFA):
        return 1 if code in (0xC6, 0xCA) else 0  # an alef with its hamza below only has marks below
    on_lam = code in (0xD4, 0xD5, 0xD6, 0xD9, 0xDA, 0xDF, 0xE0)
    return 0 if on_lam or SHADDA in MARKS[SAME_MARKS.get(code, code)] else 1
