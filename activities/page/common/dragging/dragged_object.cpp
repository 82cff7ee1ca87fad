#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"

COMPONENT(DraggedObject);

void DraggedObject::OnStart()
{
    DraggableObjectParent::OnStart();
    _homeScale = Owner().Scale();
}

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

void DraggedObject::WiggleAndReturn()
{
    isLocked = true;
    Get<Graphic>()->_takesTouches = false;
    Tween::StopAll(Owner()); // the jolt of the touch may still be at its scale
    Owner().SetScale(_homeScale);
    Tween::ScaleX(Owner(), -_homeScale._x, 0.05f).ThereAndBack(3).Then([this] {
        Get<Graphic>()->_takesTouches = true;
        ReturnToPos();
    });
}

Routine DraggedObject::GoToNextPage()
{
    co_await Seconds(2.8f);
    LoadNextPage();
}

void DraggedObject::LoadNextPage() { Page<PagedActivity>().LoadShapePage(); }
