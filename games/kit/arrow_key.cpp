#include "engine/scene/object.h"
#include "engine/ui/mouse_only.h"

/// Tells which key does the same as what it lies beside, until a finger has touched the screen.
class ArrowKey final : public Component {
    void OnFrame() override
    {
        if (!HasOnlyMouse())
            Hide();
    }

    DESCRIBE(ArrowKey, Component)
};

COMPONENT(ArrowKey);
