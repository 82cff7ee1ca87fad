#pragma once
#include "engine/scene/needed.h"
#include "templates/questions/words_games/shooting.h"

namespace words_games {

/// A planet that carries a word. It moves across the screen in a curve: down until the middle of the screen, then up
/// again.
class PlanetBehavior final : public WordCarrier {
public:
    void OnCorrectHit(Point3) override { Destroy(); }
    void OnWrongHit() override;

private:
    void OnMovementUpdate(WordCarrierState state) override;

    float _curveSteepness = 0.2f;

    DESCRIBE(PlanetBehavior, WordCarrier, _curveSteepness)
};

class BulletController final : public Shot {
    void OnFrame() override;

    float _range = 80;

    DESCRIBE(BulletController, Shot, _range)
};

class SpaceshipController final : public Shooter {
    DESCRIBE(SpaceshipController, Shooter)
};

class SpaceGameBehavior final : public WordsGameBehavior {
public:
    void Init(GameActivity& activity, const WordsGameInput& input, GameControlsUI& panel) override;
    void OnWordHit(WordCarrier& carrier) override;

private:
    void GameLoop() override;
    Routine BlowUp(Point3 place);

    Ref<Object> _commets;
    std::vector<Ref<Object>> _movingRocks;
    Ref<Object> _explosionEffect; // hidden; each explosion is a copy of it
    Clip _explosionAudio;
    Needed<Object> _planetsContainer, _trajectoriesContainer;
    std::vector<Ref<Object>> _planetsTrajectories; // one for each row
    double _lastCommetsShootTime = 0;

    DESCRIBE(SpaceGameBehavior, WordsGameBehavior, _commets, _movingRocks, _explosionEffect, _explosionAudio,
             _planetsContainer, _trajectoriesContainer, _planetsTrajectories)
};

}
