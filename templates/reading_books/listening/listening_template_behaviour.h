#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"

class EmbeddedQuestions;
class ListeningOverlay;

namespace listening {

/// Plays a recording to the child, and then asks questions about it. The play button is in the header. Some assessments
/// show no header. The child then can't play the recording, and the questions don't wait for it.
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
