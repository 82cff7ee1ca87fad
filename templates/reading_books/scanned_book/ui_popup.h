#pragma once
#include "content/inputs/ocr_book.h"
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

class RtlText;

namespace ocr_book {

/// The icon that opens a page's activity. The icon's position is stored in pixels of the page's picture. Therefore, the
/// parent object's size must be the picture's size in pixels.
class UI_Popup final : public Component, public HearsDrag {
public:
    /// Shows the icon after half a second. Hides it if `info` has no position.
    void ShowPopup(const ActivityInfo& info);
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
    Event<std::string> Clicked; // the text is the activity's id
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
