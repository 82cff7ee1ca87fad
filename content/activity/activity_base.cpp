#include "content/activity/activity_base.h"
#include "backend/services/metadata_service.h"
#include "content/activity/question_text.h"
#include "content/activity/template_canvases.h"
#include "content/activity/templates_common_data.h"
#include "content/assets/activity_download_progress.h"
#include "content/assets/remote_assets_resolver.h"
#include "content/play/item_done.h"
#include "content/play/trouble.h"
#include "content/themes/theme_behavior.h"
#include "core/audio/audio_manager.h"
#include "core/pictures/image_cache.h"
#include "core/vocabulary/error_temporary.h"
#include "core/vocabulary/theme_data.h"
#include "engine/scene/data.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "shell/boot/app_launcher.h"
#include "shell/header/back_key.h"
#include "shell/popups/qirel_utility.h"
#include <utility>

ActivityBase::ActivityBase() = default;
ActivityBase::~ActivityBase() = default;

void ActivityBase::OnCreate()
{
    Input::AllowSeveralTouches(false);
    if (!ThemeBehavior::Instance) // an activity inside another activity uses the outer one's ThemeBehavior
        Owner().Add<ThemeBehavior>();
    if (AudioManager* audio = AudioManager::instance())
        audio->StopMusic();
}

void ActivityBase::OnDestroy()
{
    if (AudioManager* audio = AudioManager::instance()) {
        audio->PlayMusic();
        audio->StopFeedbackSfx();
    }
}

Object& ActivityBase::LayerOr(Ref<Object> TemplateCanvases::* layer)
{
    const TemplateCanvases* canvases = _configParams.canvases.Get();
    return canvases && canvases->*layer ? *(canvases->*layer) : Owner();
}

// ---- loading ----

void ActivityBase::Load(const ContentMetadata& content, TemplateConfigParams settings, ContentProgressDelegate listener)
{
    _configParams = std::move(settings);
    _progressListener = std::move(listener);
    Load(content, true);
}
void ActivityBase::Load(const ContentMetadata& content, TemplateConfigParams settings,
                        TemplatesProgressDelegate listener)
{
    _configParams = std::move(settings);
    _templateProgressDelegate = std::move(listener);
    Load(content, true);
}
void ActivityBase::LoadWithResolvedData(const ContentMetadata& content, TemplateConfigParams settings,
                                        TemplatesProgressDelegate listener)
{
    _configParams = std::move(settings);
    _templateProgressDelegate = std::move(listener);
    Load(content, false);
}

void ActivityBase::Load(const ContentMetadata& content, bool resolveAssets)
{
    _contentMetadata = content;
    _hasReported = false;
    const bool isOfAssessmentBank = content._id.starts_with("AB-") || content._id == ContentMetadata()._id;
    if (!isOfAssessmentBank)
        return OnInputRead(ReadInput(content), resolveAssets);
    const auto readQuestions = While(this, [this, resolveAssets](const AssessmentInput* questions) {
        if (questions)
            return OnInputRead(TakeInput(*questions), resolveAssets);
        QirelUtility::CheckInternetConnection(While(this, [this, resolveAssets](bool isConnected) {
            if (isConnected)
                return OnInputRead(nullptr, resolveAssets);
            ContentPlayer::AskAgain(While(this, [this, resolveAssets] { Load(_contentMetadata, resolveAssets); }),
                                    While(this, [this] { Quit(); }));
        }));
    });
    Metadata().GetTemplateMetadata(AppLauncher::AssessmentBankAssessment.get(), readQuestions);
}

void ActivityBase::OnInputRead(BaseTemplate* input, bool resolveAssets)
{
    if (!input) {
        LogError("no input for {}", _contentMetadata.ToString());
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    }
    _themeData = Metadata().GetTheme(_contentMetadata._id);
    LearningType& learningType = input->_learningType;
    if (learningType != LearningType::DEPRECATED_TYPE)
        learningType = _configParams.learningType;
    if (_configParams.allowedAttempts < 1)
        _configParams.allowedAttempts = TemplateConfigParams().allowedAttempts;
    _activityOptions.clear();

    if (resolveAssets) {
        PrepareDownloadables();
        AddInstructionsInDownloadables(_templateProgress.TotalPages);
    }
    ShowHeader();
    ShowQuestionTxt();
    if (_configParams.IsBackgroundAllowed())
        _background = TemplatesCommonData().InstantiateBackground(LayerOr(&TemplateCanvases::_backgroundCanvas), true);
    if (const int files = RemoteAssetsResolver().AssetsCount())
        ShowDownloadProgress(files);
    ResolveAssets();
    ContentPlayer::ActionOnLevelDataLoaded.Raise(true);
}

void ActivityBase::ShowDownloadProgress(int files)
{
    const ::TemplatesCommonData* look = _configParams.canvases ? _configParams.canvases->_loadingLook : nullptr;
    if (!_activityDownloadProgress)
        _activityDownloadProgress = (look ? *look : TemplatesCommonData())
                                        .InstantiateProgressLoader(LayerOr(&TemplateCanvases::_overlayCanvas));
    if (!_activityDownloadProgress)
        return;
    _activityDownloadProgress->Initialize(files);
    // Books have no header, and their own Back button only appears with the first page.
    if (!Header && _configParams.IsHeaderAllowed()) {
        Object& back = Copy(*Packed("Kit/BackButton"), &_activityDownloadProgress->Owner());
        back.Get<Button>()->_click.Add(this, [this] { Quit(); });
        back.Add<BackKey>();
    }
    // Draw the download progress behind the header, so that the child can still tap Back.
    if (Header && _configParams.canvases) {
        Object& cover = _activityDownloadProgress->Owner();
        Canvas& lifted = cover.Get<Canvas>() ? *cover.Get<Canvas>() : cover.Add<Canvas>();
        lifted.SetOrder(LayerOr(&TemplateCanvases::_headerCanvas).Order() - 1);
    }
}

