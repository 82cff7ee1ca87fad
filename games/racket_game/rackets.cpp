#include "engine/draw/sprite.h"
#include "engine/physics/flat/colliders.h"
#include "engine/scene/needed.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include "games/host/base_game_behaviour.h"
#include <cmath>

namespace racket_game {

// By difficulty: easy, medium, hard.
constexpr float ChildsWidths[] = {8, 6, 4.5f};
constexpr float ComputersSpeeds[] = {300, 500, 800};

static float ByDifficulty(const float (&values)[3], float otherwise)
{
    const auto difficulty = size_t(BaseGameBehaviour::Running()->_difficultyLevel);
    return difficulty < std::size(values) ? values[difficulty] : otherwise;
}

static void Slide(Object& racket, float by)
{
    constexpr float Furthest = 10;
    racket.SetPosition(Point{racket.Position()._x, Clamp(racket.Position()._y + by, -Furthest, Furthest)});
}

/// The child's racket. The child moves it with a finger, anywhere on the screen, or with the arrow keys.
class RacketPlayer1 final : public Component {
    void OnStart() override
    {
        BoxCollider& box = *Get<BoxCollider>();
        box.SetSize({box.Size()._x, ByDifficulty(ChildsWidths, box.Size()._y)});
        picture->SetSize({picture->Size()._x, box.Size()._y});
    }

    void OnFrame() override
    {
        constexpr float PixelsHigh = 480; // the height of the screen for which speedModifier was chosen
        const PointerState& finger = Input::Pointer();
        if (finger._isDown && !finger._wentDown && finger._movement._y != 0 && Time::Scale > 0) {
            Slide(Owner(), finger._movement._y / Screen::Height() * PixelsHigh * speedModifier);
            hint->Hide();
        }
        Slide(Owner(), Input::Stick()._y * moveSpeed * Time::PhysicsStep * Time::Frame());
    }

    float moveSpeed = 1000; // for the arrow keys; the speed in units a second is moveSpeed * Time::PhysicsStep
    float speedModifier = 0.08f;
    Needed<Sprite> picture;
    Needed<Object> hint;

    DESCRIBE(RacketPlayer1, Component, moveSpeed, speedModifier, picture, hint)
};

/// The computer's racket follows the ball. At the height of the ball, the racket moves on instead of stopping. So it
/// rarely hits the ball with its middle, which would send the ball straight back.
class Player2Ai final : public Component {
    void OnStart() override { moveSpeed = ByDifficulty(ComputersSpeeds, moveSpeed); }

    void OnPhysicsStep() override
    {
        const float apart = ball->Position()._y - Owner().Position()._y;
        if (std::abs(apart) > 1)
            _way = std::copysign(1.f, apart);
        Slide(Owner(), _way * moveSpeed * Time::PhysicsStep * Time::Frame());
    }

    float moveSpeed = 300;
    Needed<Object> ball;
    float _way = 1;

    DESCRIBE(Player2Ai, Component, moveSpeed, ball)
};

COMPONENT(RacketPlayer1);
COMPONENT(Player2Ai);

}
