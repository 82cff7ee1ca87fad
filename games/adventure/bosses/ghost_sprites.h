#pragma once
#include "engine/core.h"
#include "engine/draw/sprite.h"

namespace adventure {

/// Leaves ghosts behind a moving object: copies of its picture that fade away. It only does so while allowGhost is
/// true.
class GhostSprites final : public Component {
public:
    void ClearTrail() { TrailSize = 2; }
    void KillSwitchEngage(); // removes all ghosts; no new ones appear after that
    void AddToMaterialList(Ref<Material> material) { _ghostMaterial.push_back(material); }
    void DeleteMaterials() { _ghostMaterial.clear(); }
    const std::vector<Ref<Sprite>>& Ghosts() const { return _ghostList; } // the oldest first

    bool allowGhost = false;
    int TrailSize = 20;
    int Spacing = 0; // frames skipped between two ghosts
    int GhostSpriteSortingOrder = 0;
    bool RenderOnMotion = false; // true: no ghosts appear while the object's body is at rest

private:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override { KillSwitchEngage(); }
    void KeepAtMost(int count);
    void AddGhost();
    void Fade() const;

    Ref<Sprite> _spriteRenderer; // the picture to copy; if empty, the object's own picture is used
    Colour _color;
    /// The materials of the ghosts, each for an equal part of the trail. In data files, the first material is for the
    /// newest ghosts. OnStart() reverses the list, because Fade() begins with the oldest ghost.
    std::vector<Ref<Material>> _ghostMaterial;
    bool _colorAlphaOverride = false, _killSwitch = false;
    float _alphaFluctuationOverride = 0;
    int _alphaFluctuationDivisor = 0, _spacingCounter = 0, _spriteSorting = 0;
    std::vector<Ref<Sprite>> _ghostList;

    DESCRIBE(GhostSprites, Component, TrailSize, Spacing, GhostSpriteSortingOrder, RenderOnMotion, _spriteRenderer,
             _color, _ghostMaterial, _colorAlphaOverride, _alphaFluctuationOverride, _alphaFluctuationDivisor,
             ClearTrail, KillSwitchEngage)
};

}
