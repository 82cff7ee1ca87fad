#include "templates/reading_books/scan_photo/scan_photo_camera_handle.h"
#include "content/hints/way_on.h"
#include "content/play/item_done.h"
#include "engine/capture/device_camera.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/looks/live_picture.h"
#include "shell/popups/qirel_utility.h"
#include "templates/reading_books/recording/camera_preview.h"
#include "templates/reading_books/recording/recording_activity.h"

namespace scan_photo {

COMPONENT(ScanPhotoCameraHandle);

void ScanPhotoCameraHandle::Initialize(recording::RecordingActivity& activity, Photos photos,
                                       Function<void(Photos)> onPressOk)
{
    _activity = &activity;
    _photos = std::move(photos);
    _onPressOk = std::move(onPressOk);
    _okButton->SetUsable(false);
    UpdateBottomFrameUI();
    Start(ActivateScanButton());
}

/// Returns the index of the camera on the back of the tablet, or 0 if there is none. The back camera sees the paper on
/// the table.
static size_t BackCamera()
{
    const std::vector<CameraDevice> devices = DeviceCamera::Devices();
    const auto back = std::ranges::find(devices, false, &CameraDevice::_isFront);
    return back == devices.end() ? 0 : size_t(back - devices.begin());
}

Routine ScanPhotoCameraHandle::ActivateScanButton()
{
    _cameraBttn->SetUsable(false);
    if (!_preview->Begin(BackCamera(), int(Screen::Pixels()._x), int(Screen::Pixels()._y)))
        co_return GiveUp();
    co_await Seconds(2);
    constexpr double Patience = 6; // seconds, after the first two
    const double latest = Time::Now() + Patience;
    const bool hadWayOut = _activity->HasWayOut();
    while (!_preview->HasPicture() || IsWebcamBlackTexture(_preview->Camera().Pixels())) {
        _activity->ShowWayOut(false); // shows the Back button, because the camera may never start
        co_await Seconds(1);
        if (!_preview->HasPicture() && Time::Now() > latest)
            co_return GiveUp();
    }
    if (!hadWayOut)
        _activity->InsistOnAnswer(true); // the camera works after all: hides the Back button again
    co_await Seconds(0.5f);
    _cameraBttn->SetUsable(true);
}

void ScanPhotoCameraHandle::GiveUp()
{
    _activity->OnDeviceFailed(Permission::Camera);
    Hide();
}

bool ScanPhotoCameraHandle::IsWebcamBlackTexture(const std::vector<uint8_t>& rgba)
{
    const size_t pixels = rgba.size() / 4;
    size_t red = 0, green = 0, blue = 0;
    for (size_t i = 0; i < rgba.size(); i += 4) {
        red += rgba[i], green += rgba[i + 1], blue += rgba[i + 2];
        if (std::max({red, green, blue}) >= pixels) // one colour has an average of at least 1 (of 255)
            return false;
    }
    return true;
}

/// Releases the camera, as another app may want it.
void ScanPhotoCameraHandle::OnPause()
{
    StopAll();
    _preview->Camera().End();
}
void ScanPhotoCameraHandle::OnResume() { Start(ActivateScanButton()); }

void ScanPhotoCameraHandle::OnPressCamera()
{
    if (_photos.size() >= MAX_PICS)
        return QirelUtility::ShowOneButtonPopup("KEY_MAX_THREE_PIC_MESSAGE", "KEY_OK", nullptr, "");
    const auto pixels =
        std::make_shared<PixelBox>(_preview->Take(recording::PhotoCorrection(Device::GetOrientation())));
    _photos.push_back({pixels, Texture::FromPixels(pixels->_width, pixels->_height, pixels->_rgba.data())});
    _okButton->SetUsable(true);
    UpdateBottomFrameUI();
    Tween::Punch(*_bottomFrameCountTextParent, 0.4f);
    _photoTaken.Raise();
    ContentPlayer::TroubleIsOver.Raise();
}

void ScanPhotoCameraHandle::UpdateBottomFrameUI()
{
    _bottomFrameImage->SetTexture(_photos.empty() ? Texture() : _photos.back()._picture);
    _bottomFrameCountTextParent->SetShown(!_photos.empty());
    _bottomFrameCountText->SetNumber(int(_photos.size()));
    // Until there is a new photo, hints lead the child to this button.
    WayOn::SetOpen(_cameraBttn->Owner(), !_okButton->IsUsable());
}

void ScanPhotoCameraHandle::OnPressOk()
{
    _onPressOk(_photos);
    Hide();
}

}
