#pragma once
#include "engine/ui/pointer.h"
#include "games/make_ten/board/numbered_brick.h"

namespace make_ten {

/// A figure, which is a group of bricks that the child drags onto the board. Until then it is in a slot beside the
/// board: its parent object, which sets its place and size at rest.
class FigureController final : public Component, public HearsDown, public HearsUp, public HearsDrag {
public:
    void SetUp(Point brickSize); // the size of the board's bricks
    Point BrickSize() const;
    bool IsEmpty() const { return bricks.empty(); }
    bool IsHeld() const { return _isHeld && !IsEmpty(); }
    void Clear();                          // when its bricks have moved to the board
    Point3 FingerFor(Point3 middle) const; // where the finger must be to bring the figure's middle here, in the world

    std::vector<Ref<NumberedBrick>> bricks; // in the order made
    Event<> PointerUp;                      // the child lets go of the figure where it is now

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

    float verticalOffset = 60; // shows it above the finger, which would hide it
    float _restScale = 1;
    bool _isHeld = false;

    // Its place is at the finger or at rest, plus an offset while it slides from one to the other.
    Point targetPosition;
    Point currentOffset, _offsetBefore, _offsetAfter;
    float _scaleBefore = 1, _scaleAfter = 1;
    float _slid = 1; // how much of the slide is done, 0 to 1

    DESCRIBE(FigureController, Component, verticalOffset)
};

}
