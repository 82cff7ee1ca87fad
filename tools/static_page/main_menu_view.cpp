#include "tools/static_page/main_menu_view.h"

COMPONENT(MainMenuView);

void MainMenuView::OnElementAdd(int elementIndex)
{
    selectedElement = StaticElementType(elementIndex);
    OnAddButtonClick();
}

void MainMenuView::OnDrawAreaDimensionChange(int chosen)
{
    selectedDimension = ViewDimension(chosen);
    Tell(OnDimensionChange, selectedDimension);
}
