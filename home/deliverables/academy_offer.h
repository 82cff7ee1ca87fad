#pragma once
#include "engine/core.h"

/// Opens a popup that tells grown-ups about the academy edition of the app (QireloraAcademyAdUI). The popup appears on
/// the home screen, only once while the app runs, and only if the school allows it.
class AcademyOffer final : public Component {
public:
    void LoadQireloraAd();

private:
    void OnStart() override;
    static void Show();

    DESCRIBE(AcademyOffer, Component, LoadQireloraAd)
};
