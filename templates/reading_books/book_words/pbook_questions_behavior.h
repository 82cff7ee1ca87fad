#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "content/play/endless.h"
#include "engine/scene/needed.h"

class QuestionText;
class RtlText;
namespace engine {
class Button;
}

namespace book_words {

/// Shows one question on each page, for the child to hear and talk about. The question is read aloud when its page
/// opens, and again if the child does nothing.
class PBookQuestionsBehavior final : public AbstractTemplateBehaviour<PBookQuestionsInput>,
                                     public ContentPlayer::Endless {
    using Activity = AbstractTemplateBehaviour<PBookQuestionsInput>;

    void PrepareDownloadables() override;
    void OnDataResolved() override;
    HintSequence GetHints() override;
    void ShowQuestion(int page);
    void OnNextButtonClick() { ShowQuestion(Progress().ActivePage + 1); }
    void OnPrevButtonClick() { ShowQuestion(Progress().ActivePage - 1); }
    void OnSoundButtonClick() { PlayWordAudio(ActivityInput()._questionsKeys.at(PageIndex()), false, true); }

    Needed<QuestionText> _questionTxt;
    Needed<RtlText> _pageNoTxt;
    Needed<Button> _nextButton, _prevButton, _soundButton;
    std::string _of; // text between the two numbers of the page counter

    DESCRIBE(PBookQuestionsBehavior, Activity, _questionTxt, _pageNoTxt, _nextButton, _prevButton, _soundButton, _of,
             OnNextButtonClick, OnPrevButtonClick, OnSoundButtonClick)
};

}
