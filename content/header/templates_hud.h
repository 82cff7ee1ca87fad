#pragma once
#include "content/activity/hud.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Text;
}
class AudioPlaySlider;

/// The header of a book's first and last page. It passes its events to one listener, which you give to Populate().
class TemplatesHud final : public Component {
public:
    using Listener = Function<void(HudEvent)>;
    void Populate(Listener hudEvent); // shows a picture of the app's owl instead of an instruction
    void Populate(const ActivityInstruction& instruction, Listener hudEvent);
    void UpdateHudInstruction(const ActivityInstruction& instruction);
    void BackButtonState(bool state); // shows or hides the back button
    void SetSoundButtonInteractivity(bool value);
    /// The player for a recording. The player is hidden until you call Player().Show(). While the recording plays, the
    /// sound button is off, so that two voices don't speak at once.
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
