#include "camera_view.h"
#include "engine/scene/screen.h"
#include "engine/ui/looks/live_picture.h"

namespace gallery {

COMPONENT(CameraView);

void CameraView::OnLateFrame()
{
    const Point pixels = Owner().Size() * Screen::PixelsInAUnit();
    const int width = int(pixels._x), height = int(pixels._y);
    const Texture& shown = Get<LivePicture>()->Shown();
    if (!_camera || width < 1 || height < 1 || (shown.Width() == width && shown.Height() == height))
        return;
    const std::vector<uint8_t> empty(size_t(width) * height * 4);
    const Texture texture = Texture::FromPixels(width, height, empty.data());
    _camera->SetTarget(texture);
    Get<LivePicture>()->SetTexture(texture);
}

}
