#pragma once
#include "content/activity/activity_option.h"

namespace engine {
class Graphic;
}

/// Base of all options: the answers that a child can tap or drag. Derived classes show the word that OptionKey names,
/// and may change the option's look when it is right or wrong.
class BaseOption : public Component, public IActivityOption {
public:
    void OnOptionClick(); // data files connect this function to the "click" of the option's Button

    ThemeColorTarget* OptionColorComponent() const override;
    OptionStateColors& StateColors() override { return _optionStateColors; }
    OptionStateAnimationParams& StateAnimationParams() override { return _animationParams; }
    void PopulateFromKey(std::string_view key) override;
    void PlayCorrectState() override;
    void PlayWrongState() override;
    void PlayNormalState() override;
    void PlayOptionAudio(Action callback) override;
    void SetInteractivity(bool value) override;

protected:
    Ref<Graphic> _targetGraphic; // the part of the option that reacts to touches; may be null
    OptionStateColors _optionStateColors;
    OptionStateAnimationParams _animationParams;

private:
    void ShowState(Colour colour);
    Routine BlinkOutline(Ref<Graphic> around, Colour colour);
    Ref<ThemeColorTarget> _optionColorComponent;

    DESCRIBE(BaseOption, Component, _targetGraphic, _optionStateColors, _animationParams, OnOptionClick,
             PlayCorrectState, PlayWrongState, PlayNormalState, SetInteractivity)
};
