#pragma once
#include "engine/core.h"

/// Shows QireloraAcademyAdUI, which tells grown-ups about the academy edition of the app. It is shown on the home
/// screen, once while the app runs, and only if the school allows it. It isn't shown at hours when games are closed.
class AcademyOffer final : public Component {
public:
    void LoadQireloraAd();

private:
    void OnStart() override;
    static void Show();

    DESCRIBE(AcademyOffer, Component, LoadQireloraAd)
};
