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

/// A glyph's curves, in thousandths of the font's size times 64: fine enough for any screen.
struct Outline {
    std::vector<FT_Vector> _points;
    std::vector<char> _tags;
    std::vector<short> _ends;
};
constexpr float OutlineUnits = 64000;

struct DrawnGlyph : Glyph {
    Outline _outline;
};

/// Where the marks of a font go, as its "-marks.txt" tells.
struct MarkTable {
    struct Code {
        uint16_t _glyph = 0; // 0: not read yet; else place + 1
        uint8_t _mark = 0;   // 0: no mark; else column
        uint8_t _sameAs = 0; // column of the plain mark that this code shows
        uint8_t _letter = 0; // row; 0: no mark has a place of its own on it
    };
    struct Free {
        void operator()(Code* codes) const { std::free(codes); }
    };
    // Most codes are never asked for: those pages take no memory.
    std::unique_ptr<Code[], Free> _codes{static_cast<Code*>(std::calloc(0x10000, sizeof(Code)))};
    uint32_t _marks = 0, _letters = 0;
    struct Shift {
        Point _by;
        bool _known = false;
    };
    std::vector<Shift> _shifts; // letter by mark
    struct PairOf : Typeface::Pair {
        bool _known = false;
    };
    std::vector<PairOf> _pairs; // mark by mark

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
