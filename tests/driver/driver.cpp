#include "driver.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "engine/app/main_loop.h"
#include "engine/capture/device_camera.h"
#include "engine/capture/microphone.h"
#include "engine/device/dialogs.h"
#include "engine/device/messages.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/net/http.h"
#include "engine/scene/app.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/ui/devices/hand.h"
#include "ear.h"
#include "fidget.h"
#include "onlooker.h"
#include "sample_play.h"
#include "school/server/door.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <stdexcept>
#include <utility>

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
    {"stroke", &Driver::Stroke, "stroke 200 300 \"Dot\" 900 700 speed 1200     through all places; units a second"},
    {"press", &Driver::Press, "press \"Card 2\"               and stays down"},
    {"move", &Driver::Move, "move \"Slot 1\" 900 700 speed 1200     the finger that is down, through all places"},
    {"release", &Driver::Release, "release"},
    {"finger", &Driver::UseFinger, "finger 2                     taps, presses, moves and is released from now on"},
    {"pinch", &Driver::Pinch, "pinch \"Page\" 200 600         two fingers, from one distance to another"},
    {"wheel", &Driver::TurnWheel, "wheel \"List\" -3              steps up"},
    {"tilt", &Driver::Tilt, "tilt 0.5 0                   to the right and away, -1 to 1; or: tilt off"},
    {"fiddle", &Driver::Fiddle,
     "fiddle 30                    taps and drags at random, while answers come late; fiddle 30 inside: never leaves"},
    {"type", &Driver::TypeText, "type ABCD12345678"},
    {"key", &Driver::PressKey, "key Escape                   or: key Ctrl+Z; held for seconds: key Left 1.5"},
    {"keydown", &Driver::HoldKey, "keydown Left"},
    {"keyup", &Driver::ReleaseKey, "keyup Left"},
    {"wait", &Driver::WaitFor, "wait 2.5                     game seconds"},
    {"expect", &Driver::Expect, "expect \"ScoreCard\" text \"3\"   or: showing, gone; expect sound, expect silence"},
    {"until", &Driver::Until, "until \"ScoreCard\" showing      like expect, but waits up to a minute"},
    {"picture", &Driver::TakePicture, "picture out/score.png"},
    {"snap", &Driver::Snap, "snap                         a picture for the sheet; snap 6 0.5: six, 0.5 s apart"},
    {"sheet", &Driver::SaveSheet, "sheet out/round.png          all snaps since the last sheet, side by side"},
    {"times", &Driver::TakeTimes, "times begin                  takes frame times from here on; times: prints them"},
    {"opening", &Driver::TimeOpening,
     "opening MCQ_1                how long it takes from the tap on its card to the first page, files cached"},
    {"memory", &Driver::PrintMemory, "memory                       what the app takes now"},
    {"child", &Driver::SignIn, "child MARYAM000001           signs in, up to the home or a new child's assessment"},
    {"play", &Driver::Play, "play CWG_1                   opens any content; signs a sample child in if none is"},
    {"tree", &Driver::PrintTree, "tree                         what is on screen"},
    {"listen", &Driver::PrintHeard, "listen 10                    waits like wait, and lists what is heard meanwhile"},
    {"scene", &Driver::LoadScene, "scene LoginScene"},
    {"show", &Driver::ShowPacked, "show Prefabs/UI/LeavePopup"},
    {"size", &Driver::SetSize, "size 1280x800                pixels"},
    {"pause", &Driver::PauseApp, "pause                        as if another app came to the front"},
    {"resume", &Driver::ResumeApp, "resume"},
    {"network", &Driver::SwitchNetwork, "network off                  or: on; late 1.5: answers take so many seconds"},
    {"spoil", &Driver::SpoilAnswers,
     "spoil rewards Slow 2          next answers to addresses with this text: "
     "Silent, Slow, Cut, Page, Missing or Nonsense"},
    {"link", &Driver::OpenLink, "link https://...             as if somebody had opened it"},
    {"push", &Driver::Push, "push name text name text     a push message with this data"},
    {"choose", &Driver::ChooseNext, "choose picture.png           answers the next dialog of the device"},
    {"camera", &Driver::UseCamera, "camera front.mp4 back.png    pictures or films that the cameras see"},
    {"microphone", &Driver::UseMicrophone, "microphone voice.mp3         what it hears"},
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
static bool IsNumber(const std::string& word)
{
    char* end = nullptr;
    std::strtod(word.c_str(), &end);
    return !*end && !word.empty();
}
static double NumberAt(const std::vector<std::string>& words, size_t index)
{
    if (!IsNumber(At(words, index)))
        Fail("{} is no number", words[index]);
    return std::stod(words[index]);
}

