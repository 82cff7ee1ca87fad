#include "games/make_ten/screen/game_selector.h"
#include "core/extensions/collections.h"
#include "engine/ui/button.h"
#include "games/host/store/game_constants.h"
#include "games/host/ui_controller.h"
#include "games/make_ten/board/game_controller_make10.h"
#include "games/make_ten/screen/booster_button.h"
#include "games/make_ten/screen/buying.h"
#include "games/make_ten/screen/counters.h"
#include "games/make_ten/screen/game_over_ads.h"
#include "shell/screens/ui_manager.h"
#include <utility>

namespace make_ten {

COMPONENT(GamePreset);
COMPONENT(GameSelector);

void GameSelector::OnCreate()
{
    const std::string played = UserProgress::Current().CurrentGameId();
    for (size_t i = 0; i < gamePresetsList.size(); ++i) {
        if (gamePresetsList[i]->game->NameText() == played)
            currentGameIndex = int(i);
        toggles.push_back(&Copy(*_toggle, togglesParent.Get()));
    }
    navigation->SetShown(gamePresetsList.size() > 1);

    monetizeButton->PurchaseComplete.Add(this, [this] { OnGamePurchased(); });
    gameOver->LastChanceComplete.Add(this, [this] { OnLastChance(); });
    gameOver->TimerOver.Add(this, [this] { ShowGameOver(); });
    BoostersController::Instance().BoosterProceeded.Add(this,
                                                        [this](const BoosterPreset*, bool) { OnBoosterDeselected(); });
    BoostersController::Instance().BoosterPurchased.Add(this, [this](const BoosterPreset* booster) {
        MinimizeCurrentGame(false);
        for (const Ref<BoosterButton>& button : boosters)
            if (&button->Preset() == booster)
                button->OnClick();
    });
    UpdateCurrentGame();
}

// ---- boards ----

void GameSelector::Turn(int steps)
{
    currentGameIndex = int(PlaceInTurn(gamePresetsList, currentGameIndex + steps));
    UpdateCurrentGame();
}

bool GameSelector::IsUnlocked() const
{
    return Preset().price.value < 1 || UserProgress::Current().IsItemPurchased(GameName());
}

void GameSelector::UpdateCurrentGame()
{
    if (currentGame)
        currentGame->Destroy();
    _hadLastChance = false;
    currentGame = Copy(*Preset().game, _gameParent.Get()).Get<GameController_Make10>();
    currentGame->GameOver.Add(this, [this] { OnGameOver(); });
    for (size_t i = 0; i < toggles.size(); ++i)
        toggles[i]->Find("On")->SetShown(int(i) == currentGameIndex);
    UpdateBoosters();
    LetBoostersBeUsed(IsUnlocked());
    gameOver->Hide();
    if (_lockedSign)
        _lockedSign->SetShown(!IsUnlocked());
    if (!IsUnlocked())
        monetizeButton->SetPrice(GameName(), Preset().price);
    MinimizeCurrentGame(false);
}

void GameSelector::OnGamePurchased()
{
    UserProgress::Current().OnItemPurchased(GameName());
    UpdateCurrentGame();
}

void GameSelector::MinimizeCurrentGame(bool isPause)
{
    const bool isPlayed = !isPause && IsUnlocked();
    Time::Scale = isPlayed ? 1 : 0;
    currentGame->ShowField(isPause ? "Small" : isPlayed ? "Big" : "Middle");
    fieldBlocker->SetShown(!isPlayed);
}

void GameSelector::AskToRestart()
{
    const auto close = [] { UIManager::DestroyUI<ReadyToPlayPopup>(); };
    const auto restart = [this, close] {
        close();
        Restart();
    };
    UIManager::LoadUI<ReadyToPlayPopup>("WipeBoardPopup", false).Show(While(this, restart), close);
}

void GameSelector::Restart()
{
    UserProgress& progress = UserProgress::Current();
    const UserProgress::GameState state = progress.GetGameState(GameName());
    state->isGameOver = true;
    state->ClearSave();
    progress.SaveGameState(GameName());
    progress.Save();
    UpdateCurrentGame();
}

// ---- boosters ----

void GameSelector::UpdateBoosters()
{
    for (const Ref<BoosterButton>& button : boosters)
        button->Destroy();
    boosters.clear();
    BoostersController::Instance().SetBoostersConfig(Preset().boosterConfigList);
    for (const BoosterConfig& config : Preset().boosterConfigList) {
        auto button = Copy(*_boosterButton, boostersParent.Get()).Get<BoosterButton>();
        button->SetUp(*config.booster, Preset().canBuyBoosters);
        button->Select.Add(this,
                           [this](const BoosterPreset& booster, bool isOwned) { OnBoosterSelected(booster, isOwned); });
        boosters.push_back(button);
    }
}

void GameSelector::LetBoostersBeUsed(bool usable)
{
    for (const Ref<BoosterButton>& button : boosters)
        button->SetUsable(usable);
}

void GameSelector::OnBoosterSelected(const BoosterPreset& booster, bool isOwned)
{
    BoostersController::Instance().currentBooster = &booster;
    if (!isOwned) {
        boostersPanel->Offer(booster);
        MinimizeCurrentGame(true);
        return;
    }
    Time::Scale = 0;
    boostersBlocker->Show();
    currentGame->HighlightBoosterTarget(booster.Type, true);
}

void GameSelector::OnBoosterDeselected()
{
    boostersBlocker->Hide();
    for (const Ref<BoosterButton>& button : boosters)
        button->Lower();
    currentGame->HighlightBoosterTarget(BoostersController::Instance().currentBooster->Type, false);
    Time::Scale = 1;
}

// ---- the end ----

void GameSelector::OnGameOver()
{
    currentGame->ShowField("Middle");
    fieldBlocker->Show();
    LetBoostersBeUsed(false);
    if (std::exchange(_hadLastChance, true))
        ShowGameOver();
    else
        gameOver->LastChance();
}

void GameSelector::ShowGameOver() { UIController::_uiController->OpenPopup(GamePopups::GameOver, MTPConstant::score); }

void GameSelector::OnLastChance()
{
    LetBoostersBeUsed(true);
    MinimizeCurrentGame(false);
    currentGame->LastChance(Preset().lastChance);
}

}
