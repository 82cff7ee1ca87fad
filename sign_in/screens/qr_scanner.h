#pragma once
#include "engine/core.h"

namespace engine {
class LivePicture;
}

/// Reports every code that the camera and the code scanner on the same object find, at most one a second. It doesn't
/// sign anybody in.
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
