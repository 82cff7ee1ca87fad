#include "templates/reading_books/speaking/speaking_template_camera_handle.h"
#include "engine/capture/device_camera.h"
#include "engine/capture/microphone.h"
#include "engine/ui/button.h"
#include "engine/ui/looks/live_picture.h"
#include "templates/reading_books/recording/camera_preview.h"
#include <cmath>
#include <utility>

namespace speaking {

COMPONENT(SpeakingTemplateCameraHandle);

Answer<bool> SpeakingTemplateCameraHandle::Wake()
{
    constexpr double Patience = 8; // seconds
    if (!_preview->Begin(_currentDevice, Filming::Width, Filming::Height))
        co_return false;
    co_await Until([this, latest = Time::Now() + Patience] { return _preview->HasPicture() || Time::Now() > latest; });
    co_return _preview->HasPicture();
}

void SpeakingTemplateCameraHandle::OnPressCameraFlip()
{
    _currentDevice = _currentDevice ? 0 : 1;
    Start(GetReady());
}

void SpeakingTemplateCameraHandle::SetState(State state)
{
    CaptureOverlay::SetState(state);
    Device::HoldOrientation(state == State::Recording);
    _cameraFlipBttn->SetUsable(state == State::Ready && DeviceCamera::Devices().size() > 1);
    _previewImage->SetTexture(_take ? _take._firstPicture : Texture());
}

int SpeakingTemplateCameraHandle::WholeSeconds() const { return int(std::nearbyint(_microphone.Seconds())); }

void SpeakingTemplateCameraHandle::BeginTake()
{
    _file = std::make_shared<recording::UnsentFile>(NewPath() + Filming::Ending());
    _recorder = Filming::Begin(_file->Path());
    _firstPicture = {};
    AddPicture();
}

void SpeakingTemplateCameraHandle::FollowTake()
{
    _recorder->AddSound(Microphone::TakeNew());
    if (_preview->Camera().IsNewPicture())
        AddPicture();
}

void SpeakingTemplateCameraHandle::AddPicture()
{
    const DeviceCamera& camera = _preview->Camera();
    PixelBox picture =
        _preview->Take(recording::FilmCorrection(camera.IsFront(), camera.Angle() != 0, Device::GetOrientation()));
    if (!_firstPicture)
        _firstPicture = Texture::FromPixels(picture._width, picture._height, picture._rgba.data());
    _recorder->AddPicture(std::move(picture), _microphone.Seconds());
}

Answer<Take> SpeakingTemplateCameraHandle::FinishTake(bool isKept)
{
    const Take take{std::move(_file), Enumerations::AssetType::STUDENT_VIDEOS, WholeSeconds(), _firstPicture, {}};
    _recorder->AddSound(Microphone::TakeNew());
    AddPicture(); // so that the pictures last as long as the sound
    _microphone.End();
    const std::unique_ptr<Filming> recorder = std::move(_recorder);
    if (!isKept)
        co_return Take();
    const bool isWritten = co_await recorder->Finish();
    co_return isWritten ? take : Take();
}

/// Releases the camera, as another app may want it.
void SpeakingTemplateCameraHandle::OnPause()
{
    CaptureOverlay::OnPause();
    _preview->Camera().End();
}

void SpeakingTemplateCameraHandle::OnResume()
{
    if (!_preview->Begin(_currentDevice, Filming::Width, Filming::Height) && _state == State::Ready)
        Start(GetReady());
}

void SpeakingTemplateCameraHandle::OnDisable()
{
    CaptureOverlay::OnDisable();
    Device::HoldOrientation(false);
    _recorder = nullptr;
    _file = nullptr;
    _currentDevice = 0;
}

}
