#pragma once
#include "content/activity/hud.h"

/// Lies over a question until the recording of the header has been heard to its end, and again while it is replayed.
/// Its packed object: Prefabs/TemplatesCommon/ListeningOverlay. With a Speaker it says that itself, and the header's
/// instruction, which is about the question, waits.
class ListeningOverlay final : public Component {
public:
    void Follow(IHud& header);
    void AwaitRecording(); // one that hasn't been heard yet

private:
    void OnHeaderListeningEvent(HudEvent event);
    void OnLateFrame() override;

    Ref<Object> _hand; // points at the play button while nothing plays
    Ref<IHud> _header;
    bool _isHeard = false;

    DESCRIBE(ListeningOverlay, Component, _hand)
};
