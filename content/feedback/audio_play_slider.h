#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <memory>

namespace engine {
class Slider;
class Toggle;
}

/// Plays a recording. It has a button to play and pause, and a slider that shows the position. The child can move the
/// slider while the recording doesn't play.
class AudioPlaySlider final : public Component {
public:
    void InitializeAudioListeningSlider(std::string_view audioUrl, float minValue, float maxValue, bool showPlayButton);
    /// Use this one if you play the sound and move the slider yourself.
    void InitializeAudioListeningSlider(float minValue, float maxValue, bool showPlayButton);
    void ResetAudioSlider();
    void ResetAudioPlayButton(); // shows the button's play symbol again, but doesn't stop the recording

    float SliderValue() const;
    void SetSliderValue(float seconds);
    float SliderMaxValue() const;
    void SetSliderMaxValue(float seconds);
    float SliderMinValue() const;
    void SetSliderMinValue(float seconds);
    void SetSliderInteractivity(bool value);

    /// Raised when the child has moved the slider; passes the new position in seconds.
    Event<float> OnAudioSliderValueChange;
    Event<> OnAudioPlayerStart;
    Event<> OnAudioPlayerStop;
    Event<> OnAudioPlayerFinish;

    void OnSliderValueChange(float seconds); // bound to the slider
    void OnPlayToggleValueChange(bool play); // bound to the toggle

private:
    void OnFrame() override;
    void OnDestroy() override;
    void Play();
    void Pause();
    void Finish();

    Needed<Slider> _audioSlider; // its values are seconds of the recording
    Needed<Toggle> _playAudioToggle;
    bool _isAudioLoaded = false;
    std::string _audioUrlForListening;
    std::weak_ptr<void> _playing;

    DESCRIBE(AudioPlaySlider, Component, _audioSlider, _playAudioToggle, OnSliderValueChange, OnPlayToggleValueChange)
};
