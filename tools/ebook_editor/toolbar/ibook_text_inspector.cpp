#include "tools/ebook_editor/toolbar/ibook_text_inspector.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "engine/ui/lists/drop_down.h"
#include "tools/ebook_editor/chosen_look.h"
#include "tools/ebook_editor/ib_commands.h"
#include "tools/ebook_editor/ibook_editor.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/editing/color_pallete_popup.h"
#include <algorithm>
#include <fmt/format.h>

namespace ebook_editor {

COMPONENT(IBookTextInspector);

/// Fills the list with the values from 0 to `most`, so that the index of a choice is its value. If a book made
/// elsewhere has a larger value, the list reaches up to that.
static void Offer(DropDown& list, int most, int value)
{
    constexpr int BeyondReason = 1000;
    std::vector<Choice> choices;
    for (int points = 0; points <= std::clamp(value, most, BeyondReason); ++points)
        choices.push_back({fmt::format("{} pts", points), {}});
    list.SetSilently(0); // or SetChoices would report a change if the new list is shorter
    list.SetChoices(std::move(choices));
    list.SetSilently(value);
}

void IBookTextInspector::Populate(IBookLineBehaviour& line, PaperBehaviour& page)
{
    _line = nullptr; // so that filling the lists doesn't change the line
    Offer(*_dropdownFontSize, 100, line.Look()._fontSize);
    Offer(*_dropdownSpacing, 4, line.Look()._spacing);
    _line = &line;
    _page = &page;
    UpdateUI();
}

void IBookTextInspector::UpdateUI()
{
    const LineLook& look = _line->Look();
    for (size_t n = 0; n < 3; ++n) {
        ShowChosen(*_alignmentImages[n], int(n) == look._alignment);
        ShowChosen(*_fontStyleIcons[n], look.Has("biu"[n]));
    }
    _colorImage->SetTint(look._color);
    _colorCodeText->SetText(IBEditorUtils::ColourCode(look._color));
    _highlightColorImage->SetTint(look._highlightColor);
    _highlighterColorCodeText->SetText(IBEditorUtils::ColourCode(look._highlightColor));
}

void IBookTextInspector::SendData(Function<void(LineLook&)> change)
{
    if (!_line)
        return;
    LineLook look = _line->Look();
    change(look);
    _line->SetLook(look);
    UpdateUI();
}

void IBookTextInspector::SetFontSize(int size)
{
    SendData([size](LineLook& look) { look._fontSize = size; });
}

void IBookTextInspector::SetSpacing(int spacing)
{
    SendData([spacing](LineLook& look) { look._spacing = spacing; });
}

void IBookTextInspector::SetAlignment(int alignment)
{
    SendData([alignment](LineLook& look) { look._alignment = alignment; });
}

void IBookTextInspector::FlipStyle(char style)
{
    SendData([style](LineLook& look) {
        std::string letters = look._fontStyles.value_or("");
        if (!std::erase(letters, style))
            letters += style;
        look._fontStyles = letters;
    });
}

void IBookTextInspector::OnPressColorPicker() { Pick(&LineLook::_color); }
void IBookTextInspector::OnPressHighlightColorPicker() { Pick(&LineLook::_highlightColor); }

void IBookTextInspector::Pick(Colour LineLook::* which)
{
    if (!_line)
        return;
    if (!_colorPaletteWindow)
        _colorPaletteWindow =
            Copy(*Packed("Tools/ColorPalletePopup"), &IBookEditor::GetTopmostCanvas(Owner())).Get<ColorPalletePopup>();
    const auto apply = [this, which, line = _line](Colour picked) {
        LineLook look = line->Look();
        look.*which = {picked._r, picked._g, picked._b, 1}; // the record has no opacity
        auto command = std::make_unique<TextInspectorData>(*line, look._color, look._highlightColor);
        command->Execute();
        IBShortcutHandler::Of(*this).PushCommand(std::move(command));
    };
    _colorPaletteWindow->Show();
    _colorPaletteWindow->Populate(While(_line.Get(), apply), _line->Look().*which);
}

void IBookTextInspector::OnPressDelete()
{
    if (_page)
        _page->OnDeleteLine();
}

}
