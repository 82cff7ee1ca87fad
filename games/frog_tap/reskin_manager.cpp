#include "games/frog_tap/reskin_manager.h"
#include "engine/motion/tween.h"
#include "games/frog_tap/game_controller.h"
#include "games/frog_tap/player_control.h"
#include "games/host/store/game_store.h"

namespace frog_tap {

COMPONENT(ReskinManager);
COMPONENT(CharacterProduct);

constexpr std::string_view FrogSelected = "FrogSelected";

void ReskinManager::OnStart()
{
    GameController& game = GameController::instance();
    SelectWorld(GameStore::GetText(FrogSelected));
    if (!game._playerControlScript)
        ChangeSkin(_worlds.at(0));
    game.StartGame();
}

void ReskinManager::SelectWorld(std::string_view frogName)
{
    for (const FrogWorld& world : _worlds)
        if (world._character->NameText() == frogName)
            return ChangeSkin(world);
}

void ReskinManager::ChangeSkin(const FrogWorld& world)
{
    GameController& game = GameController::instance();
    LevelManager& level = *game._levelManager;
    if (_shownBackground)
        _shownBackground->Destroy();
    _shownBackground = &Copy(*world._background, _background.Get());
    CreateBackgroundElements(world._bgElements);
    level._startPlatform->Get<Sprite>()->SetPicture(world._startPlatform);
    level._startPlatform->_startPosition = world._startPlatformPosition;
    for (const Ref<Object>& platform : level._platformsList)
        platform->Get<Sprite>()->SetPicture(world._platform);

    if (game._playerControlScript) {
        level.ReplaceFlies(*world._fly);
        game._playerControlScript->Destroy();
    } else
        level.PlaceFirstContainer(*world._fly);
    game._playerControlScript = CopyTo(*world._character, &Owner(), _startFrogPosition).Get<PlayerControl>();
}

void ReskinManager::CreateBackgroundElements(const std::vector<BgElement>& elements)
{
    if (_parentElements)
        _parentElements->Destroy();
    _parentElements = &Make("BG_elements", &Owner());
    for (const BgElement& kind : elements)
        for (int i = 0; i < kind._amount; ++i)
            Copy(*kind._element, _parentElements.Get());
}

bool CharacterProduct::IsBought() const { return _price == 0 || GameStore::GetInt(_frog) == 1; }

void CharacterProduct::OnStart()
{
    _panelPrice->SetValue(_price);
    _panelPrice->SetShown(!IsBought());
}

void CharacterProduct::SelectProduct()
{
    GameController& game = GameController::instance();
    if (IsBought()) {
        if (game._playerControlScript->Owner().NameText() != _frog)
            FirstInScene<ReskinManager>()->SelectWorld(_frog);
        GameStore::Set(FrogSelected, _frog);
        game.GoHomeFromShop();
    } else if (game.SpendFlies(_price)) {
        GameStore::Set(_frog, 1);
        _panelPrice->Hide();
        Burst("Confetti", Owner(), 2);
    } else
        Tween::Shake(_panelPrice->Owner());
}

}
