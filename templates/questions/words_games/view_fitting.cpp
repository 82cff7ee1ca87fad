#include "templates/questions/words_games/view_fitting.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include <algorithm>
#include <cmath>

namespace words_games {

COMPONENT(CameraSizeFixer);
COMPONENT(PositionFixer);
COMPONENT(ScaleFixer);
COMPONENT(GameViewScaler);

/// Returns 1 if the screen has the proportions of the reference, and more if the screen is taller for its width.
static float Taller(Point screen, Point reference)
{
    return screen._y / screen._x / (reference._y / std::max(reference._x, 1.f));
}

static bool Differs(float a, float b) { return std::abs(a - b) > 0.05f; }

Point HalfOfView()
{
    const float height = Camera::Main() ? Camera::Main()->_size : 0;
    return {height * Screen::Width() / Screen::Height(), height};
}

void CameraSizeFixer::OnCreate()
{
    Camera* camera = Camera::Main();
    if (!camera || camera->_hasPerspective)
        return;
    _sizeBefore = camera->_size;
    camera->_size = refSize * Taller(Screen::Size(), refResolution);
}

void CameraSizeFixer::OnDestroy()
{
    if (Camera* camera = Camera::Main(); camera && _sizeBefore > 0)
        camera->_size = _sizeBefore;
}

void PositionFixer::Fix(Point currentResolution)
{
    const Point3 now = Owner().Position();
    Point place = referencePosition * Taller(currentResolution, referenceResolution);
    if (adjustPosByFactor && posAdjustmentFactor > 0 && (Differs(now._x, place._x) || Differs(now._y, place._y)))
        place = (place + referencePosition) * (1 / posAdjustmentFactor);
    Owner().SetPosition({place._x, place._y, now._z});
}

void ScaleFixer::Fix(Point currentResolution)
{
    const Point3 now = Owner().Scale();
    Point scale = referenceScale * Taller(currentResolution, referenceResolution);
    const bool isOff = Differs(now._x, scale._x);
    const bool byFactor = isOff && adjustScaleByFactor && scaleAdjustmentFactor > 0;
    const bool byFactorX = isOff && adjustScaleByFactorX && scaleAdjustmentFactorX > 0;
    if (byFactor)
        scale._y = (scale._y + referenceScale._y) / scaleAdjustmentFactor;
    if (byFactor || byFactorX)
        scale._x = (scale._x + referenceScale._x) / (byFactorX ? scaleAdjustmentFactorX : scaleAdjustmentFactor);
    Owner().SetScale({scale._x, scale._y, now._z});
}

void GameViewScaler::OnStart()
{
    for (const Ref<PositionFixer>& fixer : _viewPositionFixers)
        fixer->Fix(Screen::Size());
    for (const Ref<ScaleFixer>& fixer : _viewScaleFixers)
        fixer->Fix(Screen::Size());
}

}
