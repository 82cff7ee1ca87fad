#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/content_metadata.h"
#include <optional>

/// What the hosting page asks to be played.
struct PlayContentInfo {
    std::string _contentId;
    bool _fullScreenBttnStatus = false;

    DESCRIBE_RECORD(PlayContentInfo, _contentId, _fullScreenBttnStatus)
};

/// Plays what the hosting page asks for, one content at a time, without a child and without telling the school.
/// web/README.md lists the page's calls and what it is told.
class WebGLPlayer final : public PersistentSingleton<WebGLPlayer> {
public:
    static constexpr const char* WEB_SCENE = "WebGLScene";

    /// Loads the app's first scene, with the player in the place of the sign-in.
    static void StartApp();

    void PlayContent(std::string_view json); // before the app knows its contents, the last request waits
    void CloseContent();
    bool PlayInScene(); // what was asked for, now that its scene is there; no if nothing was

    Event<> _closeContentRequestEvent;
    bool _fullScreenButtonState = false;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void OnDataReady();
    void Play(const std::string& contentId);

    std::string _testContentId; // played by itself, for trying the player
    ContentMetadata _contentMetadata;
    std::optional<std::string> _waitingId;
    bool _isDataReady = false, _waitsForScene = false;
    Ref<Component> _handler;

    DESCRIBE(WebGLPlayer, PersistentSingleton<WebGLPlayer>, _testContentId, PlayContent, CloseContent)
};

/// In the player's scene, which is seen between two contents.
class WebScene final : public Component {
    void OnStart() override;

    DESCRIBE(WebScene, Component)
};
