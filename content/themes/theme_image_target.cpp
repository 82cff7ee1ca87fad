#include "content/themes/theme_image_target.h"
#include "content/themes/theme_behavior.h"

COMPONENT(ThemeImageTarget);

void ThemeImageTarget::OnCreate()
{
    if (ThemeBehavior::Instance)
        ThemeBehavior::Instance->AddImageTarget(_objectId, *this);
}

void ThemeImageTarget::Take(const std::string& address)
{
    if (_imageCache)
        _imageCache->LoadImage(address);
}
