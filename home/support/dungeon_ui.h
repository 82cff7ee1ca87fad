#pragma once
#include "engine/ui/pointer.h"
#include "shell/screens/screen_base.h"

/// The floating button disappears when it is dropped in this zone.
class DungeonUI final : public ScreenBase, public HearsDrop {
public:
    void HearDrop(const PointerEvent& event) override;

    DESCRIBE(DungeonUI, ScreenBase)
};
