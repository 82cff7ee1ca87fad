#include "games/pipes/menus/scroll_slider.h"
#include "engine/draw/shape.h"
#include "engine/ui/input.h"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace pipes {

COMPONENT(ScrollSlider);

void ScrollSlider::Init(int page)
{
    if (Count() == 0)
        return Log("No groups found");
    GoToGroup(page);
    _shift = -float(currentGroupIndex) * Spacing();
}

void ScrollSlider::GoToGroup(int page)
{
    currentGroupIndex = page = std::max(0, std::min(page, Count() - 1));
    for (int i = 0; i < Count(); ++i)
        groupsParent->Child(size_t(i)).SetShown(std::abs(i - page) <= 1);
    for (size_t i = 0; i < pointersParent->ChildCount(); ++i)
        pointersParent->Child(i).Get<Shape>()->SetColour(int(i) == page ? pointerEnabled : pointerDisabled);
    previousButton->SetUsable(page > 0);
    nextButton->SetUsable(page < Count() - 1);
    currentGroupText->SetText(fmt::format("{}/{}", page + 1, Count()));
    OnChangeGroup.Raise(page);
}

void ScrollSlider::Step(int pages)
{
    const int page = currentGroupIndex + pages;
    GoToGroup(loop && Count() > 0 ? (page + Count()) % Count() : page);
}

void ScrollSlider::HearDragEnd(const PointerEvent&)
{
    constexpr float Flick = 350;
    _isDragged = false;
    if (std::abs(_speed) > Flick)
        Step(_speed < 0 ? 1 : -1);
    else
        GoToGroup(int(std::lround(-_shift / Spacing())));
}

void ScrollSlider::OnFrame()
{
    if (const int pages = Input::WentDown(Key::Right) - Input::WentDown(Key::Left))
        Step(pages);
    if (!_isDragged)
        _shift = Lerp(_shift, -float(currentGroupIndex) * Spacing(), std::min(1.f, lerpSpeed * Time::Frame()));
    if (Time::Frame() > 0)
        _speed = Lerp(_speed, (_shift - _shiftBefore) / Time::Frame(), 0.5f);
    _shiftBefore = _shift;
    for (int i = 0; i < Count(); ++i) {
        Object& group = groupsParent->Child(size_t(i));
        group.SetSize(Owner().Size() * Point{groupWidthRatio, groupHeightRatio});
        group.SetAnchored({_shift + float(i) * Spacing(), 0});
    }
}

}
