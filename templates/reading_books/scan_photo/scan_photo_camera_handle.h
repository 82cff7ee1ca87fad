#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/scan_photo/photo.h"

namespace engine {
class Button;
class LivePicture;
class Text;
}
namespace recording {
class CameraPreview;
class RecordingActivity;
}

namespace scan_photo {

/// The camera, over the whole screen. New photos are added to a copy of the earlier ones. The tick button returns this
/// copy, and the cross discards it.
class ScanPhotoCameraHandle final : public Component {
public:
    void Initialize(recording::RecordingActivity& activity, Photos photos, Function<void(Photos)> onPressOk);
    void OnPressCamera();
    void OnPressOk();

    static bool IsWebcamBlackTexture(const std::vector<uint8_t>& rgba); // true if it is black, as while a camera starts

private:
    void OnPause() override;
    void OnResume() override;
    void OnDisable() override { _photos.clear(); }
    Routine ActivateScanButton();
    void GiveUp();
    void UpdateBottomFrameUI();

    Needed<recording::CameraPreview> _preview;
    Needed<Button> _cameraBttn;
    Needed<Button> _okButton;
    Ref<LivePicture> _bottomFrameImage; // the last photo
    Ref<Object> _bottomFrameCountTextParent;
    Ref<Text> _bottomFrameCountText;
    Event<> _photoTaken;

    Ref<recording::RecordingActivity> _activity;
    Photos _photos;
    Function<void(Photos)> _onPressOk;

    DESCRIBE(ScanPhotoCameraHandle, Component, _preview, _cameraBttn, _okButton, _bottomFrameImage,
             _bottomFrameCountTextParent, _bottomFrameCountText, _photoTaken, OnPressCamera, OnPressOk)
};

}
