#pragma once
#include "engine/scene/values.h"

namespace engine {

struct FontFile;

inline const Font LessonFont{{"fonts/lesson.ttf"}};

/// The measures of one character, as fractions of the font's size. Positions are relative to the point on the baseline
/// where the character begins; y points up.
struct Glyph {
    float _advance = 0;
    Rectangle _ink; // a box around what is drawn; no width: nothing is drawn
};

/// A font that also knows where marks belong on its letters. Marks are small signs above or below a letter, such as
/// Arabic vowel signs. Each font file has only one Typeface, which is kept until the app ends.
class Typeface {
public:
    static Typeface* Of(Font font); // null if no font is named or its file can't be read

    std::string_view Name() const { return _name; } // "lesson"
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; } // below the baseline, positive
    float LineHeight() const { return _ascent + _descent; }

    bool Has(char16_t code) const;
    const Glyph& Look(char16_t code);       // characters that the font lacks come from another font
    void Prepare(std::u16string_view text); // reads its characters now, not when they are first shown

    /// Marks have no width and belong to the letter that follows them in display order (from left to right, as drawn).
    bool IsMark(char16_t code) const;
    /// How far to shift a mark that comes directly before this letter.
    Point MarkOn(char16_t letter, char16_t mark) const;
    /// How to place two marks on the same letter. The first mark, directly before the letter, is shifted as
    /// MarkOn() says, and then also by `_first`. `_second` is the offset from the centre of the first mark to the
    /// centre of the second mark.
    struct Pair {
        Point _first, _second;
    };
    const Pair* MarkPair(char16_t first, char16_t second) const;

    FontFile& File() { return *_file; } // for code that draws letters

private:
    Typeface() = default;
    static Typeface* Read(const std::string& path);
    FontFile* _file = nullptr;
    std::string _name;
    float _ascent = 1, _descent = 0.3f;
};

}
