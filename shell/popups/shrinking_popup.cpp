#include "shell/popups/shrinking_popup.h"
#include "engine/motion/tween.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include <algorithm>

COMPONENT(TweenPopup);
COMPONENT(DismissPopupOnSideTouches);

void TweenPopup::OnEnable()
{
    Owner().SetScale(0.7f);
    Tween::ScaleTo(Owner(), 1, 0.25f).Ease(Ease::BackOut);
}

void TweenPopup::Close(Object& popup)
{
    const auto panel = popup.GetBelow<TweenPopup>();
    if (!panel)
        return popup.Destroy();
    Tween::StopAll(panel->Owner());
    Tween::ScaleTo(panel->Owner(), 0, 0.3f).Ease(Ease::ExpoInOut).Then([popup = Ref<Object>(&popup)] {
        if (popup)
            popup->Destroy();
    });
}

void ShrinkingPopup::DestroyGameObject()
{
    if (!_isLeaving)
        TweenPopup::Close(Owner());
    _isLeaving = true;
}

void ShrinkingPopup::RunAndClose(const Action& action)
{
    if (_isLeaving) // a second tap while it shrinks
        return;
    const Ref<ShrinkingPopup> popup = this;
    const int timesShown = _timesShown;
    if (action)
        action();
    if (popup && popup->_timesShown == timesShown)
        DestroyGameObject();
}

void ShrinkingPopup::Speak(std::string_view message) const
{
    const auto spoken = std::ranges::find(_spoken, message, &SpokenMessage::_key);
    if (_speaker && spoken != _spoken.end())
        PlayAnyway(*_speaker, spoken->_voice);
}

void DismissPopupOnSideTouches::HidePopup()
{
    if (!_shouldDismissPopupOnSideTouches)
        return;
    if (auto popup = Get<ScreenBase>())
        popup->DestroyGameObject();
    else
        TweenPopup::Close(Owner());
}
