#include "engine/core.h"
#include "engine/ui/input.h"

/// A second finger counts as long as this shows, however the activity is left.
class SeveralTouches final : public Component {
    void OnEnable() override { Input::AllowSeveralTouches(true); }
    void OnDisable() override { Input::AllowSeveralTouches(false); }

    DESCRIBE(SeveralTouches, Component)
};

COMPONENT(SeveralTouches);
