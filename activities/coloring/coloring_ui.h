#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"

class RtlText;
namespace engine {
class Button;
}

namespace flood_fill {

class ColoringController;

/// A colouring activity that shows its drawings one after another. After the last drawing comes the win screen.
class ColoringUI final : public PageActivity {
public:
    HintSequence GetHints() override;
    void LoadPicture() { ShowPicture(_shown + 1); }
    void ReloadPicture() { ShowPicture(_shown); }
    void LoadPrePicture() { ShowPicture(_shown - 1); }
    void PrintWorksheet();

private:
    void OnStart() override;
    void ShowPicture(int index);

    // Each list has one entry for every drawing.
    std::vector<Picture> Pictures;
    std::vector<std::string> Titles, WorkSheetUrl;

    Needed<ColoringController> currentPicture;
    Ref<RtlText> CurrentTitle;
    Ref<Object> HintPos;
    Ref<Button> _previous, _next;
    int _shown = -1;

    DESCRIBE(ColoringUI, PageActivity, Pictures, Titles, WorkSheetUrl, currentPicture, CurrentTitle, HintPos, _previous,
             _next, LoadPicture, ReloadPicture, LoadPrePicture, PrintWorksheet)
};
}
