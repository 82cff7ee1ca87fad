#pragma once
#include "engine/device/permissions.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/recording/voice_recorder.h"
#include "templates/reading_books/speaking/take.h"

namespace engine {
class Button;
class RingSector;
class Text;
}
namespace recording {
class RecordingActivity;
}

namespace speaking {

/// Records one take: a film of the child, or only the child's voice. The child starts and stops the recording, then
/// keeps it with the tick button or discards it with the cross. A take that is too short isn't kept.
class CaptureOverlay : public Component {
public:
    static constexpr int MinRecordingSeconds = 20, MaxRecordingSeconds = 180;

    /// Prepares a new take. Show the overlay before you call this. The overlay hides itself when the child leaves it.
    /// `onTake` is only called if the child has pressed the tick button.
    void Populate(recording::RecordingActivity& activity, std::string_view prompt, Function<void(Take)> onTake);

    void OnPressRecord();
    void StopRecording();
    void OnPressTick();
    void OnPressClose();

protected:
    enum class State { Waking, Ready, Recording, Stopping, Kept };

    virtual Answer<bool> Wake() { co_return true; } // starts the device; returns false if it doesn't work
    virtual void BeginTake() {}
    virtual void FollowTake() {} // called in every frame while a take is recorded
    virtual Answer<Take> FinishTake(bool isKept) = 0;
    virtual int WholeSeconds() const = 0;
    virtual void SetState(State state);

    void OnLateFrame() override;
    void OnFocus(bool focus) override;
    void OnPause() override { StopRecording(); }
    void OnDisable() override;
    Routine GetReady();
    static std::string NewPath(); // returns a path without an extension

    State _state = State::Waking;
    recording::VoiceRecorder _microphone;
    Take _take;

private:
    Routine EndTake();
    void ShowSeconds(int seconds);
    void GiveUp(Permission device);

    Needed<Button> _recordButton;
    Needed<Button> _stopButton;
    Needed<Button> _tickButton;
    Needed<RingSector> _recordingProgress;
    Needed<Text> _timerTxt;
    Needed<Text> _prompt;
    std::string _discardTitle;
    std::string _discardMessage;
    Event<bool> _recordingChanged;

    Ref<recording::RecordingActivity> _activity;
    Function<void(Take)> _onTake;

    DESCRIBE(CaptureOverlay, Component, _recordButton, _stopButton, _tickButton, _recordingProgress, _timerTxt, _prompt,
             _discardTitle, _discardMessage, _recordingChanged, OnPressRecord, StopRecording, OnPressTick, OnPressClose)
};

/// Records only the voice.
class SpeakingTemplateAudioHandle final : public CaptureOverlay {
    Answer<Take> FinishTake(bool isKept) override;
    int WholeSeconds() const override { return int(_microphone.Seconds()); }

    DESCRIBE(SpeakingTemplateAudioHandle, CaptureOverlay)
};

}
