#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include <memory>

namespace engine {
class Slider;
class Toggle;
}

/// Plays a recording: a button to play and pause, and a slider for the position. The child can move the slider while
/// nothing plays.
class AudioPlaySlider final : public Component {
public:
    void InitializeAudioListeningSlider(std::string_view audioUrl, float minValue, float maxValue, bool showPlayButton);
    /// For a caller that moves the slider itself.
    void InitializeAudioListeningSlider(float minValue, float maxValue, bool showPlayButton);
    void ResetAudioSlider();
    void ResetAudioPlayButton(); // shows the button as not playing, but doesn't stop the recording

    float SliderValue() const;
    void SetSliderValue(float seconds);
    float SliderMaxValue() const;
    void SetSliderMaxValue(float seconds);
    float SliderMinValue() const;
    void SetSliderMinValue(float seconds);
    void SetSliderInteractivity(bool value);

    Event<float> OnAudioSliderValueChange; // the child has moved it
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

    Needed<Slider> _audioSlider; // in seconds
    Needed<Toggle> _playAudioToggle;
    bool _isAudioLoaded = false;
    std::string _audioUrlForListening;
    std::weak_ptr<void> _playing;

    DESCRIBE(AudioPlaySlider, Component, _audioSlider, _playAudioToggle, OnSliderValueChange, OnPlayToggleValueChange)
};
