#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/motion/animator.h"

COMPONENT(DraggedObject);

void DraggedObject::EndDrag()
{
    if (HasLanded())
        return;
    if (!IsOnTarget() || !Target->Answer(index))
        return Refuse();
    Land();
    if (Page<ActivityPage>().CountRightAnswer())
        Start(GoToNextPage());
}

bool DraggedObject::IsOnTarget() const
{
    return isWorldSpaceDrag ? DroppedInScene(*rectTransform) : Intersects(*rectTransform, Target->Owner());
}

void DraggedObject::Land()
{
    OnCorrectAnswer(Target->LandingPlace(secondaryIndex));
    if (Animator* animator = Get<Animator>(); animator && hasAnimation)
        animator->SwitchOn(true);
}

Routine DraggedObject::GoToNextPage()
{
    co_await Seconds(2.8f);
    LoadNextPage();
}

void DraggedObject::LoadNextPage() { Page<PagedActivity>().LoadShapePage(); }
