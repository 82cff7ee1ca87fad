#pragma once
#include "content/activity/hud.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Text;
}
class AudioPlaySlider;

/// The header of a book's first and last page. Tells one listener about its events.
class TemplatesHud final : public Component {
public:
    using Listener = Function<void(HudEvent)>;
    void Populate(Listener hudEvent); // with the owl, without a text
    void Populate(const ActivityInstruction& instruction, Listener hudEvent);
    void UpdateHudInstruction(const ActivityInstruction& instruction);
    void BackButtonState(bool state);
    void SetSoundButtonInteractivity(bool value);
    /// The player for a recording; hidden until it is initialised. While it plays, the instruction can't be heard.
    AudioPlaySlider& Player() const;

    void OnSoundButtonClick(); // bound to the sound button
    void OnBackButtonClick();  // bound to the back button

private:
    void OnStart() override;

    Needed<engine::Text> _instructionTxt;
    Needed<Button> _backButton;
    Ref<Object> _qirelButton; // the owl; may be null
    Needed<Button> _soundButton;
    Needed<AudioPlaySlider> _audioPlayer;
    Listener _hudEvent;
    ActivityInstruction _activityInstruction;

    DESCRIBE(TemplatesHud, Component, _instructionTxt, _backButton, _qirelButton, _soundButton, _audioPlayer,
             OnSoundButtonClick, OnBackButtonClick)
};
