#include "templates/reading_books/speaking/capture_overlay.h"
#include "content/play/item_done.h"
#include "core/dates/timer_utility.h"
#include "engine/draw/polygon.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/ui_manager.h"
#include "templates/reading_books/recording/recording_activity.h"
#include <cmath>
#include <fmt/format.h>

namespace speaking {

COMPONENT(SpeakingTemplateAudioHandle);

void CaptureOverlay::Populate(recording::RecordingActivity& activity, std::string_view prompt,
                              Function<void(Take)> onTake)
{
    _prompt->SetText(prompt);
    _activity = &activity;
    _onTake = std::move(onTake);
    Start(GetReady());
}

Routine CaptureOverlay::GetReady()
{
    SetState(State::Waking);
    const bool isAwake = co_await Tried(Wake());
    if (isAwake)
        SetState(State::Ready);
    else
        GiveUp(Permission::Camera);
}

void CaptureOverlay::GiveUp(Permission device)
{
    _activity->OnDeviceFailed(device);
    Hide();
}

void CaptureOverlay::SetState(State state)
{
    _state = state;
    _recordButton->SetShown(state != State::Recording);
    _recordButton->SetUsable(state == State::Ready);
    _stopButton->SetShown(state == State::Recording);
    _stopButton->SetUsable(false);
    _tickButton->SetUsable(state == State::Kept);
    _recordingChanged.Raise(state == State::Recording);
    if (state == State::Waking || state == State::Ready)
        ShowSeconds(0);
    if (state == State::Kept)
        Tween::Punch(_tickButton->Owner());
}

void CaptureOverlay::ShowSeconds(int seconds)
{
    _timerTxt->SetText(TimerUtility::ConvertSecondsToHHSSFormat(seconds));
    _recordingProgress->SetFill(float(seconds) / MaxRecordingSeconds);
}

// ---- recording ----

void CaptureOverlay::OnPressRecord()
{
    if (!_microphone.Begin(MaxRecordingSeconds))
        return GiveUp(Permission::Microphone);
    BeginTake();
    SetState(State::Recording);
}

void CaptureOverlay::OnLateFrame()
{
    if (_state != State::Recording)
        return;
    FollowTake();
    const int seconds = WholeSeconds();
    ShowSeconds(seconds);
    _stopButton->SetUsable(seconds >= MinRecordingSeconds);
    if (seconds >= MaxRecordingSeconds) {
        StopRecording();
        QirelUtility::ShowTimeEndPopup(MaxRecordingSeconds);
    } else if (_microphone.IsDeaf()) {
        StopRecording();
        _activity->OnDeviceFailed(Permission::Microphone);
    }
}

void CaptureOverlay::OnFocus(bool focus)
{
    if (!focus)
        StopRecording();
}

void CaptureOverlay::StopRecording()
{
    if (_state == State::Recording)
        Start(EndTake());
}

Routine CaptureOverlay::EndTake()
{
    const bool isLongEnough = WholeSeconds() >= MinRecordingSeconds;
    SetState(State::Stopping);
    _take = co_await Tried(FinishTake(isLongEnough));
    SetState(_take ? State::Kept : State::Ready);
    if (_take)
        ContentPlayer::TroubleIsOver.Raise();
    else if (isLongEnough) {
        _activity->ShowWayOut();
        QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG");
    }
}

std::string CaptureOverlay::NewPath() { return fmt::format("Speaking/{}", int64_t(Time::Utc() * 1000)); }

// ---- leaving ----

void CaptureOverlay::OnPressTick()
{
    _onTake(_take);
    Hide();
}

void CaptureOverlay::OnPressClose()
{
    if (_state == State::Waking || _state == State::Ready)
        return Hide();
    StopRecording();
    const auto keep = [] { UIManager::DestroyUI<ContentDiscardPopUp>(); };
    const auto discard = [self = Ref<CaptureOverlay>(this), keep] {
        if (self)
            self->Hide();
        keep();
    };
    UIManager::LoadUI<ContentDiscardPopUp>().Show(_discardMessage, "KEY_YES", discard, "KEY_NO", keep, _discardTitle);
}

void CaptureOverlay::OnDisable()
{
    _microphone.End();
    _take = {};
    _state = State::Waking;
}

// ---- the voice alone ----

Answer<Take> SpeakingTemplateAudioHandle::FinishTake(bool isKept)
{
    Take take{nullptr, Enumerations::AssetType::STUDENT_AUDIOS, 0, {}, _microphone.End()};
    take._seconds = int(std::nearbyint(take._voice.Seconds()));
    if (isKept)
        take._file = co_await recording::VoiceRecorder::Save(take._voice, NewPath());
    co_return take;
}

}
