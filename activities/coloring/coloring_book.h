#pragma once
#include "activities/coloring/paint_ui.h"
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"

namespace coloring_book {

/// A colouring activity with crayons, one drawing, and a picker from which the child chooses another drawing. What the
/// child paints isn't saved.
class ColoringController final : public PageActivity {
public:
    void InitWithRandomColoringPage();
    void OpenPagesBrowser();
    void ClosePagesBrowser() { ColoringPagesPicker->Hide(); }

private:
    void OnStart() override;
    void InitColorPicker();
    void InitWithColoringPage(Picture page);
    void SetColor(Object& crayon, Colour colour);
    Routine AddColoringPages();
    void AddNextPage();

    std::vector<Picture> ColoringPages;
    std::vector<Colour> ColorPalette;
    Needed<flood_fill::PaintUI> _surface;
    Needed<Object> CrayonsContainerContent, ColorButtonPrefab;
    Needed<Object> ColoringPagesPicker; // covers the whole activity while it is open
    Needed<Object> ColoringPagesPickerContainerContent, ColoringPageButonPrefab;

    Ref<Object> _chosenCrayon;
    size_t currentPageId = 0; // index of the next page that gets a thumbnail in the picker

    DESCRIBE(ColoringController, PageActivity, ColoringPages, ColorPalette, _surface, CrayonsContainerContent,
             ColorButtonPrefab, ColoringPagesPicker, ColoringPagesPickerContainerContent, ColoringPageButonPrefab,
             InitWithRandomColoringPage, OpenPagesBrowser, ClosePagesBrowser)
};

}
