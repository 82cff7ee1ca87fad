#pragma once
#include "content/inputs/letter_range.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/typing/input_field.h"

class CharListHandler;

namespace dash {

/// A word or a part of one, glyph by glyph. An author can type into it and select a range.
class SplitableInputField final : public Component {
public:
    /// Shows `text`. Depending on the list's CharListSelectionBehaviour, `glyphs` are covered, or all others are
    /// hidden.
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
    int _selectionCount = 0, _offset = 0; // the number of letters in the selection, and to the right of it

    DESCRIBE(SplitableInputField, Component, _inputField, _charListHandler, SetCreateModeAccessible, OnTyped,
             OnSelectionButton, OnDeselectionButton, MoveLeft, MoveRight, Animate)
};

}
