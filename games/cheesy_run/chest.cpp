#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/cheesy_run/game_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include <optional>

namespace cheesy_run {

/// One of three, of which one may be opened. It counts frames, since time stands still.
class Chest final : public Component {
    void OnEnable() override
    {
        _framesOpen.reset();
        _heart->Hide();
        _buttonsMenu->Hide();
        Get<Image>()->SetPicture(_closeChest);
    }

    void Open()
    {
        for (const Chest* chest : _chestsMenu->GetAllBelow<Chest>())
            if (chest->_framesOpen)
                return;
        _framesOpen = 0;
        Get<Image>()->SetPicture(_openChest);
        _heart->SetShown(Random::Whole(0, 4) == 1);
        GameAudio().PlayEffect(_heart->IsShown() ? _heartSound : _emptySound);
    }

    void OnFrame() override
    {
        constexpr int FramesToLook = 50;
        if (!_framesOpen || BaseGameBehaviour::Running()->IsPause || (*_framesOpen)++ <= FramesToLook)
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
    std::optional<int> _framesOpen;

    DESCRIBE(Chest, Component, _openChest, _closeChest, _heartSound, _emptySound, _heart, _buttonsMenu, _chestsMenu,
             _gameOverMenu, Open)
};
COMPONENT(Chest);

}
