#pragma once
#include "engine/draw/graphic.h"
#include "layout.h"

namespace engine {

/// Shows a text in the object's rectangle. If the object has no rectangle, the text is aligned to the object's
/// position. The text is drawn exactly as given. So Arabic text must be in display order, with the leftmost letter
/// first. core/arabic has components and functions for that.
class Text : public Graphic {
public:
    virtual void SetText(std::string_view text);
    virtual std::string GetText() const { return _text; } // in display order
    void SetNumber(int number);

    /// Sets a text that is in display order already. `written` is the same text in reading order.
    void SetShaped(std::string_view display, std::string_view written);
    /// The text in reading order, as somebody would read it out.
    virtual std::string_view Written() const { return _written.empty() ? _text : _written; }

    Font GetFont() const { return _font; }
    void SetFont(Font font) { Change(_font, font); }
    float Size() const { return _size; }
    void SetSize(float size) { Change(_size, size); }
    void SetAlign(Align align) { Change(_align, align); }
    void SetUpright(Upright upright) { Change(_upright, upright); }
    void SetWrap(bool wrap) { Change(_wrap, wrap); }
    void SetLineSpacing(float spacing) { Change(_lineSpacing, spacing); }
    void SetBestFit(bool bestFit) { Change(_bestFit, bestFit); }
    void SetLargest(float size) { Change(_largest, size); }
    void SetByGlyphs(bool byGlyphs) { Change(_byGlyphs, byGlyphs); }
    void SetBold(bool bold) { Change(_bold, bold); }
    void SetItalic(bool italic) { Change(_italic, italic); }
    void SetUnderline(bool underline) { Change(_underline, underline); }
    TextStyle Style() const;

    /// Lines and letters as they are drawn, in the object's own space. Always up to date.
    const TextLayout& Layout();
    /// Returns a place for each UTF-16 unit of the text, in the same order as in SetText(). Text fields need this for
    /// the caret and the selection.
    virtual std::vector<LetterPlace> LetterPlaces();
    float FittedSize() { return Layout()._size; }
    /// Room that the text takes on one line, or on lines of this width.
    Point NaturalSize(float width = 0) const override;

    void Draw(Painter& painter) override;

protected:
    /// Override this to move letters elsewhere.
    virtual TextLayout MakeLayout() const;
    void Changed(); // lays out and draws anew

    std::string _text;

private:
    template <class T>
    void Change(T& member, T value)
    {
        if constexpr (requires { member == value; })
            if (member == value)
                return;
        member = value;
        Changed();
    }

    Font _font = LessonFont;
    float _size = 48, _lineSpacing = 1;
    float _smallest = 10, _largest = 60;
    Align _align = Align::Centre;
    Upright _upright = Upright::Middle;
    bool _wrap = true, _bestFit = false, _byGlyphs = false;
    bool _bold = false, _italic = false, _underline = false;
    int _mostLines = 0;

    std::string _written;
    TextLayout _layout;
    Rectangle _laidOutIn;
    bool _fresh = false; // _layout is that of the present text

    DESCRIBE(Text, Graphic, _text, _written, _font, _size, _lineSpacing, _smallest, _largest, _align, _upright, _wrap,
             _mostLines, _bestFit, _byGlyphs, _bold, _italic, _underline, SetText, SetNumber, SetFont, SetSize,
             SetAlign, SetWrap, SetBestFit, SetBold)
};

}