void ActivityBase::ResolveAssets()
{
    ContentPlayer::ItemIsAwaited.Raise(true);
    RemoteAssetsResolver().ResolveAssets(
        While(this, [this](bool success, ErrorType error) { OnAssetsResolved(success, error); }));
}

void ActivityBase::OnAssetsResolved(bool success, ErrorType errorType)
{
    const auto tryAgain = [this] {
        if (_activityDownloadProgress)
            _activityDownloadProgress->Reset();
        ResolveAssets();
    };
    if (!success && IsErrorNetwork(errorType))
        return ContentPlayer::AskAgain(While(this, tryAgain), While(this, [this] { Quit(); }));
    if (!success && (MayWorkLater(errorType) || !CanMissFiles()))
        return ContentPlayer::GiveUp(While(this, [this] { Quit(); }), errorType, "KEY_DATA_ISSUE", "");

    ContentPlayer::ItemIsAwaited.Raise(false);
    if (_activityDownloadProgress)
        _activityDownloadProgress->UnsubscribeEvents();
    try {
        OnDataResolved();
    } catch (...) {
        LogCaught();
        return OnRoutineFailed();
    }
    // A question inside another activity has no _progressListener. There, the outer activity has the Reminder.
    if (_progressListener)
        Owner().Add<Reminder>();
    After(1, [this] {
        OnLoaded.Raise();
        if (_activityDownloadProgress)
            _activityDownloadProgress->Destroy();
    });
}

void ActivityBase::OnContentDownloadFailed(std::string_view messageKey)
{
    ContentPlayer::GiveUp(While(this, [this] { Quit(); }), ErrorType::HttpError, messageKey, "");
}

void ActivityBase::PrepareDownloadables()
{
    if (_themeData)
        for (const std::string& picture : _themeData->DownloadableImages())
            AddImageFromFileName(picture);
}

void ActivityBase::OnDataResolved() { ApplyTheme(0.5f); }

void ActivityBase::HideBackground()
{
    Object* background = _background ? &_background->Owner() : nullptr;
    while (background && background->Parent() != &LayerOr(&TemplateCanvases::_backgroundCanvas))
        background = background->Parent();
    if (background)
        background->Hide();
}

void ActivityBase::ApplyTheme(float delay)
{
    if (_themeData)
        After(delay, [this] { ThemeBehavior::Apply(*_themeData); });
}

// ---- the end ----

void ActivityBase::ShowResult()
{
    if (_configParams.IsEndPopupAllowed())
        UnloadWithEndPopup();
    else
        Finish();
}

void ActivityBase::NoteDone()
{
    _templateProgress.PlayStatus = GameplayProgress::Complete;
    OnAnswered.Raise();
    const bool isInWindow = _configParams.learningType == LearningType::EMBEDDED_ACTIVITY; // opened by a book or film
    if (_progressListener && !isInWindow) // this activity is the whole content, not a part of it
        ContentPlayer::ItemDone.Raise();
}

void ActivityBase::UnloadWithEndPopup()
{
    NoteDone();
    const Ref<Object> popup =
        TemplatesCommonData().InstantiateActivityEndPopup(LayerOr(&TemplateCanvases::_overlayCanvas));
    After(TemplatesCommonData()._activityPopupDelay, [this, popup] {
        if (popup)
            popup->Destroy();
        Finish();
    });
}

void ActivityBase::Finish()
{
    if (_hasReported)
        return;
    _templateProgress.CalculateAccumulativeAttempts();
    if (_templateProgress.TotalAttempts() < 1)
        _templateProgress.TotalAttempts() = _templateProgress.CorrectAttempts() = 1;
    Report(GameplayProgress::Complete);
}

void ActivityBase::Leave()
{
    if (IsSolved())
        Finish();
    else
        Quit();
}

void ActivityBase::Quit() { Report(GameplayProgress::Quit); }

void ActivityBase::OnRoutineFailed()
{
    if (_hasReported)
        return;
    if (IsSolved())
        return Finish();
    OnContentDownloadFailed("KEY_SOMETHING_WRONG");
}

/// Reports only once for each play: quitting during the praise at the end isn't reported again.
void ActivityBase::Report(GameplayProgress status)
{
    if (std::exchange(_hasReported, true))
        return;
    _templateProgress.PlayStatus = status;
    if (const auto host = std::exchange(_templateProgressDelegate, nullptr))
        return host(_contentMetadata, _templateProgress);
    if (const auto player = std::exchange(_progressListener, nullptr)) {
        player(_contentMetadata, status, 0, nullptr);
        Unload();
    }
}

void ActivityBase::Unload()
{
    if (_questionText)
        _questionText->Destroy();
    if (_activityDownloadProgress) // or it would stay, as it is in the host's layers
        _activityDownloadProgress->Destroy();
    if (auto* header = dynamic_cast<Component*>(Header.Get()))
        header->Destroy();
    Destroy();
}
