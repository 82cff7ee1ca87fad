#include "activities/coloring/coloring_ui.h"
#include "activities/coloring/coloring_controller.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_manager.h"
#include "content/hints/way_on.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/button.h"

namespace flood_fill {

COMPONENT(ColoringUI);

void ColoringUI::OnStart()
{
    if (_next)
        currentPicture->_changed.Add(this, [this] { WayOn::SetOpen(_next->Owner(), !currentPicture->BlankPlace()); });
    LoadPicture();
    PlayHintSoon();
}

/// Points at a part that has no colour yet.
HintSequence ColoringUI::GetHints()
{
    const HintManager* hints = HintManager::instance();
    const std::optional<Point3> blank = currentPicture->BlankPlace();
    if (!blank || !hints || !hints->Hand())
        return HintSequence().Add(Hint::FromComponent(*HintPos));
    return HintSequence().Add(Hint::FromPoint(hints->Hand()->Owner().Parent()->ToLocal(*blank)));
}

void ColoringUI::ShowPicture(int index)
{
    if (HasWon() || index < 0)
        return;
    if (size_t(index) >= Pictures.size())
        return ShowWinScreen();
    _shown = index;
    if (_previous)
        _previous->SetUsable(index > 0);
    currentPicture->SetTexture(Pictures.at(size_t(index)));
    if (CurrentTitle)
        CurrentTitle->SetText(Titles.at(size_t(index)));
}

void ColoringUI::PrintWorksheet()
{
    if (!HasWon() && size_t(_shown) < WorkSheetUrl.size())
        PrintFromBucket(WorkSheetUrl.at(size_t(_shown)));
}

}
