#pragma once
#include "engine/core.h"

/// Shows a burst of little pictures where a dragged thing has reached its target. Put this component on an object of
/// the page. If that object is called "Burst", write this into the JSON of the dragged thing:
/// "onSuccess": "Burst:OnDragSuccessEffect.OnSuccessDrag".
class OnDragSuccessEffect final : public Component {
public:
    void OnSuccessDrag(Point3 pos); // `pos` is a position in the world

private:
    Object& MakePiece(Point3 place);
    void Twinkle(Object& piece) const;
    void Explode(Object& piece) const;

    std::vector<Ref<Object>> images;
    bool isExplosionEffect = false; // if true, there are twice as many pictures, and they fly apart
    int min = 5, max = 8;
    int Range = 50;

    DESCRIBE(OnDragSuccessEffect, Component, images, isExplosionEffect, min, max, Range, OnSuccessDrag)
};
