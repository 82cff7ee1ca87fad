#include "content/progress/content_play_progress_handler.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/online.h"
#include "backend/requests/dispatch.h"
#include "content/play/item_done.h"
#include "content/progress/assessment_progress_handler.h"
#include "engine/net/outages.h"
#include "engine/scene/errors.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

static int errorsBefore = 0; // when the present play began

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
        if (_playing.Get() == this && !isList) // a list is done with its last item
            KeepResult();
    });
    ContentPlayer::ItemCantBeDone.Add(this, [this] {
        if (_playing.Get() != this)
            return;
        const auto& item = _request._deliverableContent;
        if (Outages() != _outagesBefore) // it may only lack what didn't come, and goes the next time
            return;
        CheckInternetConnection([id = item ? item->_contentId : _request._content._id](bool isConnected) {
            if (isConnected)
                _cantBeDone.insert(id);
        });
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
    _outagesBefore = Outages();
    errorsBefore = CaughtErrors();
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
    if (progress == GameplayProgress::Quit && CaughtErrors() != errorsBefore) // perhaps nobody could have finished it
        ContentPlayer::ItemCantBeDone.Raise();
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
    ContentPlayer::ItemCantBeDone.Raise();
    AllowNextPlay();
    OnFailure(error);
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