void Driver::WaitFor(const Words& words) { SteppedClock::Wait(NumberAt(words, 0)); }

// ---- fingers ----

/// Where a finger comes down must be free; where it moves to may lie below what it carries.
enum class Touched : bool { No, Yes };

/// Two numbers or the name of an object, from `at` on, which goes past them.
static Point PlaceAt(const std::vector<std::string>& words, size_t& at, Touched touched)
{
    const std::string& word = At(words, at++);
    if (IsNumber(word) && at < words.size() && IsNumber(words[at]))
        return {std::stof(word), std::stof(words[at++])};
    const Object* found = Onlooker::Find(word);
    if (!found)
        Fail("no \"{}\" is showing", word);
    if (touched == Touched::Yes && !Hand::CanReach(*found))
        Fail("no finger reaches \"{}\": its middle is covered or out of sight, or it takes no touches", word);
    return Hand::Middle(*found);
}
static Point FirstPlace(const std::vector<std::string>& words)
{
    size_t at = 0;
    return PlaceAt(words, at, Touched::Yes);
}

struct Way {
    std::vector<Point> _points;
    float _speed = Hand::UsualSpeed;
};
static Way WayOf(const std::vector<std::string>& words)
{
    Way way;
    size_t at = 0;
    do
        way._points.push_back(PlaceAt(words, at, Touched::No));
    while (at < words.size() && words[at] != "speed");
    if (at < words.size())
        way._speed = float(NumberAt(words, at + 1));
    return way;
}

void Driver::Tap(const Words& words) { Hand::Tap(FirstPlace(words), _finger); }
void Driver::Hold(const Words& words)
{
    size_t at = 0;
    const Point place = PlaceAt(words, at, Touched::Yes);
    Hand::Hold(place, float(NumberAt(words, at)));
}
void Driver::Drag(const Words& words)
{
    size_t at = 0;
    const Point from = PlaceAt(words, at, Touched::Yes);
    if (at < words.size() && words[at] == "to")
        ++at;
    Hand::Drag(from, PlaceAt(words, at, Touched::No));
}
void Driver::Stroke(const Words& words)
{
    FirstPlace(words); // which a finger must reach
    const Way way = WayOf(words);
    Hand::Stroke(way._points, way._speed);
}

void Driver::Press(const Words& words) { Hand::Press(FirstPlace(words), _finger); }
void Driver::Move(const Words& words)
{
    if (!Hand::IsPressing(_finger))
        Fail("finger {} is not down, or only one finger counts here", _finger + 1);
    const Way way = WayOf(words);
    Hand::MoveAlong(way._points, way._speed, _finger);
}
void Driver::Release(const Words&) { Hand::Release(_finger); }
void Driver::UseFinger(const Words& words) { _finger = std::max(int(NumberAt(words, 0)) - 1, 0); }

void Driver::Pinch(const Words& words)
{
    size_t at = 0;
    const Point middle = PlaceAt(words, at, Touched::No);
    Hand::Pinch(middle, float(NumberAt(words, at)), float(NumberAt(words, at + 1)));
}
void Driver::TurnWheel(const Words& words)
{
    size_t at = 0;
    const Point place = PlaceAt(words, at, Touched::No);
    Hand::TurnWheel(place, {0, float(NumberAt(words, at))});
}
void Driver::Tilt(const Words& words)
{
    if (At(words, 0) == "off")
        return Hand::Tilt({});
    const float x = float(NumberAt(words, 0)), y = float(NumberAt(words, 1));
    Hand::Tilt(Point3{x, y, std::sqrt(std::max(0.0f, 1 - x * x - y * y))});
}

void Driver::Fiddle(const Words& words)
{
    const auto anywhere = [] { return Point{Random::Number(0, Screen::Width()), Random::Number(0, Screen::Height())}; };
    const float lateBefore = Http::PretendLate;
    for (const double until = Time::UnscaledNow() + NumberAt(words, 0); Time::UnscaledNow() < until;) {
        Http::PretendLate = lateBefore + (Random::Chance(0.5f) ? Random::Number(0, 1.5f) : 0);
        if (words.size() > 1 && words[1] == "inside") {
            Fidget::Once(Fidget::WayOut::Avoided);
            continue;
        }
        const std::vector<Object*> touchable = Onlooker::Touchable();
        const auto something = [&] {
            return touchable.empty() || Random::Chance(0.1f)
                       ? anywhere()
                       : Hand::Middle(*touchable[size_t(Random::Whole(0, int(touchable.size())))]);
        };
        const Point from = something(), to = something();
        if (Random::Chance(0.3f))
            Hand::Drag(from, to, Random::Number(0.05f, 0.6f));
        else
            Hand::Tap(from);
        SteppedClock::Wait(Random::Number(0, 0.5f));
    }
    Http::PretendLate = lateBefore;
}

