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

/// Switches a ring between two pictures. On the heap, you see the ring's hole. On the pole you don't, because the pole
/// fills the hole. Put this component on the ring.
class CircleHoleReplacer final : public Component {
public:
    void ShowHole(bool shown);

private:
    Picture original, replaceSprite;

    DESCRIBE(CircleHoleReplacer, Component, original, replaceSprite)
};

/// A pole on which the child stacks rings. Each ring flies to the top of the pole and drops onto the other rings. Then
/// a voice says how many rings there are.
class Game9Placement final : public Component {
public:
    void OnSuccess(Ref<Object> ring) { Start(Take(ring)); }
    int Count() const { return currentIndex; } // the number of rings on the pole

private:
    Routine Take(Ref<Object> ring);

    std::vector<Clip> Numbers;
    int currentIndex = 0;

    DESCRIBE(Game9Placement, Component, Numbers, OnSuccess)
};

/// A heap of rings. Each child object is a ring. A drag that begins anywhere on the heap takes the next ring. The base
/// class's `index` is the id of the pole for these rings. This id must be the number of rings.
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

    Event<Ref<Object>> OnSuccessObject; // raised when the child drops a ring on the pole; the argument is the ring
    bool isWorldSpaceDrag = false;
    Needed<Object> Number;   // shown when all rings of the heap are on the pole
    size_t currentIndex = 0; // how many rings the child has taken

    DESCRIBE(DragObjectGame9, DraggableObjectParent, OnSuccessObject, isWorldSpaceDrag, Number, EndDrag)
};

/// Lets the child stack one ring, then two, and so on up to ten. Each number has its own heap and its own pole. The
/// heaps and poles for 1 to 5 are visible first, those for 6 to 10 later.
class Game9Template final : public Component {
public:
    int CurrentIndex() const { return currentIndex; } // the number that the child stacks now, minus 1
    void OnStackDone();

private:
    void OnStart() override { SetCurrentIndex(0); }
    void SetCurrentIndex(int index);
    void PulseInBar(float seconds) const;

    Needed<Text> number;
    std::vector<Needed<Object>> Rings; // the heap of each number; a heap and its pole have the same parent object
    std::vector<Needed<Object>> BarNumbers;
    int currentIndex = 0;

    DESCRIBE(Game9Template, Component, number, Rings, BarNumbers)
};

}
