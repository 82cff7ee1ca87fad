#pragma once
#include "content/inputs/letter_range.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/typing/input_field.h"

class CharListHandler;

namespace dash {

/// Shows a word with a gap, or a part of a word that the child can drag. An author can type the text here, and select
/// some of its letters.
class SplitableInputField final : public Component {
public:
    /// Shows `text`. In a word with a gap, the range `glyphs` is the gap. In a part that the child drags, only the
    /// range `glyphs` is visible. To choose between the two, the data file adds a component from char_list_selection.h.
    void Reflect(std::string_view text, IntPair glyphs);
    void ReflectCompleteTxtList() { Select({}); }

    void SetCreateModeAccessible();
    void OnTyped(std::string_view text);
    void OnSelectionButton() { ChangeSelection(1, 0); }
    void OnDeselectionButton() { ChangeSelection(-1, 0); }
    void MoveLeft() { ChangeSelection(0, 1); }
    void MoveRight() { ChangeSelection(0, -1); }
    void Animate(float delayTime);
    TextIndexPair CreateTextIndexPair() const;

private:
    void Select(IntPair glyphs);
    void ChangeSelection(int count, int offset);
    int Length() const;

    Needed<InputField> _inputField;
    Needed<CharListHandler> _charListHandler;
    int _selectionCount = 0, _offset = 0; // how many letters are selected, and how many are to the right of them

    DESCRIBE(SplitableInputField, Component, _inputField, _charListHandler, SetCreateModeAccessible, OnTyped,
             OnSelectionButton, OnDeselectionButton, MoveLeft, MoveRight, Animate)
};

}