// ---- keys ----

static Key KeyNamed(std::string_view name)
{
    constexpr std::pair<std::string_view, Key> names[] = {
        {"Escape", Key::Escape}, {"Enter", Key::Enter},   {"Backspace", Key::Backspace}, {"Delete", Key::Delete},
        {"Tab", Key::Tab},       {"Left", Key::Left},     {"Right", Key::Right},         {"Up", Key::Up},
        {"Down", Key::Down},     {"Space", Key::Space},   {"Home", Key::Home},           {"End", Key::End},
        {"Ctrl", Key::Command},  {"PageUp", Key::PageUp}, {"PageDown", Key::PageDown},   {"Shift", Key::Shift},
        {"Alt", Key::Alt}};
    for (const auto& [known, key] : names)
        if (known == name)
            return key;
    if (name.size() != 1)
        Fail("there is no key {}", name);
    return Key(std::toupper(name[0]));
}

void Driver::TypeText(const Words& words) { Hand::Type(At(words, 0)); }
void Driver::HoldKey(const Words& words) { Hand::HoldKey(KeyNamed(At(words, 0))); }
void Driver::ReleaseKey(const Words& words) { Hand::ReleaseKey(KeyNamed(At(words, 0))); }

void Driver::PressKey(const Words& words)
{
    std::string_view name = At(words, 0);
    std::vector<Key> held;
    for (size_t plus; (plus = name.find('+', 1)) != name.npos; name.remove_prefix(plus + 1))
        held.push_back(KeyNamed(name.substr(0, plus)));
    if (words.size() == 1)
        return Hand::PressKey(KeyNamed(name), held);
    held.push_back(KeyNamed(name));
    std::for_each(held.begin(), held.end(), Hand::HoldKey);
    SteppedClock::Wait(NumberAt(words, 1));
    std::for_each(held.rbegin(), held.rend(), Hand::ReleaseKey);
}

// ---- expectations ----

