#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "templates/letters_words/practice/letter_practice_info.h"

namespace practice {

/// Plays an exercise from a bundle (a downloaded zip file). The child drags a letter to its place. The child also
/// chooses the correct one of four vowel marks, and drags this mark onto the letter.
class LetterPracticeHandler : public SceneSingleton<LetterPracticeHandler> {
public:
    enum class Status { None, TashkeelFound, LetterFound, TashkeelAndLetterFound };

    /// Begins the exercise. `valuesObject` is its root object. Returns false if this object isn't an exercise of this
    /// kind.
    virtual bool PopulateTemplate(const Object& valuesObject, SceneProgressDelegate progressListener);

    void onBackSelected() { onQuit(); }
    void onQuit();
    void showQuitPopup();
    void hideQuitPopup();
    void CloseContent() override { onQuit(); }

protected:
    void OnStart() override;
    void Found(Status piece);

private:
    void OnTargetTashkeelReached();
    void OnIncorrectAnswer();
    Routine PlayAnswer();
    void Report(GameplayProgress progress, int stars); // does nothing after the first call

    std::vector<Ref<TashkeelDragHandler>> _tashkeelDrags;
    Needed<Speaker> _audioSource;
    Clip _incorrectAnswerClip;
    Event<> _solved;

    Ref<LetterPracticeInfo> _letterInfo;
    SceneProgressDelegate _progressListener;
    Status _status = Status::None;

    DESCRIBE(LetterPracticeHandler, SceneSingleton<LetterPracticeHandler>, _tashkeelDrags, _audioSource,
             _incorrectAnswerClip, _solved, onBackSelected, onQuit, showQuitPopup, hideQuitPopup)
};

/// Plays an exercise that already shows the whole word. The child only drags the vowel mark.
class WordPracticeHandler final : public LetterPracticeHandler {
    void OnStart() override;
    DESCRIBE(WordPracticeHandler, LetterPracticeHandler)
};

}
