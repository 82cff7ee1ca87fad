#include "games/shape_change/game_manager.h"
#include "core/extensions/collections.h"
#include "engine/draw/solid.h"
#include "shell/language/localization_service.h"

namespace ShapeChange {

COMPONENT(HandleShapeChangeBehaviour);
COMPONENT(AudioManager);
COMPONENT(ScoreManager);
COMPONENT(GameManager);

constexpr std::string_view BestKey = "ShapeChangeHighScore", TokenKey = "Token", ModeKey = "Mode";

static HandleShapeChangeBehaviour& Host() { return *FirstInScene<HandleShapeChangeBehaviour>(); }

void Paint(Object& figure, Colour colour)
{
    for (Solid* solid : figure.GetAllBelow<Solid>(Hidden::Too))
        solid->SetColour(colour);
}

// ---- the host's side ----

void HandleShapeChangeBehaviour::OnStart()
{
    GameAdapter::OnStart();
    if (IsRestart())
        RestartGame();
}

GameResult HandleShapeChangeBehaviour::Result() const { return {GameStore::GetInt(BestKey)}; }

int HandleShapeChangeBehaviour::HeaderScore() const { return gameplayObject ? ScoreManager::instance()->Score() : 0; }

void HandleShapeChangeBehaviour::RestartGame()
{
    _splash->Hide();
    if (gameplayObject)
        gameplayObject->Destroy();
    gameplayObject = &Copy(*_playWorld, &Owner());
    SwitchHud();
    ShowScore();
}

// ---- scores ----

void ScoreManager::IncrementScore()
{
    if (GameManager::instance()->IsOver())
        return;
    scoreText->SetNumber(++score);
    GameStore::Raise(BestKey, score); // at once: the child may leave in the middle of its best run
    Host().ShowScore();
}

void ScoreManager::IncrementToken()
{
    if (!GameManager::instance()->IsOver())
        tokenText->SetNumber(GameStore::Add(TokenKey, 1));
}

void ScoreManager::DecrementToken(int count) { tokenText->SetNumber(GameStore::Add(TokenKey, -count)); }

// ---- a run ----

void GameManager::OnStart()
{
    CheckMode();
    HighScoreCheck();
    AudioManager::instance()->PlayBackgroundMusic();
}

void GameManager::StartButton()
{
    startPanel->Hide();
    _playPanel->Show();
    _spawner->Show();
}

void GameManager::RestartButton() { Host().RestartGame(); }

void GameManager::ChangeModeButton()
{
    GameStore::Set(ModeKey, modeIsNormal ? 1 : 0);
    AudioManager::instance()->ColorChangeSound();
    CheckMode();
}

void GameManager::CheckMode()
{
    modeIsNormal = GameStore::GetInt(ModeKey) == 0;
    _colourModeMark->SetShown(!modeIsNormal);
    for (size_t i = 0; i < background->ChildCount(); ++i)
        Paint(background->Child(i), modeIsNormal ? Colour{} : GetRandom(colors));
    for (const Ref<Animation>& ground : groundAnimations)
        modeIsNormal ? ground->PlayClip("SameGround") : ground->Play();
}

void GameManager::HighScoreCheck()
{
    const std::string best = std::to_string(GameStore::GetInt(BestKey));
    highScoreText->SetText(LocalizationService::Localize("KEY_SHAPE_BEST") + " " + best);
}

void GameManager::EndPanelActivation()
{
    constexpr float TimeToSeeWhy = 0.9f;
    _isOver = true;
    _playPanel->Hide();
    _roadMarks->Stop();
    After(TimeToSeeWhy, [this] {
        Host().ShowGameOver(ScoreManager::instance()->Score(), {._again = While(this, [this] { RestartButton(); })});
    });
}

}
