#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"

namespace tracing {

/// A page of the album (ShapesTable). The album shows all numerals.
class Group_EnglishNumbers final : public Component {
public:
    static Object& CreateGroup(const Object& look, Object& parent, int index, int columns);

    int Index = 0;

    DESCRIBE(Group_EnglishNumbers, Component)
};

/// The dot that stands for a page of the album.
class Pointer final : public Component {
public:
    static Object& CreatePointer(int index, const Object& group, const Object& look, Object& parent);

    Ref<Group_EnglishNumbers> group;

    DESCRIBE(Pointer, Component)
};

/// Makes a scroll view stop exactly at a page, and updates the dots and buttons. Put this component on the object of
/// the scroll view.
class ScrollSlider final : public Component {
public:
    void Begin(int index); // finds the pages and dots, and shows this page
    void GoTo(int index);
    void NextGroup();
    void PreviousGroup();
    void OnDragBegin() { isLerping = false; }
    void OnDragEnd();

    int currentGroupIndex = 0;

private:
    void OnFrame() override;
    void SnapToGroup();
    float DistanceTo(int index) const; // how far that page has to move to the right to get to the middle
    int Count() const { return int(groups.size()); }

    Needed<Object> scrollContent;
    Needed<Button> nextButton, previousButton;
    Needed<Text> currentGroupText;
    Picture pointerEnabled, pointerDisabled;
    float lerpSpeed = 8;
    bool loop = true;
    Event<int> _changeGroupCallBack;

    std::vector<Ref<Object>> groups, pointers;
    bool isLerping = false;
    float tempLerpSpeed = 0;

    DESCRIBE(ScrollSlider, Component, scrollContent, nextButton, previousButton, currentGroupText, pointerEnabled,
             pointerDisabled, lerpSpeed, loop, _changeGroupCallBack, NextGroup, PreviousGroup, OnDragBegin, OnDragEnd)
};

}
