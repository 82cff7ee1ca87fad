#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include <algorithm>
#include <cmath>

namespace OneTapSoccer {

/// Grows, rises and disappears.
class ScaleAnimator final : public Component {
    void OnStart() override
    {
        constexpr float Life = 1.5f, Rise = 2; // seconds; units a second
        Tween::ScaleTo(Owner(), targetScale, 1).Ease(Ease::SmoothStep);
        Tween::MoveY(Owner(), Owner().Position()._y + Rise * Life, Life).Ease(Ease::Linear);
        Owner().DestroyAfter(Life);
    }

    Point3 targetScale{5, 2.5f, 1};

    DESCRIBE(ScaleAnimator, Component, targetScale)
};

/// Lets the picture in its sprite drift sideways.
class TextureScroller final : public Component {
    void OnFrame() override
    {
        offset = std::fmod(offset + damper * coef * Time::Frame(), 1.f);
        Get<Sprite>()->SetOffset({offset, 0});
    }

    float offset = 0, damper = 0.1f, coef = 2;

    DESCRIBE(TextureScroller, Component, damper, coef)
};

/// Plays a sheet of tileX by tileY pictures once, row by row, and is then destroyed. The sprite's "repeat" must be
/// 1 / tileX by 1 / tileY, so that it shows one picture at a time.
class AnimatedAtlas final : public Component {
    void OnFrame() override
    {
        _age += Time::Frame();
        const int index = int(_age * framesPerSecond);
        if (index >= tileX * tileY - 1)
            return Destroy();
        Get<Sprite>()->SetOffset({float(index % std::max(tileX, 1)) / float(tileX),
                                  1 - float(index / std::max(tileX, 1) + 1) / float(tileY)});
    }

    int tileX = 1, tileY = 1;
    float framesPerSecond = 16;
    float _age = 0;

    DESCRIBE(AnimatedAtlas, Component, tileX, tileY, framesPerSecond)
};

COMPONENT(ScaleAnimator);
COMPONENT(TextureScroller);
COMPONENT(AnimatedAtlas);

}
