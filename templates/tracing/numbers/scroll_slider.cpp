#include "templates/tracing/numbers/scroll_slider.h"
#include "engine/ui/input.h"
#include "engine/ui/layouts.h"
#include "templates/tracing/numbers/common_util.h"
#include <algorithm>
#include <cmath>

namespace tracing {

COMPONENT(Group_EnglishNumbers);
COMPONENT(Pointer);
COMPONENT(ScrollSlider);

Object& Group_EnglishNumbers::CreateGroup(const Object& look, Object& parent, int index, int columns)
{
    Object& group = Copy(look, &parent);
    group._name = Name("Group-" + CommonUtil::IntToString(index + 1));
    group.Get<Group_EnglishNumbers>()->Index = index;
    group.Get<Grid>()->_columns = columns;
    return group;
}

Object& Pointer::CreatePointer(int index, const Object& group, const Object& look, Object& parent)
{
    Object& dot = Copy(look, &parent);
    dot._name = Name("Pointer-" + CommonUtil::IntToString(index + 1));
    dot.Get<Pointer>()->group = group.Get<Group_EnglishNumbers>();
    return dot;
}

void ScrollSlider::Begin(int index)
{
    const std::vector<Object*> pages = CommonUtil::FindSortedByTag("Group"),
                               dots = CommonUtil::FindSortedByTag("Pointer");
    groups.assign(pages.begin(), pages.end());
    pointers.assign(dots.begin(), dots.end());
    GoTo(index);
    tempLerpSpeed = 256;
}

void ScrollSlider::GoTo(int index)
{
    index = currentGroupIndex = std::max(0, std::min(index, Count() - 1));
    for (int page = 0; page < Count(); ++page)
        CommonUtil::ShowChildren(*groups[size_t(page)], std::abs(page - index) <= 1);
    for (size_t page = 0; page < pointers.size(); ++page) {
        Image& dot = *pointers[page]->Get<Image>();
        dot.SetPicture(int(page) == index ? pointerEnabled : pointerDisabled);
        dot.SetOpacity(int(page) == index ? 1 : 0.3f);
    }
    nextButton->SetUsable(index + 1 < Count());
    previousButton->SetUsable(index > 0);
    currentGroupText->SetText(std::to_string(index + 1) + "/" + std::to_string(Count()));
    Get<ScrollView>()->Stop();
    tempLerpSpeed = lerpSpeed;
    isLerping = Count() > 0;
    _changeGroupCallBack.Raise(index);
}

void ScrollSlider::NextGroup() { GoTo(loop && currentGroupIndex + 1 == Count() ? 0 : currentGroupIndex + 1); }
void ScrollSlider::PreviousGroup() { GoTo(loop && currentGroupIndex == 0 ? Count() - 1 : currentGroupIndex - 1); }

float ScrollSlider::DistanceTo(int index) const { return -Owner().ToLocal(groups[size_t(index)]->WorldPosition())._x; }

void ScrollSlider::OnDragEnd()
{
    constexpr float Fling = 350;
    if (const float speed = Get<ScrollView>()->Speed()._x; std::abs(speed) > Fling)
        return speed > 0 ? NextGroup() : PreviousGroup(); // the next page lies on the left
    int nearest = 0;
    for (int page = 1; page < Count(); ++page)
        if (std::abs(DistanceTo(page)) < std::abs(DistanceTo(nearest)))
            nearest = page;
    GoTo(nearest);
}

void ScrollSlider::OnFrame()
{
    if (isLerping)
        SnapToGroup();
    if (Input::WentDown(Key::Left))
        NextGroup();
    else if (Input::WentDown(Key::Right))
        PreviousGroup();
}

void ScrollSlider::SnapToGroup()
{
    Layouts::RunAll(); // new pages have no place yet
    const float way = DistanceTo(currentGroupIndex);
    isLerping = std::abs(way) > 5;
    const float part = isLerping ? std::min(tempLerpSpeed * Time::Frame(), 1.f) : 1;
    scrollContent->SetAnchored(scrollContent->Anchored() + Point{way * part, 0});
    Get<ScrollView>()->Stop();
}

}
