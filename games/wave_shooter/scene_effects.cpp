#include "games/wave_shooter/scene_effects.h"
#include "engine/draw/camera.h"
#include "engine/scene/numbers.h"
#include "games/kit/chance.h"
#include "games/wave_shooter/area.h"

namespace wave_shooter {

COMPONENT(SASStarfield);
COMPONENT(SASAspectRatios);

void PlayOneOf(const std::vector<Clip>& clips)
{
    if (!clips.empty())
        GameAudio().PlayEffect(GameKit::OneOf(clips));
}

void SASStarfield::OnStart()
{
    const Area field{-_fieldWidth / 2, -_fieldHeight / 2, _fieldWidth / 2, _fieldHeight / 2};
    for (; _starCount > 0; --_starCount) {
        Object& star = Copy(*_starObject, &Owner());
        const Point at = field.Anywhere();
        const float size = GameKit::Within(_starSizeRange);
        star.SetWorldPosition({at._x, at._y, Owner().WorldPosition()._z + _offsetZ});
        star.SetScale({size, size, star.Scale()._z});
    }
}

static void Lift(const std::vector<Ref<Object>>& bars, float by)
{
    for (const Ref<Object>& bar : bars)
        bar->SetPosition(bar->Position() + Point3{0, by, 0});
}

void SASAspectRatios::OnStart()
{
    Camera& camera = *Get<Camera>();
    for (const CustomAspects& entry : _customAspect) {
        if (RoundToWhole(camera.Aspect() * 100) != RoundToWhole(entry._aspect._x / entry._aspect._y * 100))
            continue;
        camera._size = entry._cameraSize;
        if (_backgroundObject)
            _backgroundObject->SetScale(
                {entry._backgroundScale._x, entry._backgroundScale._y, _backgroundObject->Scale()._z});
        Lift(_topUI, entry._topUIOffsetY);
        Lift(_bottomUI, entry._bottomUIOffsetY);
    }
}

}
