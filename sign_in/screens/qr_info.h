#pragma once
#include "engine/core.h"

/// The sign-in scene: by camera or by typing a code. The papers for grown-ups open behind the parental gate.
class QRInfo final : public Component {
public:
    void OnCameraButton();
    void OpenTermsAndConditions();
    void OpenPrivacyPolicy();

private:
    void OnCreate() override;
    void OpenScanner();

    float _delayTime = 2.5f; // seconds of the curtain in front of the camera

    DESCRIBE(QRInfo, Component, _delayTime, OnCameraButton, OpenTermsAndConditions, OpenPrivacyPolicy)
};
