#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// The floating button for parents, which opens the school's page for questions. It can be dragged anywhere. During the
/// drag, an area is shown (dungeon_ui.h) in which the button disappears when it is dropped.
class SupportChannel final : public Component, public HearsDrag {
public:
    void OnPressSupportChannel();
    void Dismiss(); // hides the button, and puts it back to its first place
    Event<> _dismissed;

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void OnCreate() override;
    Point _firstPlace;

    DESCRIBE(SupportChannel, Component, _dismissed, OnPressSupportChannel)
};
