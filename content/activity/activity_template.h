#pragma once
#include "content/play/play_outcome.h"
#include <string_view>

class IActivityOption;
class TemplatesCommonData;
struct TemplateConfigParams;
class TemplateProgress;

/// What players, assessments and other hosts see of any activity template:
///
///     Object& made = Copy(*Packed("Prefabs/Templates/CWG"), &container);
///     made.Get<IActivityTemplate>()->Load(content, settings, [](const ContentMetadata&, GameplayProgress, …) { … });
///
/// Keep it in a Ref<IActivityTemplate>. Each load ends in exactly one report.
class IActivityTemplate {
public:
    virtual ~IActivityTemplate() = default;

    virtual TemplateProgress& Progress() = 0;
    virtual const ::TemplatesCommonData& TemplatesCommonData() = 0;
    virtual std::vector<Ref<IActivityOption>>& ActivityOptions() = 0; // of the present page

    Event<bool> OnUiInteractivityChange;
    Event<> OnLoaded;   // once, a second after everything has been fetched
    Event<> OnAnswered; // by the last answer; praise may follow

    /// Reports how it ended and unloads itself.
    virtual void Load(const ContentMetadata& content, TemplateConfigParams settings,
                      ContentProgressDelegate listener) = 0;
    /// Reports to a host, which reads the attempts and unloads it.
    virtual void Load(const ContentMetadata& content, TemplateConfigParams settings,
                      TemplatesProgressDelegate listener) = 0;
    /// The same for a host that has fetched its files already.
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
