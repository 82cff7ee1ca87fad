#pragma once
#include "engine/ui/control.h"

namespace engine {

/// Raises an event when it is tapped. While it is pressed, its face sinks onto its lip, the darker edge below (see
/// Shape).
class Button final : public Control, public HearsClick {
public:
    void Click(); // as if tapped: every listener hears it

    Event<> _click;

    void HearClick(const PointerEvent& event) override;

private:
    DESCRIBE(Button, Control, _click, Click)
};

}
