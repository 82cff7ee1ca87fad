#pragma once
#include "activities/discovery/faces.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace solar_system {

class CameraHandler;

/// The sun or a planet. Its ball is a physics trigger, so that the astronaut can bump into it.
class Planet final : public Component, public HearsClick, public MustBeOn {
public:
    enum class State { Waiting, Speaking, Visited };

    void Set(State state);
    State Now() const { return _state; }
    void Wobble(bool on);
    void HearClick(const PointerEvent&) override;

    Clip narration;
    Point astronautPosition;

private:
    Needed<Object> _body;
    Needed<LipSyncTool> LipSync;
    Ref<EyeBlink> eyeOfPlanet;
    Needed<Object> mouthClosed;
    State _state = State::Waiting;

    DESCRIBE(Planet, Component, narration, astronautPosition, _body, LipSync, eyeOfPlanet, mouthClosed)
};

/// The sun and the planets talk about themselves when the child taps them, or drags the astronaut to them. Only one of
/// them, or the astronaut, speaks at a time: a new speech cuts off the one before.
class SolarSystemManager final : public PageActivity {
public:
    void Visit(Planet& planet); // does nothing unless the planet is waiting
    void ResetGame();
    int VisitedCount() const;

    std::vector<Needed<Planet>> planets; // in the order in which they invite a visit

private:
    void OnStart() override;
    Routine StartOpeningEffect();
    void Speak(Routine speech);
    Routine PlayAudioForThePlanet(Ref<Planet> planet);
    Routine PlayAudioForTheAstronaut(Clip line);
    Routine AstronautSpeaks(Clip line);
    void WobbleTheNextPlanet();

    Clip _takeoff, AstronautInitialNarationAudio, AstronautNarationAudio;
    Needed<Object> _astronaut;
    Needed<LipSyncTool> _astronautLipSyn;
    Needed<CameraHandler> _camera;
    Needed<PageStars> Star;
    Point _astronautStart;
    Ref<Job> _speech;
    bool _hasVisited = false;

    DESCRIBE(SolarSystemManager, PageActivity, planets, _takeoff, AstronautInitialNarationAudio, AstronautNarationAudio,
             _astronaut, _astronautLipSyn, _camera, Star, ResetGame)
};

}
