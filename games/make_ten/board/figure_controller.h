#pragma once
#include "engine/ui/pointer.h"
#include "games/make_ten/board/numbered_brick.h"

namespace make_ten {

/// A figure, which is a group of bricks that the child drags onto the board. Until then, it lies in a slot beside the
/// board. The slot is its parent object, and sets its place and size.
class FigureController final : public Component, public HearsDown, public HearsUp, public HearsDrag {
public:
    void SetUp(Point brickSize); // brickSize: the size of a brick on the board
    Point BrickSize() const;
    bool IsEmpty() const { return bricks.empty(); }
    bool IsHeld() const { return _isHeld && !IsEmpty(); }
    void Clear(); // call it when the bricks have moved to the board
    /// A figure that is dragged floats above the finger. This function returns where the finger must be to bring the
    /// figure's middle to `middle`. Both are places in the world.
    Point3 FingerFor(Point3 middle) const;

    std::vector<Ref<NumberedBrick>> bricks; // in the order in which they were made
    // Raised when the child lets go of the figure. At this moment, the figure is still where the child dropped it.
    Event<> PointerUp;

    void HearDown(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent& event) override { HearDrag(event); }
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override {}

private:
    void OnFrame() override;
    void SlideTo(Point offset, float scale);
    float LowestBrick() const;
    Point Below(const PointerEvent& event) const;

    float verticalOffset = 60; // how far above the finger the figure is, so that the finger doesn't hide it
    float _restScale = 1;
    bool _isHeld = false;

    // When the child picks the figure up or lets go of it, the figure slides to its new place. During the slide,
    // currentOffset changes from _offsetBefore to _offsetAfter.
    Point targetPosition;                             // at the finger, or in the slot
    Point currentOffset, _offsetBefore, _offsetAfter; // the figure is at targetPosition + currentOffset
    float _scaleBefore = 1, _scaleAfter = 1;
    float _slid = 1; // how much of the slide is done, 0 to 1

    DESCRIBE(FigureController, Component, verticalOffset)
};

}
