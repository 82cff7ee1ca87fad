#pragma once
#include "engine/draw/sprite.h"
#include "engine/physics/contact.h"

namespace hill_driving {

enum class ScoreType { Coin, Fuel };
DESCRIBE_ENUM(ScoreType, Coin, Fuel)

/// A coin or a can of fuel. The car takes it by driving through, and it flies up and fades.
class ScoreItem final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    void OnStart() override { sprite = Get<Sprite>(); }
    void OnFrame() override;

    int Score = 100;
    ScoreType type = ScoreType::Coin;
    Point3 Up__Vector3{0, 7, 0}; // how a taken item flies up: units a second, times `speed`
    float speed = 2.3f;
    float FadeSpeed = 2.3f;
    Ref<Sprite> sprite;
    bool Fade = false;

    DESCRIBE(ScoreItem, Component, Score, type, Up__Vector3, speed, FadeSpeed)
};

}
