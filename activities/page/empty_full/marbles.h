#pragma once
#include "activities/page/empty_full/tilting_drag.h"
#include "content/hints/hint.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"

namespace empty_full {

class Speaking;
class TweenEffect2D;

/// The level in which the child fills a jar with marbles. It begins when the child taps the jar, and ends when the jar
/// is full.
class HandleDraggedObjects final : public Component, public HintProvider {
public:
    void OnTweenObjTouched(); // called when the child taps the jar
    void ThresholdAchieved(); // called when a marble falls into the jar
    bool HasStarted() const { return _hasStarted; }
    HintSequence GetHints() override;

private:
    Routine DelayedDialogue();

    Needed<Object> _arrow;
    Needed<TweenEffect2D> _tweenObject; // the jar; pulses until the child taps it
    Needed<Speaking> _speaker;
    std::vector<std::string> _textsToDisplay; // one text for before the filling, one for afterwards
    int _numOfGoals = 1;                      // how many marbles fill the jar

    int _goalNum = 0;
    bool _hasStarted = false;

    DESCRIBE(HandleDraggedObjects, Component, _arrow, _tweenObject, _speaker, _textsToDisplay, _numOfGoals,
             OnTweenObjTouched)
};

/// A marble that the child drags. If the child lets go of it above the jar, it falls in; otherwise it returns to its
/// place.
class DragMarbles final : public TiltingDrag {
    bool MayBeDragged() const override;
    void EndDrag() override;

    /// The area above the jar: from _thresholdX._x on the left to _thresholdX._y on the right, and from _thresholdY
    /// upwards.
    Point _thresholdX;
    float _thresholdY = 0;

    DESCRIBE(DragMarbles, TiltingDrag, _thresholdX, _thresholdY)
};

/// Plays the sound of marbles when a marble first hits something.
class MarbleCollision final : public Component, public HearsCollision {
public:
    void HearCollision(const Contact&) override;

    DESCRIBE(MarbleCollision, Component)
};

}
