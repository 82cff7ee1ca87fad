#pragma once
#include "shell/screens/screen_base.h"

/// Tells grown-ups of the academy edition, if their school may see it.
class QireloraAcademyAdUI final : public ScreenBase {
public:
    void OnClickContactUs(); // behind the parental gate
    void CloseAd();

private:
    std::string shortURL; // empty: the address that the school's servers file names

    DESCRIBE(QireloraAcademyAdUI, ScreenBase, shortURL, OnClickContactUs, CloseAd)
};
