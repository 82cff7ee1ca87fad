#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

namespace pipes {

/// Pages that lie side by side. The child turns them with a swipe, the arrow keys, two buttons or the "pointers", a row
/// of dots with one dot for each page.
class ScrollSlider final : public Component, public HearsDrag {
public:
    void Init(int page); // call it after the pages and their pointers have been made
    void GoToGroup(int page);
    void NextGroup() { Step(1); }
    void PreviousGroup() { Step(-1); }

    Needed<Object> groupsParent, pointersParent;
    int currentGroupIndex = 0;
    Event<int> OnChangeGroup;

private:
    void OnFrame() override;
    void HearDragBegin(const PointerEvent&) override { _isDragged = true; }
    void HearDrag(const PointerEvent& event) override { _shift += event._movement._x; }
    void HearDragEnd(const PointerEvent& event) override;
    void Step(int pages);
    int Count() const { return int(groupsParent->ChildCount()); }
    float Spacing() const { return Owner().Size()._x * (groupWidthRatio + groupSpacingRatio); }

    Needed<Button> nextButton, previousButton;
    Needed<Text> currentGroupText;
    Colour pointerEnabled, pointerDisabled;
    float lerpSpeed = 8, groupWidthRatio = 1, groupHeightRatio = 1, groupSpacingRatio = 0.3f;
    bool loop = true;

    float _shift = 0, _shiftBefore = 0, _speed = 0; // where the first page is, where it was a frame ago, and its speed
    bool _isDragged = false;

    DESCRIBE(ScrollSlider, Component, groupsParent, pointersParent, OnChangeGroup, nextButton, previousButton,
             currentGroupText, pointerEnabled, pointerDisabled, lerpSpeed, groupWidthRatio, groupHeightRatio,
             groupSpacingRatio, loop, NextGroup, PreviousGroup)
};

}
