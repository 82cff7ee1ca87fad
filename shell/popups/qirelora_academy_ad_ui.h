#pragma once
#include "shell/screens/screen_base.h"

/// Tells grown-ups of the academy edition, if their school may see it.
class QireloraAcademyAdUI final : public ScreenBase {
public:
    void OnClickContactUs(); // behind the parental gate
    void CloseAd();

private:
    std::string shortURL; // none: the school's address for it

    DESCRIBE(QireloraAcademyAdUI, ScreenBase, shortURL, OnClickContactUs, CloseAd)
};
