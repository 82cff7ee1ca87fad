#pragma once
#include "backend/services/metadata_service.h"
#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/templates_common_data.h"
#include "content/inputs/letters_words_inputs.h"
#include "templates/letters_words/composing/board.h"

namespace composing {

/// Base of the templates in which the child puts cards into the slots of a Board (board.h). When the child presses the
/// board's button, the template checks the answer.
template <class U>
class ComposingTemplate : public AbstractTemplateBehaviour<U> {
protected:
    virtual void BeforeCheck() {}
    /// Called after each check. Templates can override this to join the slots of a syllable or word when all of them
    /// are correct.
    virtual void AfterCheck() {}

    void OnDataResolved() override
    {
        AbstractTemplateBehaviour<U>::OnDataResolved();
        this->Start(this->PlayPages());
    }

    void LayCards(Board& board, const std::vector<std::string>& keys)
    {
        this->ActivityOptions().clear();
        for (const std::string& key : keys)
            this->ActivityOptions().push_back(&board.AddCard(key));
        board.ArrangeCards();
        board._dropped = [this] { Click(); };
    }

    /// Shows the word's picture, if there is one and `allowed` is true. A tap on the picture or on the speaker button
    /// says the word.
    void ShowPicture(Board& board, const std::string& key, bool allowed)
    {
        Object& frame = *board._view._imageContainer;
        const bool shown = allowed && !Metadata().GetAudible(key).GetImageUrl().empty();
        frame.SetShown(shown);
        if (!shown)
            return;
        if (!_imageOption)
            _imageOption = this->TemplatesCommonData().InstantiateImageOption(frame);
        _imageOption->OnClick = [](IActivityOption& picture) { picture.PlayOptionAudio(nullptr); };
        board._asked = [this] { _imageOption->PlayOptionAudio(nullptr); };
        _imageOption->PopulateFromKey(key);
    }

    /// Lets the child try until all slots are right or no attempt is left. After that, the child can't touch the page
    /// any more.
    Routine PlayAttempts(Ref<Board> board)
    {
        for (;;) {
            this->SetUIInteractivity(true);
            co_await board->Submission();
            this->SetUIInteractivity(false);
            BeforeCheck();
            const bool isRight = AreCorrect(board->AllSlots());
            ++this->Progress().TotalAttempts();
            const bool isOver = isRight || this->Progress().TotalAttempts() >= this->ConfigParams().allowedAttempts;
            if (isOver)
                this->ClosePage(isRight);
            if (HasFeedback())
                co_await ShowCheck(board, isRight, isOver);
            if (isOver)
                co_return;
            board->Refuse();
            co_await this->SayTryAgain();
        }
    }

    /// Corrects one wrong slot after the other, in reading order.
    Routine AutoCorrect(Slots slots, float pause)
    {
        for (const Ref<Slot>& slot : slots)
            if (!slot->IsCorrect) {
                slot->Correct();
                Click();
                co_await Seconds(pause);
            }
    }

    Routine ShowAndSay(Ref<Board> board, std::string key)
    {
        co_await Seconds(1);
        Click();
        board->ShowWhole(key);
        co_await Seconds(1);
        co_await this->SayWord(key);
    }

    bool HasFeedback() const { return this->ConfigParams().IsFeedbackAllowed(); }
    void Click() { this->PlayAudioFromClip(this->TemplatesCommonData()._tracingSFX, nullptr); }

private:
    Routine ShowCheck(Ref<Board> board, bool isRight, bool isOver)
    {
        constexpr float Marked = 1.2f, Ding = 0.5f;
        board->Highlight();
        this->Start(isRight ? this->SayRight() : this->SayWrong());
        co_await Seconds(Marked);
        for (const Ref<Slot>& slot : board->AllSlots())
            slot->Settle();
        AfterCheck();
        if (isOver && !isRight) // gives the child time to look at the mistakes before they are corrected
            co_await Seconds(Ding + this->TemplatesCommonData()._transitionDelay - Marked);
    }

    Ref<IActivityOption> _imageOption;

    using Lesson = AbstractTemplateBehaviour<U>;
    DESCRIBE(ComposingTemplate, Lesson)
};

}
