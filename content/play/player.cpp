#include "content/play/player.h"
#include "content/play/play_scene.h"
#include "core/vocabulary/error_temporary.h"
#include "engine/scene/scenes.h"
#include "engine/storage/packed_files.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include "shell/screens/way_out.h"
#include <utility>

namespace ContentPlayer {

COMPONENT(Player);

void Player::OnCreate()
{
    if (ABDownloadManager* bundles = ABDownloadManager::instance())
        bundles->_downloadProgressListener.Add(
            this, [this](const ABDownloadProgress& download) { OnBundleDownloadProgress(download); });
    Scenes::Left.Add(this, [this] {
        if (_isPlaying && !IsContentSceneOnTop())
            GiveUp();
    });
}

void Player::OnDestroy()
{
    if (_isPlaying)
        _contentPlayInfo.reset();
}

/// Checked before downloading anything: an item that the app doesn't know, for example, can't be played.
static bool HasEngine(const ContentMetadata& content)
{
    return content._contentType == ContentType::Qirelora || content._contentType == ContentType::Qirelora_Practise ||
           !EngineActionResolver::GetEngineSceneName(content).empty();
}

void Player::PlayContent(PlayRequest request, GameplayEngine::PlayStartListener runningObject)
{
    if (_isPlaying)
        return _contentPlayFailureEvent.Raise(request._content, ContentPlayFailReason::AnotherContentInProgress,
                                              ErrorType::HttpError);
    UnloadBundleOfPreviousGamePlay();
    _isPlaying = true;
    _request = std::move(request);
    _runningObject = std::move(runningObject);
    _contentPlayInfo = _request._info;

    ContentMetadata& content = _request._content;
    // Books made from a PDF are listed among the interactive ones and have a reader of their own.
    if (content._contentType == ContentType::InteractiveEbooks && content._id.starts_with("IB"))
        content._contentType = ContentType::Interactive3DBooksOCRData;
    if (!NeedsBundle(content._contentType))
        return FetchFiles("Prefabs/Templates/" + std::string(NameOfType(content._contentType)),
                          [this] { StartPlayingContent(nullptr); });
    ABDownloadManager* bundles = ABDownloadManager::instance();
    if (!HasEngine(content) || !bundles)
        return Fail();
    if (bundles->IsBundleDownloaded(content.getBundleName(), content._hash()))
        return PlayUsingBundle();
    _isWaitingForBundle = true;
    WayOut::Offer(While(this, [this] {
        UIManager::DestroyUI<LoadingUI>();
        GiveUp();
    }));
    bundles->Download(GetABRequest(content));
}

void Player::UnloadBundleOfPreviousGamePlay()
{
    _bundle = {};
    _contentPlayInfo.reset();
}

void Player::OnBundleDownloadProgress(const ABDownloadProgress& download)
{
    if (!_isWaitingForBundle || !download.IsOf(GetABRequest(_request._content)))
        return;
    const DownloadState state = download._downloadState;
    if (state != DownloadState::Downloaded && state != DownloadState::Failed)
        return; // the screen that started the play shows the progress
    _isWaitingForBundle = false;
    state == DownloadState::Downloaded ? PlayUsingBundle() : Fail(download._mayComeLater);
}

void Player::PlayUsingBundle()
{
    ABDownloadManager::instance()->GetDownloadedBundle(
        GetABRequest(_request._content), While(this, [this](const Bundle& bundle) {
            const std::string file = bundle.FindFile(_request._content.getBundleName(), ".json");
            FetchFiles(file.substr(0, file.rfind('.')), [this, bundle] { PlayFrom(bundle); });
        }));
}

/// In the web page, some of the app's own files may still have to be fetched.
void Player::FetchFiles(const std::string& packedObject, Action then)
{
    const std::string scene = "Scenes/" + std::string(EngineActionResolver::GetEngineSceneName(_request._content));
    PackedFiles::Fetch(*this, {packedObject, scene}, [this, then](bool haveCome) { haveCome ? then() : Fail(true); });
}

void Player::PlayFrom(const Bundle& bundle)
{
    Object* content = bundle ? bundle.FindObject(_request._content.getBundleName()) : nullptr;
    if (!content) {
        BundleCache::Drop(bundle.Name()); // the next try fetches it anew
        return Fail();
    }
    _bundle = bundle;
    _request._isCompletedBefore = false;
    _request._deliverableContent.reset();
    StartPlayingContent(content);
}

void Player::StartPlayingContent(Object* contentObject)
{
    EngineTask task{_request._content,           _request._paramsForGame,      contentObject,
                    _request._isCompletedBefore, _request._deliverableContent, nullptr};
    task._progressListener =
        While(this, [this](const ContentMetadata&, GameplayProgress progress, int stars, const GamePlayParams* params) {
            OnContentPlayProgress(progress, stars, params);
        });
    _gameplay = &GameplayEngine::GetEngine(std::move(task), Owner());
    _gameplay->_failureListener = While(this, [this] { Fail(); });
    _gameplay->Load(_runningObject);
}

void Player::OnContentPlayProgress(GameplayProgress progress, int stars, const GamePlayParams* miniGameParameters)
{
    _isPlaying = false;
    _contentPlayInfo.reset();
    _contentPlayProgressEvent.Raise(_request._content, progress, stars, miniGameParameters);
}

/// Ends the play because the child has gone to another screen. If a link took the child there, the play counts as quit;
/// the stack of scenes is empty in this case. If the item itself opened the other screen, nothing is reported.
void Player::GiveUp()
{
    const bool hasQuit = _gameplay && !SceneManager::_instance().Peek();
    // Each child object has an engine. For a list of items there are two: one for the list, one for the present item.
    for (size_t i = Owner().ChildCount(); i-- > 0;)
        Owner().Child(i).Destroy();
    if (hasQuit)
        OnContentPlayProgress(GameplayProgress::Quit, 0, nullptr);
    else
        Destroy();
}

void Player::Fail(bool mayWorkLater)
{
    _isPlaying = false;
    _contentPlayInfo.reset();
    _contentPlayFailureEvent.Raise(_request._content, ContentPlayFailReason::DownloadFailed,
                                   mayWorkLater ? ErrorType::HttpError | ErrorTemporary : ErrorType::HttpError);
}

// ---- the scene ----

bool Player::IsContentSceneOnTop() const
{
    const auto* scene = dynamic_cast<PlayScene*>(SceneManager::_instance().Peek());
    return scene && scene->_player == Owner().Id();
}

void Player::UnloadContentScene()
{
    if (IsContentSceneOnTop())
        SceneManager::_instance().Unload();
}

}
