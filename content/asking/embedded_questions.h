#pragma once
#include "content/activity/activity_template.h"
#include "content/hints/hint.h"
#include "content/inputs/template_config_params.h"

/// Other templates, played one after the other as the questions of a template. They get layers of their own, above its
/// background and below all else of it. Add it to that template's object.
class EmbeddedQuestions final : public Component {
public:
    void AssignCanvases(TemplateCanvases& ofHost);
    TemplateCanvases& Canvases() const { return *_canvases; }

    /// The host takes touches whenever the question does. False: the app has nothing that plays this.
    [[nodiscard]] bool Load(ContentType type, const ContentMetadata* content, TemplateConfigParams settings,
                            TemplatesProgressDelegate listener);
    const TemplateProgress& Progress() const { return _activeContent->Progress(); }
    void Unload();
    HintSequence HowToAnswer() const; // without telling what is right
    bool IsAnswered() const;          // the present one; its praise may still go on
    void Finish() { _activeContent->Finish(); }

    Event<> OnLoaded, OnAnswered; // of each question

private:
    void OnDestroy() override;

    Ref<TemplateCanvases> _canvases;
    Ref<IActivityTemplate> _activeContent;

    DESCRIBE(EmbeddedQuestions, Component)
};
