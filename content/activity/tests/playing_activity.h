#pragma once
#include "content/activity/activity_template.h"
#include "content/activity/template_canvases.h"
#include "content/inputs/template_config_params.h"
#include "content/inputs/template_progress.h"
#include "core/vocabulary/content_metadata.h"
#include "shell/tests/on_screen.h"
#include <optional>

/// Plays activities as a child does, with the school's content.
class PlayingActivity : public OnScreen {
protected:
    PlayingActivity();
    ~PlayingActivity() override;

    static const ContentMetadata& Content(std::string_view id);

    /// As in a lesson: the activity reports once and unloads itself.
    void Play(const ContentMetadata& content);
    /// As in an assessment: whoever loaded the activity, here the test, reads the attempts.
    void PlayAsQuestion(const ContentMetadata& content, LearningType type, int allowedAttempts = 2);
    void RunUntilReady(); // until everything is fetched and the first page shows

    /// Finds what the child sees by its name, in the activity and around it; null if there is no such thing.
    Object* Seen(std::string_view name) const;
    void TapSeen(std::string_view name) const;              // fails the test if it can't be tapped
    static void Touch(const Object& object);                // a finger taps its middle
    static void Drag(const Object& from, const Object& to); // with a finger, which takes what is in front

    std::string _template; // the template's packed object (a prefab in JSON); if empty, the one for the content's type
    bool _wasDoneBefore = false;
    Ref<TemplateCanvases> _canvases;
    Ref<IActivityTemplate> _activity;
    int _reports = 0;
    std::optional<GameplayProgress> _outcome;
    int _correct = -1, _total = -1; // attempts, as reported after PlayAsQuestion()

private:
    void MakeActivity(const ContentMetadata& content, LearningType type);
    TemplateConfigParams _settings;
    std::vector<Ref<Object>> _managers;
};
