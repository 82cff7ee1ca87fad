#pragma once
#include "engine/core.h"

/// Tells grown-ups of the academy, if their school takes part: at home, once in a run, and never at hours when children
/// should sleep.
class AcademyOffer final : public Component {
public:
    void LoadQireloraAd();

private:
    void OnStart() override;
    static void Show();

    DESCRIBE(AcademyOffer, Component, LoadQireloraAd)
};
