#pragma once
#include "content/activity/hud.h"
#include "content/header/view.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}
class ActivityHudView;
class AudioPlaySlider;
class ProgressDisplay;
class QuestionText;

/// The header above an activity. The five kinds differ in their parts and in the commands they obey; hud_behaviors.cpp
/// has the table. Each expects the kind of model that its parts need.
class DefaultHudBehavior : public Component, public IHud, public IView {
public:
    BaseHudModel* Model() const override { return _model.get(); }
    void Initialize(std::shared_ptr<BaseHudModel> model) override;
    void Refresh() override;
    void Do(HudCommand command) override;
    void SetInteractivity(bool value) override;
    void Show() override; // all its parts
    void Hide() override;
    virtual HudType Kind() const { return HudType::DEFAULT; }

    Needed<ActivityHudView> activityHudView;

    // Only some kinds have these.
    Ref<QuestionText> instruction;
    Ref<Button> soundButton; // of the instruction
    Ref<ProgressDisplay> progressDisplay;
    Ref<AudioPlaySlider> audioPlayer;

protected:
    void OnStart() override;

private:
    void SetAllShown(bool shown);
    std::shared_ptr<BaseHudModel> _model;

    DESCRIBE(DefaultHudBehavior, Component, activityHudView, instruction, soundButton, progressDisplay, audioPlayer)
};

/// Says what to do.
class InstructionBaseHudBehavior final : public DefaultHudBehavior {
public:
    HudType Kind() const override { return HudType::INSTRUCTION_BASE; }
    void SetInteractivitySoundButton(bool value);

    DESCRIBE(InstructionBaseHudBehavior, DefaultHudBehavior, SetInteractivitySoundButton)
};

/// Says what to do and shows which page the child is on.
class ProgressBaseHudBehavior : public DefaultHudBehavior {
public:
    HudType Kind() const override { return HudType::PROGRESS_BASE; }

    DESCRIBE(ProgressBaseHudBehavior, DefaultHudBehavior)
};

/// Says what to do and plays something to listen to.
class ListeningHudBehavior final : public DefaultHudBehavior {
public:
    HudType Kind() const override { return HudType::LISTENING_BASE; }

    DESCRIBE(ListeningHudBehavior, DefaultHudBehavior)
};

/// Has the parts of all the headers above.
class GenericHudBehavior final : public ProgressBaseHudBehavior {
public:
    HudType Kind() const override { return HudType::GENERIC; }

    DESCRIBE(GenericHudBehavior, ProgressBaseHudBehavior)
};
