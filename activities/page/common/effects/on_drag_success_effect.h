#pragma once
#include "engine/core.h"

/// A burst of little pictures where something has landed. In a scene's JSON:
/// "onSuccess": "Burst:OnDragSuccessEffect.OnSuccessDrag".
class OnDragSuccessEffect final : public Component {
public:
    void OnSuccessDrag(Point3 pos); // in the world

private:
    Object& MakePiece(Point3 place);
    void Twinkle(Object& piece) const;
    void Explode(Object& piece) const;

    std::vector<Ref<Object>> images;
    bool isExplosionEffect = false; // twice as many, and they fly apart
    int min = 5, max = 8;
    int Range = 50;

    DESCRIBE(OnDragSuccessEffect, Component, images, isExplosionEffect, min, max, Range, OnSuccessDrag)
};
