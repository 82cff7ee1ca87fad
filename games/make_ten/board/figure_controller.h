#pragma once
#include "engine/ui/pointer.h"
#include "games/make_ten/board/numbered_brick.h"

namespace make_ten {

/// A slot with a figure that the child drags onto the board. It lies in the middle of an object that gives it its
/// place and size at rest.
class FigureController final : public Component, public HearsDown, public HearsUp, public HearsDrag {
public:
    void SetUp(Point brickSize); // of the board
    Point BrickSize() const;
    bool IsEmpty() const { return bricks.empty(); }
    bool IsHeld() const { return _isHeld && !IsEmpty(); }
    void Clear();                          // its bricks are gone
    Point3 FingerFor(Point3 middle) const; // that carries it there, in the world

    std::vector<Ref<NumberedBrick>> bricks; // in the order made
    Event<> PointerUp;                      // let go, where it is now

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

    float verticalOffset = 60; // above the finger, to be seen
    float _restScale = 1;
    bool _isHeld = false;

    // Where it is: at the finger or at rest, with an offset on its way to another.
    Point targetPosition;
    Point currentOffset, _offsetBefore, _offsetAfter;
    float _scaleBefore = 1, _scaleAfter = 1;
    float _slid = 1; // part of the way

    DESCRIBE(FigureController, Component, verticalOffset)
};

}
