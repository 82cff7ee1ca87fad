#include "content/themes/theme_transform_target.h"
#include "content/themes/theme_behavior.h"

COMPONENT(ThemeTransformTarget);

void ThemeTransformTarget::OnCreate()
{
    if (ThemeBehavior::Instance)
        ThemeBehavior::Instance->AddPositionTarget(_objectId, *this);
}

void ThemeTransformTarget::Take(const ThemeTransform& place)
{
    if (!_target)
        return;
    _target->SetPosition({place._position.x, place._position.y, place._position.z});
    _target->SetAngles({});
}
