#pragma once
#include "engine/core.h"

namespace ContentTest {

/// Shows the tester's screen in its scene, as soon as the app knows its contents.
class ContentTester final : public Component {
    void OnStart() override;
    static void ShowScreen();

    DESCRIBE(ContentTester, Component)
};

}
