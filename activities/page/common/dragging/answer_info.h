#pragma once
#include "engine/core.h"

namespace engine {
class Image;
}

/// Base of activities that have sounds of their own for right or wrong answers.
struct AnswerVoice {
    /// Called after a wrong answer; unless overridden, plays a random sound for wrong answers.
    virtual void PlayWrongSFX();
    virtual void PlayRightSFX() {} // called 1.5 seconds after a right answer, to praise the child
};

/// A target onto which the child drags things. It decides whether a thing is the right answer. A right thing comes to
/// rest on the target, or on one of the target's child objects if there are any.
class AnswerInfo final : public Component {
public:
    /// Returns true if the answer is right. Also plays the sound for a right or wrong answer.
    bool Answer(int selectedAnswer);
    void SetImage(Ref<Image> draggedImage);
    /// Returns the position in the world where a thing comes to rest. This is the position of the target's child object
    /// with the index `child`. If there is no such child object, it is the position of the target itself.
    Point3 LandingPlace(int child) const;

    float DraggingSmoothTime() const { return draggingSmoothTime; }
    float DistanceToLoseLock() const { return distanceToLoseLock; }
    float TimeToLockAgain() const { return timeToLockAgain; }

    int id = 0;

private:
    Routine PlayRightSFX();

    /// How many seconds a dragged thing lags behind the finger.
    float draggingSmoothTime = 0.1f;
    float distanceToLoseLock = 0, timeToLockAgain = 0; // not used; kept because the schools' data files may set them
    bool playAudio = false;

    DESCRIBE(AnswerInfo, Component, id, draggingSmoothTime, distanceToLoseLock, timeToLockAgain, playAudio, SetImage)
};
