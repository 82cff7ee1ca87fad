#pragma once
#include "content/activity/activity_template.h"
#include "content/hints/hint.h"
#include "content/inputs/template_config_params.h"

/// Plays the questions of a template such as an assessment. Each question is a template, too. The template that asks
/// the questions is called the host: put this component on the host's object. The questions appear in front of the
/// host's background, but behind everything else in the host.
class EmbeddedQuestions final : public Component {
public:
    void AssignCanvases(TemplateCanvases& ofHost);
    TemplateCanvases& Canvases() const { return *_canvases; }

    /// Shows a question. Returns false if the question can't be played. While the question ignores touches, the host
    /// ignores them, too.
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
