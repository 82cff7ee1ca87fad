#include "games/adventure/play/game_manager.h"
#include "engine/scene/data.h"
#include "games/adventure/base/adventure_audio_controller.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/controller_input.h"
#include "games/adventure/play/menus.h"
#include "games/host/ui_controller.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

namespace adventure {

COMPONENT(GameManager);

using namespace AdventureConstant;

AdventurePlayer& Hero() { return *GameManager::Instance->Player; }
bool IsHero(const Ref<Object>& object) { return object && object->Get<AdventurePlayer>(); }
float DistanceToHero(const Component& from) { return Distance(PlaceOf(from), PlaceOf(Hero())); }

void GameManager::OnCreate()
{
    Instance = this;
    Player = Owner().Parent()->GetBelow<AdventurePlayer>();
    After(1, [this] { ReplaceHero(); });
}

void GameManager::OnStart() { currentCheckpoint = PlaceOf(*Player); }

void GameManager::ReplaceHero()
{
    if (CharacterHolder::Instance && CharacterHolder::Instance->CharacterPicked) {
        const Point3 place = Player->Owner().WorldPosition();
        Player->Destroy();
        Player = CopyTo(*CharacterHolder::Instance->CharacterPicked, &Owner(), place).Get<AdventurePlayer>();
    }
    if (const Object* start = Owner().Parent()->Find("StartPoint"))
        Player->Owner().SetWorldPosition(start->WorldPosition().Flat());
}

void GameManager::OnFrame()
{
    if (!Input::IsDown(Key::Command))
        return;
    if (IsDevelopersKeyDown('L'))
        GlobalValue::SetSaveLives(GlobalValue::SaveLives() + 999);
    if (IsDevelopersKeyDown('F'))
        GameFinish();
    if (IsDevelopersKeyDown('U') && CharacterHolder::Instance)
        CharacterHolder::Instance->Owner().Send("UnlockAll");
    if (IsDevelopersKeyDown('R'))
        ResetLevel();
}

void GameManager::StartGame()
{
    State = GameState::Playing;
    Broadcast(&IListener::IPlay);
}

void GameManager::GameFinish(int delay)
{
    if (State == GameState::Finish || State == GameState::Dead)
        return;
    State = GameState::Finish;
    Broadcast(&IListener::ISuccess);
    After(float(delay), [this] { FinishGame(); });
}

void GameManager::FinishGame()
{
    Player->GameFinish();
    UnlockLevel();
    MenuManager::Instance->Gamefinish();
    if (UIController::_uiController) {
        UIController::_uiController->IsPause = true;
        UIManager::DestroyAllUIs();
    }
    if (AdventureAudioController::_myinstance)
        PlaySound(AdventureAudioController::_myinstance->_FinishGame);
}

void GameManager::UnlockLevel()
{
    GlobalValue::LevelHighest.Add(1);
    *CURRENT_LEVEL = GlobalValue::Run->levelPlaying + 1;
    *safeCoins = *coins;
    BaseGameBehaviour::KeepResult(*coins, *CURRENT_LEVEL - 1); // the child may leave before the popup
}

bool GameManager::SpendLife()
{
    if (LevelMapType::Instance->playerNoLimitLife)
        return true;
    const int lives = GlobalValue::SaveLives();
    GlobalValue::SetSaveLives(lives - 1);
    return lives > 0;
}

void GameManager::GameOver()
{
    if (State == GameState::Dead || State == GameState::Finish)
        return;
    if (SpendLife())
        return Continue();
    Broadcast(&IListener::IGameOver);
    ControllerInput::Instance->StopMove();
    State = GameState::Dead;
    MenuManager::Instance->GameOver();
    if (AudioController::_instance)
        AudioController::_instance->PlayGameOver();
    if (UIController::_uiController)
        UIManager::DestroyAllUIs();
}

void GameManager::Continue()
{
    Time::Scale = 1;
    ++_respawns;
    Broadcast(&IListener::IOnRespawn);
    MenuManager::Instance->OpenSaveMe(false);
    Player->RespawnAt(currentCheckpoint);
    ControllerInput::Instance->PressAnew(); // otherwise a held button makes him run straight into the danger again
    if (State == GameState::Dead)
        State = GameState::Waiting;
    if (State != GameState::Playing)
        After(1.5f, [this] {
            if (State == GameState::Waiting)
                State = GameState::Playing;
            MenuManager::Instance->TurnController(!hideGUI);
        });
}

void GameManager::ResetLevel() { MenuManager::Instance->RestartGame(); }
bool GameManager::canBeSave() const { return *coins >= continueCoinCost; }

void GameManager::SetHasKey(bool hasKey)
{
    if (KeyUI::Instance)
        hasKey ? KeyUI::Instance->Get() : KeyUI::Instance->Used();
    _hasKey = hasKey;
}

void GameManager::AddBullet(int addbullet)
{
    if (!DefaultValue::HasEndlessDarts())
        GlobalValue::SetBullets(GlobalValue::Bullets() + addbullet);
}

void GameManager::ShowFloatingText(std::string_view text, Point position, Colour color)
{
    if (!FloatingText)
        return LogError("Need place FloatingText to GameManage object");
    Copy(*FloatingText, &MenuManager::Instance->Owner()).Get<adventure::FloatingText>()->SetText(text, color, position);
}

void GameManager::DestroyItems()
{
    Player->Destroy();
    for (Object* bar : AllTagged("HealthBar"))
        bar->Destroy();
}

/// Loads the layout of the current level. The layout becomes a sibling of this component's object.
class AdventureLevelManager final : public Component {
    void OnStart() override
    {
        if (LevelMapType::Instance)
            return LogError("Notice: There are a Level on this scene!");
        if (!DefaultValue::Instance) {
            Spawn(_testLevelMap, {});
            return;
        }
        const int count = int(_levels.size());
        *CURRENT_LEVEL = std::clamp(*CURRENT_LEVEL, 1, count + 1);
        const int level = GlobalValue::Run->levelPlaying = std::min(*CURRENT_LEVEL, count);
        GlobalValue::SetSaveLives(std::max(GlobalValue::SaveLives(), DefaultValue::Instance->defaultLives));
        CopyTo(*Maybe(Packed(_levels.at(size_t(level - 1)))), Owner().Parent(), {});
    }

    std::vector<std::string> _levels; // by name, so that only one is read
    Ref<Object> _testLevelMap;

    DESCRIBE(AdventureLevelManager, Component, _levels, _testLevelMap)
};
COMPONENT(AdventureLevelManager);

}
