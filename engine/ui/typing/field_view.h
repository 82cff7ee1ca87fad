#pragma once
#include "engine/scene/object.h"
#include "engine/text/layout.h"

namespace engine {

class Text;

/// The gaps between the letters of a text that is typed, as they are seen. Places are on the baseline, in the text
/// element's own space; gaps are counted by the UTF-16 units before them.
class Gaps {
public:
    Gaps(Text& text, std::u16string value);
    Point PlaceOf(size_t gap) const;
    size_t NearestTo(Point place) const;        // never between a letter and its marks
    size_t Beside(size_t gap, int lines) const; // so many lines further down; beyond the text: its beginning or end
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

/// Shows caret and selection on a text element, and moves the element so far that the caret stays in its old rectangle.
class FieldView {
public:
    void Show(Text& text, const Gaps& gaps, size_t caret, size_t anchor, Colour tint);
    void Clear(Text& text); // back to the text's beginning

private:
    void ScrollTo(Text& text, const Gaps& gaps, size_t caret);
    Ref<Object> _marks;
    Point _scrolled;
};

}
