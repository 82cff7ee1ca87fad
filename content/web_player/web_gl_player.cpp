#include "content/web_player/web_gl_player.h"
#include "backend/services/metadata_service.h"
#include "content/progress/progress_handlers.h"
#include "core/audio/audio_manager.h"
#include "core/single/scene_singleton.h"
#include "engine/device/messages.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/storage/json.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_handler.h"
#include <memory>
#include <utility>

COMPONENT(WebGLPlayer);
COMPONENT(WebScene);

/// Like free play, but it tells the page, and has no library to go back to.
class WebProgressIgnoreHandler final : public ArchiveProgressIgnoreHandler {
    std::unique_ptr<ISceneLoader> GetScene() const override { return std::make_unique<WebTesterScene>(); }
    void OnPlayStarted() override { HostingPage::Tell("started", _request._content._id); }
    void OnOutcome(GameplayProgress progress, const GamePlayParams*) override
    {
        HostingPage::Tell("ended", EnumName(progress));
        GoBack();
    }
    void OnFailure(ErrorType error) override
    {
        HostingPage::Tell("failed");
        ArchiveProgressIgnoreHandler::OnFailure(error);
    }

    DESCRIBE(WebProgressIgnoreHandler, ArchiveProgressIgnoreHandler)
};
COMPONENT(WebProgressIgnoreHandler);

// ---- the start ----

void WebGLPlayer::StartApp()
{
    const auto listening = std::make_shared<uint32_t>();
    *listening = Scenes::Loaded.Add(nullptr, [listening](std::string_view) {
        Scenes::Loaded.Remove(*listening);
        for (LoginHandler& signIn : All<LoginHandler>())
            signIn.Destroy();
        Copy(*Packed("Prefabs/WebGLPlayer"), nullptr);
    });
    Scenes::Load(0);
}

void WebGLPlayer::OnCreate()
{
    PersistentSingleton::OnCreate();
    if (instance() != this)
        return;
    HostPage::CloseRequests = &_closeContentRequestEvent;
    HostingPage::Called.Add(this, [this](std::string_view name, std::string_view text) {
        if (name == "PlayContent")
            PlayContent(text);
        else if (name == "CloseContent")
            CloseContent();
    });
}

void WebGLPlayer::OnDestroy()
{
    if (HostPage::CloseRequests == &_closeContentRequestEvent)
        HostPage::CloseRequests = nullptr;
}

void WebGLPlayer::OnStart()
{
    if (!_testContentId.empty())
        _waitingId = _testContentId;
    AppLauncher::instance()->WhenDataReady(this, [this] { OnDataReady(); });
}

void WebGLPlayer::OnDataReady()
{
    _isDataReady = true;
    HostingPage::Tell("ready");
    if (const auto id = std::exchange(_waitingId, {}))
        Play(*id);
}

// ---- the page's calls ----

void WebGLPlayer::PlayContent(std::string_view json)
{
    Log("WebPlayer : PlayContent : {}", json);
    PlayContentInfo info;
    if (std::string error; !FromJson(json, info, &error))
        return Log("WebPlayer : this is no request to play: {}", error);
    _fullScreenButtonState = info._fullScreenBttnStatus;
    if (_isDataReady)
        Play(info._contentId);
    else
        _waitingId = info._contentId;
}

void WebGLPlayer::Play(const std::string& contentId)
{
    if (_waitsForScene || ContentPlayProgressHandler::IsPlaying()) // only one content can be played at a time
        return HostingPage::Tell("refused", contentId);
    if (_handler) // the last play has failed, and its message is still on the screen
        _handler->Destroy();
    UIManager::DestroyAllUIs();
    UIManager::DestroyUI<SplashUI>();
    // The child returns to this scene after the play. Until the content opens, the loading picture covers the scene.
    SceneManager::_instance().PushScene(WebTesterScene());

    const ContentMetadata* content = Metadata().GetContentMetadata(contentId);
    _contentMetadata = content ? *content : ContentMetadata();
    _waitsForScene = true; // WebScene starts the play, because a play ends together with the scene in which it began
}

bool WebGLPlayer::PlayInScene()
{
    if (!std::exchange(_waitsForScene, false))
        return false;
    auto& handler = ContentPlayProgressHandler::New<WebProgressIgnoreHandler>({_contentMetadata, {}, true, {}, {}});
    _handler = &handler;
    handler.Play();
    return true;
}

void WebGLPlayer::CloseContent()
{
    _closeContentRequestEvent.Raise();
    if (AudioManager* sounds = AudioManager::instance()) {
        sounds->StopGameMusic();
        sounds->StopFeedbackSfx();
        sounds->StopAudioPlayer();
    }
    _waitingId.reset();
    _waitsForScene = false;
    if (!_isDataReady)
        return;
    if (_handler)
        _handler->Destroy();
    UIManager::DestroyAllUIs();
    SceneManager::_instance().PushScene(WebTesterScene());
}

void WebScene::OnStart()
{
    if (WebGLPlayer* player = WebGLPlayer::instance(); player && player->PlayInScene())
        return;
    UIManager::DestroyUI<LoadingUI>();
    HostingPage::Tell("closed");
}
