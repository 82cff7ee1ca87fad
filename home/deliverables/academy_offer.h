#pragma once
#include "engine/core.h"

/// Tells grown-ups of the academy, if their school takes part: on the home screen, once a run, and never at hours when
/// the child may not play games.
class AcademyOffer final : public Component {
public:
    void LoadQireloraAd();

private:
    void OnStart() override;
    static void Show();

    DESCRIBE(AcademyOffer, Component, LoadQireloraAd)
};
