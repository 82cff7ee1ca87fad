#pragma once
#include "engine/core.h"

namespace engine {
class LivePicture;
}

/// Reports the QR codes that the camera sees, at most one a second. It doesn't sign anybody in. Put this on an
/// object that also has a DeviceCamera and a CodeScanner.
class QRScanner final : public Component {
public:
    static inline Event<std::string_view> _textDetectEvent;
    void OnBackButton();

private:
    void OnStart() override;
    void OnFrame() override;
    void Tell(std::string_view text);

    Ref<LivePicture> _cameraOutput;

    DESCRIBE(QRScanner, Component, _cameraOutput, OnBackButton)
};
