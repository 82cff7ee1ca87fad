#pragma once
#include "engine/core.h"

namespace engine {
class Image;
}

/// An activity whose targets don't answer with the usual sounds alone.
struct AnswerVoice {
    virtual void PlayWrongSFX();   // in place of any wrong-answer sound
    virtual void PlayRightSFX() {} // praise, a while after each right answer
};

/// Where things are dropped: it tells right from wrong. Its children, if it has any, are the places they land on.
class AnswerInfo final : public Component {
public:
    bool Answer(int selectedAnswer); // with the sounds
    void SetImage(Ref<Image> draggedImage);
    Point3 LandingPlace(int child) const; // in the world

    float DraggingSmoothTime() const { return draggingSmoothTime; }
    float DistanceToLoseLock() const { return distanceToLoseLock; }
    float TimeToLockAgain() const { return timeToLockAgain; }

    int id = 0;

private:
    Routine PlayRightSFX();

    float draggingSmoothTime = 0.1f; // how far what is meant for it lags behind the finger
    float distanceToLoseLock = 0, timeToLockAgain = 0;
    bool playAudio = false;

    DESCRIBE(AnswerInfo, Component, id, draggingSmoothTime, distanceToLoseLock, timeToLockAgain, playAudio, SetImage)
};
