#pragma once
#include "engine/core.h"

namespace engine {
class ScrollView;
}
struct StaticPageData;

/// A page made with the authoring tools, as the reading popup shows it. Found on Prefabs/Templates/StaticDocument.
class ReadingDocument {
public:
    virtual ~ReadingDocument() = default;
    virtual void Populate(const StaticPageData& data) = 0;
    virtual void ScrollToTop() = 0;
    Event<> OnLoaded; // after Populate, maybe inside it

    static void HideNeedlessBar(const ScrollView& scroll); // when all can be seen at once
};
