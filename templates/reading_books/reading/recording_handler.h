#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/recording/voice_recorder.h"

namespace engine {
class Button;
class RingSector;
class Speaker;
class Toggle;
}
class AudioPlaySlider;

namespace reading {

class ReadingTemplateBehavior;

/// Records the child's reading, plays it back and sends it. Until you call Initialize(), its buttons are grey.
class RecordingHandler final : public Component {
public:
    void Initialize(ReadingTemplateBehavior& owner);
    bool IsRecording() const { return _microphone.IsRecording(); }
    bool HoldsRecording() const; // true if there is a recording that is long enough to be sent
    void AllowRecording(bool value);
    void PausePlayback();

private:
    void OnStart() override;
    void OnFrame() override;
    void OnFocus(bool focus) override;
    void OnPause() override { OnStopButtonClick(); }

    Routine OnRecordingButtonClick();
    void StartRecording();
    void FollowRecording();
    void OnStopButtonClick();
    Routine SaveAudio(Clip clip);
    std::string GetFileName() const;
    void OnPlayToggle(bool isOn);
    void FollowPlayback();
    Routine UploadAudio();
    void ShowControls();

    Needed<Button> _recordingButton;
    Needed<Button> _stopButton;
    Needed<Toggle> _playToggle;
    Needed<Button> _uploadButton;
    Needed<RingSector> _recodingProgress;
    Needed<Speaker> _audioSource;
    Colour _normalColor;
    Colour _warningColor;
    int _maxRecordingSeconds = 300;
    int _minRecordingSeconds = 20;

    Ref<ReadingTemplateBehavior> _readingTemplateBehavior;
    Ref<AudioPlaySlider> _slider;
    recording::VoiceRecorder _microphone;
    recording::HeldFile _file; // null until the MP3 exists
    int _timeLapsed = 0;

    DESCRIBE(RecordingHandler, Component, _recordingButton, _stopButton, _playToggle, _uploadButton, _recodingProgress,
             _audioSource, _normalColor, _warningColor, _maxRecordingSeconds, _minRecordingSeconds)
};

}
