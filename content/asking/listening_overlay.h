#pragma once
#include "content/activity/hud.h"

/// Covers a question until the child has heard the header's recording to its end, and again while the recording is
/// replayed. The packed object (a prefab in JSON) with this component is Prefabs/TemplatesCommon/ListeningOverlay.
///
/// You can add a Speaker to this object, with a voice that tells the child to listen first. The header then doesn't say
/// the question's instruction until the recording has been heard, because the child can't follow the instruction yet.
class ListeningOverlay final : public Component {
public:
    void Follow(IHud& header);
    void AwaitRecording(); // call it when the header gets a new recording

private:
    void OnHeaderListeningEvent(HudEvent event);
    void OnLateFrame() override;

    Ref<Object> _hand; // points at the play button while the recording doesn't play
    Ref<IHud> _header;
    bool _isHeard = false;

    DESCRIBE(ListeningOverlay, Component, _hand)
};
