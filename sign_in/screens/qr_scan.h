#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class CodeScanner;
class DeviceCamera;
class Image;
class LivePicture;
}

/// The scene in which the camera looks for a sign-in code. Despite its name, this class isn't a test.
class QRDecodeTest final : public Component {
public:
    void Play(); // starts the camera, which looks for a code until it has found one
    void Stop();
    void OnBackButton();
    void toggleTorch();
    void GotoNextScene(std::string_view scene); // doesn't use the SceneManager, so there is no way back

private:
    void OnStart() override;
    void OnFrame() override;
    void UnloadLoadingUI();
    void GiveUp();
    void qrScanFinished(const std::string& text);
    void UseCode(const std::string& text);

    Needed<DeviceCamera> _camera;
    Needed<CodeScanner> _scanner;
    Needed<LivePicture> _picture;
    Needed<Object> _scanLineObj;
    Needed<Image> _torchImage;
    Colour _torchOnTint, _torchOffTint;

    DESCRIBE(QRDecodeTest, Component, _camera, _scanner, _picture, _scanLineObj, _torchImage, _torchOnTint,
             _torchOffTint, Play, Stop, OnBackButton, toggleTorch, GotoNextScene, UnloadLoadingUI, GiveUp)
};
