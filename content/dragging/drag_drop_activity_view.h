#pragma once
#include "content/header/view.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

/// The objects in which an activity shows its options, the answers to choose from. This record is a part of the
/// activity's packed object (a prefab in JSON).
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

/// Like ActivityCommonView, with slots to drop the options on, and a button with which the child hands in the answer.
struct DragDropActivityView : ActivityCommonView {
    Needed<Object> _dropOptionPrefab;
    Needed<Object> _dropOptionsContainer;
    Ref<Object> _submitButtonContainer;
    Needed<Button> _submitButton;
    /// A grey button, shown instead of the submit button until there is an answer to hand in.
    Needed<Object> _disableButton;

    void Show() override;
    void Hide() override;
    void ToggleSubmitButton(bool status);
    /// Switches the containers' layouts on or off. Switch them on while you fill the containers. Switch them off once
    /// everything is in place, so that options can be dragged out.
    void EnableLayouts(bool value) const;

    DESCRIBE_RECORD(DragDropActivityView, _dropOptionPrefab, _dropOptionsContainer, _submitButtonContainer,
                    _submitButton, _disableButton)
};
