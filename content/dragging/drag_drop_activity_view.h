#pragma once
#include "content/header/view.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

/// The objects in which an activity shows its options. The activity's packed object (a prefab in JSON) contains
/// this record.
struct ActivityCommonView : IView {
    Needed<Object> _optionPrefab; // copied for each option
    Needed<Object> _optionsContainer;
    Needed<Object> _imageContainer;
    Ref<Object> _dragZone;

    void Show() override;
    void Hide() override;
    Object& InstantiateOption() const;

    DESCRIBE_RECORD(ActivityCommonView, _optionPrefab, _optionsContainer, _imageContainer, _dragZone)
};

/// Also has slots to drop the options on, and a button to hand in the answer.
struct DragDropActivityView : ActivityCommonView {
    Needed<Object> _dropOptionPrefab;
    Needed<Object> _dropOptionsContainer;
    Ref<Object> _submitButtonContainer;
    Needed<Button> _submitButton;
    Needed<Object> _disableButton; // shown instead of the submit button while nothing can be handed in

    void Show() override;
    void Hide() override;
    void ToggleSubmitButton(bool status);
    /// Enable the containers' layouts while filling the containers. Disable the layouts once everything is in place, so
    /// that options can be dragged out.
    void EnableLayouts(bool value) const;

    DESCRIBE_RECORD(DragDropActivityView, _dropOptionPrefab, _dropOptionsContainer, _submitButtonContainer,
                    _submitButton, _disableButton)
};
