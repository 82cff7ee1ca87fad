#pragma once
#include "engine/scene/needed.h"
#include "tools/static_page/elements/text_edit_cursors.h"
#include "tools/static_page/frame/base_element_editor.h"

/// Gives the part of a text between the cursors its looks. Each pair of places that was given some is one run.
class TextElementEditor final : public ElementEditor<TextStaticElement, TextElementData> {
public:
    using TextRange = TextElementData::TextRange;

    void Initialize(BaseSubMenu& menu, SelectionListener onSelection) override;
    void Select() override;
    void UnSelect() override;
    void OnResize() override { LayOut(); }
    void OnResizing() override {} // a new layout waits for the end of the drag

    void ApplyText(std::string_view text, std::string_view audioName); // an empty text leaves the one that is there
    void Write(std::string_view text, std::string_view audioName, TextElementData& record) const; // its own, or a copy
    void ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment);
    void ApplyVerticalTextAlignment(VerticalTextAlignment alignment);

    // Of the chosen part.
    void ApplyColor(Colour colour);
    void ApplyFontSize(int size);
    void ApplyFontSizeWithoutResize(int size);
    void ApplyFontStyle(int style); // 1 bold, 2 italic, 3 both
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
    Needed<Object> _emptyMark; // until it has words

    DESCRIBE(TextElementEditor, ElementEditor, cursors, _emptyMark)
};
