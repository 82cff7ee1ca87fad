#pragma once
#include "content/play/play_outcome.h"
#include <string_view>

class IActivityOption;
class TemplatesCommonData;
struct TemplateConfigParams;
class TemplateProgress;

/// How a host uses an activity template. The host, such as the player or an assessment, loads the template and hears
/// how it ended.
///
///     Object& made = Copy(*Packed("Prefabs/Templates/CWG"), &container);
///     made.Get<IActivityTemplate>()->Load(content, settings, [](const ContentMetadata&, GameplayProgress, …) { … });
///
/// Keep the template in a Ref<IActivityTemplate>. Each load ends in exactly one report: a call to its listener.
class IActivityTemplate {
public:
    virtual ~IActivityTemplate() = default;

    virtual TemplateProgress& Progress() = 0;
    virtual const ::TemplatesCommonData& TemplatesCommonData() = 0;
    virtual std::vector<Ref<IActivityOption>>& ActivityOptions() = 0; // of the present page

    Event<bool> OnUiInteractivityChange;
    Event<> OnLoaded;   // raised once, a second after everything has been fetched
    Event<> OnAnswered; // raised after the last answer; praise may follow

    /// The activity reports its outcome, then unloads itself.
    virtual void Load(const ContentMetadata& content, TemplateConfigParams settings,
                      ContentProgressDelegate listener) = 0;
    /// The activity reports to a host, which reads the attempts and unloads the activity.
    virtual void Load(const ContentMetadata& content, TemplateConfigParams settings,
                      TemplatesProgressDelegate listener) = 0;
    /// The activity reports to a host that has already fetched its files.
    virtual void LoadWithResolvedData(const ContentMetadata& content, TemplateConfigParams settings,
                                      TemplatesProgressDelegate listener) = 0;

    virtual void OnCorrectAttempt(Action then = nullptr) = 0;
    virtual void OnWrongAttempt(Action then = nullptr) = 0;
    virtual void SetUIInteractivity(bool value) = 0;
    virtual void UpdateUI() = 0; // header and question of the present page
    virtual void Unload() = 0;
    virtual void Quit() = 0;
    virtual void Finish() = 0;
};
