#pragma once
#include "activities/page/common/dragging/draggable_object_parent.h"
#include "engine/draw/texture.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}

namespace numbers {

/// Belongs on the top ring of a heap, whose hole can be seen. Once taken, the ring looks like the others.
class CircleHoleReplacer final : public Component {
public:
    void ShowHole(bool shown);

private:
    Picture original, replaceSprite;

    DESCRIBE(CircleHoleReplacer, Component, original, replaceSprite)
};

/// A pole on which the child stacks rings. Each ring flies above the pole, drops onto the pile and is counted.
class Game9Placement final : public Component {
public:
    void OnSuccess(Ref<Object> ring) { Start(Take(ring)); }
    int Count() const { return currentIndex; }

private:
    Routine Take(Ref<Object> ring);

    std::vector<Clip> Numbers;
    int currentIndex = 0;

    DESCRIBE(Game9Placement, Component, Numbers, OnSuccess)
};

/// A heap of rings, its children; `index` says how many. A drag anywhere on the heap takes the next ring.
class DragObjectGame9 final : public DraggableObjectParent, public ChecksItself {
public:
    void StartDrag() override;
    void EndDrag();

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override { isCheckUsingContain = true; }
    void OnTweenEndOnWrongAns() override { ShowHole(true); }
    void ShowHole(bool shown) const;
    void Accept();

    Event<Ref<Object>> OnSuccessObject; // passes the ring
    bool isWorldSpaceDrag = false;
    Needed<Object> Number; // shown when the heap is used up
    size_t currentIndex = 0;

    DESCRIBE(DragObjectGame9, DraggableObjectParent, OnSuccessObject, isWorldSpaceDrag, Number, EndDrag)
};

/// Lets the child stack one ring, then two, and so on up to ten. Five of these numbers are on the screen at a time.
class Game9Template final : public Component {
public:
    int CurrentIndex() const { return currentIndex; } // the number being stacked, less one
    void OnStackDone();

private:
    void OnStart() override { SetCurrentIndex(0); }
    void SetCurrentIndex(int index);
    void PulseInBar(float seconds) const;

    Needed<Text> number;
    std::vector<Needed<Object>> Rings; // each number's heap; the heap's parent also holds the pole
    std::vector<Needed<Object>> BarNumbers;
    int currentIndex = 0;

    DESCRIBE(Game9Template, Component, number, Rings, BarNumbers)
};

}
