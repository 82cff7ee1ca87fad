#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "engine/scene/needed.h"
#include "templates/questions/matching/pair_item.h"

namespace matching {

/// Shows pairs of words or pictures, which the child has to join. There are two games: in one, the child joins cards
/// with lines; in the other, the child draws ways through a maze.
class MatchingOptionsTemplateBehaviour final : public AbstractTemplateBehaviour<MatchingOptionsInput> {
public:
    const MatchingOptionsInput& Matching() const { return ActivityInput(); }
    GameType Game() const { return GameType(Matching()._matchingGameType); }
    int Pairs() const { return int(Matching()._matchingInputs.size()); }
    PairItem Item(int pair, int group) const { return ItemOf(Matching(), pair, group); }
    using LessonActivity::ClosePage;
    int AttemptsAllowed() const { return ConfigParams().allowedAttempts; }

    void PlayVoiceOver(Clip clip) { PlayAudioFromClip(clip, nullptr); }
    /// Plays `clip`, the sound for a right or a wrong answer. The owl on the screen reacts to the answer, too.
    void PlayVerdict(bool isRight, Clip clip) { Start(SayAnswer(isRight, std::move(clip))); }
    void PlayUserActionAudio() { PlayVoiceOver(_userActionAudio); }
    void BlockInput(bool block) { _inputBlocker->SetShown(block); }

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;
    Object& MakeView(Object& view);

    Clip _userActionAudio;
    Needed<Object> _inputBlocker;
    Needed<Object> _linesView, _mazeView; // the two games; PlayPage() shows a copy of one of them

    DESCRIBE(MatchingOptionsTemplateBehaviour, AbstractTemplateBehaviour<MatchingOptionsInput>, _userActionAudio,
             _inputBlocker, _linesView, _mazeView)
};

}
