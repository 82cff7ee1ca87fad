#include "templates/reading_books/speaking/speaking_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "core/dates/timer_utility.h"
#include "engine/capture/microphone.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/looks/live_picture.h"
#include "engine/ui/pointer.h"
#include "templates/reading_books/speaking/capture_overlay.h"
#include "templates/reading_books/speaking/speaking_template_content_viewer.h"

namespace speaking {

COMPONENT(SpeakingTemplateBehaviour);

void SpeakingTemplateBehaviour::OnDataResolved()
{
    RecordingTemplate::OnDataResolved();
    const SpeakingTemplateInput& input = ActivityInput();
    _textParagraph->SetText(Metadata().GetAudible(input._paragraph)._letters);
    _audioBttn->SetShown(!input._audio.empty() && !Metadata().GetAudible(input._audio).GetAudioUrl().empty());
    _captureVideoBttn->SetUsable(!IsDoneAlready());
    _captureAudioBttn->SetUsable(!IsDoneAlready());
    Lift(*_cameraHandle);
    Lift(*_audioHandle);
    Lift(*_contentViewer);
    Hold({});
    InsistOnAnswer(!Microphone::Devices().empty());
}

/// Returns true while a finger is on the words. The child may follow the words with a finger before recording them.
bool SpeakingTemplateBehaviour::IsReadAlone() const
{
    const Object& words = _textParagraph->Owner();
    return Contains(words.LocalRect(), Pointers::PlaceOn(words, Input::Pointer()._position));
}

void SpeakingTemplateBehaviour::Hold(Take take)
{
    _take = std::move(take);
    _submitButton->SetUsable(bool(_take));
    _beforeCaptureUI->SetShown(!_take);
    _playVideoContentUI->SetShown(_take && _take.IsFilm());
    _playAudioContentUI->SetShown(_take && !_take.IsFilm());
    _previewImage->SetTexture(_take._firstPicture);
    _playAudioContentUIText->SetText(TimerUtility::ConvertSecondsToHHSSFormat(_take._seconds));
}

void SpeakingTemplateBehaviour::OnClickSoundButton() { PlayWordAudio(ActivityInput()._audio, true); }

Routine SpeakingTemplateBehaviour::OnPressVideoButton()
{
    const bool isAllowed = co_await MayUse(Permission::Camera);
    if (isAllowed)
        co_await OpenWithMicrophone(_cameraHandle);
}

Routine SpeakingTemplateBehaviour::OnPressAudioButton() { return OpenWithMicrophone(_audioHandle); }

Routine SpeakingTemplateBehaviour::OpenWithMicrophone(Ref<CaptureOverlay> overlay)
{
    const bool isAllowed = co_await MayUse(Permission::Microphone);
    if (!isAllowed || _cameraHandle->IsShown() || _audioHandle->IsShown())
        co_return;
    Open(*overlay);
    overlay->Populate(*this, _textParagraph->Written(), [this](Take take) { Hold(std::move(take)); });
}

void SpeakingTemplateBehaviour::OnPressContent()
{
    Open(*_contentViewer);
    _contentViewer->Populate(_take, [this] { Hold({}); });
}

Routine SpeakingTemplateBehaviour::OnPressSubmit()
{
    std::vector<recording::HeldFile> files(1, _take._file);
    const bool isSent = co_await HandIn(std::move(files), _take._type);
    if (!isSent)
        co_return;
    _take = {};
    co_await CelebrateAndFinish();
}

}
