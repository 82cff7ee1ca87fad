#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

enum class ViewDimension : int32_t { FourByThree, SixteenByNine, NineteenByNine };
DESCRIBE_ENUM(ViewDimension, FourByThree, SixteenByNine, NineteenByNine)

/// The bar with buttons above the page. It calls a function of the editor for each button that the author presses.
class MainMenuView final : public Component {
public:
    void OnAddButtonClick() { Tell(OnAddElement, selectedElement); }
    void OnElementAdd(int elementIndex);
    void OnRemoveButtonClick() { Tell(OnRemoveElement); }
    void OnMoveUpClick() { Tell(OnElementMoveUp); }
    void OnMoveDownClick() { Tell(OnElementMoveDown); }
    void OnBackButtonClick() { Tell(OnBackButton); }
    void OnDrawAreaDimensionChange(int chosen);

    Function<void(StaticElementType)> OnAddElement;
    Action OnRemoveElement, OnElementMoveUp, OnElementMoveDown, OnBackButton;
    Function<void(ViewDimension)> OnDimensionChange;

private:
    static void Tell(const auto& hook, auto... values)
    {
        if (hook)
            hook(values...);
    }

    StaticElementType selectedElement{}; // the kind that OnAddButtonClick adds
    ViewDimension selectedDimension{};

    DESCRIBE(MainMenuView, Component, OnAddButtonClick, OnElementAdd, OnRemoveButtonClick, OnMoveUpClick,
             OnMoveDownClick, OnBackButtonClick, OnDrawAreaDimensionChange)
};
