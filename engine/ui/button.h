#pragma once
#include "engine/ui/control.h"

namespace engine {

/// Pressed, it sinks onto its lip.
class Button final : public Control, public HearsClick {
public:
    void Click(); // as if tapped: every listener hears it

    Event<> _click;

    void HearClick(const PointerEvent& event) override;

private:
    DESCRIBE(Button, Control, _click, Click)
};

}
