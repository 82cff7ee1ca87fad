#pragma once
#include "engine/core.h"

namespace engine {
class CodeScanner;
class DeviceCamera;
class Image;
class LivePicture;
}

/// The camera looks for a sign-in code.
class QRDecodeTest final : public Component {
public:
    void Play(); // looks for one code
    void Stop();
    void OnBackButton();
    void toggleTorch();
    void GotoNextScene(std::string_view scene); // past the stack of scenes

private:
    void OnStart() override;
    void OnFrame() override;
    void UnloadLoadingUI();
    void GiveUp();
    void qrScanFinished(const std::string& text);
    void UseCode(const std::string& text);

    Ref<DeviceCamera> _camera;
    Ref<CodeScanner> _scanner;
    Ref<LivePicture> _picture;
    Ref<Object> _scanLineObj;
    Ref<Image> _torchImage;
    Colour _torchOnTint, _torchOffTint;

    DESCRIBE(QRDecodeTest, Component, _camera, _scanner, _picture, _scanLineObj, _torchImage, _torchOnTint,
             _torchOffTint, Play, Stop, OnBackButton, toggleTorch, GotoNextScene, UnloadLoadingUI, GiveUp)
};
