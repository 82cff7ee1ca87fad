#include "engine/scene/object.h"
#include "engine/ui/mouse_only.h"

/// Shows which key does the same as the button beside it, until a finger has touched the screen.
class ArrowKey final : public Component {
    void OnFrame() override
    {
        if (!HasOnlyMouse())
            Hide();
    }

    DESCRIBE(ArrowKey, Component)
};

COMPONENT(ArrowKey);
