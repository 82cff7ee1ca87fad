#pragma once
#include "engine/ui/pointer.h"
#include "shell/screens/screen_base.h"

/// The zone that shows while the SupportChannel button is dragged. Dropping the button here hides it.
class DungeonUI final : public ScreenBase, public HearsDrop {
public:
    void HearDrop(const PointerEvent& event) override;

    DESCRIBE(DungeonUI, ScreenBase)
};
