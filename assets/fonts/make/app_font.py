"""Makes a font that needs no layout engine: a glyph for each code that the app writes, and tables for the marks."""

import itertools
import json

from codes import (
    COMPANIONS, FATHA, KASRA, KASRATAN, MARKS, ORDINARY, PLAIN_MARKS, SAME_MARKS, SHADDA, SIGNS, SMALL_ALEF, TATWEEL, carrier,
    letters, shapes_of_roots,
)  # fmt: skip
from fontTools import subset
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.ttLib import TTFont
from fontTools.ttLib.tables._c_m_a_p import CmapSubtable
from fontTools.ttLib.tables._g_l_y_f import Glyph, GlyphComponent
from layout import Box, Job, Layout, around

MEDIAL_MEEM = 0xFEE4  # a plain letter, used to measure pairs of marks


def way(start, end):
    return end[0] - start[0], end[1] - start[1]


class AppFont:
    def __init__(self, path, has_stray_shaddas=False):
        """Some fonts place a shadda, alone or with a vowel, too low and beside its letter. With `has_stray_shaddas` it
        goes where the letter's fatha would be."""
        self.has_stray_shaddas = has_stray_shaddas
        self.font = TTFont(path, recalcTimestamp=False)
        self.em = self.font["head"].unitsPerEm
        self.layout = Layout(path, self.font)
        self.letters = {code: text for code, text in letters().items() if self.has(text[1])}
        self.pairs = [
            (first, second)
            for first, second in itertools.permutations(PLAIN_MARKS, 2)
            if {SHADDA, SMALL_ALEF} & {first, second} and not (first in (KASRA, KASRATAN) and second == SMALL_ALEF)
        ]
        jobs = [self.job(code, marks, on) for code in self.letters for marks in ["", *MARKS.values()] for on in (0, 1)]
        self.layout.ask(jobs + [self.job(MEDIAL_MEEM, first + second) for first, second in self.pairs])
        self.drawn_marks = {code: self.mark_on_tatweel(marks) for code, marks in MARKS.items()}

    def has(self, text):
        return all(ord(c) in self.font.getBestCmap() for c in text)

    def job(self, code, marks, on=0):
        before, text, after = self.letters[code]
        return Job(before, text, marks, after, on if len(text) > 1 else 0)

    def placed(self, code, marks, on=0):
        found = self.layout.known[self.job(code, marks, on)]
        if not (self.has_stray_shaddas and SHADDA in marks and found.marks):
            return found
        ink, fatha = (self.layout.ink(parts) for parts in (found.marks, self.placed(code, FATHA, on).marks))
        x, y = fatha.centre()[0] - ink.centre()[0], fatha.bottom - ink.bottom
        return found._replace(marks=[part._replace(x=part.x + x, y=part.y + y) for part in found.marks])

    def mark_on_tatweel(self, marks):
        """Centres the mark on the pen, at its height over a joining stroke. That also suits a mark without a letter."""
        parts = self.placed(ord(TATWEEL), marks).marks
        middle = self.layout.ink(parts).centre()[0]
        return [part._replace(x=round(part.x - middle)) for part in parts]

    # ---- the font file ----

    def save(self, path, name):
        cmap = self.font.getBestCmap()
        codes = {code: cmap[code] for code in ORDINARY if code in cmap}
        codes |= {code: cmap[sign] for code, sign in SIGNS.items() if sign in cmap}
        for code in self.letters:
            placed = self.placed(code, "")
            codes[code] = self.add_glyph(code, placed.letters, placed.advance)
        for code, parts in self.drawn_marks.items():
            codes[code] = self.add_glyph(code, parts, 0)
        for code in COMPANIONS.values():
            codes[code] = self.add_glyph(code, [], 0)
        codes |= {code: codes[mark] for code, mark in SAME_MARKS.items()}
        self.finish(codes, name)
        self.keep_only(codes, path)

    def add_glyph(self, code, parts, advance):
        name, glyph = f"app{code:04X}", Glyph()
        glyph.numberOfContours = -1 if parts else 0
        if parts:
            glyph.components = []
        for part in parts:
            component = GlyphComponent()
            component.glyphName, component.x, component.y = part.glyph, round(part.x), round(part.y)
            component.flags = 0x0006  # the positions are offsets, rounded to whole units
            glyph.components.append(component)
        table = self.font["glyf"]
        table.glyphs[name] = glyph
        table.glyphOrder = table.glyphOrder if name in table.glyphOrder else [*table.glyphOrder, name]
        self.font.setGlyphOrder(table.glyphOrder)
        glyph.recalcBounds(table)
        # The side bearing must be the ink's left edge, or programs shift the glyph.
        self.font["hmtx"].metrics[name] = (round(advance), glyph.xMin if parts else 0)
        return name

    def finish(self, codes, name):
        table = CmapSubtable.newSubtable(4)
        table.platformID, table.platEncID, table.language, table.cmap = 3, 1, 0, codes
        self.font["cmap"].tables = [table]
        for unused in ("GSUB", "GPOS", "GDEF", "BASE", "DSIG", "STAT", "meta"):
            if unused in self.font:
                del self.font[unused]
        for record in self.font["name"].names:
            if record.nameID in (1, 4, 6, 16):
                record.string = name

    def keep_only(self, codes, path):
        options = subset.Options(name_IDs=["*"], hinting=False, notdef_outline=True, recalc_timestamp=False)
        subsetter = subset.Subsetter(options)
        subsetter.populate(unicodes=list(codes))
        subsetter.subset(self.font)
        subset.save_font(self.font, path, options)

    # ---- where marks go ----

    def shift(self, parts, mark):
        """The way from where the mark is drawn to where the layout puts it, between the middles of the ink."""
        return way(self.layout.ink(self.drawn_marks[mark]).centre(), self.layout.ink(parts).centre())

    def thousandths(self, *ways):
        return " ".join(f"{length * 1000 / self.em:.4g}" for one in ways for length in one)

    def write_marks(self, path):
        """Writes the table for ordinary text elements, which engine/text reads."""
        lines = [f"mark {mark:04X}" for mark in MARKS]
        lines += [f"same {code:04X} {mark:04X}" for code, mark in SAME_MARKS.items()]
        for (first, second), ways in self.stacked().items():
            lines.append(f"pair {ord(first):04X} {ord(second):04X} {self.thousandths(*ways)}")
        for code, (_, text, _) in self.letters.items():
            places = {}
            for mark, marks in MARKS.items():
                if parts := self.placed(code, marks, carrier(mark, code)).marks:
                    places[mark] = self.shift(parts, mark)
            for other, mark in SAME_MARKS.items():
                if len(text) > 1 and carrier(other, code) != carrier(mark, code):
                    places[other] = self.shift(self.placed(code, MARKS[mark], carrier(other, code)).marks, mark)
            if places:
                pairs = (f"{mark:04X} {self.thousandths(at)}" for mark, at in places.items())
                lines.append(f"on {code:04X} " + " ".join(pairs))
        path.write_text("\n".join(lines) + "\n")

    def stacked(self):
        """For two marks on one letter: how far the first one moves, and the way from its middle to the second one's."""
        found = {}
        for first, second in self.pairs:
            boxes = self.split(first, second)
            alone = [self.layout.ink(self.placed(MEDIAL_MEEM, mark).marks) for mark in (first, second)]
            x, y = boxes[1].centre()
            # Some fonts draw the second mark smaller in a pair: keep the gap between both.
            grown = (alone[1].size()[1] - boxes[1].size()[1]) / 2
            y += grown if y > boxes[0].centre()[1] else -grown
            found[first, second] = way(alone[0].centre(), boxes[0].centre()), way(boxes[0].centre(), (x, y))
        return found

    def split(self, first, second):
        """The boxes of both marks. If the font draws both as one glyph, its curves are divided so that they fit the
        sizes of the single marks best."""
        parts = self.placed(MEDIAL_MEEM, first + second).marks
        single = [self.placed(MEDIAL_MEEM, mark).marks for mark in (first, second)]
        if len(parts) == 2:
            swapped = single[1][0].glyph == parts[0].glyph or single[0][0].glyph == parts[1].glyph
            return [self.layout.ink([part]) for part in (reversed(parts) if swapped else parts)]
        curves = [box.moved(part.x, part.y) for part in parts for box in self.curves(part.glyph)]
        count = sum(len(self.curves(part.glyph)) for part in single[0])
        sizes = [size for parts in single for size in self.layout.ink(parts).size()]

        def misfit(chosen):
            boxes = [around(curves[i] for i in chosen), around(box for i, box in enumerate(curves) if i not in chosen)]
            own = [size for box in boxes for size in box.size()]
            return sum(abs(a - b) for a, b in zip(own, sizes)) + abs(len(chosen) - count) * self.em, boxes

        choices = [c for n in range(1, len(curves)) for c in itertools.combinations(range(len(curves)), n)]
        return min((misfit(chosen) for chosen in choices), key=lambda fit: fit[0])[1]

    def curves(self, glyph):
        """The ink box of each closed curve."""
        recording, boxes = DecomposingRecordingPen(self.layout.glyphs), []
        self.layout.glyphs[glyph].draw(recording)
        for operation, points in recording.value:
            if operation == "moveTo":
                pen = BoundsPen(None)
            getattr(pen, operation)(*points)
            if operation == "closePath" and pen.bounds:
                boxes.append(Box(*pen.bounds))
        return boxes

    def write_offsets(self, path):
        """Writes the table for the right-to-left text element, which core/arabic reads."""
        rows = [(root, shapes, 0) for root, shapes in shapes_of_roots().items()]
        for ligature in COMPANIONS:
            joined = (ligature + 1) & ~1  # these codes come in pairs: isolated, and joined to the letter before
            rows.append((ligature, (ligature, joined, joined, ligature), 0))
        rows += [(companion, (ligature,) * 4, 1) for ligature, companion in COMPANIONS.items()]
        sets = [self.offset_row(*row) for row in rows]
        for first in PLAIN_MARKS:
            pairs = {second: ways for (mark, second), ways in self.stacked().items() if mark == first}
            if pairs:
                names = ("selfOffset", "singleOffset")
                vectors = {ord(mark): dict(zip(names, map(self.percent, ways))) for mark, ways in pairs.items()}
                sets.append(self.row_of(ord(first), vectors))
        lines = ",\n".join(json.dumps(row, separators=(",", ":")) for row in sets)
        path.write_text('{"FontOffsetProvider":{"interCharOffsetList":[\n' + lines + "]}}\n")

    def percent(self, ways):
        return [round(length * 100 / self.em, 2) for length in ways]

    def row_of(self, code, vectors):
        values = [{"otherChar": mark, "offsetVectors": ways} for mark, ways in vectors.items() if ways]
        return {"charName": f"{code:04X}", "thisChar": code, "offsetValues": values}

    def offset_row(self, code, shapes, on):
        vectors = {}
        for mark in PLAIN_MARKS:
            places = [self.placed(shape, mark, on).marks for shape in shapes]
            names = ("startOffset", "midOffset", "endOffset", "singleOffset")
            vectors[ord(mark)] = {
                name: self.percent(self.shift(parts, ord(mark))) for name, parts in zip(names, places) if parts
            }
        return self.row_of(code, vectors)
