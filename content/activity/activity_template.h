#pragma once
#include "content/play/play_outcome.h"
#include <string_view>

class IActivityOption;
class TemplatesCommonData;
struct TemplateConfigParams;
class TemplateProgress;

/// An activity template, as seen by its host. The host is the code that loads the template and is told how the template
/// ended. An assessment, for example, is the host of its questions.
///
///     Object& made = Copy(*Packed("Prefabs/Templates/CWG"), &container);
///     made.Get<IActivityTemplate>()->Load(content, settings, [](const ContentMetadata&, GameplayProgress, …) { … });
///
/// Keep the template in a Ref<IActivityTemplate>. The last argument of Load() is the host's listener. After each load,
/// the template calls this listener exactly once: when the template has ended.
class IActivityTemplate {
public:
    virtual ~IActivityTemplate() = default;

    virtual TemplateProgress& Progress() = 0;
    virtual const ::TemplatesCommonData& TemplatesCommonData() = 0;
    virtual std::vector<Ref<IActivityOption>>& ActivityOptions() = 0; // the answers to choose from on the present page

    Event<bool> OnUiInteractivityChange;
    Event<> OnLoaded;   // raised once, a second after all files have been fetched, so that the first page is ready
    Event<> OnAnswered; // raised after the last answer, before any praise

    /// For hosts that only need to know whether the child finished. At the end, the activity reports this to
    /// `listener`, then unloads itself.
    virtual void Load(const ContentMetadata& content, TemplateConfigParams settings,
                      ContentProgressDelegate listener) = 0;
    /// For hosts that also need the number of right and wrong attempts. After the report the host has to call Unload().
    virtual void Load(const ContentMetadata& content, TemplateConfigParams settings,
                      TemplatesProgressDelegate listener) = 0;
    /// Like the function above, for hosts that have already fetched the activity's files.
    virtual void LoadWithResolvedData(const ContentMetadata& content, TemplateConfigParams settings,
                                      TemplatesProgressDelegate listener) = 0;

    virtual void OnCorrectAttempt(Action then = nullptr) = 0;
    virtual void OnWrongAttempt(Action then = nullptr) = 0;
    virtual void SetUIInteractivity(bool value) = 0;
    virtual void UpdateUI() = 0; // shows the instruction and question of the present page
    virtual void Unload() = 0;
    virtual void Quit() = 0;
    virtual void Finish() = 0;
};
