#pragma once
#include "content/designed_page/static_page.h"
#include "engine/scene/needed.h"

namespace engine {
class ScrollView;
}

/// A designed page that may be longer than the screen, and scrolls.
class StaticDocument final : public Component {
public:
    static constexpr float defaultDocumentSizeInInches = 3; // a new page has this length, and just fills the screen
    static constexpr float documentLengthUnitsPerInch = 300;
    static float LengthBeyondScreen(float pageLengthInInches);

    void UpdateContainerSize(float pageLengthInInches);
    void ScrollToTop();

    Needed<StaticPage> staticPage;

private:
    void OnCreate() override;

    Needed<ScrollView> _scroll;

    DESCRIBE(StaticDocument, Component, staticPage, _scroll)
};
