#pragma once
#include "engine/core.h"

namespace engine {
class Image;
}

/// An activity that replaces or adds to the usual sounds for answers.
struct AnswerVoice {
    virtual void PlayWrongSFX();   // instead of a random wrong-answer sound
    virtual void PlayRightSFX() {} // praise, a while after each right answer
};

/// A target that things are dropped on. It judges the answer. Things land on its children, if it has any.
class AnswerInfo final : public Component {
public:
    bool Answer(int selectedAnswer); // true if right; plays the answer's sound
    void SetImage(Ref<Image> draggedImage);
    Point3 LandingPlace(int child) const; // in the world

    float DraggingSmoothTime() const { return draggingSmoothTime; }
    float DistanceToLoseLock() const { return distanceToLoseLock; }
    float TimeToLockAgain() const { return timeToLockAgain; }

    int id = 0;

private:
    Routine PlayRightSFX();

    float draggingSmoothTime = 0.1f;                   // seconds by which a thing dragged to it lags behind the finger
    float distanceToLoseLock = 0, timeToLockAgain = 0; // not used yet, but part of the schools' data
    bool playAudio = false;

    DESCRIBE(AnswerInfo, Component, id, draggingSmoothTime, distanceToLoseLock, timeToLockAgain, playAudio, SetImage)
};
