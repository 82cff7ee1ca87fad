#include "content/progress/content_play_progress_handler.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/online.h"
#include "backend/requests/dispatch.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "content/assets/activity_download_progress.h"
#include "content/play/item_done.h"
#include "content/progress/assessment_progress_handler.h"
#include "engine/net/outages.h"
#include "engine/scene/errors.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <utility>

struct ContentPlayProgressHandler::Mishaps {
    int _errors = CaughtErrors(), _outages = Outages();
    int _told = QirelUtility::_timesTold, _givenUp = NoInternetPopup::_timesGivenUp;
};

void ContentPlayProgressHandler::OnCreate()
{
    _player = &Owner().Add<ContentPlayer::Player>();
    _player->_contentPlayFailureEvent.Add(this, [this](const ContentMetadata&, ContentPlayer::ContentPlayFailReason,
                                                       ErrorType error) { PlayerOnContentPlayFailureEvent(error); });
    _player->_contentPlayProgressEvent.Add(
        this, [this](const ContentMetadata&, GameplayProgress progress, int, const GamePlayParams* miniGameParameters) {
            PlayerOnContentPlayProgressEvent(progress, miniGameParameters);
        });
    ContentPlayer::ItemDone.Add(this, [this] {
        const ContentType type = _request._content._contentType;
        const bool isList = type == ContentType::Qirelora || type == ContentType::Qirelora_Practise;
        if (_playing.Get() != this || isList) // a list is done with its last item
            return;
        NoteDone();
        KeepResult();
    });
    ContentPlayer::ItemCantBeDone.Add(
        this, [this](bool isCertain) { (isCertain ? _cantBeDone : _perhapsCantBeDone) = true; });
    ContentPlayer::TroubleIsOver.Add(this, [this] {
        _before = std::make_shared<Mishaps>();
        _cantBeDone = _perhapsCantBeDone = false;
    });
    QirelUtility::_studentForgotten.Add(this, [this] { Destroy(); }); // what still waits isn't for the next child
}

void ContentPlayProgressHandler::OnStart()
{
    if (!_wasPlayed)
        Destroy();
}

void ContentPlayProgressHandler::Play()
{
    if (IsPlaying()) {
        if (_playing->_hasBegun) // else the loading picture is still the other one's
            UIManager::DestroyUI<LoadingUI>();
        return Destroy();
    }
    _playing = this;
    _wasPlayed = true;
    if (const auto& item = _request._deliverableContent; _deliverableDto && !_request._isCompletedBefore)
        _vainTries.emplace(_deliverableDto->_id, item ? item->_contentId : "");
    _before = std::make_shared<Mishaps>();
    _beganAt = int64_t(Time::Now()); // for what ends before it has begun
    _player->PlayContent(_request, While(this, [this](Object& playingObject) { PlayStarted(playingObject); }));
}

void ContentPlayProgressHandler::PlayStarted(Object& playingObject)
{
    _beganAt = int64_t(Time::Now());
    _hasBegun = true;
    OnPlayStarted();
    if (const auto report = ReportOfAssessment()) {
        const ContentPlayInfo info{"", std::string(report->_playType), _request._content._id};
        AssessmentProgressHandler::AttachProgressHandler(_deliverableDto, playingObject, report->_type,
                                                         report->_ignoresUpdates, info);
    }
}

// ---- the end ----

void ContentPlayProgressHandler::AllowNextPlay()
{
    if (_playing.Get() == this)
        _playing = nullptr;
}

int64_t ContentPlayProgressHandler::SecondsPlayed() const { return int64_t(Time::Now() - double(_beganAt)); }

void ContentPlayProgressHandler::KeepResult()
{
    _timeSpent = SecondsPlayed();
    const auto report = ReportOfResult();
    if (!report)
        return;
    Outbox& outbox = Backend::Client()._outbox;
    if (_result)
        outbox.Change(_result, *report);
    else
        _result = outbox.Keep(*report);
}

void ContentPlayProgressHandler::PlayerOnContentPlayProgressEvent(GameplayProgress progress,
                                                                  const GamePlayParams* miniGameParameters)
{
    if (progress == GameplayProgress::Complete)
        NoteDone();
    NoteIfInVain();
    AllowNextPlay();
    _timeSpent = SecondsPlayed();
    if (_result)
        KeepResult(); // with the time until now
    if (const PlayInfo& info = _request._info)
        Statistics().ReportEventContentPlay(info->source, info->type, EnumName(progress), info->contentId, _timeSpent);
    OnOutcome(progress, miniGameParameters);
}

void ContentPlayProgressHandler::OnOutcome(GameplayProgress, const GamePlayParams*) { GoBack(); }

void ContentPlayProgressHandler::GoOn(const Action& lead)
{
    if (_player->IsContentSceneOnTop())
        lead();
    Destroy();
}

void ContentPlayProgressHandler::GoBack()
{
    _player->UnloadContentScene();
    Destroy();
}

void ContentPlayProgressHandler::PlayerOnContentPlayFailureEvent(ErrorType error)
{
    _cantBeDone = true;
    NoteIfInVain();
    AllowNextPlay();
    OnFailure(error);
}

// ---- in vain? ----

void ContentPlayProgressHandler::OnFrame()
{
    const bool isWaiting = !_hasBegun || UIManager::IsShowingUI<LoadingUI>() ||
                           UIManager::IsShowingUI<BufferingAnimationUI>() || All<ActivityDownloadProgress>().Count();
    _waiting = isWaiting ? _waiting + Time::UnscaledFrame() : 0;
}

void ContentPlayProgressHandler::OnDestroy() { NoteIfInVain(); } // the child was led away by what played

void ContentPlayProgressHandler::NoteDone()
{
    if (_vainTries)
        _vainTries->Forget();
    _vainTries.reset();
}

/// Whatever has ended it: it is undone, and something was wrong. Who just leaves has tried nothing in vain.
void ContentPlayProgressHandler::NoteIfInVain()
{
    constexpr float Patience = 8; // seconds
    const bool isAppEnding = !ServiceFactory::instance().EnvironmentService()._client;
    const auto tries = std::exchange(_vainTries, {});
    if (!tries || isAppEnding)
        return;
    const Mishaps now;
    const bool isBroken = _cantBeDone || now._errors != _before->_errors || now._told != _before->_told;
    const bool isStuck = _perhapsCantBeDone || now._givenUp != _before->_givenUp || _waiting > Patience;
    if (!isBroken && !isStuck)
        return;
    const bool isCertain = isBroken && now._outages == _before->_outages; // else it may only lack what didn't come
    CheckInternetConnection([tries = *tries, isCertain](bool isConnected) mutable {
        if (isConnected)
            tries.Add(isCertain);
    });
}

std::unique_ptr<ISceneLoader> ContentPlayProgressHandler::GetScene() const { return std::make_unique<StudentScene>(); }

void ContentPlayProgressHandler::OnFailure(ErrorType error)
{
    Destroy();
    const auto goHome = [scene = std::make_shared<std::unique_ptr<ISceneLoader>>(GetScene())] {
        if (*scene)
            SceneManager::_instance().Push(std::move(*scene));
    };
    if (error == ErrorType::HttpError)
        QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG", "KEY_OK", [goHome] {
            Statistics().ReportEventError(AnalyticParam::DATA_ISSUE);
            goHome();
        });
    else if (error == ErrorType::NoNetwork)
        QirelUtility::ShowNoWifiPopup(goHome, goHome);
}
