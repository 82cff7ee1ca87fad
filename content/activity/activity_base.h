#pragma once
#include "content/activity/activity_template.h"
#include "content/activity/hud.h"
#include "content/hints/reminder.h"
#include "content/inputs/template_config_params.h"
#include "content/inputs/template_progress.h"
#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/error_type.h"
#include "engine/scene/must_be_on.h"
#include "engine/scene/tried.h"
#include "engine/sound/clip.h"

namespace engine {
class CanvasGroup;
}
class ActivityDownloadProgress;
class IRemoteAssetsResolver;
class ImageCache;
class QuestionText;
class ReadingPopupComponent;
struct AssessmentInput;
struct BaseTemplate;
struct ThemeData;

/// What all activity templates have in common, whatever their input is: fetching, header, question, background, voices,
/// praise, the report. Templates derive from AbstractTemplateBehaviour, which says how.
class ActivityBase : public Component,
                     public IActivityTemplate,
                     public TaskGiver,
                     public HearsFailure,
                     public MustBeOn {
public:
    ActivityBase();
    ~ActivityBase() override;

    Ref<IHud> Header;

    const ContentMetadata& Content() const { return _contentMetadata; }
    TemplateProgress& Progress() override { return _templateProgress; }
    const TemplateProgress& Progress() const { return _templateProgress; }
    std::vector<Ref<IActivityOption>>& ActivityOptions() override { return _activityOptions; }
    void Load(const ContentMetadata& content, TemplateConfigParams settings, ContentProgressDelegate listener) override;
    void Load(const ContentMetadata& content, TemplateConfigParams settings,
              TemplatesProgressDelegate listener) override;
    void LoadWithResolvedData(const ContentMetadata& content, TemplateConfigParams settings,
                              TemplatesProgressDelegate listener) override;
    void OnCorrectAttempt(Action) override {}
    void OnWrongAttempt(Action) override {}
    void SetUIInteractivity(bool value) override;
    void UpdateUI() override;
    void Unload() override;
    void Quit() override;
    void Finish() override;

    void SayTask() override; // again: what to do, then the question
    bool IsWaitingForChild() const override;
    int CurrentStep() const override { return _templateProgress.ActivePage; }
    HintSequence GetHints() override;

    virtual void ShowResult(); // after the last page
    void UnloadWithEndPopup(); // praise, then Finish()
    virtual void OnContentDownloadFailed(std::string_view messageKey);

    /// Nothing happens while another word is spoken, unless it must.
    void PlayWordAudio(std::string_view audioKey, bool mustPlay = false, bool isPBAudible = false);
    void PlayAudioFromClip(Clip audioClip, Action callback);

protected:
    // ---- what templates override; each calls the base's first ----
    virtual void PrepareDownloadables(); // sets Progress().TotalPages and names the files of all pages
    virtual void OnDataResolved();       // everything is there: shows the first page
    virtual void ShowHeader();
    virtual void ShowQuestionTxt();
    virtual void Leave(); // by Back
    /// Some of its pictures and voices may be missing or broken for good: a book of twenty good pages stays a book.
    virtual bool CanMissFiles() const { return false; }
    /// Nothing is left for the child to do: who leaves from now on, also during praise or a correction, has finished.
    virtual bool IsSolved() const { return _templateProgress.PlayStatus == GameplayProgress::Complete; }
    void OnCreate() override;
    void OnDestroy() override;
    void OnRoutineFailed() override; // a step of the play itself: the child is told, and nothing counts

    // ---- what they use ----
    void NoteDone(); // it counts now, also for who leaves before Finish()
    TemplateConfigParams& ConfigParams() { return _configParams; }
    const TemplateConfigParams& ConfigParams() const { return _configParams; }
    IHud* LoadHeader(HudType hudType); // who calls it keeps it in Header
    IRemoteAssetsResolver& RemoteAssetsResolver();
    CanvasGroup& TemplateCanvasGroup();
    ReadingPopupComponent& ReadingComponent();

    // Each may be none: not every content has one, and not every use allows it.
    Maybe<const ThemeData> _themeData;
    Ref<ImageCache> _background;
    Ref<QuestionText> _questionText;
    void HideBackground(); // for who brings a picture of its own, or a film

    // Files to fetch before the first page. What is empty or named before is left out.
    void AddAudioFromKey(std::string_view audioKey);
    void AddImageFromKey(std::string_view imageKey);
    void AddAudioAndImageFromKey(std::string_view audibleKey);
    void AddAudioFromFileName(std::string_view audioFile);
    void AddImageFromFileName(std::string_view imageFile);
    void AddBundleFromName(std::string_view bundleName);

    void PlayAudioFromURL(std::string_view audioUrl, Action callback);
    bool IsSpeaking() const { return !_voice.expired(); }
    Routine LastWord(); // until it has been spoken; two seconds at most
    /// The words of a page and what is said at its end, so that no tap waits for the network.
    void FetchVoicesAhead(const std::vector<std::string>& audibleKeys);
    std::string GetAudioUrl(std::string_view audioKey, bool isPBAudible);

    std::string CurrentQuestionStatementId() const;
    std::string QuestionStatementIdFromPageIndex(int pageIndex) const;
    std::string CurrentInstructionId() const;
    std::string InstructionIdFromPageIndex(int pageIndex) const;

    /// The layer of the template, or its own object where the host gave none.
    Object& LayerOr(Ref<Object> TemplateCanvases::* layer);

private:
    // ---- the input, of a type that AbstractActivity knows ----
    virtual const BaseTemplate& Input() const = 0;
    virtual BaseTemplate* ReadInput(const ContentMetadata& content) = 0; // none: it can't be played
    virtual BaseTemplate* TakeInput(const AssessmentInput& input) = 0;

    void Load(const ContentMetadata& content, bool resolveAssets);
    void OnInputRead(BaseTemplate* input, bool resolveAssets);
    void AddInstructionsInDownloadables(int pagesCount);
    void ShowDownloadProgress(int files);
    void ResolveAssets();
    void OnAssetsResolved(bool success, ErrorType errorType);
    void OnHudEvent(HudEvent event);
    void ApplyTheme(float delay);
    void Report(GameplayProgress status);

    TemplateConfigParams _configParams;
    ContentMetadata _contentMetadata;
    ContentProgressDelegate _progressListener;
    TemplatesProgressDelegate _templateProgressDelegate;
    bool _hasReported = false;
    bool _hasLeftFirstPage = false;
    int _pageOfInstruction = 0; // that the header shows
    TemplateProgress _templateProgress;
    std::vector<Ref<IActivityOption>> _activityOptions;
    std::unique_ptr<IRemoteAssetsResolver> _remoteAssetsResolver;
    Ref<Object> _touchShield;
    Ref<ActivityDownloadProgress> _activityDownloadProgress;
    std::weak_ptr<void> _voice; // held by whoever speaks for PlayAudioFromURL

    DESCRIBE(ActivityBase, Component, SetUIInteractivity, Quit, Finish)
};
