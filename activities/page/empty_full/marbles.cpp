#include "activities/page/empty_full/marbles.h"
#include "activities/page/common/shell/page_sounds.h"
#include "activities/page/empty_full/empty_game_manager.h"
#include "activities/page/empty_full/tween_effect_2d.h"
#include "engine/draw/graphic.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/scene/tried.h"

namespace empty_full {

COMPONENT(HandleDraggedObjects);
COMPONENT(DragMarbles);
COMPONENT(MarbleCollision);

HintSequence HandleDraggedObjects::GetHints()
{
    if (!_hasStarted)
        return HintSequence().Add(Hint::FromComponent(_tweenObject->Owner()));
    for (const DragMarbles* marble : Owner().GetAllBelow<DragMarbles>())
        if (marble->Get<Graphic>()->_takesTouches)
            return HintSequence().Add(Hint::FromComponents({&marble->Owner(), &*_arrow}));
    return {};
}

void HandleDraggedObjects::OnTweenObjTouched()
{
    if (_hasStarted)
        return;
    _hasStarted = true;
    _tweenObject->Stop(true);
    _tweenObject->Owner().SetScale(1);
    if (const auto jar = _tweenObject->Get<Graphic>())
        jar->_takesTouches = false; // the child's hand may rest on it while bringing marbles
    _arrow->Show();
    Start(_speaker->Say(_textsToDisplay.at(0), "Empty"));
}

void HandleDraggedObjects::ThresholdAchieved()
{
    if (++_goalNum != _numOfGoals)
        return;
    Owner().GetAbove<EmptyGameManager>()->Solved(); // this is the last level
    Start(DelayedDialogue());
}

Routine HandleDraggedObjects::DelayedDialogue()
{
    co_await Seconds(1.5f);
    _arrow->Hide();
    co_await Tried(_speaker->Say(_textsToDisplay.at(1), "Full"));
    Owner().GetAbove<EmptyGameManager>()->LevelCompleted();
}

// ---- a marble ----

bool DragMarbles::MayBeDragged() const { return Owner().GetAbove<HandleDraggedObjects>()->HasStarted(); }

void DragMarbles::EndDrag()
{
    const Point place = Owner().Anchored();
    if (place._x < _thresholdX._x || place._x > _thresholdX._y || place._y < _thresholdY)
        return GlideHome();
    Get<Graphic>()->_takesTouches = false;
    Get<Collider>()->SwitchOn(true);
    Get<Body>()->SwitchOn(true);
    Owner().GetAbove<HandleDraggedObjects>()->ThresholdAchieved();
}

void MarbleCollision::HearCollision(const Contact&)
{
    PageSounds::Effect(Owner().GetAbove<EmptyGameManager>()->_marble);
    Remove();
}

}
