#include "view_controller.h"
#include "aim_line_controller.h"
#include "engine/draw/camera.h"
#include "free_ball_controller.h"
#include "generic_ball_behaviour.h"
#include "shot_progress_controller.h"
#include "turn_controller.h"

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

void ViewController::OnLateFrame()
{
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
