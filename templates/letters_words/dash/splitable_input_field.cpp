#include "templates/letters_words/dash/splitable_input_field.h"
#include "core/arabic/tashkeel.h"
#include "engine/motion/animator.h"
#include "templates/letters_words/glyphs/char_list_handler.h"
#include "templates/letters_words/glyphs/char_list_selection.h"
#include <algorithm>

namespace dash {

COMPONENT(SplitableInputField);

void SplitableInputField::Select(IntPair glyphs)
{
    _charListHandler->GetSelectionBehaviour()->PerformBehavior({glyphs});
}

void SplitableInputField::Reflect(std::string_view text, IntPair glyphs)
{
    _inputField->Hide();
    _charListHandler->UpdateText(text, false);
    Select(glyphs);
}

// ---- for authors ----

void SplitableInputField::SetCreateModeAccessible()
{
    _selectionCount = _offset = 0;
    Reflect("", {});
    _inputField->SetSilently("");
    _inputField->Show();
}

void SplitableInputField::OnTyped(std::string_view text) { _charListHandler->UpdateText(text, false); }

void SplitableInputField::Animate(float delayTime)
{
    auto animator = Get<Animator>();
    if (!animator)
        return;
    animator->SetBool("animate", true);
    After(delayTime, [this] { Get<Animator>()->SetBool("animate", false); });
}

int SplitableInputField::Length() const { return LengthWithoutTashkeels(_inputField->Value()); }

void SplitableInputField::ChangeSelection(int count, int offset)
{
    _selectionCount = std::clamp(_selectionCount + count, 0, Length());
    _offset = _selectionCount == 0 ? 0 : std::clamp(_offset + offset, 0, Length() - _selectionCount);
    Select(CreateTextIndexPair()._startEndIndices);
}

TextIndexPair SplitableInputField::CreateTextIndexPair() const
{
    return {_inputField->Value(), {Length() - _selectionCount - _offset, Length() - _offset}};
}

}
