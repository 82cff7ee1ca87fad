#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/cheesy_run/game_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include <optional>

namespace cheesy_run {

/// One of three chests, of which the child may open one. Game time stands still meanwhile.
class Chest final : public Component {
    void OnEnable() override
    {
        _openSince.reset();
        _heart->Hide();
        _buttonsMenu->Hide();
        Get<Image>()->SetPicture(_closeChest);
    }

    void Open()
    {
        for (const Chest* chest : _chestsMenu->GetAllBelow<Chest>())
            if (chest->_openSince)
                return;
        _openSince = 0;
        Get<Image>()->SetPicture(_openChest);
        _heart->SetShown(Random::Whole(0, 4) == 1);
        GameAudio().PlayEffect(_heart->IsShown() ? _heartSound : _emptySound);
    }

    void OnFrame() override
    {
        constexpr float LongEnoughToLook = 50 / 60.f;
        if (!_openSince || BaseGameBehaviour::Running()->IsPause)
            return;
        *_openSince += Time::UnscaledFrame();
        if (*_openSince <= LongEnoughToLook)
            return;
        if (!_heart->IsShown()) {
            _chestsMenu->Hide();
            return _buttonsMenu->Show();
        }
        GameManager::instance()->SetTime();
        Time::Scale = 1;
        _gameOverMenu->Hide();
    }

    Picture _openChest, _closeChest;
    Clip _heartSound, _emptySound;
    Needed<Object> _heart;
    Ref<Object> _buttonsMenu, _chestsMenu, _gameOverMenu;
    std::optional<float> _openSince; // seconds

    DESCRIBE(Chest, Component, _openChest, _closeChest, _heartSound, _emptySound, _heart, _buttonsMenu, _chestsMenu,
             _gameOverMenu, Open)
};
COMPONENT(Chest);

}
