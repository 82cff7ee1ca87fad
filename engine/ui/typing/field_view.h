#pragma once
#include "engine/scene/object.h"
#include "engine/text/layout.h"

namespace engine {

class Text;

/// The gaps between the letters of a typed text, where the caret can be. Positions are on the baseline, in the text
/// element's own coordinates. A gap's number is how many UTF-16 units come before it.
class Gaps {
public:
    Gaps(Text& text, std::u16string value);
    Point PlaceOf(size_t gap) const;
    size_t NearestTo(Point place) const; // never between a letter and its marks
    /// Returns the nearest gap that is `lines` lines further down, or further up if `lines` is negative. Below the last
    /// line, this is the end of the text. Above the first line, it is the beginning.
    size_t Beside(size_t gap, int lines) const;
    size_t EndOfLine(size_t gap, int direction) const;
    std::vector<Rectangle> Between(size_t from, size_t to) const;
    float Size() const { return _size; } // of the letters

    static bool IsInsideALetter(std::u16string_view text, size_t gap);

private:
    bool AreOnOneLine(Point a, Point b) const;
    std::u16string _value;
    std::vector<LetterPlace> _letters;
    Point _ofEmptyText;
    float _size, _lineHeight;
};

/// Shows the caret and the selection on a text element. A text that is too long sticks out of its element. Then this
/// class moves the element, so that the caret stays within the element's original area.
class FieldView {
public:
    void Show(Text& text, const Gaps& gaps, size_t caret, size_t anchor, Colour tint);
    void Clear(Text& text); // removes caret and selection, and moves the element back

private:
    void ScrollTo(Text& text, const Gaps& gaps, size_t caret);
    Ref<Object> _marks;
    Point _scrolled;
};

}
