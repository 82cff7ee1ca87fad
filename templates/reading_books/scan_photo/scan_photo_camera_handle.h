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

/// Shows the camera's picture on the whole screen, and lets the child take photos. With the tick button, the child
/// keeps the new photos. With the cross, the child discards them, and only the earlier photos are left.
class ScanPhotoCameraHandle final : public Component {
public:
    void Initialize(recording::RecordingActivity& activity, Photos photos, Function<void(Photos)> onPressOk);
    void OnPressCamera();
    void OnPressOk();

    /// Returns true if the picture is black. Cameras send such pictures while they start.
    static bool IsWebcamBlackTexture(const std::vector<uint8_t>& rgba);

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
    Ref<LivePicture> _bottomFrameImage; // shows the last photo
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
