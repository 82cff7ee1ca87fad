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

/// The header above an activity. This class is the simplest kind of header; the four classes below have more parts.
/// Not every kind obeys every HudCommand: see the table in hud_behaviors.cpp.
///
/// Initialize() takes a model: a record that says what the header shows. Each kind of header needs its own type of
/// model: see hud.h.
class DefaultHudBehavior : public Component, public IHud, public IView {
public:
    BaseHudModel* Model() const override { return _model.get(); }
    void Initialize(std::shared_ptr<BaseHudModel> model) override;
    void Refresh() override;
    void Do(HudCommand command) override;
    void SetInteractivity(bool value) override;
    void Show() override; // shows all parts of the header
    void Hide() override;
    virtual HudType Kind() const { return HudType::DEFAULT; }

    Needed<ActivityHudView> activityHudView;

    // Only some kinds of header have these parts; in the others they are null.
    Ref<QuestionText> instruction;
    Ref<Button> soundButton; // plays the instruction
    Ref<ProgressDisplay> progressDisplay;
    Ref<AudioPlaySlider> audioPlayer;

protected:
    void OnStart() override;

private:
    void SetAllShown(bool shown);
    std::shared_ptr<BaseHudModel> _model;

    DESCRIBE(DefaultHudBehavior, Component, activityHudView, instruction, soundButton, progressDisplay, audioPlayer)
};

/// A header that says what to do.
class InstructionBaseHudBehavior final : public DefaultHudBehavior {
public:
    HudType Kind() const override { return HudType::INSTRUCTION_BASE; }
    void SetInteractivitySoundButton(bool value);

    DESCRIBE(InstructionBaseHudBehavior, DefaultHudBehavior, SetInteractivitySoundButton)
};

/// A header that says what to do, and shows which page the child is on.
class ProgressBaseHudBehavior : public DefaultHudBehavior {
public:
    HudType Kind() const override { return HudType::PROGRESS_BASE; }

    DESCRIBE(ProgressBaseHudBehavior, DefaultHudBehavior)
};

/// A header that says what to do, and has a player for a recording.
class ListeningHudBehavior final : public DefaultHudBehavior {
public:
    HudType Kind() const override { return HudType::LISTENING_BASE; }

    DESCRIBE(ListeningHudBehavior, DefaultHudBehavior)
};

/// A header with the parts of all headers above.
class GenericHudBehavior final : public ProgressBaseHudBehavior {
public:
    HudType Kind() const override { return HudType::GENERIC; }

    DESCRIBE(GenericHudBehavior, ProgressBaseHudBehavior)
};
