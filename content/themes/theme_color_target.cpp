#include "content/themes/theme_color_target.h"
#include "content/themes/theme_behavior.h"

COMPONENT(ThemeColorTarget);

void ThemeColorTarget::OnCreate()
{
    _isCreated = true;
    ThemeColor();
    if (!ThemeBehavior::Instance)
        return;
    ThemeBehavior::Instance->AddColorTarget(_objectId, *this);
    if (!_indexedId.empty())
        ThemeBehavior::Instance->AddColorTarget(_indexedId, *this);
}

void ThemeColorTarget::AddIndexToObjectId(int index)
{
    _indexedId = _objectId + std::to_string(index);
    if (_isCreated && ThemeBehavior::Instance)
        ThemeBehavior::Instance->AddColorTarget(_indexedId, *this);
}

Colour ThemeColorTarget::ThemeColor()
{
    if (!_themeColor)
        _themeColor = _colorGraphics.empty() || !_colorGraphics[0] ? Colour() : _colorGraphics[0]->Tint();
    return *_themeColor;
}

void ThemeColorTarget::ApplyTempStateColor(Colour colour)
{
    ThemeColor(); // remembers the colour to go back to
    for (const Ref<Graphic>& graphic : _colorGraphics)
        if (graphic)
            graphic->SetTint(colour);
}

void ThemeColorTarget::Take(const Colour& colour)
{
    _themeColor = colour;
    ApplyTempStateColor(colour);
}
