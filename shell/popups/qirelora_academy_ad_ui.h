#pragma once
#include "shell/screens/screen_base.h"

/// Tells grown-ups that there is also an edition of the app for academies.
class QireloraAcademyAdUI final : public ScreenBase {
public:
    void OnClickContactUs(); // opens the page for interested grown-ups, after the parental gate
    void CloseAd();

private:
    std::string shortURL; // address of the page; if empty, Servers::Address("academy") is used

    DESCRIBE(QireloraAcademyAdUI, ScreenBase, shortURL, OnClickContactUs, CloseAd)
};
