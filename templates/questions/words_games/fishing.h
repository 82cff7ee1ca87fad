#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/words_games/words_game_behavior.h"

namespace engine {
class Sprite;
}

namespace words_games {

class BoatController;

class FishBehavior final : public WordCarrier {
public:
    void PlayCarrierEffect(Ref<Object> bubbles);
    void OnCorrectHit(Point3 hitterPosition) override; // moves the fish so that it hangs on the hook

private:
    Needed<Object> _hookPoint;

    DESCRIBE(FishBehavior, WordCarrier, _hookPoint)
};

/// The hook of the boat. It sinks until it meets a fish or has reached the depth `targetY`. Then it waits a moment, and
/// returns to the boat.
class HookController final : public Component, public HearsTrigger {
public:
    void Throw(BoatController& boat, float targetY); // does nothing if the hook isn't in the boat
    void HearTriggerEnter(const Contact& contact) override;

private:
    enum class Way { Home, Down, Up };
    void OnStart() override;
    Routine Fish(Ref<BoatController> boat, float targetY);
    void TakeFish();
    void SetDepth(float y);

    float _hookThrowSpeed = 15;
    float _pullBackDelay = 1;
    Needed<Sprite> _ropeTransform;
    Needed<Object> _hookCatchPoint;
    Clip _hookReelAudio;

    float _defaultYPosition = 0;
    Way _way = Way::Home;
    Ref<FishBehavior> _fishOnHook;

    DESCRIBE(HookController, Component, _hookThrowSpeed, _pullBackDelay, _ropeTransform, _hookCatchPoint,
             _hookReelAudio)
};

class BoatController final : public WordsGamePlayerController {
public:
    void TargetWordCarrier(float targetY) override { _hookController->Throw(*this, targetY); }
    Routine CollectWord(Ref<FishBehavior> fish); // brings the fish into the boat's tank, then counts its word

private:
    Needed<HookController> _hookController;
    Ref<Object> _fishCollectingPoint;

    DESCRIBE(BoatController, WordsGamePlayerController, _hookController, _fishCollectingPoint)
};

class FishingGameplay final : public WordsGameBehavior {
    void GameLoop() override;

    Ref<Object> _bubbleParticles; // hidden; fish get copies of it
    std::vector<Ref<Object>> _movingClouds;

    DESCRIBE(FishingGameplay, WordsGameBehavior, _bubbleParticles, _movingClouds)
};

}
