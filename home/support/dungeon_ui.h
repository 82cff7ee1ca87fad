#pragma once
#include "engine/ui/pointer.h"
#include "shell/screens/screen_base.h"

/// The zone in which the floating button disappears.
class DungeonUI final : public ScreenBase, public HearsDrop {
public:
    void HearDrop(const PointerEvent& event) override;

    DESCRIBE(DungeonUI, ScreenBase)
};
