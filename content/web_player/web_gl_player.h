#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/content_metadata.h"
#include <optional>

/// What the web page around the app asks to be played.
struct PlayContentInfo {
    std::string _contentId;
    bool _fullScreenBttnStatus = false;

    DESCRIBE_RECORD(PlayContentInfo, _contentId, _fullScreenBttnStatus)
};

/// Plays what the web page around the app asks for, one content at a time. No child is signed in, and the school isn't
/// told. web/README.md lists the calls that the page can make, and the messages that it gets.
class WebGLPlayer final : public PersistentSingleton<WebGLPlayer> {
public:
    static constexpr const char* WEB_SCENE = "WebGLScene";

    /// Loads the app's first scene, with the player in the place of the sign-in.
    static void StartApp();

    void PlayContent(std::string_view json); // if the app doesn't know its contents yet, the latest request waits
    void CloseContent();
    bool PlayInScene(); // plays what was requested, now that its scene has loaded; false if nothing was requested

    Event<> _closeContentRequestEvent;
    bool _fullScreenButtonState = false;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void OnDataReady();
    void Play(const std::string& contentId);

    std::string _testContentId; // played at the start without a request, to try the player
    ContentMetadata _contentMetadata;
    std::optional<std::string> _waitingId;
    bool _isDataReady = false, _waitsForScene = false;
    Ref<Component> _handler;

    DESCRIBE(WebGLPlayer, PersistentSingleton<WebGLPlayer>, _testContentId, PlayContent, CloseContent)
};

/// Starts the requested content when the player's scene has loaded. That scene shows between two contents.
class WebScene final : public Component {
    void OnStart() override;

    DESCRIBE(WebScene, Component)
};
