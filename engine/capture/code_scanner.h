#pragma once
#include "engine/core.h"

namespace engine {

class DeviceCamera;

/// Looks for a QR code in the pictures of the DeviceCamera on its object. After Begin() it reports the first code that
/// it finds, then stops.
class CodeScanner final : public Component {
public:
    void Begin();
    void End();
    Event<std::string_view> _found;

private:
    void OnLateFrame() override; // runs after DeviceCamera::OnFrame, which takes the new picture
    void OnDisable() override;

    bool _scanning = false;
    bool _isReading = false;
    uint32_t _beginning = 0;

    DESCRIBE(CodeScanner, Component, _found, Begin, End)
};

}
