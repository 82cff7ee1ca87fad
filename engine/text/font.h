#pragma once
#include "engine/scene/values.h"

namespace engine {

struct FontFile;

inline const Font LessonFont{{"fonts/lesson.ttf"}};

/// What one character of a font looks like. Lengths are parts of the font's size, y up, seen from the pen.
struct Glyph {
    float _advance = 0;
    Rectangle _ink; // nothing to see: no width
};

/// A font as its file describes it, with the table that puts marks in their places. One for each file, for the whole
/// run.
class Typeface {
public:
    static Typeface* Of(Font font); // none if no font is named or its file can't be read

    std::string_view Name() const { return _name; } // "lesson"
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; } // below the baseline, positive
    float LineHeight() const { return _ascent + _descent; }

    bool Has(char16_t code) const;
    const Glyph& Look(char16_t code);       // what the font lacks is taken from another
    void Prepare(std::u16string_view text); // reads its characters now, not when they are first shown

    /// Marks have no width and belong to the letter that follows them in display order.
    bool IsMark(char16_t code) const;
    /// Shift of a mark that stands directly before this letter.
    Point MarkOn(char16_t letter, char16_t mark) const;
    /// Two marks on one letter: shift of the first, and the second's centre seen from the first's.
    struct Pair {
        Point _first, _second;
    };
    const Pair* MarkPair(char16_t first, char16_t second) const;

    FontFile& File() { return *_file; } // for those who draw letters

private:
    Typeface() = default;
    static Typeface* Read(const std::string& path);
    FontFile* _file = nullptr;
    std::string _name;
    float _ascent = 1, _descent = 0.3f;
};

}
