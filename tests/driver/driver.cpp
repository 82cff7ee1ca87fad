#include "driver.h"
#include "engine/app/main_loop.h"
#include "engine/device/dialogs.h"
#include "engine/device/messages.h"
#include "engine/draw/window.h"
#include "engine/net/http.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/ui/input.h"
#include "on_screen.h"
#include "school/server/door.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <stdexcept>
#include <thread>

/// A game may ask for fewer frames a second.
static double FrameTime() { return 1.0 / std::clamp(Time::FrameRate, 1, 60); }

template <class... A>
[[noreturn]] static void Fail(fmt::format_string<A...> format, A&&... values)
{
    throw std::runtime_error(fmt::format(format, static_cast<A&&>(values)...));
}

// ---- the script ----

const Driver::Command Driver::Table[] = {
    {"tap", &Driver::Tap, "tap \"Panel/Ok\", or: tap 1024 768"},
    {"hold", &Driver::Hold, "hold \"Ok\" 1.5                 seconds"},
    {"drag", &Driver::Drag, "drag \"Card 2\" to \"Slot 1\"     either can be a place"},
    {"fiddle", &Driver::Fiddle, "fiddle 30                    taps and drags at random, as small children do"},
    {"type", &Driver::TypeText, "type ABCD12345678"},
    {"key", &Driver::PressKey, "key Escape"},
    {"wait", &Driver::WaitFor, "wait 2.5                     game seconds"},
    {"expect", &Driver::Expect, "expect \"ScoreCard\" text \"3\"   or: showing, gone; expect sound, expect silence"},
    {"until", &Driver::Until, "until \"ScoreCard\" showing      like expect, but waits up to a minute"},
    {"picture", &Driver::TakePicture, "picture out/score.png"},
    {"tree", &Driver::PrintTree, "tree                         what is on screen"},
    {"scene", &Driver::LoadScene, "scene LoginScene"},
    {"show", &Driver::ShowPacked, "show Prefabs/UI/LeavePopup"},
    {"size", &Driver::SetSize, "size 1280x800                pixels"},
    {"pause", &Driver::PauseApp, "pause                        as if another app came to the front"},
    {"resume", &Driver::ResumeApp, "resume"},
    {"network", &Driver::SwitchNetwork, "network off                  or: on"},
    {"spoil", &Driver::SpoilAnswers,
     "spoil rewards Slow 2          next answers to addresses with this text: "
     "Silent, Slow, Cut, Page or Nonsense"},
    {"link", &Driver::OpenLink, "link https://...             as if somebody had opened it"},
    {"push", &Driver::Push, "push name text name text     a push message with this data"},
    {"choose", &Driver::ChooseNext, "choose picture.png           answers the next dialog of the device"},
    {"forgive", &Driver::Forgive, "forgive                      errors in the log so far were expected"},
};

std::string Driver::Commands()
{
    std::string all;
    for (const Command& command : Table)
        all += fmt::format("  {}\n", command._help);
    return all;
}

static std::vector<std::string> Split(std::string_view line)
{
    std::vector<std::string> words;
    for (size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos;) {
        if (line[at] == '#')
            break;
        const bool quoted = line[at] == '"';
        const size_t from = at + quoted;
        const size_t to = std::min(quoted ? line.find('"', from) : line.find_first_of(" \t\r", from), line.size());
        words.emplace_back(line.substr(from, to - from));
        at = to + quoted;
    }
    return words;
}

void Driver::Do(std::string_view line)
{
    Words words = Split(line);
    if (words.empty())
        return;
    for (const Command& command : Table)
        if (command._name == words[0]) {
            words.erase(words.begin());
            return (this->*command._do)(words);
        }
    Fail("there is no command {}", words[0]);
}

static const std::string& At(const std::vector<std::string>& words, size_t index)
{
    if (index >= words.size())
        Fail("something is missing at the end");
    return words[index];
}
static double NumberAt(const std::vector<std::string>& words, size_t index)
{
    const std::string& word = At(words, index);
    char* end = nullptr;
    const double number = std::strtod(word.c_str(), &end);
    if (*end || word.empty())
        Fail("{} is no number", word);
    return number;
}

// ---- time ----