constexpr int Patience = 60 * 60; // frames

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
    const Object* found = Onlooker::Find(name);
    if (wanted == "gone")
        return found ? fmt::format("\"{}\" still shows", name) : "";
    if (!found)
        return fmt::format("no \"{}\" is showing", name);
    if (wanted == "showing")
        return {};
    if (wanted != "text")
        Fail("expected can be: text, showing, gone");
    const std::string text = Onlooker::TextOf(*found);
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
    for (int frames = 0; !unmet.empty() && frames < Patience; ++frames) {
        SteppedClock::Step();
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
void Driver::PrintTree(const Words&) { std::fputs(Onlooker::Tree().c_str(), stdout); }

void Driver::PrintHeard(const Words& words)
{
    Ear ear;
    ear.ListenFor(NumberAt(words, 0));
    for (const Ear::Sound& sound : ear.Heard())
        fmt::print("{:6.2f} to {:6.2f}  {} {}\n", sound._begins, sound._ends, sound.IsSpoken() ? "voice " : "effect",
                   sound.Name());
}

void Driver::Snap(const Words& words)
{
    _sheet.AddScreen();
    for (int more = words.empty() ? 0 : int(NumberAt(words, 0)) - 1; more > 0; --more) {
        SteppedClock::Wait(NumberAt(words, 1));
        _sheet.AddScreen();
    }
}
void Driver::SaveSheet(const Words& words)
{
    if (_sheet.IsEmpty())
        Fail("nothing has been snapped");
    if (!std::exchange(_sheet, {}).Save(At(words, 0)))
        Fail("the sheet {} can't be written", words[0]);
}

void Driver::TakeTimes(const Words& words)
{
    if (!words.empty())
        _times.emplace();
    else if (_times)
        std::puts(_times->Report().c_str());
    else
        Fail("\"times begin\" must come first");
}

void Driver::TimeOpening(const Words& words)
{
    using Clock = std::chrono::steady_clock;
    constexpr int Times = 5; // the quickest counts: other programs disturb the others
    Play(words);             // fetches what it needs
    double work = INFINITY, all = INFINITY;
    for (int i = 0; i < Times; ++i) {
        SteppedClock::Wait(1);
        _times.emplace(); // so that what is seen is drawn, up to the card
        double worked = 0;
        Clock::time_point tapped;
        SamplePlay::Open(words[0], [&] {
            worked = FrameTimes::Worked();
            tapped = Clock::now();
        });
        work = std::min(work, FrameTimes::Worked() - worked);
        all = std::min(all, std::chrono::duration<double, std::milli>(Clock::now() - tapped).count());
    }
    fmt::print("{}: {:.0f} ms of work, {:.0f} ms with what it waits for; the clock's own waits left out\n", words[0],
               work, all);
    std::fflush(stdout);
}

void Driver::PrintMemory(const Words&)
{
    std::ifstream status("/proc/self/status");
    double all = 0, own = 0;
    for (std::string line; std::getline(status, line);) {
        std::sscanf(line.c_str(), "VmRSS: %lf", &all);
        std::sscanf(line.c_str(), "RssAnon: %lf", &own);
    }
    fmt::print("{:.0f} MB, of which {:.0f} are the program and its libraries\n", all / 1024, (all - own) / 1024);
    std::fflush(stdout);
}

// ---- going somewhere ----

void Driver::SignIn(const Words& words)
{
    Links::Open("https://link.school.test/?station=1&student=" + At(words, 0));
    const auto hasArrived = [] { return Onlooker::Find("TopStars") || Onlooker::Find("Begin"); };
    for (int frames = 0; !hasArrived(); ++frames) {
        if (frames == Patience)
            Fail("after a minute neither the home nor an assessment is showing");
        SteppedClock::Step();
    }
    SteppedClock::Wait(1);
}

void Driver::Play(const Words& words)
{
    if (!ServiceFactory::instance().StudentService()._currentStudent)
        SignIn({"ACTIVITIES01"});
    SamplePlay::Open(At(words, 0));
    if (_times)
        _times.emplace(); // the way there is of no interest
}

void Driver::LoadScene(const Words& words)
{
    const std::string& name = At(words, 0);
    Scenes::Load(name);
    SteppedClock::Step();
    if (Scenes::Current() != name)
        Fail("there is no scene {}", name);
    SteppedClock::Step();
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
    if (!shown.HasRect() && !shown.GetBelow<Camera>())
        if (Object* camera = MakeWith("Camera")) {
            camera->SetTag("MainCamera");
            camera->SetPosition({0, 0, -10});
        }
    SteppedClock::Step();
    SteppedClock::Step();
}

void Driver::SetSize(const Words& words)
{
    int width = 0, height = 0;
    if (std::sscanf(At(words, 0).c_str(), "%dx%d", &width, &height) != 2 || width < 1 || height < 1)
        Fail("a size is written as 1280x800");
    Window::Resize(width, height);
    SteppedClock::Step();
    SteppedClock::Step();
}

// ---- what comes from outside ----

void Driver::PauseApp(const Words&)
{
    App::SetFocus(false);
    MainLoop::SetPaused(true);
}
void Driver::ResumeApp(const Words&)
{
    MainLoop::SetPaused(false);
    App::SetFocus(true);
}

void Driver::SwitchNetwork(const Words& words)
{
    const std::string& state = At(words, 0);
    if (state != "on" && state != "off" && state != "late")
        Fail("the network can be: on, off, late");
    Http::PretendOffline = state == "off";
    Http::PretendLate = state == "late" ? float(NumberAt(words, 1)) : 0;
}
void Driver::SpoilAnswers(const Words& words)
{
    constexpr std::pair<std::string_view, school::Fault> faults[] = {{"Silent", school::Fault::Silent},
                                                                     {"Slow", school::Fault::Slow},
                                                                     {"Cut", school::Fault::Cut},
                                                                     {"Page", school::Fault::Page},
                                                                     {"Missing", school::Fault::Missing},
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

static std::string ExistingFile(const std::string& path)
{
    if (!std::filesystem::exists(path))
        Fail("there is no file {}", path);
    return std::filesystem::absolute(path).string();
}
void Driver::UseCamera(const Words& words)
{
    Words files(words.size());
    std::transform(words.begin(), words.end(), files.begin(), ExistingFile);
    DeviceCamera::UseFiles(files);
}
void Driver::UseMicrophone(const Words& words) { Microphone::UseFile(ExistingFile(At(words, 0))); }

void Driver::Forgive(const Words&) { _forgiven = ErrorCount(); }
int Driver::Errors() const { return ErrorCount() - _forgiven; }
