#include "view_controller.h"
#include "aim_line_controller.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "free_ball_controller.h"
#include "generic_ball_behaviour.h"
#include "shot_progress_controller.h"
#include "turn_controller.h"
#include <algorithm>

namespace CueSports {

COMPONENT(ViewController);

const Camera& ViewController::GetActiveCamera() const { return showingTopDown ? *cameraTopDown : *cameraBehindShot; }

void ViewController::ShowTopDown(bool topDown)
{
    showingTopDown = topDown;
    cameraTopDown->SetShown(topDown);
    cameraBehindShot->SetShown(!topDown);
    OnCameraViewChange.Raise(topDown);
}

Point ViewController::OnScreen(Point3 place) const { return GetActiveCamera().ToScreen(place).Flat(); }

Point3 ViewController::OnTable(Point screen) const
{
    const Ray ray = GetActiveCamera().Through(screen);
    return ray._direction._y < -0.01f ? ray.At(-ray._from._y / ray._direction._y) : ray.At(5);
}

static void Place(const Camera& camera, Point3 from, Point3 at)
{
    camera.Owner().SetPosition(from);
    camera.Owner().SetRotation(TurnTo(at - from));
}

/// Places the camera that looks at the table from above. The controls leave several parts of the screen free. The table
/// fills the part in which it can be largest.
void ViewController::FitTable() const
{
    const auto unitsInAMetre = [this](const Ref<Object>& room) {
        return std::min(room->Size()._x / tableSize._x, room->Size()._y / tableSize._y);
    };
    if (tableRooms.empty())
        return;
    const Ref<Object> room = std::ranges::max(tableRooms, {}, unitsInAMetre);
    const float scale = unitsInAMetre(room);
    if (scale <= 0)
        return;
    const Point aside = (Screen::Size() * 0.5f - room->WorldPosition().Flat()) * (1 / scale);
    const Point toEdge = DirectionOf(cameraTopDown->_angle / 2);
    cameraTopDown->Owner().SetPosition({aside._x, Screen::Height() / 2 / scale * toEdge._x / toEdge._y, aside._y});
}

void ViewController::OnLateFrame()
{
    FitTable();
    if (showingTopDown || !Match().turnController->IsTurnOpen() || Match().shotProgressController->ShotIsInProgress)
        return;
    constexpr float CameraCueDistance = 0.3f, CameraCueHeightOffset = 0.15f;
    if (Match().freeBallController->FreeBallIsActive)
        return Place(*cameraBehindShot, {0, 1.75f, -0.75f}, {});
    const Point3 ball = Match().cueBall->Owner().Position();
    const Point3 behind = ball - Match().aimLineController->Forward() * CameraCueDistance;
    Place(*cameraBehindShot, {behind._x, CameraCueHeightOffset, behind._z}, ball);
}

}