void Driver::Step()
{
    const auto start = std::chrono::steady_clock::now();
    while (Outside::IsUnderWay() && std::chrono::steady_clock::now() - start < std::chrono::seconds(20))
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    World::Frame(FrameTime());
}
void Driver::Wait(double seconds)
{
    for (double until = Time::UnscaledNow() + seconds - FrameTime() / 2; Time::UnscaledNow() < until;)
        Step();
}
void Driver::WaitFor(const Words& words) { Wait(NumberAt(words, 0)); }

// ---- fingers and keys ----

Driver::Target Driver::FindTarget(const Words& words, size_t& at)
{
    const std::string& word = At(words, at++);
    char* end = nullptr;
    const float x = std::strtof(word.c_str(), &end);
    if (!*end && at < words.size())
        return {{x, float(NumberAt(words, at++))}, {}};
    Object* found = OnScreen::Find(word);
    if (!found)
        Fail("no \"{}\" is showing", word);
    if (!OnScreen::CanBeReached(*found))
        Fail("no finger reaches \"{}\": something else lies over its middle, or it takes no touches", word);
    return {OnScreen::Middle(*found), found};
}

void Driver::Press(Point from, Point to, double seconds)
{
    Input::InjectDown(from);
    Step();
    for (double passed = 0; passed < seconds; passed += FrameTime()) {
        if (!(from == to))
            Input::InjectMove(Lerp(from, to, float(std::min(1.0, (passed + FrameTime()) / seconds))));
        Step();
    }
    Input::InjectUp();
    Step();
    Step();
}
void Driver::TypeText(const Words& words)
{
    Input::InjectText(At(words, 0));
    Step();
}
void Driver::PressKey(const Words& words)
{
    constexpr std::pair<std::string_view, Key> names[] = {
        {"Escape", Key::Escape}, {"Enter", Key::Enter}, {"Backspace", Key::Backspace},
        {"Tab", Key::Tab},       {"Left", Key::Left},   {"Right", Key::Right},
        {"Up", Key::Up},         {"Down", Key::Down},   {"Space", Key::Space}};
    const std::string& name = At(words, 0);
    Key key = name.size() == 1 ? Key(name[0]) : Key::None;
    for (const auto& [known, its] : names)
        key = known == name ? its : key;
    if (key == Key::None)
        Fail("there is no key {}", name);
    Input::InjectKey(key, true);
    Step();
    Input::InjectKey(key, false);
    Step();
}

void Driver::Tap(const Words& words)
{
    size_t at = 0;
    const Point place = FindTarget(words, at)._at;
    Press(place, place, 0);
}
void Driver::Hold(const Words& words)
{
    size_t at = 0;
    const Point place = FindTarget(words, at)._at;
    Press(place, place, NumberAt(words, at));
}
void Driver::Drag(const Words& words)
{
    size_t at = 0;
    const Point from = FindTarget(words, at)._at;
    if (at < words.size() && words[at] == "to")
        ++at;
    const std::string& word = At(words, at);
    const Object* to = OnScreen::Find(word); // it may lie below what is dragged
    Press(from, to ? OnScreen::Middle(*to) : FindTarget(words, at)._at, 0.4);
}

void Driver::Fiddle(const Words& words)
{
    const auto anywhere = [] { return Point{Random::Number(0, Screen::Width()), Random::Number(0, Screen::Height())}; };
    for (const double until = Time::UnscaledNow() + NumberAt(words, 0); Time::UnscaledNow() < until;) {
        const std::vector<Object*> touchable = OnScreen::Touchable();
        const auto something = [&] {
            return touchable.empty() || Random::Chance(0.1f)
                       ? anywhere()
                       : OnScreen::Middle(*touchable[size_t(Random::Whole(0, int(touchable.size())))]);
        };
        const Point from = something();
        if (Random::Chance(0.3f))
            Press(from, something(), Random::Number(0.05f, 0.6f));
        else
            Press(from, from, 0);
        Wait(Random::Number(0, 0.5f));
    }
}

// ---- expectations ----

static bool IsLoud()
{
    const std::vector<float>& samples = SoundCard::OfThisFrame();
    return std::any_of(samples.begin(), samples.end(), [](float sample) { return std::abs(sample) > 0.001f; });
}

