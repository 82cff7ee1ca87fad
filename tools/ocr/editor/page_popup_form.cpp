#include "core/extensions/strings.h"
#include "engine/scene/needed.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/page_sheet.h"
#include "tools/ocr/editor/ui_manager.h"

namespace ocr {

/// A form for the activity that the current page offers. What the author types is passed to the activity's icon on the
/// page. Keep() saves every change of the icon, because the author can also drag the icon itself.
class PagePopupForm final : public Component {
    void OnCreate() override
    {
        Editor().PageShown.Add(this, [this] { ShowPopup(); });
        for (PageSheet* sheet : Editor().Owner().GetAllBelow<PageSheet>(Hidden::Too))
            sheet->Popup().Changed.Add(this, [this](const ActivityInfo& activity) { Keep(activity); });
    }

    PageLoader& Editor() const { return PageLoader::Of(*this); }
    ocr_book::UI_Popup& Icon() const { return Editor().CurrentSheet().Popup(); }

    void ShowPopup()
    {
        const Page& page = Editor().CurrentPage();
        _label->SetSilently(page.activity.n);
        _contentId->SetSilently(page.activity.id);
        _isLeft->SetSilently(page.activity.isLeft);
        if (Editor().HasPages())
            Editor().Get<UI_Manager>()->ActivePopup(HasPopup(page));
    }

    void Keep(const ActivityInfo& activity)
    {
        Editor().CurrentPage().activity = activity;
        Editor().SaveData();
    }

    void Replace(const ActivityInfo& activity)
    {
        Keep(activity);
        Editor().CurrentSheet().ShowPopup(activity);
        ShowPopup();
    }

    void AddPopup() { Replace({.n = "", .id = "", .pos = {1, 1}}); }
    void DeletePopup() { Replace({}); }
    void UpdateInfo() { Icon().UpdateInfo(_label->Value(), Trimmed(_contentId->Value())); }
    void SizeIcon(float step) { Icon().SizeIcon(step); }
    void IconDirection(bool isLeft) { Icon().IconDirection(isLeft); }

    Needed<InputField> _label, _contentId;
    Needed<Toggle> _isLeft;

    DESCRIBE(PagePopupForm, Component, _label, _contentId, _isLeft, AddPopup, DeletePopup, UpdateInfo, SizeIcon,
             IconDirection)
};
COMPONENT(PagePopupForm);

}
