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

/// On a ring that lies on top of its heap, where its hole is seen. Once it is taken, it looks like the others.
class CircleHoleReplacer final : public Component {
public:
    void ShowHole(bool shown);

private:
    Picture original, replaceSprite;

    DESCRIBE(CircleHoleReplacer, Component, original, replaceSprite)
};

/// A pole: a ring flies above it, drops onto the pile and is counted.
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

/// A heap of as many rings, its children, as its index says. A drag anywhere on it takes the next one.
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

    Event<Ref<Object>> OnSuccessObject; // tells the ring
    bool isWorldSpaceDrag = false;
    Needed<Object> Number; // shows when the heap is used up
    size_t currentIndex = 0;

    DESCRIBE(DragObjectGame9, DraggableObjectParent, OnSuccessObject, isWorldSpaceDrag, Number, EndDrag)
};

/// The numbers from 1 to 10 in turn, five of them on the screen at a time.
class Game9Template final : public Component {
public:
    int CurrentIndex() const { return currentIndex; } // the number that is being stacked, less one
    void OnStackDone();

private:
    void OnStart() override { SetCurrentIndex(0); }
    void SetCurrentIndex(int index);
    void PulseInBar(float seconds) const;

    Needed<Text> number;
    std::vector<Needed<Object>> Rings; // for each number its heap, whose parent also holds its pole
    std::vector<Needed<Object>> BarNumbers;
    int currentIndex = 0;

    DESCRIBE(Game9Template, Component, number, Rings, BarNumbers)
};

}
