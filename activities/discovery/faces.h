#pragma once
#include "engine/core.h"
#include "engine/scene/checks_itself.h"

namespace solar_system {

/// Belongs on a mouth. While switched on, the mouth talks whenever the app's voice is heard at the pitches of speech.
class LipSyncTool final : public Component {
    void OnFrame() override;
    void OnDisable() override;
    float BandVol(float fLow, float fHigh) const;

    float frqLow = 200, frqHigh = 800;
    float _loudest = 0;
    bool _isAnimationPlaying = false;

    DESCRIBE(LipSyncTool, Component, frqLow, frqHigh)
};

class EyeBlink final : public Component, public ChecksItself {
public:
    void StarBlinking();
    void CloseEyesSincePlanetIsVisited();

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override { StarBlinking(); }
    Routine Blink();
    void SetOpen(bool open);

    Ref<Object> _eyes, _lashes;

    DESCRIBE(EyeBlink, Component, _eyes, _lashes)
};

/// Belongs on a pupil, whose parent is the eye.
class EyeLookAt final : public Component {
    void OnFrame() override;

    Ref<Object> target;
    float maxDistance = 2;

    DESCRIBE(EyeLookAt, Component, target, maxDistance)
};

}
