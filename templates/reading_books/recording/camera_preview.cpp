#include "templates/reading_books/recording/camera_preview.h"
#include "engine/ui/looks/live_picture.h"
#include <algorithm>

namespace recording {

COMPONENT(CameraPreview);

void Flip(PixelBox& picture, Flips flips)
{
    const auto at = [&picture](int x, int y) { return picture._rgba.data() + 4 * (y * picture._width + x); };
    if (flips._vertical)
        for (int y = 0; y < picture._height / 2; ++y)
            std::swap_ranges(at(0, y), at(picture._width, y), at(0, picture._height - 1 - y));
    if (flips._horizontal)
        for (int y = 0; y < picture._height; ++y)
            for (int x = 0; x < picture._width / 2; ++x)
                std::swap_ranges(at(x, y), at(x + 1, y), at(picture._width - 1 - x, y));
}

static constexpr Flips HalfTurn{true, true};

Flips FilmCorrection(bool isFront, bool isTurned, Orientation held)
{
    if (held == Orientation::Landscape)
        return {};
    if (held == Orientation::LandscapeTurned)
        return HalfTurn;
    if (isFront)
        return isTurned ? Flips{._vertical = true} : HalfTurn;
    return isTurned ? HalfTurn : Flips{};
}

Flips PhotoCorrection(Orientation held) { return held == Orientation::LandscapeTurned ? HalfTurn : Flips{}; }

bool CameraPreview::Begin(size_t device, int width, int height)
{
    _hasPicture = false;
    _picture->SetTexture({});
    return _camera->Begin(device, width, height);
}

PixelBox CameraPreview::Take(Flips flips) const
{
    PixelBox picture{_camera->Width(), _camera->Height(), _camera->Pixels()};
    Flip(picture, flips);
    return picture;
}

void CameraPreview::OnLateFrame()
{
    if (!_camera->IsNewPicture())
        return;
    _hasPicture = true;
    _picture->SetTexture(_camera->Picture());
    const bool isMirror = _mirrorsFront && _camera->IsFront();
    _picture->Owner().SetScale({isMirror ? -1.f : 1.f, _camera->IsMirroredUpDown() ? -1.f : 1.f, 1});
    _picture->Owner().SetAngle(-_camera->Angle());
}

}
