#include "content/activity/options/base_option.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_template.h"
#include "content/activity/question_text.h"
#include "content/themes/theme_color_target.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/done.h"
#include "engine/draw/graphic.h"
#include "engine/motion/tween.h"
#include "engine/ui/looks/outline.h"
#include "engine/ui/pointer.h"

void BaseOption::OnOptionClick()
{
    const bool onlySpeaks = Get<HearsDrag>(); // it has to be dragged: a tap only says its word
    if (OnClick && onlySpeaks && QuestionText::IsOneSpeaking())
        QuestionText::SayAfterTask(*this, [this] { PlayOptionAudio(nullptr); });
    else if (OnClick)
        OnClick(*this);
}

ThemeColorTarget* BaseOption::OptionColorComponent() const { return _optionColorComponent.Get(); }

void BaseOption::PopulateFromKey(std::string_view key)
{
    OptionKey = key;
    _optionColorComponent = Get<ThemeColorTarget>();
}

void BaseOption::PlayCorrectState() { ShowState(_optionStateColors.correctColor); }
void BaseOption::PlayWrongState()
{
    ShowState(_optionStateColors.wrongColor);
    Tween::Shake(Owner()); // not everybody can tell the two colours apart
}

void BaseOption::PlayNormalState()
{
    if (ThemeColorTarget* target = OptionColorComponent()) {
        _optionStateColors.normalColor = target->ThemeColor();
        target->ApplyTempStateColor(_optionStateColors.normalColor);
    }
}

void BaseOption::ShowState(Colour colour)
{
    if (ThemeColorTarget* target = OptionColorComponent())
        target->ApplyTempStateColor(colour);
    if (!_animationParams.showOutLine)
        return;
    if (auto graphic = Owner().GetBelow<Graphic>())
        Start(BlinkOutline(graphic, colour));
}

Routine BaseOption::BlinkOutline(Ref<Graphic> around, Colour colour)
{
    const OptionStateAnimationParams look = _animationParams;
    const Ref<Outline> outline = &around->Owner().Add<Outline>();
    outline->SetTint(colour);
    outline->SetDistance({look.outlineDistance, look.outlineDistance});
    for (int fade = 0; fade <= int(look.outlineRepetition) && outline; ++fade) {
        const float from = outline->Tint()._a;
        const auto show = [outline](float opacity) { outline->SetOpacity(opacity); };
        co_await Tween::Value(*outline, from, from > 0.5f ? 0 : 1, look.outlineAnimationSpeed, show);
    }
    if (outline)
        outline->Remove();
}

static Routine SpeakAndThen(std::string voice, Action then)
{
    co_await Done([&voice](Action ended) { VoiceOverHandler::instance()->PlayVO(voice, std::move(ended)); });
    if (then)
        then();
}

void BaseOption::PlayOptionAudio(Action callback)
{
    IMetadataService& words = Metadata();
    const std::string voice = OptionKey.empty() ? "" : words.GetAudible(OptionKey).GetAudioUrl();
    if (voice.empty())
        return callback ? callback() : void();
    // The callback depends on the activity, not on this option, which may be hidden or gone by then.
    IActivityTemplate* around = Owner().GetAbove<IActivityTemplate>();
    const auto activity = dynamic_cast<Component*>(around);
    const Action then = callback ? Action(While(activity ? activity : this, std::move(callback))) : Action();
    VoiceOverHandler::instance()->Start(SpeakAndThen(voice, then));
}

void BaseOption::SetInteractivity(bool value)
{
    if (_targetGraphic)
        _targetGraphic->_takesTouches = value;
}
