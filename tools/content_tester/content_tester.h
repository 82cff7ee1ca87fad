#pragma once
#include "engine/core.h"

namespace ContentTest {

/// Opens the content tester's screen as soon as the app has loaded its list of contents.
class ContentTester final : public Component {
    void OnStart() override;
    static void ShowScreen();

    DESCRIBE(ContentTester, Component)
};

}
