#include "templates/letters_words/practice/drag_handlers.h"
#include "content/dragging/finger_place.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/ui/image.h"
#include "engine/ui/taps_in_vain.h"
#include "templates/letters_words/practice/letter_practice_info.h"
#include <algorithm>

namespace practice {

COMPONENT(LetterDragHandler);
COMPONENT(TashkeelDragHandler);

void BasicDragHandler::FindMistakes(std::vector<std::string>& mistakes) const
{
    MustBeOn::FindMistakes(mistakes);
    if (_minimumDistance <= 0)
        mistakes.push_back("_minimumDistance must be greater than 0");
}

void BasicDragHandler::OnStart() { _initialPosition = Owner().Position(); }

void BasicDragHandler::OnFrame()
{
    if (!_hasReachedTarget && !_isDragging)
        Owner().SetPosition(
            Lerp(Owner().Position(), _initialPosition, std::min(Time::Frame() * float(_returnSpeed), 1.f)));
}

void BasicDragHandler::HearDown(const PointerEvent&)
{
    if (!_hasReachedTarget && !_audioSource->IsPlaying())
        _audioSource->Play();
}

void BasicDragHandler::HearDragBegin(const PointerEvent& event)
{
    _isDragging = !_hasReachedTarget;
    if (_isDragging)
        Owner().SetWorldPosition(FingerPlace(Owner(), event._position));
}

void BasicDragHandler::HearDrag(const PointerEvent& event)
{
    if (_hasReachedTarget || !_isDragging)
        return;
    Owner().SetWorldPosition(FingerPlace(Owner(), event._position));
    if (_targetTransform && Length(Owner().WorldPosition() - _targetTransform->WorldPosition()) <
                                float(_minimumDistance) * Screen::FingerSize())
        OnReachedDestination();
}

void BasicDragHandler::HearDragEnd(const PointerEvent&)
{
    if (_isDragging && !_hasReachedTarget)
        TapsInVain::NoteInVain();
    _isDragging = false;
}

void BasicDragHandler::OnReachedDestination()
{
    _hasReachedTarget = true;
    Owner().SetWorldPosition(_targetTransform->WorldPosition());
    _placed.Raise();
    Start(TellWhenQuiet());
}

Routine BasicDragHandler::TellWhenQuiet()
{
    co_await Until([this] { return !_audioSource->IsPlaying(); });
    co_await Seconds(0.6f);
    if (_targetReachListener)
        _targetReachListener();
}

// ---- marks ----

void TashkeelDragHandler::SetLetterInfo(LetterPracticeInfo& info)
{
    _letterInfo = &info;
    _targetTransform = info._correctTashkeelTransform;
}

bool TashkeelDragHandler::IsRight() const { return _letterInfo && _letterInfo->_correctTashkeel == _tashkeel; }

void TashkeelDragHandler::OnStart()
{
    BasicDragHandler::OnStart();
    _image = Owner().GetBelow<Image>();
}

void TashkeelDragHandler::OnFrame()
{
    constexpr Colour Red{1, 0, 0, 1};
    BasicDragHandler::OnFrame();
    if (_letterInfo)
        _image->SetTint(Lerp(_image->Tint(), IsRight() ? Red : _letterInfo->_letterColor, Time::Frame() * 0.5f));
}

void TashkeelDragHandler::OnReachedDestination()
{
    if (!IsRight())
        return _incorrectAnswerListener ? _incorrectAnswerListener(*this) : void();
    Owner().SetScale(PlacedScale);
    _targetTransform->Hide();
    BasicDragHandler::OnReachedDestination();
}

}
