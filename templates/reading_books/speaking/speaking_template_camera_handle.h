#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/speaking/capture_overlay.h"
#include "templates/reading_books/speaking/filming.h"

namespace engine {
class LivePicture;
}
namespace recording {
class CameraPreview;
}

namespace speaking {

/// Records a film with sound. The sound serves as the clock: a picture that arrives after 3 seconds of recorded sound
/// appears 3 seconds after the film's start. This keeps pictures and sound in step.
class SpeakingTemplateCameraHandle final : public CaptureOverlay {
public:
    void OnPressCameraFlip();

private:
    Answer<bool> Wake() override;
    void BeginTake() override;
    void FollowTake() override;
    Answer<Take> FinishTake(bool isKept) override;
    int WholeSeconds() const override;
    void SetState(State state) override;
    void OnPause() override;
    void OnResume() override;
    void OnDisable() override;
    void AddPicture();

    Needed<recording::CameraPreview> _preview;
    Needed<LivePicture> _previewImage; // the take's first picture
    Needed<Button> _cameraFlipBttn;

    size_t _currentDevice = 0;
    std::unique_ptr<Filming> _recorder;
    recording::HeldFile _file; // the file to which _recorder writes
    Texture _firstPicture;

    DESCRIBE(SpeakingTemplateCameraHandle, CaptureOverlay, _preview, _previewImage, _cameraFlipBttn, OnPressCameraFlip)
};

}
