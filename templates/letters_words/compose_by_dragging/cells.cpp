#include "templates/letters_words/compose_by_dragging/cells.h"
#include "backend/services/metadata_service.h"
#include "content/dragging/t_drag.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include <algorithm>

namespace compose_by_dragging {

COMPONENT(CWDragCell);
COMPONENT(CWWordFormedCell);

static std::string LettersOf(std::string_view key) { return Metadata().GetAudible(key)._letters; }

// ---- a syllable ----

void CWDragCell::Populate(std::string_view key)
{
    OptionKey = key;
    _textComponent->SetText(LettersOf(key));
}

void CWDragCell::OnPressButton() { PlayOptionAudio(nullptr); }

void CWDragCell::SetReady(bool isReady)
{
    constexpr float Waiting = 0.75f;
    Get<TDrag>()->_isDragDisabled = !isReady;
    Owner().SetScale(isReady ? 1 : Waiting);
    _face->SetColour(_isComplete ? _restingColour : _readyColour);
}

void CWDragCell::Complete()
{
    _isComplete = true;
    SetReady(true);
}

// ---- a word ----

void CWWordFormedCell::Populate(int id, const DragPage& page)
{
    _id = id;
    _data = &page;
    Owner()._name = std::to_string(id).c_str();
}

bool CWWordFormedCell::FormWord(const TDrag& syllable)
{
    const bool isFirst = syllable._id == TDrag::FitsEverywhere;
    if (_count == 0 && isFirst) {
        _firstWord->SetText(LettersOf(_data->_firstSyllable) + "---");
        Tween::Punch(Owner());
        _count = 1;
        return true;
    }
    if (_count != 1 || isFirst)
        return false;
    _secondSyllable = syllable.Get<CWDragCell>();
    _count = 2;
    PlayCorrectState();
    return true;
}

void CWWordFormedCell::PlayCorrectState()
{
    UpdateWord();
    _firstWord->Hide();
    _wordText->Show();
    _wordText->SetTint(_correctColor);
    _empty->Hide();
    _filled->Show();
    _sparkle->Show();
    _button->SetUsable(true);
    Tween::Punch(Owner());
    _formed.Raise();
}

void CWWordFormedCell::UpdateWord()
{
    const auto found = std::ranges::find(_data->_otherSyllable, _secondSyllable->OptionKey);
    OptionKey = _data->_wordsFormed[size_t(found - _data->_otherSyllable.begin())];
    _wordText->SetText(LettersOf(OptionKey));
    _secondSyllable->Complete();
}

void CWWordFormedCell::OnPressSoundButton() { PlayOptionAudio(nullptr); }

}
