#include "templates/letters_words/practice/letter_practice_handler.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/item_done.h"
#include "content/play/scene_names.h"
#include "core/audio/audio_manager.h"
#include "engine/sound/speaker.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

namespace practice {

COMPONENT(LetterPracticeHandler);
COMPONENT(WordPracticeHandler);

static Object* PracticeEngineAction(const ContentPlayer::EngineTask& task)
{
    LetterPracticeHandler* handler = LetterPracticeHandler::instance();
    const bool plays =
        handler && task._contentObject && handler->PopulateTemplate(*task._contentObject, task.Outcome());
    return plays ? &handler->Owner() : nullptr;
}
static const ContentPlayer::EngineSceneAction LetterEngineAction(ContentPlayer::Constants::LETTER_PRACTICE_ENGINE_SCENE,
                                                                 PracticeEngineAction);
static const ContentPlayer::EngineSceneAction WordEngineAction(ContentPlayer::Constants::WORD_PRACTICE_ENGINE_SCENE,
                                                               PracticeEngineAction);

void LetterPracticeHandler::OnStart()
{
    if (AudioManager* audio = AudioManager::instance())
        audio->StopMusic();
    UIManager::DestroyUI<LoadingUI>();
}

void WordPracticeHandler::OnStart()
{
    LetterPracticeHandler::OnStart();
    Found(Status::LetterFound);
}

bool LetterPracticeHandler::PopulateTemplate(const Object& valuesObject, SceneProgressDelegate progressListener)
{
    const auto packed = valuesObject.Get<LetterPracticeInfo>();
    if (!packed || !packed->_correctTashkeelTransform || !packed->_correctAnswerAudio)
        return false;
    Object& exercise = Copy(valuesObject, &Owner());
    exercise.SetIndex(2); // over background and tray, under the marks
    exercise.SetRect({});
    exercise.SetScale(1);
    _letterInfo = exercise.Get<LetterPracticeInfo>();
    _progressListener = std::move(progressListener);

    for (const Ref<TashkeelDragHandler>& mark : _tashkeelDrags) {
        mark->SetLetterInfo(*_letterInfo);
        mark->_incorrectAnswerListener = [this](TashkeelDragHandler&) { OnIncorrectAnswer(); };
        mark->_targetReachListener = [this] { OnTargetTashkeelReached(); };
    }
    _letterInfo->_correctTashkeelTransform->SetScale(TashkeelDragHandler::PlacedScale);
    if (LetterDragHandler* letter = _letterInfo->_letterDrag.Get()) {
        if (!letter->_targetTransform)
            letter->_targetTransform = _letterInfo->_correctLetterTransform;
        letter->_targetReachListener = [this] { Found(Status::LetterFound); };
    }
    return true;
}

// ---- pieces arrive ----

void LetterPracticeHandler::Found(Status piece)
{
    if (_status == piece || _status == Status::TashkeelAndLetterFound)
        return;
    _status = _status == Status::None ? piece : Status::TashkeelAndLetterFound;
    if (_status == Status::TashkeelAndLetterFound)
        Start(PlayAnswer());
}

void LetterPracticeHandler::OnTargetTashkeelReached()
{
    Found(Status::TashkeelFound);
    for (const Ref<TashkeelDragHandler>& mark : _tashkeelDrags) {
        mark->StopDragging();
        After(3, [mark] { mark->LockMovement(); }); // it has glided home by then
    }
}

void LetterPracticeHandler::OnIncorrectAnswer()
{
    if (_incorrectAnswerClip && !_audioSource->IsPlaying())
        _audioSource->PlayClip(_incorrectAnswerClip);
}

Routine LetterPracticeHandler::PlayAnswer()
{
    _solved.Raise();
    ContentPlayer::ItemDone.Raise();
    _letterInfo->_correctAnswerAudio->Play();
    co_await Until([this] { return !_letterInfo->_correctAnswerAudio->IsPlaying(); });
    co_await RealSeconds(1);
    Report(GameplayProgress::Complete, 3);
}

// ---- the end ----

void LetterPracticeHandler::Report(GameplayProgress progress, int stars)
{
    if (const auto listener = std::exchange(_progressListener, nullptr))
        listener(progress, stars, nullptr);
}

/// A child who has solved the exercise and leaves before its end keeps the stars.
void LetterPracticeHandler::onQuit()
{
    if (AudioManager* audio = AudioManager::instance()) {
        audio->StopMusic();
        audio->PlayMusic(audio->_bgmusic);
    }
    hideQuitPopup();
    if (_status == Status::TashkeelAndLetterFound)
        Report(GameplayProgress::Complete, 3);
    else
        Report(GameplayProgress::Quit, 0);
}

void LetterPracticeHandler::showQuitPopup()
{
    QirelUtility::AskBeforeLeaving(While(this, [this] { hideQuitPopup(); }), While(this, [this] { onQuit(); }));
}

void LetterPracticeHandler::hideQuitPopup() { UIManager::DestroyUI<TwoButtonPopup>(); }

}
