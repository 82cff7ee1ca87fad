#include "tools/ocr/editor/ui_manager.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"

namespace ocr {

COMPONENT(UI_Manager);

static void Activate(CanvasGroup& panel, bool isUsable)
{
    panel.SetUsable(isUsable);
    panel.SetOpacity(isUsable ? 1 : 0.5f);
}

void UI_Manager::ActiveBook(bool isOpen)
{
    for (const Ref<CanvasGroup>& panel : _needBook)
        Activate(*panel, isOpen);
    for (const Ref<CanvasGroup>& panel : {audio, audioOptions, popup, popupOptions})
        Activate(*panel, false); // until a page is shown
}

void UI_Manager::ActiveNarration(bool pageHasOne)
{
    Activate(*audio, !pageHasOne);
    Activate(*audioOptions, pageHasOne);
}

void UI_Manager::ActivePopup(bool pageHasOne)
{
    Activate(*popup, !pageHasOne);
    Activate(*popupOptions, pageHasOne);
}

void UI_Manager::ShowProgress(std::string_view caption, float part)
{
    _progress->Show();
    sliderLable->SetText(caption);
    sliderVal->SetSilently(part);
}

/// Turns its object, which shows that the tool is busy.
class RotateObj final : public Component {
    void OnFrame() override { Owner().SetRotation(Owner().Rotation() * Turn::ByAngles(dir * Time::Frame())); }

    Point3 dir; // degrees a second

    DESCRIBE(RotateObj, Component, dir)
};
COMPONENT(RotateObj);

}
