"""Makes the font for letters that the other fonts lack, such as those in names of children from other countries."""

import tempfile
import unicodedata
from pathlib import Path

from fontTools import merge, subset
from fontTools.ttLib import TTFont

PERSIAN_URDU_KURDISH = "\u0671\u0679\u0688\u0691\u0695\u06a4\u06ad\u06b5\u06ba\u06be\u06c1\u06c3\u06c6\u06c7\u06ce\u06d0\u06d2\u06d5"
LETTERS = [
    *range(0x100, 0x180),  # Latin
    *range(0x218, 0x21C),
    *range(0x1EA0, 0x1EFA),  # Vietnamese
    *range(0x386, 0x3CF),  # Greek
    *range(0x400, 0x460),  # Cyrillic
    *range(0x490, 0x4FA),
    *map(ord, PERSIAN_URDU_KURDISH),
    *(code for code in range(0xFB50, 0xFC00) if unicodedata.normalize("NFKD", chr(code)) in PERSIAN_URDU_KURDISH),
]


def save_other_letters(sources, main_font, path):
    """Takes from each source the letters that neither the main font nor an earlier source has."""
    known = set(TTFont(main_font).getBestCmap())
    with tempfile.TemporaryDirectory() as folder:
        parts = []
        for source in sources:
            font = TTFont(source, recalcTimestamp=False)
            wanted = [code for code in LETTERS if code in font.getBestCmap() and code not in known]
            known.update(wanted)
            options = subset.Options(layout_features=[], hinting=False, recalc_timestamp=False, glyph_names=False)
            options.drop_tables += ["GSUB", "GPOS", "GDEF", "STAT", "DSIG", "BASE", "gasp", "prep"]
            subsetter = subset.Subsetter(options)
            subsetter.populate(unicodes=wanted)
            subsetter.subset(font)
            parts.append(str(Path(folder) / f"{len(parts)}.ttf"))
            font.save(parts[-1])
        merged = merge.Merger().merge(parts)
        for record in merged["name"].names:
            if record.nameID in (1, 3, 4, 6, 16):  # the licence reserves the first source's name
                record.string = path.stem
        merged["head"].created = merged["head"].modified = TTFont(sources[0])["head"].modified
        merged.recalcTimestamp = False
        merged.save(path)
