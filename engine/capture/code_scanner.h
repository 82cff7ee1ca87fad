#pragma once
#include "engine/core.h"

namespace engine {

class DeviceCamera;

/// Looks for a QR code in the pictures of the DeviceCamera beside it. Tells one for each beginning.
class CodeScanner final : public Component {
public:
    void Begin();
    void End();
    Event<std::string_view> _found;

private:
    void OnLateFrame() override; // after the camera's new picture
    void OnDisable() override;

    bool _scanning = false;
    bool _isReading = false;
    uint32_t _beginning = 0;

    DESCRIBE(CodeScanner, Component, _found, Begin, End)
};

}
