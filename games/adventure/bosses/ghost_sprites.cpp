#include "games/adventure/bosses/ghost_sprites.h"
#include "engine/physics/body.h"
#include <algorithm>
#include <cmath>

namespace adventure {

COMPONENT(GhostSprites);

void GhostSprites::OnStart()
{
    if (!_spriteRenderer)
        _spriteRenderer = Get<Sprite>();
    std::erase_if(_ghostMaterial, [](const Ref<Material>& material) { return !material; });
    std::ranges::reverse(_ghostMaterial);
}

void GhostSprites::KillSwitchEngage()
{
    _killSwitch = true;
    KeepAtMost(0);
}

void GhostSprites::OnFrame()
{
    std::erase_if(_ghostList, [](const Ref<Sprite>& ghost) { return !ghost; });
    if (!allowGhost || _killSwitch)
        return KeepAtMost(0);
    if (Time::Frame() == 0 || _spacingCounter++ < Spacing)
        return;
    _spacingCounter = 0;
    KeepAtMost(TrailSize - 1);
    if (const Body* body = Get<Body>(); RenderOnMotion && body && body->Velocity() == Point{})
        KeepAtMost(int(_ghostList.size()) - 1);
    else
        AddGhost();
    Fade();
}

void GhostSprites::KeepAtMost(int count)
{
    for (; int(_ghostList.size()) > std::max(count, 0); _ghostList.erase(_ghostList.begin()))
        if (_ghostList.at(0))
            _ghostList.at(0)->Destroy();
}

void GhostSprites::AddGhost()
{
    const Sprite& model = *_spriteRenderer;
    const Matrix& pose = model.Owner().WorldMatrix();
    Object& ghost = Make("GhostSprite", Owner().Parent());
    ghost.SetWorldPosition(model.Owner().WorldPosition());
    ghost.SetScale(Point3{pose._x._x, pose._y._y, 1});
    ghost.SetAngle(Owner().Angles()._z);
    _spriteSorting = _spriteSorting > 1 ? _spriteSorting - 1 : TrailSize;
    ghost.SetOrder(GhostSpriteSortingOrder - _spriteSorting);

    Sprite& look = ghost.Add<Sprite>();
    look.SetPicture(model.GetPicture());
    look.SetSize(model.Size());
    look.SetMirrored(model.IsMirrored());
    look.SetDrawLayer(model.DrawLayer());
    _ghostList.push_back(&look);
}

void GhostSprites::Fade() const
{
    const size_t count = _ghostList.size();
    const float first = _colorAlphaOverride ? _alphaFluctuationOverride : _color._a;
    const bool hasOwnStep = _colorAlphaOverride && _alphaFluctuationDivisor != 0;
    for (size_t i = 0; i < count; ++i) {
        const float step = hasOwnStep ? first / float(_alphaFluctuationDivisor) : _color._a / float(count);
        _ghostList[i]->SetTint({_color._r, _color._g, _color._b, std::max(first - step * float(count - i), 0.0f)});
        if (!_ghostMaterial.empty())
            _ghostList[i]->SetMaterial(_ghostMaterial.at(i / ((count - 1) / _ghostMaterial.size() + 1)).Get());
    }
}

}
