#pragma once
#include "engine/core.h"
#include "engine/scene/checks_itself.h"

namespace solar_system {

/// Put this component on a mouth. While the component is switched on, the mouth moves whenever the app plays a voice.
/// The component listens only to tones between frqLow and frqHigh.
class LipSyncTool final : public Component {
    void OnFrame() override;
    void OnDisable() override;
    float BandVol(float fLow, float fHigh) const;

    float frqLow = 200, frqHigh = 800; // hertz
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

/// Lets the pupil of an eye look at `target`. Put it on the pupil's object, whose parent must be the eye.
class EyeLookAt final : public Component {
    void OnFrame() override;

    Ref<Object> target;
    float maxDistance = 2;

    DESCRIBE(EyeLookAt, Component, target, maxDistance)
};

}
