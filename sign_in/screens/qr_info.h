#pragma once
#include "engine/core.h"

/// The sign-in scene. The child signs in by camera or by typing a code. Terms and privacy policy open behind the
/// parental gate.
class QRInfo final : public Component {
public:
    void OnCameraButton();
    void OpenTermsAndConditions();
    void OpenPrivacyPolicy();

private:
    void OnCreate() override;
    void OpenScanner();

    float _delayTime = 2.5f; // seconds for which the screen fades while the camera gets ready

    DESCRIBE(QRInfo, Component, _delayTime, OnCameraButton, OpenTermsAndConditions, OpenPrivacyPolicy)
};
