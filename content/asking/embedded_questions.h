#pragma once
#include "content/activity/activity_template.h"
#include "content/hints/hint.h"
#include "content/inputs/template_config_params.h"

/// Lets a template, called the host here, ask questions that are templates themselves. They are played one after
/// another. The questions get layers of their own, in front of the host's background and behind everything else in the
/// host. Put this component on the host's object.
class EmbeddedQuestions final : public Component {
public:
    void AssignCanvases(TemplateCanvases& ofHost);
    TemplateCanvases& Canvases() const { return *_canvases; }

    /// Shows a question. While the question doesn't react to touches, the host doesn't either. Returns false if the
    /// question can't be played.
    [[nodiscard]] bool Load(ContentType type, const ContentMetadata* content, TemplateConfigParams settings,
                            TemplatesProgressDelegate listener);
    const TemplateProgress& Progress() const { return _activeContent->Progress(); }
    void Unload();
    HintSequence HowToAnswer() const; // a hint that shows how to answer, but not which answer is right
    bool IsAnswered() const;          // true once the child has answered, even if the praise is still going on
    void Finish() { _activeContent->Finish(); }

    Event<> OnLoaded, OnAnswered; // raised for each question

private:
    void OnDestroy() override;

    Ref<TemplateCanvases> _canvases;
    Ref<IActivityTemplate> _activeContent;

    DESCRIBE(EmbeddedQuestions, Component)
};
