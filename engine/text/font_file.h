#pragma once
#include "font.h"
#include <cstdlib>
#include <deque>
#include <ft2build.h>
#include <memory>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

// The inside of fonts. Only this folder includes it.

/// A glyph's curves. Their unit is a 64,000th of the font's size (see OutlineUnits), which is fine enough for any
/// screen.
struct GlyphOutline {
    std::vector<FT_Vector> _points;
    std::vector<char> _tags;
    std::vector<short> _ends;
};
constexpr float OutlineUnits = 64000;

struct DrawnGlyph : Glyph {
    GlyphOutline _outline;
};

/// The places of a font's marks, read from its "-marks.txt".
struct MarkTable {
    struct Code {
        uint16_t _glyph = 0; // index in FontFile::_glyphs, plus 1; 0: not read yet
        uint8_t _mark = 0;   // its column in _shifts; 0: it is no mark
        uint8_t _sameAs = 0; // the column of the mark's first code; some marks have several codes
        uint8_t _letter = 0; // the letter's row in _shifts; 0: marks aren't shifted on this letter
    };
    struct Free {
        void operator()(Code* codes) const { std::free(codes); }
    };
    // Most codes are never asked for: with calloc their pages take no memory.
    std::unique_ptr<Code[], Free> _codes{static_cast<Code*>(std::calloc(0x10000, sizeof(Code)))};
    uint32_t _marks = 0, _letters = 0;
    struct Shift {
        Point _by;
        bool _known = false;
    };
    std::vector<Shift> _shifts; // a row for each letter, a column for each mark
    struct PairOf : Typeface::Pair {
        bool _known = false;
    };
    std::vector<PairOf> _pairs; // a row and a column for each mark

    void Read(std::string_view text);
};

struct FontFile {
    FT_Face _face = nullptr;
    std::string _bytes;
    MarkTable _table;
    std::deque<DrawnGlyph> _glyphs;

    const DrawnGlyph& Look(char16_t code);
};

FT_Library Freetype();

}
