#pragma once
#include "content/designed_page/static_page.h"
#include "engine/scene/needed.h"

namespace engine {
class ScrollView;
}

/// A designed page that may be longer than the screen, and scrolls.
class StaticDocument final : public Component {
public:
    /// The length of a new page, which fills the screen exactly. These aren't real inches: a screen of any size counts
    /// as three inches high.
    static constexpr float defaultDocumentSizeInInches = 3;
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
