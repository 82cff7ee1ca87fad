#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "content/hints/hint.h"

class RtlText;

namespace flood_fill {

class ColoringController;

/// Shows the drawings one after another; behind the last one comes the win screen.
class ColoringUI final : public PageActivity, public HintProvider {
public:
    HintSequence GetHints() override { return HintSequence().Add(Hint::FromComponent(*HintPos)); }
    void LoadPicture() { ShowPicture(_shown + 1); }
    void ReloadPicture() { ShowPicture(_shown); }
    void LoadPrePicture() { ShowPicture(_shown - 1); }
    void PrintWorksheet();

private:
    void OnStart() override;
    void ShowPicture(int index);

    // One of each for every drawing.
    std::vector<Picture> Pictures;
    std::vector<std::string> Titles, WorkSheetUrl;

    Ref<ColoringController> currentPicture;
    Ref<RtlText> CurrentTitle;
    Ref<Object> HintPos;
    int _shown = -1;

    DESCRIBE(ColoringUI, PageActivity, Pictures, Titles, WorkSheetUrl, currentPicture, CurrentTitle, HintPos,
             LoadPicture, ReloadPicture, LoadPrePicture, PrintWorksheet)
};

}