std::string Driver::Unmet(const Words& words)
{
    const std::string& name = At(words, 0);
    if (words.size() == 1 && (name == "sound" || name == "silence"))
        return IsLoud() == (name == "sound") ? "" : "there is no " + name;
    const std::string wanted = words.size() > 1 ? words[1] : "showing";
    const Object* found = OnScreen::Find(name);
    if (wanted == "gone")
        return found ? fmt::format("\"{}\" still shows", name) : "";
    if (!found)
        return fmt::format("no \"{}\" is showing", name);
    if (wanted == "showing")
        return {};
    if (wanted != "text")
        Fail("expected can be: text, showing, gone");
    const std::string text = OnScreen::TextOf(*found);
    return text == At(words, 2) ? "" : fmt::format("\"{}\" has the text \"{}\"", name, text);
}
void Driver::Expect(const Words& words)
{
    if (const std::string unmet = Unmet(words); !unmet.empty())
        Fail("{}", unmet);
}
void Driver::Until(const Words& words)
{
    std::string unmet = Unmet(words);
    for (int frames = 0; !unmet.empty() && frames < 60 * 60; ++frames) {
        Step();
        unmet = Unmet(words);
    }
    if (!unmet.empty())
        Fail("after a minute {}", unmet);
}

// ---- looking ----

void Driver::SavePicture(const std::string& path)
{
    if (const std::filesystem::path folder = std::filesystem::path(path).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder);
    if (!Window::Picture(path))
        Fail("the picture {} can't be written", path);
}
void Driver::TakePicture(const Words& words) { SavePicture(At(words, 0)); }
void Driver::PrintTree(const Words&) { std::fputs(OnScreen::Tree().c_str(), stdout); }

void Driver::LoadScene(const Words& words)
{
    const std::string& name = At(words, 0);
    Scenes::Load(name);
    Step();
    if (Scenes::Current() != name)
        Fail("there is no scene {}", name);
    Step();
}

static Object* MakeWith(const char* component)
{
    Type* type = World::FindType(component);
    if (!type)
        return nullptr;
    Object& o = Make(component, nullptr);
    o.AddOf(*type, type->_make);
    return &o;
}

/// On a canvas of its own, or before a camera, unless it brings one.
void Driver::ShowPacked(const Words& words)
{
    const Object* packed = Packed(At(words, 0));
    if (!packed)
        Fail("there is no packed object {}", words[0]);
    const Type* canvas = World::FindType("Canvas");
    const bool needsCanvas = canvas && packed->HasRect() && !packed->GetOf(*canvas);
    Object* parent = needsCanvas ? MakeWith("Canvas") : nullptr;
    Object& shown = Copy(*packed, parent);
    if (!shown.HasRect())
        if (Object* camera = MakeWith("Camera")) {
            camera->SetTag("MainCamera");
            camera->SetPosition({0, 0, -10});
        }
    Step();
    Step();
}

void Driver::SetSize(const Words& words)
{
    int width = 0, height = 0;
    if (std::sscanf(At(words, 0).c_str(), "%dx%d", &width, &height) != 2 || width < 1 || height < 1)
        Fail("a size is written as 1280x800");
    Window::Resize(width, height);
    Step();
    Step();
}
// ---- what comes from outside ----

void Driver::PauseApp(const Words&) { MainLoop::SetPaused(true); }
void Driver::ResumeApp(const Words&) { MainLoop::SetPaused(false); }

void Driver::SwitchNetwork(const Words& words) { Http::PretendOffline = At(words, 0) == "off"; }
void Driver::SpoilAnswers(const Words& words)
{
    constexpr std::pair<std::string_view, school::Fault> faults[] = {{"Silent", school::Fault::Silent},
                                                                     {"Slow", school::Fault::Slow},
                                                                     {"Cut", school::Fault::Cut},
                                                                     {"Page", school::Fault::Page},
                                                                     {"Nonsense", school::Fault::Nonsense}};
    const std::string& name = At(words, 1);
    for (const auto& [known, fault] : faults)
        if (known == name)
            return _school->Spoil(fault, words[0], words.size() > 2 ? int(NumberAt(words, 2)) : 1);
    Fail("no answer goes wrong like {}", name);
}
void Driver::OpenLink(const Words& words) { Links::Open(At(words, 0)); }
void Driver::Push(const Words& words)
{
    PushMessages::Data data;
    for (size_t i = 0; i + 1 < words.size(); i += 2)
        data[words[i]] = words[i + 1];
    PushMessages::Receive(data);
}
void Driver::ChooseNext(const Words& words) { Dialogs::AnswerNext(words); }

void Driver::Forgive(const Words&) { _forgiven = ErrorCount(); }
int Driver::Errors() const { return ErrorCount() - _forgiven; }
