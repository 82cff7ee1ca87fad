#pragma once
#include "content/activity/hud.h"

/// Covers a question until the header's recording has been heard to its end, and again while it is replayed. Its packed
/// object (a prefab in JSON) is Prefabs/TemplatesCommon/ListeningOverlay. If this has a Speaker, the Speaker tells the
/// child to listen first. The header's instruction, which is about the question, can then only be heard afterwards.
class ListeningOverlay final : public Component {
public:
    void Follow(IHud& header);
    void AwaitRecording(); // call it when the header gets a new recording, which the child hasn't heard yet

private:
    void OnHeaderListeningEvent(HudEvent event);
    void OnLateFrame() override;

    Ref<Object> _hand; // points at the play button while nothing plays
    Ref<IHud> _header;
    bool _isHeard = false;

    DESCRIBE(ListeningOverlay, Component, _hand)
};
