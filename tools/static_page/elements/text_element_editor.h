#pragma once
#include "engine/scene/needed.h"
#include "tools/static_page/elements/text_edit_cursors.h"
#include "tools/static_page/frame/base_element_editor.h"

/// Edits a text on a page, and changes the look of the part between the two cursors. A part of the text with its own
/// look is called a run.
class TextElementEditor final : public ElementEditor<TextStaticElement, TextElementData> {
public:
    using TextRange = TextElementData::TextRange;

    void Initialize(BaseSubMenu& menu, SelectionListener onSelection) override;
    void Select() override;
    void UnSelect() override;
    void OnResize() override { LayOut(); }
    void OnResizing() override {} // does nothing: the text is laid out again when the drag has ended

    void ApplyText(std::string_view text, std::string_view audioName); // an empty text changes nothing
    /// Writes the text and the name of its voice into `record`, which is the element's own record or a copy of it.
    void Write(std::string_view text, std::string_view audioName, TextElementData& record) const;
    void ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment);
    void ApplyVerticalTextAlignment(VerticalTextAlignment alignment);

    // These functions change the part between the cursors.
    void ApplyColor(Colour colour);
    void ApplyFontSize(int size);
    void ApplyFontSizeWithoutResize(int size); // doesn't lay the text out again
    void ApplyFontStyle(int style);            // 1 bold, 2 italic, 3 both
    void ApplyUnderline(int value);
    void ApplyStrikethrough(int value);

    const TextEditCursors& Cursors() const { return *cursors; }

private:
    void LayOut();
    void OnTextFitted();
    void ChangeChosenRun(const Function<void(TextRange&)>& change);
    TextRange& ChosenRun();
    int MenuFontSize() const;

    Needed<TextEditCursors> cursors;
    Needed<Object> _emptyMark; // shown until the text has words

    DESCRIBE(TextElementEditor, ElementEditor, cursors, _emptyMark)
};
