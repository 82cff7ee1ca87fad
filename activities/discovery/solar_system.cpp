#include "activities/discovery/solar_system.h"
#include "activities/discovery/space_motion.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include <algorithm>

namespace solar_system {

COMPONENT(Planet);
COMPONENT(SolarSystemManager);

using enum Planet::State;

void Planet::HearClick(const PointerEvent&) { Owner().GetAbove<SolarSystemManager>()->Visit(*this); }

void Planet::Set(State state)
{
    if (state == Visited)
        eyeOfPlanet->CloseEyesSincePlanetIsVisited();
    else if (_state == Visited)
        eyeOfPlanet->StarBlinking();
    _state = state;
    LipSync->SwitchOn(state == Speaking);
    LipSync->Owner().SetShown(state != Visited);
    mouthClosed->SetShown(state == Visited);
    _body->Get<Graphic>()->SetOpacity(state == Visited ? 0.6f : 1);
}

void Planet::Wobble(bool on)
{
    Tween::StopAll(Owner());
    Owner().SetScale(1);
    if (on)
        Tween::ScaleTo(Owner(), 1.2f, 0.5f).Delay(1).ThereAndBack(-1);
}

// ---- the scene ----

void SolarSystemManager::OnStart()
{
    _astronautStart = _astronaut->Anchored();
    Start(StartOpeningEffect());
}

Routine SolarSystemManager::StartOpeningEffect()
{
    Animation& flight = *_camera->Space().Get<Animation>();
    _camera->SwitchOn(false);
    flight.PlayClip("OpeningEffect");
    Speak(AstronautSpeaks(_takeoff));
    co_await Until([&flight] { return !flight.IsPlaying(); });
    _camera->SwitchOn(true);
    if (!_hasVisited) // otherwise the child knows what to do, and may be listening
        Speak(PlayAudioForTheAstronaut(AstronautInitialNarationAudio));
}

void SolarSystemManager::Speak(Routine speech)
{
    Stop(_speech);
    _astronautLipSyn->SwitchOn(false);
    _speech = Start(std::move(speech));
}

Routine SolarSystemManager::PlayAudioForTheAstronaut(Clip line)
{
    if (_hasVisited)
        co_await Seconds(1);
    co_await Tried(AstronautSpeaks(line));
    if (!_hasVisited)
        WobbleTheNextPlanet();
}

Routine SolarSystemManager::AstronautSpeaks(Clip line)
{
    _astronautLipSyn->SwitchOn(true);
    co_await PageSounds::Hear(line);
    _astronautLipSyn->SwitchOn(false);
}

void SolarSystemManager::Visit(Planet& planet)
{
    if (planet.Now() != Waiting)
        return;
    _hasVisited = true;
    for (const Ref<Planet>& each : planets) {
        each->Wobble(false);
        if (each->Now() == Speaking)
            each->Set(Waiting);
    }
    Tween::StopAll(*_astronaut);
    Tween::MoveAnchored(*_astronaut, planet.astronautPosition, 0.4f);
    planet.Set(Speaking);
    if (VisitedCount() + 1 == int(planets.size()))
        Solved();
    Speak(PlayAudioForThePlanet(&planet));
}

Routine SolarSystemManager::PlayAudioForThePlanet(Ref<Planet> planet)
{
    co_await PageSounds::Hear(planet->narration);
    planet->Set(Visited);
    if (VisitedCount() % 3 == 0)
        Star->Light(VisitedCount() / 3 - 1);
    if (VisitedCount() == int(planets.size()))
        co_return ShowWinScreen();
    WobbleTheNextPlanet();
    co_await Tried(PlayAudioForTheAstronaut(AstronautNarationAudio));
}

int SolarSystemManager::VisitedCount() const
{
    return int(std::ranges::count(planets, Visited, [](const Ref<Planet>& planet) { return planet->Now(); }));
}

void SolarSystemManager::WobbleTheNextPlanet()
{
    for (const Ref<Planet>& planet : planets)
        if (planet->Now() == Waiting)
            return planet->Wobble(true);
}

void SolarSystemManager::ResetGame()
{
    if (HasWon())
        return;
    StopAll();
    AudioManager::instance()->StopVoSound();
    _astronautLipSyn->SwitchOn(false);
    for (const Ref<Planet>& planet : planets) {
        planet->Set(Waiting);
        planet->Wobble(false);
    }
    Star->PutOut();
    Tween::StopAll(*_astronaut);
    _astronaut->SetAnchored(_astronautStart);
    _hasVisited = false;
    Start(StartOpeningEffect());
}

}
