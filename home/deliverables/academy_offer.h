#pragma once
#include "engine/core.h"

/// Shows an advertisement for the academy edition of the app to grown-ups (QireloraAcademyAdUI). The advertisement
/// appears on the home screen, only once while the app runs, and only if the school allows it. It doesn't appear at
/// hours when games are closed.
class AcademyOffer final : public Component {
public:
    void LoadQireloraAd();

private:
    void OnStart() override;
    static void Show();

    DESCRIBE(AcademyOffer, Component, LoadQireloraAd)
};
