#include "engine/core.h"
#include "engine/ui/pointer.h"

/// Escape hides a dialog, as its Cancel does.
class DialogKeys final : public Component, public HearsBack {
public:
    bool HearBack() override
    {
        Hide();
        return true;
    }

    DESCRIBE(DialogKeys, Component)
};
COMPONENT(DialogKeys);
