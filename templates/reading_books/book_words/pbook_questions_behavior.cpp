#include "templates/reading_books/book_words/pbook_questions_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/question_text.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace book_words {

COMPONENT(PBookQuestionsBehavior);

static void SetState(Button& button, bool enabled)
{
    button.SetUsable(enabled);
    button.Get<CanvasGroup>()->SetOpacity(enabled ? 1 : 0.4f);
}

void PBookQuestionsBehavior::PrepareDownloadables()
{
    Activity::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._questionsKeys.size());
    for (const std::string& key : ActivityInput()._questionsKeys)
        AddAudioFromFileName(Metadata().GetPBAudible(key)._audioUrl);
}

void PBookQuestionsBehavior::OnDataResolved()
{
    Activity::OnDataResolved();
    ShowQuestion(0);
}

/// Points at Next, or on the last page at the sound button. Pointing at Previous would lead the child in circles.
HintSequence PBookQuestionsBehavior::GetHints()
{
    const Button& button = _nextButton->IsUsable() ? *_nextButton : *_soundButton;
    return HintSequence().Add(Hint::PointingAt({&button.Owner()}));
}

void PBookQuestionsBehavior::ShowQuestion(int page)
{
    const int pages = Progress().TotalPages;
    if (page < 0 || page >= pages)
        return;
    Progress().ActivePage = page;
    const AudibleTextInfo question = Metadata().GetPBAudible(ActivityInput()._questionsKeys[page]);
    _questionTxt->ShowQuestion({"", question._letters, question._audioUrl, ""});
    _pageNoTxt->SetText(std::to_string(page + 1) + _of + std::to_string(pages));
    SetState(*_nextButton, page + 1 < pages);
    SetState(*_prevButton, page > 0);
}

}
