// Parts for a result board and menus of the game's own. The packed game uses the host's popups instead.
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "games/kit/meters.h"
#include "games/treasure_miner/manage.h"
#include "shell/language/localization_service.h"

namespace treasure_miner {

/// One of three stars. If it is earned, it glows and then stays.
class Stars final : public Component {
    void OnStart() override
    {
        if (Number <= StarsFor(Manage::instance()->Level, Manage::instance()->Move()))
            Start(LightUp());
    }
    Routine LightUp()
    {
        co_await Seconds(Timer);
        Light->Show();
        co_await Tween::ScaleTo(*Light, 2, 0.2f).Ease(Ease::Linear);
        Light->Hide();
        Lightstar->Show();
        GameAudio().PlayEffect(Audio);
        Burst("Sparkle", *Lightstar);
    }

    int Number = 1;
    float Timer = 0;
    Ref<Object> Light, Lightstar;
    Clip Audio;

    DESCRIBE(Stars, Component, Number, Timer, Light, Lightstar, Audio)
};

class MovesScore final : public Component {
    void OnStart() override
    {
        const auto say = LocalizationService::Localize;
        const Manage& game = *Manage::instance();
        Score->SetText(say("KEY_MINER_MOVES") + " " + std::to_string(game.Move()));
        Mylevel->SetText(say("KEY_MINER_LEVEL_COMPLETE") + " " + std::to_string(game.Level + 1));
    }

    Ref<Text> Score, Mylevel;

    DESCRIBE(MovesScore, Component, Score, Mylevel)
};

/// A menu's button, which may glide to its place. Its click calls an operation of Manage or of this class.
class Buttons final : public Component {
    void OnStart() override
    {
        After(_delay, [this] { _glides = true; });
        if (Endtext && !Manage::instance()->HasNextLevel()) {
            Endtext->Show();
            Hide();
        }
    }
    void OnFrame() override
    {
        if (_glides && Target)
            Owner().SetWorldPosition(Lerp(Owner().WorldPosition(), Target->WorldPosition(), 2.5f * Time::Frame()));
    }
    void PlayNewest() { Manage::instance()->LoadGameplay(Manage::Lock()); }
    void Quit() { Manage::instance()->Get<GameAdapter>()->CloseGame(); }

    Ref<Object> Target;
    Ref<Object> Endtext; // in place of a "next" button after the last level
    float _delay = 0;
    bool _glides = false;

    DESCRIBE(Buttons, Component, Target, Endtext, _delay, PlayNewest, Quit)
};

/// Puts its object at x = 0 and at the height `A` on the screen, from 0 (bottom) to 1 (top).
class Pos final : public Component {
    void OnCreate() override
    {
        Owner().SetWorldPosition({0, Camera::Main()->FromPart({A, A, 0})._y, Owner().WorldPosition()._z});
    }

    float A = 0.5f;

    DESCRIBE(Pos, Component, A)
};

enum class FitMode { FixedHeight, FixedWidth, Dynamic };
DESCRIBE_ENUM(FitMode, FixedHeight, FixedWidth, Dynamic)

/// Fits the camera's view to an area of the world: to its height, to its width, or to both (Dynamic). Dynamic cuts the
/// picture to the shape of the area and leaves bars on the rest of the screen.
class AreaFit final : public Component {
    void OnFrame() override
    {
        Camera& camera = *Get<Camera>();
        const float screen = Screen::Width() / Screen::Height(), area = mainAreaWidth / mainAreaHeight;
        const float height = _mode == FitMode::FixedWidth ? mainAreaWidth / screen : mainAreaHeight;
        camera._size = height / 2;
        camera._angle = 2 * DegreesOf(Point{std::abs(Owner().WorldPosition()._z), height / 2});
        const Point part =
            _mode == FitMode::Dynamic ? Point{std::min(1.f, area / screen), std::min(1.f, screen / area)} : Point{1, 1};
        camera._part = {(1 - part._x) * _snap._x, (1 - part._y) * _snap._y, part._x, part._y};
    }

    float mainAreaWidth = 16, mainAreaHeight = 9;
    FitMode _mode = FitMode::Dynamic;
    Point _snap{0.5f, 0.5f}; // where the cut picture lies: 0 left or at the bottom, 1 right or on top

    DESCRIBE(AreaFit, Component, mainAreaWidth, mainAreaHeight, _mode, _snap)
};

COMPONENT(AreaFit);
COMPONENT(Stars);
COMPONENT(MovesScore);
COMPONENT(Buttons);
COMPONENT(Pos);

}
