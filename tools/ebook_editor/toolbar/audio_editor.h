#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Slider;
class Text;
class Toggle;
}

namespace ebook_editor {

/// Plays the narration of a line, and has a slider for the position in the narration. Each new position is reported in
/// seconds. When the author adds a marker, the marker gets the last reported time.
class AudioEditor final : public Component {
public:
    void Populate(std::string address, float startPosition, Function<void(float)> onPosition);
    void OnSliderData(float position);
    void OnPressPlayPause(bool plays);

private:
    void OnDisable() override;
    void Fetch(std::string address);
    void TakeClip(Clip clip);
    void MoveTo(float position);
    void Silence();

    Needed<Slider> _slider;
    Ref<Toggle> _toggle;
    Needed<Text> _initialTimer, _finalTimer, _currentTimer, _fileName;

    std::string _filePath;
    Clip _clip;
    float _lastAudioSliderValue = 0;
    Function<void(float)> _currentTimerEvent;

    DESCRIBE(AudioEditor, Component, _slider, _toggle, _initialTimer, _finalTimer, _currentTimer, _fileName,
             OnSliderData, OnPressPlayPause)
};

}
