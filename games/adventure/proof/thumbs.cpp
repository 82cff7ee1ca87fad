#include "games/adventure/proof/thumbs.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/devices/hand.h"
#include "games/adventure/adventure.h"
#include "games/adventure/story/dialogs.h"
#include <filesystem>
#include <fmt/format.h>

namespace adventure {

namespace {

struct Thumb {
    std::string_view _button, _moves;
};
constexpr Thumb Pad[] = {
    {"PLATFORM/Left", "lL"}, {"PLATFORM/Right", "rR"}, {"Jump", "jLR"}, {"PLATFORM/Down", "d"}, {"Throw", "f"}};

bool IsBeingTold() { return DialogUITrigger::Talking || MenuManager::Instance->Find("Advice/Panel")->IsShown(); }

}

Thumbs::Thumbs()
{
    Input::AllowSeveralTouches(true);
    Time::PhysicsStep = float(FrameTime);
}

Thumbs::~Thumbs() { Input::Reset(); }

void Thumbs::WaitForPlay()
{
    for (int frame = 0; frame < 600 && !GameManager::IsPlaying(); ++frame)
        World::Frame(FrameTime);
}

void Thumbs::Press(char move)
{
    for (int finger = 0; const Thumb& thumb : Pad) {
        const bool was = thumb._moves.find(_move) != std::string_view::npos,
                   is = thumb._moves.find(move) != std::string_view::npos;
        if (is && !was)
            Input::InjectDown(Hand::Middle(*ControllerInput::Instance->Find(thumb._button)), finger);
        if (was && !is)
            Input::InjectUp(finger);
        ++finger;
    }
    _move = move;
}

void Thumbs::Listen()
{
    constexpr int Finger = std::size(Pad);
    Press('.');
    for (int frame = 0; IsBeingTold() && frame < 2000; ++frame) {
        const Object& onwards =
            *MenuManager::Instance->Find(DialogUITrigger::Talking ? "Conversation/Panel/Next" : "Advice/Panel/Close");
        if (frame % 36 == 8 && onwards.IsShown()) // quicker taps would count as one
            Input::InjectDown(Hand::Middle(onwards), Finger);
        if (frame % 36 == 10)
            Input::InjectUp(Finger);
        World::Frame(FrameTime);
    }
}

void Thumbs::Move(char move)
{
    if (IsBeingTold())
        Listen();
    Press(move);
    for (int frame = 0; frame < 8; ++frame) {
        const int respawns = GameManager::Instance->Respawns();
        World::Frame(FrameTime);
        _hasFailed = _hasFailed || GameManager::Instance->Respawns() != respawns || Hero().isDead;
    }
}

void Thumbs::Play(std::string_view moves)
{
    for (const char move : moves)
        if (!HasWon() && !Hero().isDead)
            Move(move);
}

bool Thumbs::HasWon() const { return GameManager::Instance->State == GameManager::GameState::Finish; }

int Thumbs::Progress()
{
    int progress = GameManager::Instance->isHasKey();
    for (Component& component : All<Component>())
        if (const auto* obstacle = dynamic_cast<const IObstacle*>(&component))
            progress += obstacle->Overcome();
    return progress;
}

bool Thumbs::IsInArena()
{
    const Object* gate = LevelMapType::Instance->Find("Things/Arena/Gate");
    return gate && gate->IsShown();
}

std::string_view Thumbs::AimAtBoss()
{
    const Point away = LevelMapType::Instance->Find("Things/Arena/Boss")->WorldPosition().Flat() - PlaceOf(Hero());
    if (std::abs(away._x) > 6 || (away._x > 0) != Hero().isFacingRight())
        return away._x > 0 ? "r" : "l";
    return away._y > 0.8f ? "jjjf..." : "f..";
}

Trial::Trial(int layout)
{
    World::Root();
    DeleteAllSettings();
    GameStore::Open(1, "Trial");
    Random::Seed(1);
    Time::PhysicsStep = float(Thumbs::FrameTime);
    *AdventureConstant::CURRENT_LEVEL = layout;
    _play = &Copy(*Packed("Games/adventure/Play"), nullptr);
    Thumbs::WaitForPlay();
}

Trial::~Trial()
{
    _play->DestroyNow();
    Time::Scale = 1;
    World::Frame(Thumbs::FrameTime);
}

std::string WayFile(int layout)
{
    const std::filesystem::path project = std::filesystem::canonical(AssetFolder).parent_path();
    return fmt::format("{}/games/adventure/proof/ways/{:02}.txt", project.string(), layout);
}

std::string KeptWay(int layout)
{
    std::string text;
    if (!Files::Read(WayFile(layout), text))
        return {};
    return text.substr(0, text.find('\n'));
}

}
