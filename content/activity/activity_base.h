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

/// The part of all activity templates that doesn't depend on the type of their input: downloads, header, question,
/// background, voices, praise and the final report. Templates derive from AbstractTemplateBehaviour, whose comment
/// tells how.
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

    void SayTask() override; // says the instruction again, then the question
    bool IsWaitingForChild() const override;
    int CurrentStep() const override { return _templateProgress.ActivePage; }
    HintSequence GetHints() override;

    virtual void ShowResult(); // after the last page
    void UnloadWithEndPopup(); // praise, then Finish()
    virtual void OnContentDownloadFailed(std::string_view messageKey);

    /// Does nothing while another word is spoken, unless `mustPlay`. `isPBAudible`: the key is from the phonic books'
    /// own word bank.
    void PlayWordAudio(std::string_view audioKey, bool mustPlay = false, bool isPBAudible = false);
    void PlayAudioFromClip(Clip audioClip, Action callback);

protected:
    // ---- what templates override ----
    // Overrides of the first two call the base class's version first.
    virtual void PrepareDownloadables(); // sets Progress().TotalPages and names the files of all pages
    virtual void OnDataResolved();       // called once all files have been fetched; shows the first page
    virtual void ShowHeader();
    virtual void ShowQuestionTxt();
    virtual void Leave(); // called when the child has tapped Back
    /// True if the activity can be played even if some pictures or voices can never be fetched. A book, for example,
    /// may still have twenty good pages.
    virtual bool CanMissFiles() const { return false; }
    /// True once nothing is left for the child to do. Leaving from then on counts as finishing, also during praise or a
    /// correction.
    virtual bool IsSolved() const { return _templateProgress.PlayStatus == GameplayProgress::Complete; }
    void OnCreate() override;
    void OnDestroy() override;
    void OnRoutineFailed() override; // after an exception: finishes if IsSolved(), else tells the child and quits

    // ---- what templates use ----
    void NoteDone(); // from now on the activity counts as done, even if the child leaves before Finish()
    TemplateConfigParams& ConfigParams() { return _configParams; }
    const TemplateConfigParams& ConfigParams() const { return _configParams; }
    IHud* LoadHeader(HudType hudType); // the caller keeps it in Header
    IRemoteAssetsResolver& RemoteAssetsResolver();
    CanvasGroup& TemplateCanvasGroup();
    ReadingPopupComponent& ReadingComponent();

    // Each of these may be null: the content may have none, or the settings may not allow it.
    Maybe<const ThemeData> _themeData;
    Ref<ImageCache> _background;
    Ref<QuestionText> _questionText;
    void HideBackground(); // for templates that bring their own picture, or a film

    // Files to fetch before the first page. Empty names and repeated ones are ignored.
    void AddAudioFromKey(std::string_view audioKey);
    void AddImageFromKey(std::string_view imageKey);
    void AddAudioAndImageFromKey(std::string_view audibleKey);
    void AddAudioFromFileName(std::string_view audioFile);
    void AddImageFromFileName(std::string_view imageFile);
    void AddBundleFromName(std::string_view bundleName);

    void PlayAudioFromURL(std::string_view audioUrl, Action callback);
    bool IsSpeaking() const { return !_voice.expired(); }
    Routine LastWord(); // waits until the voice has ended, two seconds at most
    /// Fetches the voices of these words and of the page's feedback, so that no tap has to wait for the network.
    void FetchVoicesAhead(const std::vector<std::string>& audibleKeys);
    std::string GetAudioUrl(std::string_view audioKey, bool isPBAudible);

    std::string CurrentQuestionStatementId() const;
    std::string QuestionStatementIdFromPageIndex(int pageIndex) const;
    std::string CurrentInstructionId() const;
    std::string InstructionIdFromPageIndex(int pageIndex) const;

    /// A layer of the template, or the activity's own object if it was loaded without layers.
    Object& LayerOr(Ref<Object> TemplateCanvases::* layer);

private:
    // ---- the input, of a type that AbstractActivity knows ----
    virtual const BaseTemplate& Input() const = 0;
    virtual BaseTemplate* ReadInput(const ContentMetadata& content) = 0; // null if the content can't be played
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
    int _pageOfInstruction = 0; // the page whose instruction the header shows
    TemplateProgress _templateProgress;
    std::vector<Ref<IActivityOption>> _activityOptions;
    std::unique_ptr<IRemoteAssetsResolver> _remoteAssetsResolver;
    Ref<Object> _touchShield;
    Ref<ActivityDownloadProgress> _activityDownloadProgress;
    std::weak_ptr<void> _voice; // expires when the voice of PlayAudioFromURL has ended

    DESCRIBE(ActivityBase, Component, SetUIInteractivity, Quit, Finish)
};
