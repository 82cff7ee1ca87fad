#pragma once
#include "content/activity/activity_template.h"
#include "content/activity/template_canvases.h"
#include "content/inputs/template_config_params.h"
#include "content/inputs/template_progress.h"
#include "core/vocabulary/content_metadata.h"
#include "shell/tests/on_screen.h"
#include <optional>

/// A child before an activity, with the school's content behind it.
class PlayingActivity : public OnScreen {
protected:
    PlayingActivity();
    ~PlayingActivity() override;

    static const ContentMetadata& Content(std::string_view id);

    /// As in a lesson: the activity reports once and goes.
    void Play(const ContentMetadata& content);
    /// As in an assessment: the host reads the attempts.
    void PlayAsQuestion(const ContentMetadata& content, LearningType type, int allowedAttempts = 2);
    void RunUntilReady(); // everything is fetched, the first page stands

    /// What shows on the child's screen by its name, in the activity and around it; none if there isn't such a thing.
    Object* Seen(std::string_view name) const;
    void TapSeen(std::string_view name) const;              // a failure if it can't be tapped
    static void Touch(const Object& object);                // a finger taps its middle
    static void Drag(const Object& from, const Object& to); // with a finger: what lies in front is taken

    std::string _template; // its packed object; empty: that of the content's type
    bool _wasDoneBefore = false;
    Ref<TemplateCanvases> _canvases;
    Ref<IActivityTemplate> _activity;
    int _reports = 0;
    std::optional<GameplayProgress> _outcome;
    int _correct = -1, _total = -1; // as the host has read them

private:
    void MakeActivity(const ContentMetadata& content, LearningType type);
    TemplateConfigParams _settings;
    std::vector<Ref<Object>> _managers;
};
