#pragma once
#include "engine/core.h"

/// The sign-in scene, in which a child signs in with the camera or by typing a code. Before the terms or the privacy
/// policy open, a grown-up has to pass the parental gate.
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
