#include "tools/static_page/elements/text_element_editor.h"
#include "core/arabic/rtl_text.h"
#include "core/extensions/strings.h"
#include "tools/static_page/elements/corrected_runs.h"
#include "tools/static_page/elements/text_sub_menu.h"

COMPONENT(TextElementEditor);

void TextElementEditor::Initialize(BaseSubMenu& menu, SelectionListener onSelection)
{
    ElementEditor::Initialize(menu, std::move(onSelection));
    Element().OnTextFittedAction.Add(this, [this] { OnTextFitted(); });
    if (Record().txtRanges.empty())
        OnResize();
    else if (!Element().Rows().empty())
        OnTextFitted();
}

void TextElementEditor::Select()
{
    cursors->Owner().MoveLast();
    ElementEditor::Select();
    cursors->ShowCursors(true);
}

void TextElementEditor::UnSelect()
{
    ElementEditor::UnSelect();
    cursors->ShowCursors(false);
}

int TextElementEditor::MenuFontSize() const { return static_cast<const TextSubMenu&>(*subMenu).currentFontSize; }

// ---- the whole text ----

void TextElementEditor::LayOut()
{
    // A new text has no runs yet. A run is a part of the text with its own look. OnTextFitted() will make the first
    // run, with the same size.
    if (Record().txtRanges.empty())
        Element().SetFontSize(float(MenuFontSize()));
    Element().ApplyText(Record().text);
}

void TextElementEditor::ApplyText(std::string_view text, std::string_view audioName)
{
    Write(text, audioName, Record());
    if (!text.empty())
        LayOut();
}

void TextElementEditor::Write(std::string_view text, std::string_view audioName, TextElementData& record) const
{
    record.audioName = Trimmed(audioName);
    if (text.empty() || text == record.text)
        return;
    if (!Element().Rows().empty())
        record.txtRanges = RunsFor(text, record, *Element().Rows().front());
    record.text = text;
}

void TextElementEditor::OnTextFitted()
{
    _emptyMark->Hide();
    cursors->Owner().MoveLast();
    corners->MoveLast();
    cursors->InitCursors(Element().Rows());
    cursors->ShowCursors(IsSelected());
    if (Record().txtRanges.empty()) {
        ApplyColor(Element().DefaultColor());
        ApplyFontSizeWithoutResize(MenuFontSize());
    }
}

void TextElementEditor::ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment)
{
    Record().horizontalTextAlignment = alignment;
    Element().ApplyHorizontalTextAlignment(alignment);
}

void TextElementEditor::ApplyVerticalTextAlignment(VerticalTextAlignment alignment)
{
    Record().verticalTextAlignment = alignment;
    Element().ApplyVerticalTextAlignment(alignment);
}

// ---- the chosen part ----

TextElementEditor::TextRange& TextElementEditor::ChosenRun()
{
    const int start = cursors->StartCursorIndex().index, end = cursors->EndCursorIndex().index;
    std::vector<TextRange>& runs = Record().txtRanges;
    for (auto run = runs.rbegin(); run != runs.rend(); ++run)
        if (run->startIndex == start && run->endIndex == end)
            return *run;
    return runs.emplace_back(TextRange{.startIndex = start, .endIndex = end, .hexColor = {}});
}

/// Changes the look of the text between the cursors. Then applies all runs again in their order, as the child's page
/// does, so that the author sees what the child will see.
void TextElementEditor::ChangeChosenRun(const Function<void(TextRange&)>& change)
{
    if (!cursors->ArePlaced())
        return;
    change(ChosenRun());
    Element().ApplyActionToRange(cursors->StartCursorIndex().place, cursors->EndCursorIndex().place, [](RtlText& unit) {
        unit.SetBold(false); // needed for the plain style, which UpdateTextRange() ignores
        unit.SetItalic(false);
    });
    for (const TextRange& run : Record().txtRanges)
        Element().UpdateTextRange(run);
}

void TextElementEditor::ApplyColor(Colour colour)
{
    ChangeChosenRun([&](TextRange& run) { run.hexColor = colour.ToText(); });
}

void TextElementEditor::ApplyFontSize(int size)
{
    ApplyFontSizeWithoutResize(size);
    OnResize();
}

void TextElementEditor::ApplyFontSizeWithoutResize(int size)
{
    ChangeChosenRun([&](TextRange& run) { run.fontSize = size; });
}

void TextElementEditor::ApplyFontStyle(int style)
{
    ChangeChosenRun([&](TextRange& run) { run.fontStyle = style; });
}

void TextElementEditor::ApplyUnderline(int value)
{
    ChangeChosenRun([&](TextRange& run) { run.underline = value; });
}

void TextElementEditor::ApplyStrikethrough(int value)
{
    ChangeChosenRun([&](TextRange& run) { run.strickthrough = value; });
}
