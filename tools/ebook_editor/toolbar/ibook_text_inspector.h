#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class ColorPalletePopup;
namespace engine {
class DropDown;
class Graphic;
class Shape;
class Text;
}

namespace ebook_editor {

class IBookLineBehaviour;
class PaperBehaviour;
struct LineLook;

/// The form for the size, spacing, alignment, styles and colours of the selected line. Ctrl+Z undoes only changes of
/// the colours. To take back any other change, the author chooses the old value again.
class IBookTextInspector final : public Component {
public:
    void Populate(IBookLineBehaviour& line, PaperBehaviour& page);

    void SetFontSize(int size);
    void SetSpacing(int spacing);
    void OnPressLeftAlign() { SetAlignment(0); }
    void OnPressCenterAlign() { SetAlignment(1); }
    void OnPressRightAlign() { SetAlignment(2); }
    void OnPressBold() { FlipStyle('b'); }
    void OnPressItalic() { FlipStyle('i'); }
    void OnPressUnderline() { FlipStyle('u'); }
    void OnPressColorPicker();
    void OnPressHighlightColorPicker();
    void OnPressDelete();

private:
    void SetAlignment(int alignment);
    void FlipStyle(char style);
    void SendData(Function<void(LineLook&)> change);
    void Pick(Colour LineLook::* which);
    void UpdateUI();

    Needed<DropDown> _dropdownFontSize, _dropdownSpacing;
    Needed<Graphic> _colorImage, _highlightColorImage;
    Needed<Text> _colorCodeText, _highlighterColorCodeText;
    std::vector<Ref<Shape>> _alignmentImages; // left, centre, right
    std::vector<Ref<Shape>> _fontStyleIcons;  // bold, italic, underline

    Ref<IBookLineBehaviour> _line;
    Ref<PaperBehaviour> _page;
    Ref<ColorPalletePopup> _colorPaletteWindow; // created when it is first needed

    DESCRIBE(IBookTextInspector, Component, _dropdownFontSize, _dropdownSpacing, _colorImage, _highlightColorImage,
             _colorCodeText, _highlighterColorCodeText, _alignmentImages, _fontStyleIcons, SetFontSize, SetSpacing,
             OnPressLeftAlign, OnPressCenterAlign, OnPressRightAlign, OnPressBold, OnPressItalic, OnPressUnderline,
             OnPressColorPicker, OnPressHighlightColorPicker, OnPressDelete)
};

}
