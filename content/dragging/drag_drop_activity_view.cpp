#include "content/dragging/drag_drop_activity_view.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/groups.h"

void ActivityCommonView::Show() { _optionsContainer->Show(); }
void ActivityCommonView::Hide() { _optionsContainer->Hide(); }
Object& ActivityCommonView::InstantiateOption() const { return Copy(*_optionPrefab, _optionsContainer.Get()); }

void DragDropActivityView::Show()
{
    ActivityCommonView::Show();
    _dropOptionsContainer->Show();
}

void DragDropActivityView::Hide()
{
    ActivityCommonView::Hide();
    _dropOptionsContainer->Hide();
}

void DragDropActivityView::ToggleSubmitButton(bool status)
{
    Object& button = _submitButton->Owner();
    if (status && !button.IsOn())
        Tween::Punch(button, 0.3f, 2, 4);
    button.SetShown(status);
    _disableButton->SetShown(!status);
}

void DragDropActivityView::EnableLayouts(bool value) const
{
    for (const Ref<Object>& container : {_dropOptionsContainer, _optionsContainer})
        if (auto layout = container->Get<LayoutGroup>())
            layout->SwitchOn(value);
}
