#include "templates/reading_books/scanned_book/ui_popup.h"
#include "core/arabic/rtl_text.h"
#include <algorithm>
#include <cmath>

namespace ocr_book {

COMPONENT(UI_Popup);

void UI_Popup::ShowPopup(const ActivityInfo& info)
{
    HidePopup();
    activityInfo = info;
    ShowInfo();
    if (std::hypot(info.pos.x, info.pos.y) > 0.01f)
        After(0.5f, [this] { _icon->Show(); });
}

void UI_Popup::HidePopup()
{
    StopAll();
    _icon->Hide();
}

void UI_Popup::ShowInfo()
{
    for (const Ref<RtlText>& label : {txtL, txtR}) {
        label->SetText(activityInfo.n);
        label->Owner().Parent()->SetShown((label == txtL) == activityInfo.isLeft && !activityInfo.n.empty());
    }
    Owner().SetScale(activityInfo.sz);
    Owner().SetAnchored(activityInfo.pos.ToVector2());
}

// ---- in the book tool ----

void UI_Popup::HearDrag(const PointerEvent& event)
{
    const Object& page = *Owner().Parent();
    const Point3 finger = page.ToLocal({event._position._x, event._position._y, 0});
    const Point limit = page.Size() * 0.5f - Point{85, 35} * activityInfo.sz;
    activityInfo.pos = {std::clamp(finger._x, -std::abs(limit._x), std::abs(limit._x)),
                        std::clamp(finger._y, -std::abs(limit._y), std::abs(limit._y))};
    ShowInfo();
}

void UI_Popup::SizeIcon(float step)
{
    activityInfo.sz = std::clamp(activityInfo.sz + step, 0.5f, 1.9f);
    ShowInfo();
    Changed.Raise(activityInfo);
}

void UI_Popup::IconDirection(bool isLeft)
{
    activityInfo.isLeft = isLeft;
    ShowInfo();
    Changed.Raise(activityInfo);
}

void UI_Popup::UpdateInfo(std::string_view label, std::string_view contentId)
{
    activityInfo.n = label;
    activityInfo.id = contentId;
    ShowInfo();
    Changed.Raise(activityInfo);
}

}
