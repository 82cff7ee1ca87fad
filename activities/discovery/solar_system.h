#pragma once
#include "activities/discovery/faces.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace solar_system {

class CameraHandler;

/// The sun or a planet. The child can tap it, or drag an astronaut to it. Dragging only works if the planet's object
/// has a collider.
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

/// The sun and the planets talk about themselves when the child taps them, or drags the astronaut to them. Only one
/// voice speaks at a time: a new speech interrupts the one before.
class SolarSystemManager final : public PageActivity {
public:
    void Visit(Planet& planet); // lets the planet speak, if it hasn't been visited and isn't speaking
    void ResetGame();
    int VisitedCount() const;

    std::vector<Needed<Planet>> planets; // in the order in which they wobble to invite the child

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
