#pragma once
#include "content/activity/activity_template.h"
#include "content/activity/template_canvases.h"
#include "content/inputs/template_config_params.h"
#include "content/inputs/template_progress.h"
#include "core/vocabulary/content_metadata.h"
#include "shell/tests/on_screen.h"
#include <optional>

/// Base of tests that play single activities as a child does, with the sample content of the small school
/// (school/README.md).
class PlayingActivity : public OnScreen {
protected:
    PlayingActivity();
    ~PlayingActivity() override;

    static const ContentMetadata& Content(std::string_view id);

    /// Plays the content as in a lesson: the activity reports how it ended, then unloads itself.
    void Play(const ContentMetadata& content);
    /// Plays the content as in an assessment: when the activity ends, _correct and _total are set.
    void PlayAsQuestion(const ContentMetadata& content, LearningType type, int allowedAttempts = 2);
    void RunUntilReady(); // waits until the activity has fetched its files and shows the first page

    /// Returns the visible object of this name, in the activity or the layers around it. Null if there is none.
    Object* Seen(std::string_view name) const;
    void TapSeen(std::string_view name) const; // fails the test if there is no such button, or it can't be tapped
    static void Touch(const Object& object);   // taps the middle of the object with a finger
    /// Puts a finger on the middle of `from`, moves it to the middle of `to`, and lifts it.
    static void Drag(const Object& from, const Object& to);

    /// The name of the template's packed object in Prefabs/Templates/. If this is empty, the name of the content's
    /// type is used, such as "MCQ".
    std::string _template;
    bool _wasDoneBefore = false;
    Ref<TemplateCanvases> _canvases;
    Ref<IActivityTemplate> _activity;
    int _reports = 0;
    std::optional<GameplayProgress> _outcome;
    int _correct = -1, _total = -1; // right attempts and all attempts; set after PlayAsQuestion()

private:
    void MakeActivity(const ContentMetadata& content, LearningType type);
    TemplateConfigParams _settings;
    std::vector<Ref<Object>> _managers;
};
