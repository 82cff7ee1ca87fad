#include "games/submarine_runner/scene_fitting.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"

namespace submarine_runner {

COMPONENT(ResolutionManager);
COMPONENT(Follow);
COMPONENT(SetAnimationSpeed);
COMPONENT(SetRenderingLayer);

void ResolutionManager::OnCreate()
{
    _lastPixels = Screen::Pixels();
    Rescale();
}

void ResolutionManager::OnFrame()
{
    if (!_checkEveryFrame)
        return;
    const bool hasChanged = Screen::Pixels() != _lastPixels;
    if (_isRescaleDue && !hasChanged)
        Rescale();
    _isRescaleDue = hasChanged;
    _lastPixels = Screen::Pixels();
}

void ResolutionManager::Rescale()
{
    constexpr float AsBuilt = 1.28f;
    const float factor = Camera::Main()->Aspect() / AsBuilt;
    const Point3 stretch{factor / _scaleFactor, 1, 1};
    _scaleFactor = factor;
    for (const Ref<Object>& object : _toScale)
        object->SetScale(object->Scale() * stretch);
    for (const Ref<Object>& object : _toReposition)
        object->SetPosition(object->Position() * stretch);
    if (_sand)
        _sand->SetRepeat({_sand->Repeat()._x * stretch._x, 1});
}

void SetRenderingLayer::OnCreate()
{
    Get<Graphic>()->SetDrawLayer(_sortingLayer);
    Owner().SetOrder(_sortingOrder);
}

}
