#include "content/play/gameplay_engine.h"
#include "core/audio/audio_manager.h"
#include "core/vocabulary/storage_addresses.h"
#include "shell/popups/other_popups.h"
#include "shell/screens/ui_manager.h"
#include <utility>

namespace ContentPlayer {

COMPONENT(QireloraParameters);
COMPONENT(QireloraEngine);
COMPONENT(QireloraPracticeEngine);

void QireloraEngine::Load(PlayStartListener readyListener)
{
    _playStartListener = std::move(readyListener);
    _parameters = _task._contentObject ? _task._contentObject->Get<QireloraParameters>() : nullptr;
    if (!_parameters || _parameters->_gameplayMetadata.empty()) {
        LogError("{} holds no items", _task._metadata._id);
        return Fail();
    }
    LoadGameplay();
}

void QireloraEngine::LoadGameplay()
{
    EngineTask item;
    item._metadata = _parameters->_gameplayMetadata.at(_currentIndex);
    item._metadata._streamUrl = ToCloudFrontURL(item._metadata._streamUrl);
    if (_currentIndex < _parameters->_gameplayObjects.size())
        item._contentObject = _parameters->_gameplayObjects.at(_currentIndex).Get();
    item._progressListener =
        While(this, [this](const ContentMetadata&, GameplayProgress progress, int stars, const GamePlayParams* params) {
            OnProgressReceived(progress, stars, params);
        });
    GameplayEngine& engine = GetEngine(std::move(item), *Owner().Parent());
    engine._failureListener = While(this, [this] { Fail(); });
    engine.Load(std::exchange(_playStartListener, nullptr)); // tells the listener only when the first item starts
}

void QireloraEngine::OnProgressReceived(GameplayProgress progress, int stars, const GamePlayParams* params)
{
    if (progress == GameplayProgress::Quit || _currentIndex + 1 == _parameters->_gameplayMetadata.size())
        return Finish(progress, stars, params);
    ++_currentIndex;
    LoadGameplay();
}

void QireloraEngine::Finish(GameplayProgress progress, int stars, const GamePlayParams* params)
{
    Report(progress, stars, params);
}

void QireloraPracticeEngine::Finish(GameplayProgress progress, int stars, const GamePlayParams* params)
{
    if (AudioManager* audio = AudioManager::instance())
        audio->StopMusic();
    if (progress == GameplayProgress::Quit)
        return Report(progress, stars, params);
    std::optional<GamePlayParams> kept;
    if (params)
        kept = *params;
    UIManager::LoadUI<WinScreenUI>(true).Show(
        While(this, [this, progress, stars, kept] { Report(progress, stars, kept ? &*kept : nullptr); }));
}

}
