#include "games/make_ten/board/figure_controller.h"
#include "engine/ui/taps_in_vain.h"
#include <algorithm>

namespace make_ten {

COMPONENT(FigureController);

static constexpr float SlideSeconds = 0.1f;
static constexpr int LongestFigure = 3;
static constexpr float PartOfTheSlot = 0.85f; // so that the longest figure has a margin, too

void FigureController::SetUp(Point brickSize)
{
    Owner().SetSize(brickSize * LongestFigure);
    _restScale = PartOfTheSlot * Owner().Parent()->Size()._x / Owner().Size()._x;
    _scaleBefore = _scaleAfter = _restScale;
}

Point FigureController::BrickSize() const { return Owner().Size() / LongestFigure; }

void FigureController::Clear()
{
    bricks.clear();
    Owner().SetPosition({}); // the next figure may come at once
    Owner().SetScale(_restScale);
}

float FigureController::LowestBrick() const
{
    float lowest = 0;
    for (const Ref<NumberedBrick>& brick : bricks)
        lowest = std::min(lowest, (Owner().Rotation() * brick->Owner().Position())._y);
    return lowest;
}

/// Returns where the figure's middle must be to have its lowest brick at the finger. Despite the function's name, this
/// place is never below the finger.
Point FigureController::Below(const PointerEvent& event) const
{
    return event.PlaceOn(*Owner().Parent()) - Point{0, LowestBrick()};
}

Point3 FigureController::FingerFor(Point3 middle) const
{
    const Object& slot = *Owner().Parent();
    return slot.ToWorld(slot.ToLocal(middle) + Point3{0, LowestBrick() - verticalOffset, 0});
}

void FigureController::SlideTo(Point to, float scale)
{
    _offsetBefore = Owner().Position().Flat() - targetPosition;
    _offsetAfter = to;
    _scaleBefore = Owner().Scale()._x;
    _scaleAfter = scale;
    _slid = 0;
}

void FigureController::HearDown(const PointerEvent& event)
{
    if (IsEmpty())
        return;
    _isHeld = true;
    Owner().Parent()->MoveLast();
    targetPosition = Below(event);
    SlideTo({0, verticalOffset}, 1);
}

void FigureController::HearDrag(const PointerEvent& event)
{
    if (!IsEmpty())
        targetPosition = Below(event);
}

void FigureController::HearUp(const PointerEvent& event)
{
    if (!IsEmpty() && !event._cancelled)
        PointerUp.Raise();
    if (!IsEmpty()) // if empty, its bricks are on the board now
        TapsInVain::NoteInVain();
    _isHeld = false;
    targetPosition = {};
    SlideTo({}, _restScale);
}

void FigureController::OnFrame()
{
    _slid = std::min(1.0f, _slid + Time::Frame() / SlideSeconds);
    currentOffset = Lerp(_offsetBefore, _offsetAfter, _slid);
    Owner().SetPosition(targetPosition + currentOffset);
    Owner().SetScale(Lerp(_scaleBefore, _scaleAfter, _slid));
}

}
