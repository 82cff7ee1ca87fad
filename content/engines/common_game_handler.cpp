#include "content/engines/common_game_handler.h"
#include "content/engines/after_the_game.h"
#include "content/hints/reminder.h"
#include "content/play/endless.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/item_done.h"
#include "content/play/scene_names.h"
#include "content/play/trouble.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/ui_manager.h"
#include <utility>

COMPONENT(CommonGameHandler);

static Object* CommonGameEngineAction(const ContentPlayer::EngineTask& task)
{
    CommonGameHandler* handler = CommonGameHandler::instance();
    if (!handler || !task._contentObject)
        return nullptr;
    handler->StartGame(*task._contentObject, nullptr, task.Outcome());
    return &handler->Owner();
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::COMMON_GAME_ENGINE_SCENE,
                                                     CommonGameEngineAction);

void CommonGameHandler::OnStart()
{
    if (_backButton)
        _backButton->SetUsable(true);
}

void CommonGameHandler::StartGame(Object& gameObject, const GamePlayParams*, SceneProgressDelegate progressListener)
{
    if (AudioManager* audio = AudioManager::instance())
        audio->StopMusic();
    _progressListener = std::move(progressListener);
    _stars.reset();
    _variationObject = &gameObject;
    curgame = &Copy(gameObject, nullptr);
    _gameState = GameplayState::Running;
    if (curgame->GetBelow<ContentPlayer::Endless>(Hidden::Too))
        ContentPlayer::ItemCantBeDone.Raise(true);
    if (curgame->GetBelow<TaskGiver>(Hidden::Too))
        return;
    LogError("{}: nothing in it gives a child anything to do", PathOf(&gameObject));
    ContentPlayer::GiveUp(While(this, [this] { onQuit(); }));
}

void CommonGameHandler::restartGame()
{
    if (!_variationObject)
        return;
    _stars.reset();
    if (curgame)
        curgame->DestroyNow();
    curgame = &Copy(*_variationObject, nullptr);
}

Object& CommonGameHandler::CreateObj(const Object& original, float x, float y, Object* parent)
{
    tmpObj = &Copy(original, parent);
    tmpObj->SetWorldPosition({x, y, 0});
    tmpObj->SetWorldRotation({});
    tmpObj->SetScale(1);
    return *tmpObj;
}

// ---- the end ----

void CommonGameHandler::KeepStars(int starsCount)
{
    if (!std::exchange(_stars, starsCount))
        ContentPlayer::ItemDone.Raise();
}

void CommonGameHandler::GameFinished(int starsCount)
{
    _variationObject = nullptr;
    _gameState = GameplayState::Complete;
    KeepStars(starsCount);
    AfterTheGame(*this, [this] { Report(); });
    if (AudioManager* audio = AudioManager::instance())
        audio->PlayMusic();
}

void CommonGameHandler::onBackSelected()
{
    if (_backButton)
        _backButton->SetUsable(false);
    onQuit();
}

void CommonGameHandler::onQuit()
{
    _variationObject = nullptr;
    Time::Scale = 1;
    if (AudioManager* audio = AudioManager::instance()) {
        audio->StopVoSound(); // or the scene would talk on in the menus
        audio->StopFeedbackSfx();
        audio->PlayPrimarySFXSound(audio->_advanceSfx);
        audio->_musicVolume = 0.8f;
        audio->StopMusic();
        audio->PlayMusic(audio->_bgmusic);
    }
    UIManager::DestroyUI<TwoButtonPopup>();
    if (std::exchange(_gameState, GameplayState::Quit) != GameplayState::Complete) // else the report is on its way
        Report();
}

void CommonGameHandler::Report()
{
    if (const auto listener = std::exchange(_progressListener, nullptr))
        listener(_stars ? GameplayProgress::Complete : GameplayProgress::Quit, _stars.value_or(0), nullptr);
}

void CommonGameHandler::HideBackButton()
{
    if (_backButton)
        _backButton->Hide();
}

/// Stops the time, so that countdowns wait while the child decides.
void CommonGameHandler::showQuitPopup()
{
    Time::Scale = 0;
    QirelUtility::AskBeforeLeaving(While(this, [this] { hideQuitPopup(); }), While(this, [this] { onQuit(); }));
}

void CommonGameHandler::hideQuitPopup()
{
    if (AudioManager* audio = AudioManager::instance())
        audio->PlayPrimarySFXSound(audio->_advanceSfx);
    UIManager::DestroyUI<TwoButtonPopup>();
    unpauseGame();
}

// ---- while it runs ----

void CommonGameHandler::pauseGame()
{
    _gameState = GameplayState::Paused;
    if (AudioManager* audio = AudioManager::instance())
        audio->PauseMusic();
}

void CommonGameHandler::unpauseGame()
{
    _gameState = GameplayState::Running;
    Time::Scale = 1;
    if (AudioManager* audio = AudioManager::instance())
        audio->UnpauseMusic();
}

void CommonGameHandler::playBGmusic(Clip clip)
{
    if (AudioManager* audio = AudioManager::instance()) {
        audio->_musicVolume = 0.1f;
        audio->PlayMusic(std::move(clip));
    }
}
