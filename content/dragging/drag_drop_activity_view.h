#pragma once
#include "content/header/view.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

/// Where an activity puts its options. A record of its packed object.
struct ActivityCommonView : IView {
    Needed<Object> _optionPrefab; // a template
    Needed<Object> _optionsContainer;
    Needed<Object> _imageContainer;
    Ref<Object> _dragZone;

    void Show() override;
    void Hide() override;
    Object& InstantiateOption() const;

    DESCRIBE_RECORD(ActivityCommonView, _optionPrefab, _optionsContainer, _imageContainer, _dragZone)
};

/// The same with slots to drop them on and a button to hand it in.
struct DragDropActivityView : ActivityCommonView {
    Needed<Object> _dropOptionPrefab;
    Needed<Object> _dropOptionsContainer;
    Ref<Object> _submitButtonContainer;
    Needed<Button> _submitButton;
    Needed<Object> _disableButton; // in place of the other while nothing can be handed in

    void Show() override;
    void Hide() override;
    void ToggleSubmitButton(bool status);
    /// On while the containers are filled, off once everything has its place: then things can be dragged out.
    void EnableLayouts(bool value) const;

    DESCRIBE_RECORD(DragDropActivityView, _dropOptionPrefab, _dropOptionsContainer, _submitButtonContainer,
                    _submitButton, _disableButton)
};
