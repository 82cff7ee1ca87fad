#pragma once
#include "engine/ui/pointer.h"
#include "shell/screens/screen_base.h"

/// An area that is shown while somebody drags the floating button for parents (support_channel.h). If the button is
/// dropped here, it disappears.
class DungeonUI final : public ScreenBase, public HearsDrop {
public:
    void HearDrop(const PointerEvent& event) override;

    DESCRIBE(DungeonUI, ScreenBase)
};
