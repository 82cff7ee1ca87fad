#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"

class EmbeddedQuestions;
class ListeningOverlay;

namespace listening {

/// Plays a recording and asks questions about it. The child starts the recording with a button in the header. If the
/// template is played without a header, there is no recording, and the child can answer at once.
class ListeningTemplateBehaviour final : public AbstractTemplateBehaviour<ListeningTemplateInput> {
    void PrepareDownloadables() override;
    void ShowHeader() override;
    void ShowQuestionTxt() override {}
    void OnDataResolved() override;

    void PopulateInput();
    void ResetHudAudioSlider();
    void OnContentProgressReceived(const TemplateProgress& progress);

    Needed<ListeningOverlay> _inputHandler;
    Needed<EmbeddedQuestions> _questions;
    bool _isListeningEnabled = false;

    DESCRIBE(ListeningTemplateBehaviour, AbstractTemplateBehaviour<ListeningTemplateInput>, _inputHandler, _questions)
};

}
