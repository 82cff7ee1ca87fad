#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "content/hints/hint.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include <algorithm>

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
    if (!IsLetGo())
        return ReturnToPos();
    CatchUp();
    if (!OfferToTarget(IsOnTarget())) {
        Refuse();
        return Page<ActivityPage>().HelpAfterFailures(While(this, [this] { ShowWhatFits(); }));
    }
    Land();
    if (Page<ActivityPage>().CountRightAnswer())
        Start(GoToNextPage());
}

/// Shows the hand dragging what the child has just tried or, if that fits nowhere, something that does fit.
void DraggedObject::ShowWhatFits() const
{
    std::vector<DraggedObject*> items = Page<ActivityPage>().Owner().GetAllBelow<DraggedObject>();
    const auto fitting = std::ranges::find_if(items, &DraggedObject::Fits);
    const DraggedObject* shown = Fits() ? this : fitting != items.end() ? *fitting : nullptr;
    if (shown)
        Hint::FromComponents({&shown->Owner(), &shown->Target->Owner()}).Play();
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
    Tween::StopAll(Owner()); // the animation that answers the touch may still be scaling it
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
