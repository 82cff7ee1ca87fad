#pragma once
#include "engine/core.h"
#include "engine/draw/sprite.h"

namespace adventure {

/// While allowGhost is set, leaves fading copies of a picture behind its moving object.
class GhostSprites final : public Component {
public:
    void ClearTrail() { TrailSize = 2; }
    void KillSwitchEngage(); // stops this for good
    void AddToMaterialList(Ref<Material> material) { _ghostMaterial.push_back(material); }
    void DeleteMaterials() { _ghostMaterial.clear(); }
    const std::vector<Ref<Sprite>>& Ghosts() const { return _ghostList; } // the oldest first

    bool allowGhost = false;
    int TrailSize = 20;
    int Spacing = 0; // frames skipped between two ghosts
    int GhostSpriteSortingOrder = 0;
    bool RenderOnMotion = false; // true: a body at rest leaves no ghosts

private:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override { KillSwitchEngage(); }
    void KeepAtMost(int count);
    void AddGhost();
    void Fade() const;

    Ref<Sprite> _spriteRenderer; // if none, the object's own
    Colour _color;
    std::vector<Ref<Material>> _ghostMaterial; // each for an equal part of the trail; data files begin with the newest
    bool _colorAlphaOverride = false, _killSwitch = false;
    float _alphaFluctuationOverride = 0;
    int _alphaFluctuationDivisor = 0, _spacingCounter = 0, _spriteSorting = 0;
    std::vector<Ref<Sprite>> _ghostList;

    DESCRIBE(GhostSprites, Component, TrailSize, Spacing, GhostSpriteSortingOrder, RenderOnMotion, _spriteRenderer,
             _color, _ghostMaterial, _colorAlphaOverride, _alphaFluctuationOverride, _alphaFluctuationDivisor,
             ClearTrail, KillSwitchEngage)
};

}
