#pragma once
#include "content/inputs/ocr_book.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

class RtlText;

namespace ocr_book {

/// The icon of a page's activity. Its parent covers the page; a unit there is a pixel of the page's picture.
class UI_Popup final : public Component, public HearsDrag {
public:
    void ShowPopup(const ActivityInfo& info); // after half a second; an info without a position hides the icon
    void HidePopup();

    // For the book tool, in which an author changes the icon:
    void SizeIcon(float step);
    void IconDirection(bool isLeft);
    void UpdateInfo(std::string_view label, std::string_view contentId);
    bool WantsDrag(Point) const override { return isEditable; }
    void HearDragBegin(const PointerEvent&) override {}
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent&) override { Changed.Raise(activityInfo); }

    bool isEditable = false;
    Event<std::string> Clicked; // with the content's id
    Event<const ActivityInfo&> Changed;

private:
    void OnClick() { Clicked.Raise(activityInfo.id); }
    void ShowInfo();

    Needed<Object> _icon;
    Needed<RtlText> txtL, txtR; // the label to the left and right of the icon; only one of the two is shown
    ActivityInfo activityInfo;

    DESCRIBE(UI_Popup, Component, _icon, txtL, txtR, isEditable, OnClick)
};

}
