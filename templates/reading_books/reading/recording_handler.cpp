#include "templates/reading_books/reading/recording_handler.h"
#include "content/feedback/audio_play_slider.h"
#include "content/play/item_done.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/polygon.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/reading/reading_template_behavior.h"
#include "templates/reading_books/reading/reading_view.h"
#include <fmt/format.h>
#include <utility>

namespace reading {

COMPONENT(RecordingHandler);

using enum HudCommand;

void RecordingHandler::Initialize(ReadingTemplateBehavior& owner)
{
    _readingTemplateBehavior = &owner;
    _recordingButton->_click.Add(this, [this] { Start(OnRecordingButtonClick()); });
    _stopButton->_click.Add(this, [this] { OnStopButtonClick(); });
    _playToggle->_changed.Add(this, [this](bool isOn) { OnPlayToggle(isOn); });
    _uploadButton->_click.Add(this, [this] { Start(UploadAudio()); });
    AllowRecording(true);
}

void RecordingHandler::AllowRecording(bool value) { _recordingButton->SetUsable(value && _readingTemplateBehavior); }

/// Asks early for the microphone, so that the device's question doesn't come between the child and its first word.
void RecordingHandler::OnStart()
{
    if (!Permissions::IsGranted(Permission::Microphone))
        Permissions::Ask(this, Permission::Microphone, nullptr);
}

void RecordingHandler::OnFrame()
{
    if (IsRecording())
        FollowRecording();
    else if (_playToggle->Value())
        FollowPlayback();
}

void RecordingHandler::OnFocus(bool focus)
{
    if (!focus)
        OnStopButtonClick();
}

bool RecordingHandler::HoldsRecording() const
{
    return !IsRecording() && _audioSource->GetClip().Seconds() >= float(_minRecordingSeconds);
}

void RecordingHandler::ShowControls()
{
    _recordingButton->SetShown(!IsRecording());
    _stopButton->SetShown(IsRecording());
    _playToggle->SetShown(!IsRecording() && _audioSource->GetClip().Seconds() > 0);
    _uploadButton->SetShown(HoldsRecording());
    _readingTemplateBehavior->ActiveView()._playToggle->SetUsable(!IsRecording());
    _readingTemplateBehavior->Tell(IsRecording() ? DISABLE_SOUND_BUTTON : ENABLE_SOUND_BUTTON);
}

// ---- recording ----

Routine RecordingHandler::OnRecordingButtonClick()
{
    AudioManager::instance()->StopFeedbackSfx();
    const bool isAllowed = co_await _readingTemplateBehavior->MayUse(Permission::Microphone);
    if (isAllowed && !IsRecording())
        StartRecording();
}

void RecordingHandler::StartRecording()
{
    if (!_microphone.Begin(_maxRecordingSeconds))
        return _readingTemplateBehavior->OnDeviceFailed(Permission::Microphone);
    PausePlayback();
    _readingTemplateBehavior->PauseListening();
    _readingTemplateBehavior->Tell(HIDE_AUDIO_PLAY_SLIDER);
    _file = nullptr;
    _audioSource->SetClip({});
    ShowControls();
    FollowRecording();
}

void RecordingHandler::FollowRecording()
{
    constexpr int WarningSeconds = 30;
    const int before = std::exchange(_timeLapsed, int(_microphone.Seconds()));
    if (_timeLapsed > _maxRecordingSeconds) {
        OnStopButtonClick();
        return QirelUtility::ShowTimeEndPopup(_maxRecordingSeconds);
    }
    if (_microphone.IsDeaf()) {
        OnStopButtonClick();
        return _readingTemplateBehavior->OnDeviceFailed(Permission::Microphone);
    }

    const bool isEnding = _timeLapsed > _maxRecordingSeconds - WarningSeconds;
    _recodingProgress->SetFill(float(_timeLapsed) / float(_maxRecordingSeconds));
    _recodingProgress->SetTint(isEnding ? _warningColor : _normalColor);
    _readingTemplateBehavior->ActiveView().ShowTime(_timeLapsed);
    _stopButton->SetUsable(_timeLapsed >= _minRecordingSeconds);
    if (isEnding && _timeLapsed != before)
        Tween::Punch(_stopButton->Owner());
}

void RecordingHandler::OnStopButtonClick()
{
    if (IsRecording())
        Start(SaveAudio(_microphone.End()));
}

Routine RecordingHandler::SaveAudio(Clip clip)
{
    _audioSource->SetClip(clip);
    ShowControls();
    if (clip.Seconds() == 0) // the microphone gave nothing
        co_return;
    _slider = &_readingTemplateBehavior->InitializeAudioBar(clip.Seconds());

    _recordingButton->SetUsable(false);
    _uploadButton->SetUsable(false);
    _file = co_await recording::VoiceRecorder::Save(clip, "AudioCache/" + GetFileName());
    _recordingButton->SetUsable(true);
    _uploadButton->SetUsable(bool(_file));
    if (_file)
        co_return ContentPlayer::TroubleIsOver.Raise();
    _readingTemplateBehavior->ShowWayOut();
    QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG");
}

std::string RecordingHandler::GetFileName() const
{
    const std::string id = recording::ForFileName(_readingTemplateBehavior->TemplateInput()._id);
    const std::string name = fmt::format("{}_{}", id, int64_t(Time::Utc()));
    const std::optional<int64_t> student = ReadingTemplateBehavior::StudentId();
    return student ? fmt::format("{}_{}", *student, name) : name;
}

// ---- playing it back, from wherever the slider is ----

void RecordingHandler::PausePlayback() { _playToggle->Set(false); }

void RecordingHandler::OnPlayToggle(bool isOn)
{
    if (isOn) {
        _readingTemplateBehavior->PauseListening();
        AudioManager::instance()->StopFeedbackSfx();
        const bool isAtEnd = _slider->SliderValue() > _slider->SliderMaxValue() - 0.001f;
        _audioSource->PlayFrom(isAtEnd ? 0 : _slider->SliderValue());
    } else
        _audioSource->Stop();
    _readingTemplateBehavior->Tell(isOn ? DISABLE_SLIDER_HANDLE : ENABLE_SLIDER_HANDLE);
    _readingTemplateBehavior->Tell(isOn ? DISABLE_SOUND_BUTTON : ENABLE_SOUND_BUTTON);
}

void RecordingHandler::FollowPlayback()
{
    _slider->SetSliderValue(_audioSource->IsPlaying() ? _audioSource->Position() : 0);
    if (!_audioSource->IsPlaying())
        PausePlayback();
}

// ---- sending it ----

Routine RecordingHandler::UploadAudio()
{
    PausePlayback();
    _readingTemplateBehavior->PauseListening();
    std::vector<recording::HeldFile> files(1, _file);
    const bool isSent =
        co_await _readingTemplateBehavior->HandIn(std::move(files), Enumerations::AssetType::STUDENT_AUDIOS);
    if (!isSent)
        co_return;
    _file = nullptr;
    _audioSource->SetClip({});
    _readingTemplateBehavior->FinishRecording();
}

}
