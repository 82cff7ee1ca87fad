#pragma once
#include "games/host/store/game_constants.h"
#include "games/strokes/stroke.h"

namespace draw_to_feed {

/// The values that decide how things fall, slide and bounce in this game.
class Adjustment final : public Singleton<Adjustment> {
public:
    strokes::Surface _character, _target, _greenObstacle, _yellowObstacle, _line;
    float _characterScale = 1, _characterMass = 1, _targetScale = 1;
    float _yellowObstacleMass = 1; // the mass of each square unit
    float _yellowAngularDrag = 0.05f;
    float _lineThickness = 0.1f;
    float _lineMass = 1; // each point of a drawn line adds this mass

    static constexpr int Order = -10; // created early, because the level's pieces read these values when they are made

    DESCRIBE(Adjustment, Singleton<Adjustment>, _character, _target, _greenObstacle, _yellowObstacle, _line,
             _characterScale, _characterMass, _targetScale, _yellowObstacleMass, _yellowAngularDrag, _lineThickness,
             _lineMass)
};

}
