#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/questions_inputs.h"
#include "engine/scene/needed.h"
#include <optional>

class DragHandler;
class McqVariantsPrefabs;

namespace multiple_choice {

class AnswerSlot;
class McqQuestionBehavior;

/// Shows a question and several words or pictures. The child drags the right one to the empty place. Each item of the
/// input is one page.
class MCQTemplateBehavior final : public AbstractTemplateBehaviour<MCQInput> {
    struct Drop {
        Ref<DragHandler> _option;
        Ref<AnswerSlot> _slot;
    };

    void PrepareDownloadables() override;
    void ShowQuestionTxt() override;
    void OnDataResolved() override;
    Routine PlayPage() override;

    void PopulateInput(const MCQInputItem& item);
    void OnDragEnd(DragHandler& option, Object& underFinger);
    Routine OnOptionClick(Ref<IActivityOption> option);
    Routine AskUntilAnswered();
    Routine Praise(Ref<AnswerSlot> slot, std::string key);
    Routine HighlightTheCorrectAnswer();
    Routine LoadNextState();

    Needed<Object> _mcqContainer;
    Needed<McqVariantsPrefabs> _mcqVariantsPrefabs;
    Ref<McqQuestionBehavior> _mcqQuestion;
    std::optional<Drop> _drop; // the child's last answer, until it has been checked

    DESCRIBE(MCQTemplateBehavior, AbstractTemplateBehaviour<MCQInput>, _mcqContainer, _mcqVariantsPrefabs)
};

}
