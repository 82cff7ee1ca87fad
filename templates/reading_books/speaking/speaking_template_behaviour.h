#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/recording/recording_activity.h"
#include "templates/reading_books/speaking/take.h"

namespace engine {
class Button;
class LivePicture;
class Text;
}

namespace speaking {

class CaptureOverlay;
class SpeakingTemplateContentViewer;

/// Shows a task, which the child answers with a film or a voice recording. Only the child's latest recording is kept.
class SpeakingTemplateBehaviour final : public recording::RecordingTemplate<SpeakingTemplateInput> {
public:
    void OnClickSoundButton();
    Routine OnPressVideoButton();
    Routine OnPressAudioButton();
    void OnPressContent();
    Routine OnPressSubmit();

private:
    void OnDataResolved() override;
    bool IsReadAlone() const override;
    const char* UnsentWork() const override { return !_take ? nullptr : _take.IsFilm() ? "VIDEO" : "AUDIO"; }
    Routine OpenWithMicrophone(Ref<CaptureOverlay> overlay);
    void Hold(Take take);

    Needed<Text> _textParagraph;
    Needed<Object> _audioBttn;
    Needed<Button> _captureVideoBttn;
    Needed<Button> _captureAudioBttn;
    Needed<Button> _submitButton;
    Needed<Object> _beforeCaptureUI;
    Needed<Object> _playVideoContentUI;
    Needed<LivePicture> _previewImage;
    Needed<Object> _playAudioContentUI;
    Needed<Text> _playAudioContentUIText;
    Needed<CaptureOverlay> _cameraHandle;
    Needed<CaptureOverlay> _audioHandle;
    Needed<SpeakingTemplateContentViewer> _contentViewer;

    Take _take;

    DESCRIBE(SpeakingTemplateBehaviour, recording::RecordingTemplate<SpeakingTemplateInput>, _textParagraph, _audioBttn,
             _captureVideoBttn, _captureAudioBttn, _submitButton, _beforeCaptureUI, _playVideoContentUI, _previewImage,
             _playAudioContentUI, _playAudioContentUIText, _cameraHandle, _audioHandle, _contentViewer,
             OnClickSoundButton, OnPressVideoButton, OnPressAudioButton, OnPressContent, OnPressSubmit)
};

}
