#include "content/header/activity_hud_view.h"
#include "engine/ui/button.h"

COMPONENT(ActivityHudView);

void ActivityHudView::OnBackButtonClick() const
{
    if (OnBackButton)
        OnBackButton();
}

void ActivityHudView::OnInstructionButtonClick() const
{
    if (OnInstructionButton)
        OnInstructionButton();
}

void ActivityHudView::SetInteractivity(bool value)
{
    backButton->SetUsable(value);
    instructionButton->SetUsable(value);
}

void ActivityHudView::Show() { SetAllShown(true); }
void ActivityHudView::Hide() { SetAllShown(false); }

void ActivityHudView::SetAllShown(bool shown)
{
    SetBackgroundShown(shown);
    backButton->SetShown(shown);
    instructionButton->SetShown(shown);
}

void ActivityHudView::SetBackgroundShown(bool shown)
{
    if (bakcground)
        bakcground->SetShown(shown);
}
