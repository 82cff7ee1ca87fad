#include "sign_in/screens/student_code_text.h"
#include "engine/text/utf16.h"

COMPONENT(StudentCodeText);

TextLayout StudentCodeText::MakeLayout() const
{
    std::u16string lines = Utf16(GetText());
    for (size_t at = _columns; at < lines.size(); at += _columns + 1)
        lines.insert(at, 1, u'\n');
    const Rectangle all = Owner().LocalRect();
    const Point box{all._width / _columns, all._height / _rows};
    TextStyle style = Style();
    style._wrap = false;
    TextLayout layout = LayOut(lines, style, all);
    if (layout._rows.empty())
        layout._rows.emplace_back(); // an empty field needs a row for the cursor

    for (size_t row = 0; row < layout._rows.size(); ++row) {
        const float middle = all._y + all._height - box._y * (row + 0.5f);
        const float baseline = middle - layout._size * 0.33f; // capital letters and digits stand in the middle
        const size_t first = layout._rows[row]._firstQuad;
        for (size_t i = first; i < layout.EndOfRow(row); ++i) {
            const Point centre = layout._quads[i].Centre();
            layout._quads[i].Move(
                {all._x + box._x * (i - first + 0.5f) - centre._x, baseline - layout._quads[i]._pen._y});
        }
        layout._rows[row]._baseline = baseline;
        layout._rows[row]._left = all._x;
        layout._rows[row]._width = box._x * (layout.EndOfRow(row) - first);
    }
    return layout;
}

std::vector<LetterPlace> StudentCodeText::LetterPlaces()
{
    const TextLayout& layout = Layout();
    const float box = Owner().LocalRect()._width / _columns;
    std::vector<LetterPlace> places;
    for (const TextQuad& sign : layout._quads)
        places.push_back({{sign.Centre()._x - box / 2, sign._pen._y}, {sign.Centre()._x + box / 2, sign._pen._y}});
    return places;
}
