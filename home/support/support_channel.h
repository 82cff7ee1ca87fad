#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

/// The floating button for parents, which opens the school's page for questions. It can be dragged anywhere. Dropping
/// it on the DungeonUI hides it.
class SupportChannel final : public Component, public HearsDrag {
public:
    void OnPressSupportChannel();
    void Dismiss(); // hides it and puts it back to its first place
    Event<> _dismissed;

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void OnCreate() override;
    Point _firstPlace;

    DESCRIBE(SupportChannel, Component, _dismissed, OnPressSupportChannel)
};
