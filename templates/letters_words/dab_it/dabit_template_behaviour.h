#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/letters_words_inputs.h"
#include "engine/scene/needed.h"

class BaseOption;
class DragHandler;

namespace dab_it {

class DabitQuestionBehavior;

/// Shows a single page with a hint, which is a word or a picture. The child drags the words that go with the hint into
/// a row of slots. When the row is full, the words are checked. Wrong words go back to the other cards, and the child
/// can try again. After the last attempt, the row shows the right words.
class DabitTemplateBehaviour final : public AbstractTemplateBehaviour<DabitTemplate> {
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    const std::vector<Ref<BaseOption>>& Slots() const;
    bool IsFull() const;
    void PopulateInput();
    void OnOptionClick(IActivityOption& card);
    void OnDragEnd(DragHandler& card, Object& over);
    void Fill(BaseOption& slot, std::string_view key, bool isRight);

    Routine LetChildFill();
    bool CheckAnswer();
    void ResetLevel();
    Routine PlayAutoCorrectFeedback();
    Routine PlayOrderedFeedback();

    Needed<DabitQuestionBehavior> dabitQuestionBehavior;
    Ref<Object> dragZone;

    DESCRIBE(DabitTemplateBehaviour, AbstractTemplateBehaviour<DabitTemplate>, dabitQuestionBehavior, dragZone)
};

}
