#pragma once
#include "activities/page/common/shell/page_stars.h"
#include "templates/tracing/scenes/stroke_activity.h"

namespace tracing {

class TracingLetters_Manager final : public StrokeActivity {
    void OnLetterDone() override;
    Routine ShowStars();

    Ref<PageStars> _stars; // the data file shows the first star as lit; this class lights the others
    bool _isLearningPathContent = false;

    DESCRIBE(TracingLetters_Manager, StrokeActivity, _stars, _isLearningPathContent)
};

class TracingShapes_manager final : public StrokeActivity {
    void OnLetterDone() override;

    DESCRIBE(TracingShapes_manager, StrokeActivity)
};
}
