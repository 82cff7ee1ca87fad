#pragma once
#include "content/activity/activity_template.h"
#include "content/hints/hint.h"
#include "content/inputs/template_config_params.h"

/// Plays other templates, one after another, as the questions of a host template. They get layers of their own, between
/// the host's background and all its other layers. Add this component to the host's object.
class EmbeddedQuestions final : public Component {
public:
    void AssignCanvases(TemplateCanvases& ofHost);
    TemplateCanvases& Canvases() const { return *_canvases; }

    /// Shows a question. While it takes no touches, the host takes none either. Returns false if the question can't be
    /// played.
    [[nodiscard]] bool Load(ContentType type, const ContentMetadata* content, TemplateConfigParams settings,
                            TemplatesProgressDelegate listener);
    const TemplateProgress& Progress() const { return _activeContent->Progress(); }
    void Unload();
    HintSequence HowToAnswer() const; // shows how to answer, but not which answer is right
    bool IsAnswered() const;          // true once the present question is answered; the praise for it may still go on
    void Finish() { _activeContent->Finish(); }

    Event<> OnLoaded, OnAnswered; // of each question

private:
    void OnDestroy() override;

    Ref<TemplateCanvases> _canvases;
    Ref<IActivityTemplate> _activeContent;

    DESCRIBE(EmbeddedQuestions, Component)
};
