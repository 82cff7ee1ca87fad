#pragma once
#include "engine/draw/sprite.h"
#include "engine/physics/contact.h"

namespace hill_driving {

enum class ScoreType { Coin, Fuel };
DESCRIBE_ENUM(ScoreType, Coin, Fuel)

/// A coin or a can of fuel. When the car touches it, the child gets it, and it flies up and fades.
class ScoreItem final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    void OnStart() override { sprite = Get<Sprite>(); }
    void OnFrame() override;

    int Score = 100;
    ScoreType type = ScoreType::Coin;
    // A collected item flies up in this direction. The length of this vector times `speed` is how fast it flies, in
    // units a second.
    Point3 Up__Vector3{0, 7, 0};
    float speed = 2.3f;
    float FadeSpeed = 2.3f;
    Ref<Sprite> sprite;
    bool Fade = false;

    DESCRIBE(ScoreItem, Component, Score, type, Up__Vector3, speed, FadeSpeed)
};

}
