#include "content/progress/content_play_progress_handler.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/online.h"
#include "backend/requests/dispatch.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "content/play/item_done.h"
#include "content/progress/assessment_progress_handler.h"
#include "core/vocabulary/childs_patience.h"
#include "core/vocabulary/error_temporary.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <utility>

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
        if (_playing.Get() != this || isList) // in a list, only one of the items is done
            return;
        NoteDone();
        KeepResult();
    });
    ContentPlayer::ItemCantBeDone.Add(this, [this](bool isCertain) { NoteTrouble(isCertain); });
    ContentPlayer::TroubleIsOver.Add(this, [this] {
        _triesInVain = 0;
        NoteAwaited(false);
    });
    ContentPlayer::ItemIsAwaited.Add(this, [this](bool isAwaited) { NoteAwaited(isAwaited); });
    // The child has signed out. If the school's answer comes only now, the next child must not see a message about it.
    QirelUtility::_studentForgotten.Add(this, [this] { Destroy(); });
}

void ContentPlayProgressHandler::OnStart()
{
    if (!_wasPlayed)
        Destroy();
}

void ContentPlayProgressHandler::Play()
{
    if (IsPlaying()) {
        if (_playing->_hasBegun) // until then, the content that is being opened needs the loading picture
            UIManager::DestroyUI<LoadingUI>();
        return Destroy();
    }
    _playing = this;
    _wasPlayed = true;
    if (const auto& item = _request._deliverableContent; _deliverableDto && !_request._isCompletedBefore)
        _vainTries.emplace(_deliverableDto->_id, item ? item->_contentId : "");
    NoteAwaited(true);
    _beganAt = int64_t(Time::Now()); // for SecondsPlayed(), if the play ends before PlayStarted()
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
        KeepResult(); // updates the time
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
    NoteTrouble(!MayWorkLater(error));
    NoteIfInVain();
    AllowNextPlay();
    OnFailure(error);
}

// ---- failed tries ----

void ContentPlayProgressHandler::NoteTrouble(bool isCertain)
{
    _triesInVain = std::max(_triesInVain, isCertain ? VainTries::Enough : 1);
}

void ContentPlayProgressHandler::NoteAwaited(bool isAwaited)
{
    if (!isAwaited)
        _awaitedSince.reset();
    else if (!_awaitedSince)
        _awaitedSince = Time::UnscaledNow();
}

/// Needed if the play ends without an event, for example because the item has opened another screen.
void ContentPlayProgressHandler::OnDestroy() { NoteIfInVain(); }

void ContentPlayProgressHandler::NoteDone()
{
    if (_vainTries)
        _vainTries->Forget();
    _vainTries.reset();
}

/// Counts a failed try if the item had a problem. If the child left while the item was still loading, only a part of a
/// try is counted: the longer the child has waited, the larger the part.
void ContentPlayProgressHandler::NoteIfInVain()
{
    const bool isAppEnding = !ServiceFactory::instance().EnvironmentService()._client;
    const auto tries = std::exchange(_vainTries, {});
    const float patience = _awaitedSince ? float(Time::UnscaledNow() - *_awaitedSince) / ChildsPatience : 0;
    const float inVain = std::max(_triesInVain, std::min(patience, 1.0f));
    if (!tries || isAppEnding || inVain <= 0)
        return;
    CheckInternetConnection([tries = *tries, inVain](bool isConnected) mutable {
        if (isConnected)
            tries.Add(inVain);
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
    if (IsErrorHttp(error))
        QirelUtility::ShowOneButtonPopup("KEY_SOMETHING_WRONG", "KEY_OK", [goHome] {
            Statistics().ReportEventError(AnalyticParam::DATA_ISSUE);
            goHome();
        });
    else if (error == ErrorType::NoNetwork)
        QirelUtility::ShowNoWifiPopup(goHome, goHome);
}
