#pragma once
#include "engine/core.h"

namespace under_water {

/// A bubble that rises until it has left its parent's rectangle, then hides.
class Bubble final : public Component {
public:
    void Rise(Point from, float scale, float sway, float speed);

private:
    void OnFrame() override;

    Point _at;
    float XSpeed = 0, YSpeed = 0;

    DESCRIBE(Bubble, Component)
};

/// Lets bubbles rise where the child touches the screen. Other bubbles rise all the time, from a few fixed spots. The
/// number of bubbles is limited; hidden bubbles are used again.
class BubbleGenerator final : public Component {
public:
    void CreateBubbles(Point screen);

private:
    void OnStart() override;
    Routine BubbleAt(Ref<Object> spot, bool isLively);
    Bubble* GetPooledObject() const;

    std::vector<Ref<Object>> itemsToPool, BubblePosition;
    int amountToPool = 150; // how many copies are made of each bubble in itemsToPool
    std::vector<Ref<Bubble>> pooledObjects;

    DESCRIBE(BubbleGenerator, Component, itemsToPool, BubblePosition, amountToPool)
};

}
