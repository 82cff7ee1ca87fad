#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/motion/looks.h"
#include "engine/scene/screen.h"
#include "engine/ui/pointer.h"
#include "games/airplane_runner/qs_game_manager.h"
#include "games/airplane_runner/screens.h"

namespace airplane_runner {

// Buttons that the game in assets/ doesn't use. There, the header of games/host has the buttons instead.

static void RunAgain() { Time::Scale = std::max(Time::Scale, 1.f); }

class AirPlaneGameUIContainer final : public Component {
    void OnPressStartGame()
    {
        Flight()._startGame = true;
        RunAgain();
    }
    void OnPressPlayButton()
    {
        GameAudio().StopMusic();
        Sounds().ClickSfx1();
    }
    void OnPressMenuButton()
    {
        OnPressPlayButton();
        RunAgain();
    }
    void OnPressQuit() { OnPressMenuButton(); }

    DESCRIBE(AirPlaneGameUIContainer, Component, OnPressStartGame, OnPressPlayButton, OnPressMenuButton, OnPressQuit)
};
COMPONENT(AirPlaneGameUIContainer);

class BtnMenu final : public BtnCommon, public HearsDown {
    void HearDown(const PointerEvent&) override
    {
        Sounds().ClickSfx1();
        ChangeSpriteClick();
        RunAgain();
    }

    DESCRIBE(BtnMenu, BtnCommon)
};
COMPONENT(BtnMenu);

class BtnTap final : public BtnCommon, public HearsDown {
    void HearDown(const PointerEvent&) override
    {
        Sounds().ClickSfx1();
        ChangeSpriteClick();
        Flight()._busyGame = false;
    }

    DESCRIBE(BtnTap, BtnCommon)
};
COMPONENT(BtnTap);

class BtnMusic final : public Component {
    void OnFrame() override
    {
        const auto isOff = [](std::string_view key) { return GameStore::GetInt(key) == 2; };
        const Picture withoutMusic = isOff(QSConstants::SOUND_PLAY) ? _spriteClickRed : _spriteClickOrange;
        Looks::SetPicture(Owner(), isOff(QSConstants::MUSIC_PLAY) ? withoutMusic : _spriteClickOriginal);
    }
    void OnPressBtnMusic()
    {
        Sounds().ClickSfx1();
        Flight()._busyGame = true;
    }
    Picture _spriteClickOriginal, _spriteClickOrange, _spriteClickRed;

    DESCRIBE(BtnMusic, Component, _spriteClickOriginal, _spriteClickOrange, _spriteClickRed, OnPressBtnMusic)
};
COMPONENT(BtnMusic);

class BtnPause final : public Component {
    void OnPressPause()
    {
        Sounds().ClickSfx1();
        Time::Scale = Time::Scale > 0 ? 0 : 1;
        _spriteStart->Hide();
        _spritePause->Show();
        Flight()._startGame = false;
    }
    Ref<Object> _spriteStart, _spritePause;

    DESCRIBE(BtnPause, Component, _spriteStart, _spritePause, OnPressPause)
};
COMPONENT(BtnPause);

class BtnResetScore final : public Component {
    void OnPressReset()
    {
        Sounds().ClickSfx1();
        GameStore::Set(QSConstants::HIGH_SCORE, 0);
        if (_message)
            return;
        _message = &Make("spriteMessage", &Flight().Owner());
        _message->SetWorldPosition(Camera::Main()->FromPart({0.5f, 0.5f, 1}));
        _message->SetScale({1.5f, 1.5f, 1});
        _message->SetOrder(1);
        _message->Add<Sprite>().SetPicture(_spriteMessage);
        _message->DestroyAfter(_intervalSpriteMessage);
    }
    Picture _spriteMessage;
    float _intervalSpriteMessage = 0.75f;
    Ref<Object> _message;

    DESCRIBE(BtnResetScore, Component, _spriteMessage, _intervalSpriteMessage, OnPressReset)
};
COMPONENT(BtnResetScore);

class BtnShutdown final : public Component {
    void OnPressQuit() { BaseGameBehaviour::Running()->OnClickQuit(); }

    DESCRIBE(BtnShutdown, Component, OnPressQuit)
};
COMPONENT(BtnShutdown);

}
