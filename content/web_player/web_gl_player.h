#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/content_metadata.h"
#include <optional>

/// A request from the web page around the app to play a content.
struct PlayContentInfo {
    std::string _contentId;
    bool _fullScreenBttnStatus = false;

    DESCRIBE_RECORD(PlayContentInfo, _contentId, _fullScreenBttnStatus)
};

/// Plays the contents that the web page around the app asks for, one at a time. No child is signed in, and the school
/// isn't told anything. web/README.md lists the calls that the page can make and the messages that it receives.
class WebGLPlayer final : public PersistentSingleton<WebGLPlayer> {
public:
    static constexpr const char* WEB_SCENE = "WebGLScene";

    /// Starts the app with this player instead of the sign-in.
    static void StartApp();

    /// `json` is a PlayContentInfo. While the app is still loading its list of contents, the request waits, and a new
    /// request replaces it.
    void PlayContent(std::string_view json);
    void CloseContent();
    /// Plays the requested content. WebScene (below) calls this once its scene has loaded. Returns false if nothing was
    /// requested.
    bool PlayInScene();

    Event<> _closeContentRequestEvent;
    bool _fullScreenButtonState = false;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void OnDataReady();
    void Play(const std::string& contentId);

    std::string _testContentId; // if set, this content is played at the start without a request, to try the player
    ContentMetadata _contentMetadata;
    std::optional<std::string> _waitingId;
    bool _isDataReady = false, _waitsForScene = false;
    Ref<Component> _handler;

    DESCRIBE(WebGLPlayer, PersistentSingleton<WebGLPlayer>, _testContentId, PlayContent, CloseContent)
};

/// This component's scene is open while no content is played. Once the scene has loaded, the component starts the
/// requested content, if there is any.
class WebScene final : public Component {
    void OnStart() override;

    DESCRIBE(WebScene, Component)
};
