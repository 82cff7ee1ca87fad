#pragma once
#include "activities/page/empty_full/tilting_drag.h"
#include "content/hints/hint.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace empty_full {

class Speaking;
class TweenEffect2D;

/// The level with an empty jar. A tap on the jar starts it; then the child drops marbles in until it is full.
class HandleDraggedObjects final : public Component, public HintProvider {
public:
    void OnTweenObjTouched();
    void ThresholdAchieved(); // a marble falls in
    bool HasStarted() const { return _hasStarted; }
    HintSequence GetHints() override;

private:
    Routine DelayedDialogue();

    Needed<Object> _arrow;
    Needed<TweenEffect2D> _tweenObject; // the jar
    Needed<Speaking> _speaker;
    std::vector<std::string> _textsToDisplay; // said before and after the filling
    int _numOfGoals = 1;

    int _goalNum = 0;
    bool _hasStarted = false;

    DESCRIBE(HandleDraggedObjects, Component, _arrow, _tweenObject, _speaker, _textsToDisplay, _numOfGoals,
             OnTweenObjTouched)
};

/// A marble to drag. Let go above the jar, it falls in; anywhere else it goes back.
class DragMarbles final : public TiltingDrag {
    bool MayBeDragged() const override;
    void EndDrag() override;

    Point _thresholdX; // the least and the greatest x at which a marble falls in
    float _thresholdY = 0;

    DESCRIBE(DragMarbles, TiltingDrag, _thresholdX, _thresholdY)
};

/// Plays a marble's sound when it first hits something.
class MarbleCollision final : public Component, public HearsCollision {
public:
    void HearCollision(const Contact&) override;

    DESCRIBE(MarbleCollision, Component)
};

}
