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

/// What all activity templates share: downloads, header, question, background, voices, praise and the final report.
/// Don't derive a template from this class, but from AbstractTemplateBehaviour, whose comment says how.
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

    virtual void ShowResult(); // call it after the last page: praises the child if that is allowed, then calls Finish()
    void UnloadWithEndPopup(); // like ShowResult(), but always praises the child
    virtual void OnContentDownloadFailed(std::string_view messageKey);

    /// Says a word of the word bank. Does nothing while another word is spoken, unless `mustPlay` is true. If
    /// `isPBAudible` is true, the word is in the phonic books' own word bank.
    void PlayWordAudio(std::string_view audioKey, bool mustPlay = false, bool isPBAudible = false);
    void PlayAudioFromClip(Clip audioClip, Action callback);

protected:
    // ---- what templates override ----
    // If you override one of the first two functions, call the base class's version first.
    virtual void PrepareDownloadables(); // has to set Progress().TotalPages, and to add all files to the downloads
    virtual void OnDataResolved();       // called once all files have been fetched; has to show the first page
    virtual void ShowHeader();
    virtual void ShowQuestionTxt();
    virtual void Leave(); // called when the child has tapped Back
    /// Returns true if the activity can be played even if some pictures or voices can never be fetched. A book, for
    /// example, may still have twenty good pages.
    virtual bool CanMissFiles() const { return false; }
    /// Returns true once nothing is left for the child to do. From then on, a child who leaves has finished the
    /// activity, even if the praise or a correction is still going on.
    virtual bool IsSolved() const { return _templateProgress.PlayStatus == GameplayProgress::Complete; }
    void OnCreate() override;
    void OnDestroy() override;
    /// Called when a routine has thrown an exception. Finishes the activity if IsSolved(); otherwise tells the child in
    /// a popup, and quits.
    void OnRoutineFailed() override;

    // ---- what templates use ----
    void NoteDone(); // from now on the activity counts as done, even if the child leaves before Finish()
    TemplateConfigParams& ConfigParams() { return _configParams; }
    const TemplateConfigParams& ConfigParams() const { return _configParams; }
    IHud* LoadHeader(HudType hudType); // makes a header and returns it; store it in Header
    IRemoteAssetsResolver& RemoteAssetsResolver();
    CanvasGroup& TemplateCanvasGroup();
    ReadingPopupComponent& ReadingComponent();

    // These three may be null: the content may have none, or the settings may not allow them.
    Maybe<const ThemeData> _themeData;
    Ref<ImageCache> _background;
    Ref<QuestionText> _questionText;
    void HideBackground(); // for templates that show a picture or film of their own behind everything

    // These functions add a file to the list of downloads. The first page appears when all files on the list have been
    // fetched. Empty names are ignored, and you can add the same file twice.
    void AddAudioFromKey(std::string_view audioKey);
    void AddImageFromKey(std::string_view imageKey);
    void AddAudioAndImageFromKey(std::string_view audibleKey);
    void AddAudioFromFileName(std::string_view audioFile);
    void AddImageFromFileName(std::string_view imageFile);
    void AddBundleFromName(std::string_view bundleName);

    void PlayAudioFromURL(std::string_view audioUrl, Action callback);
    bool IsSpeaking() const { return !_voice.expired(); }
    Routine EndOfVoice(); // waits until IsSpeaking() is false, but never longer than two seconds
    /// Fetches the recordings of these words, so that no tap has to wait for the network. Also fetches the recording of
    /// the feedback that the child hears after answering the present page.
    void FetchVoicesAhead(const std::vector<std::string>& audibleKeys);
    std::string GetAudioUrl(std::string_view audioKey, bool isPBAudible);

    std::string CurrentQuestionStatementId() const;
    std::string QuestionStatementIdFromPageIndex(int pageIndex) const;
    std::string CurrentInstructionId() const;
    std::string InstructionIdFromPageIndex(int pageIndex) const;

    /// Returns one of the four layers around the template (see TemplateCanvases), or the activity's own object if the
    /// activity was loaded without layers.
    Object& LayerOr(Ref<Object> TemplateCanvases::* layer);

private:
    // ---- the input: what teachers have entered for this activity ----
    // AbstractActivity, the base class of AbstractTemplateBehaviour, implements these three functions.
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
    std::weak_ptr<void> _voice; // expires when the sound that PlayAudioFromURL plays has ended

    DESCRIBE(ActivityBase, Component, SetUIInteractivity, Quit, Finish)
};
