#include "driver.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/engines/mini_game_handler.h"
#include "content/progress/content_play_progress_handler.h"
#include "core/dates/dates.h"
#include "ear.h"
#include "engine/app/main_loop.h"
#include "engine/capture/device_camera.h"
#include "engine/capture/microphone.h"
#include "engine/device/dialogs.h"
#include "engine/device/messages.h"
#include "engine/device/permissions.h"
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
#include "eye.h"
#include "full_disk.h"
#include "left_alone.h"
#include "onlooker.h"
#include "sample_play.h"
#include "school/server/door.h"
#include "school_record.h"
#include "way_home.h"
#include "words.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fmt/ranges.h>
#include <fstream>
#include <sstream>
#include <utility>

// ---- the script ----

const Driver::Command Driver::Table[] = {
    {"tap", &Driver::Tap,
     "tap \"Panel/Ok\", or: tap 1024 768\n"
     "  tap Ok 3 0.25                as small children do: three times, so many seconds apart, without looking"},
    {"hold", &Driver::Hold, "hold \"Ok\" 1.5                 seconds"},
    {"drag", &Driver::Drag,
     "drag \"Card 2\" to \"Slot 1\"     either can be a place\n"
     "  drag \"Disc\" from \"Ball\"     pulls it back, so that it shoots there"},
    {"stroke", &Driver::Stroke, "stroke 200 300 \"Dot\" 900 700 speed 1200     through all places; units a second"},
    {"press", &Driver::Press,
     "press \"Card 2\"               and stays down; press \"Card 2\" blindly: without looking"},
    {"move", &Driver::Move, "move \"Slot 1\" 900 700 speed 1200     the finger that is down, through all places"},
    {"release", &Driver::Release, "release"},
    {"finger", &Driver::UseFinger, "finger 2                     taps, presses, moves and is released from now on"},
    {"hand", &Driver::ChooseHand,
     "hand 4                       taps, drags and strokes as a child of 4, 5 or 6 does; hand 4 resting 2: with its "
     "side\n"
     "                             on the glass, at two places; hand 4 resting 2 left, or hooked: a left one;\n"
     "                             hand scribbling; hand sure"},
    {"pinch", &Driver::Pinch, "pinch \"Page\" 200 600         two fingers, from one distance to another"},
    {"wheel", &Driver::TurnWheel, "wheel \"List\" -3              steps up"},
    {"tilt", &Driver::Tilt, "tilt 0.5 0                   to the right and away, -1 to 1; or: tilt off"},
    {"fiddle", &Driver::Fiddle,
     "fiddle 30                    taps and drags at random, while answers come late; fiddle 30 inside: never leaves"},
    {"copy", &Driver::CopyHand,
     "copy 8                       for so many seconds what the hand on the screen shows or has shown, a little late "
     "and "
     "\n"
     "                             clumsily"},
    {"follow", &Driver::FollowHand,
     "follow                       copies until none has come for 3 seconds; wrong if there was none, if it stays, "
     "or\n"
     "                             if the game is lost; follow 1: for one second"},
    {"stay", &Driver::Stay,
     "stay 60                      like copy; the child also goes on after a round, and tries what it wasn't shown"},
    {"steer", &Driver::Steer,
     "steer \"Racket\" \"Ball\" 20     for so many seconds the finger slides as the one thing needs to meet the "
     "other,\n"
     "                             which it sees a little late"},
    {"lost", &Driver::BeLost,
     "lost                         does nothing, from a game's splash on, until a hand and a voice tell it what to do; "
     "lost\n"
     "                             tapping: taps beside everything; wrong if help is late, or doesn't lead into play"},
    {"type", &Driver::TypeText, "type ABCD12345678"},
    {"key", &Driver::PressKey, "key Escape                   or: key Ctrl+Z; held for seconds: key Left 1.5"},
    {"keydown", &Driver::HoldKey, "keydown Left"},
    {"keyup", &Driver::ReleaseKey, "keyup Left"},
    {"wait", &Driver::WaitFor, "wait 2.5                     game seconds"},
    {"frames", &Driver::SetFrameRate, "frames 10                    a second at most, as on a slow tablet"},
    {"expect", &Driver::Expect,
     "expect \"ScoreCard\" text \"3\"   or: above 2, showing, gone; expect sound, expect silence;\n"
     "                             expect success: a game has told the school of something won"},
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
    {"learn", &Driver::Learn, "learn CWG_1                  opens it as an item of a lesson, and doesn't wait for it"},
    {"win", &Driver::Win,
     "win                          what plays is as after its last page; win 7 29: a game, with so many coins, and "
     "this level"},
    {"home", &Driver::GoHome,
     "home MARYAM000001            by taps alone; wrong if it is another child's, or if anything is left of before"},
    {"grownup", &Driver::PassGate, "grownup                      types the four numbers at the gate for grown-ups"},
    {"record", &Driver::ExpectRecord,
     "record \"MARYAM000001 CWG_1\"  all that the school knows to be done, by whomever; record: nothing"},
    {"tidy", &Driver::ExpectTidy,
     "tidy                         wrong if a text leaves its card, or cards lie over each other"},
    {"tree", &Driver::PrintTree, "tree                         what is on screen"},
    {"listen", &Driver::PrintHeard, "listen 10                    waits like wait, and lists what is heard meanwhile"},
    {"alone", &Driver::LeaveAlone,
     "alone                        wrong if who does nothing here, or only taps beside all, isn't told and shown what "
     "to do"},
    {"scene", &Driver::LoadScene, "scene LoginScene"},
    {"show", &Driver::ShowPacked, "show Prefabs/UI/LeavePopup"},
    {"size", &Driver::SetSize, "size 1280x800                pixels"},
    {"glass", &Driver::SetGlass, "glass 68                     its real height in millimetres, as of a phone"},
    {"pause", &Driver::PauseApp, "pause                        as if another app came to the front"},
    {"resume", &Driver::ResumeApp, "resume"},
    {"network", &Driver::SwitchNetwork, "network off                  or: on; late 1.5: answers take so many seconds"},
    {"spoil", &Driver::SpoilAnswers,
     "spoil rewards Slow 2          next answers to addresses with this text: "
     "Silent, Slow, Cut, Page, Missing, Nonsense,\n"
     "                             Gateway (JSON, but none of the school), Stranger (the same, 401),\n"
     "                             Lost (done, but never answered), Refused (401), or Ended (401 to all, until "
     "somebody signs in)"},
    {"clock", &Driver::SetClock,
     "clock +3d                    the device's and the school's: later by d, h, m or s; clock 23:59: when it is next"},
    {"disk", &Driver::FillDisk, "disk full                    or: disk free"},
    {"kill", &Driver::Kill,
     "kill                         the app ends at once, as by the system, and starts anew with what it has kept"},
    {"answer", &Driver::ChooseAnswer, "answer screen-time {...}     the next one to such an address, word for word"},
    {"link", &Driver::OpenLink,
     "link https://...             as if somebody had opened it; link MARYAM000001: this child's"},
    {"push", &Driver::Push, "push name text name text     a push message with this data"},
    {"choose", &Driver::ChooseNext, "choose picture.png           answers the next dialog of the device"},
    {"camera", &Driver::UseCamera, "camera front.mp4 back.png    pictures or films that the cameras see"},
    {"microphone", &Driver::UseMicrophone, "microphone voice.mp3         what it hears"},
    {"unasked", &Driver::ForgetPermissions,
     "unasked                      as on a new device: the app has to ask for microphone and camera"},
    {"forgive", &Driver::Forgive, "forgive                      errors in the log so far were expected"},
};

Driver::Driver(school::Door* school) : _school(school)
{
    _listening = MiniGameHandler::ResultKept.Add(nullptr, [this](const GamePlayParams&) { _hasWon = true; });
}
Driver::~Driver() { MiniGameHandler::ResultKept.Remove(_listening); }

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

void Driver::WaitFor(const Words& words) { SteppedClock::Wait(NumberAt(words, 0)); }
void Driver::SetFrameRate(const Words& words)
{
    SteppedClock::FramesAtMost = std::clamp(int(NumberAt(words, 0)), 1, 60);
}

// ---- expectations ----

constexpr double Patience = 60; // seconds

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
    if (words.size() == 1 && name == "success")
        return _hasWon ? "" : "nothing has been won in the game";
    const std::string wanted = words.size() > 1 ? words[1] : "showing";
    const Object* found = Onlooker::Find(name);
    if (wanted == "gone")
        return found ? fmt::format("\"{}\" still shows", name) : "";
    if (!found)
        return fmt::format("no \"{}\" is showing", name);
    if (wanted == "showing")
        return {};
    const std::string text = Onlooker::TextOf(*found);
    if (wanted == "above")
        return std::atof(text.c_str()) > NumberAt(words, 2) ? "" : fmt::format("\"{}\" is at {}", name, text);
    if (wanted != "text")
        Fail("expected can be: text, above, showing, gone");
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
    for (const double until = Time::UnscaledNow() + Patience; !unmet.empty() && Time::UnscaledNow() < until;) {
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

void Driver::LeaveAlone(const Words&) { LeftAlone::BothHere(); }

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
        _times.emplace(), _load.emplace();
    else if (_times)
        fmt::print("{}\n{}\n", _times->Report(), _load->Report());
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
        _times.emplace(); // so that frames are really drawn, up to the graphics card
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
    OpenLink(words);
    const auto hasArrived = [] { return Onlooker::Find("TopStars") || Onlooker::Find("Begin"); };
    for (const double until = Time::UnscaledNow() + Patience; !hasArrived();) {
        if (Time::UnscaledNow() > until)
            Fail("after a minute neither the home nor an assessment is showing");
        SteppedClock::Step();
    }
    SteppedClock::Wait(1);
}

void Driver::Play(const Words& words)
{
    if (!School()._currentStudent)
        SignIn({"ACTIVITIES01"});
    _hasWon = false;
    SamplePlay::Open(At(words, 0));
    if (_times)
        _times.emplace(); // the way there doesn't count
}

void Driver::Learn(const Words& words)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(At(words, 0));
    if (!content)
        Fail("the school has no {}", words[0]);
    SamplePlay::HandlerInLesson(*content).Play();
}
void Driver::Win(const Words& words)
{
    if (MiniGameHandler* game = MiniGameHandler::instance(); game && !words.empty())
        return game->KeepResult(int(NumberAt(words, 0)), words.size() > 1 ? int(NumberAt(words, 1)) : 1);
    if (!SamplePlay::BringToItsEnd())
        Fail("nothing plays that could be brought to its end");
}

void Driver::GoHome(const Words& words) { WayHome::Go(_school->Behind(), At(words, 0)); }
void Driver::PassGate(const Words&)
{
    constexpr std::string_view Numbers[] = {"ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT"};
    const Object* question = Onlooker::Find("ParentalLockUI/Panel/Question");
    if (!question)
        Fail("there is no gate");
    std::istringstream asked(Onlooker::TextOf(*question));
    for (std::string number; std::getline(asked, number, '-');)
        Tap({std::to_string(std::ranges::find(Numbers, number) - Numbers + 1)});
}
void Driver::ExpectTidy(const Words&)
{
    if (const Words faults = Eye::Faults(); !faults.empty())
        throw std::runtime_error(fmt::format("{}", fmt::join(faults, "\n")));
}
void Driver::ExpectRecord(const Words& words)
{
    Words wanted = words;
    std::ranges::sort(wanted);
    if (!AgreesWithRecord(SchoolRecord(_school->Behind()),
                          wanted)) { // results that the school didn't take are sent again after a minute
        SteppedClock::Wait(62);
        PauseApp({});
        ResumeApp({});
        SteppedClock::Wait(3);
    }
    if (const Words record = SchoolRecord(_school->Behind()); !AgreesWithRecord(record, wanted))
        Fail("the school knows \"{}\", not \"{}\"", fmt::join(record, ", "), fmt::join(wanted, ", "));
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

/// Gives the object a canvas or a camera if it needs one and doesn't bring it.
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
    school::Fault fault{};
    if (!EnumFromName(At(words, 1), fault))
        Fail("no answer goes wrong like {}", words[1]);
    const int count = words.size() > 2 ? int(NumberAt(words, 2)) : 1;
    _school->Spoil(fault, words[0], count);
    // A silent answer must not hold the clock up for long: on a busy machine the app would give up before the script
    // sees it waiting.
    static const int usual = SteppedClock::Patience;
    SteppedClock::Patience = fault == school::Fault::Silent && count ? usual / 20 : usual;
}
void Driver::ChooseAnswer(const Words& words) { _school->Say(At(words, 0), At(words, 1)); }

/// Changes the time of day only. The app's own time stands still, as if the device had slept.
void Driver::SetClock(const Words& words)
{
    const std::string& wanted = At(words, 0);
    double number = 0;
    char unit = 0;
    int hour = 0, minute = 0;
    if (std::sscanf(wanted.c_str(), "+%lf%c", &number, &unit) == 2) {
        const std::string_view units = "smhd";
        constexpr double Seconds[] = {1, 60, 3600, 86400};
        if (const size_t which = units.find(unit); which != units.npos)
            return Time::SetUtc(Time::Utc() + number * Seconds[which]);
    } else if (std::sscanf(wanted.c_str(), "%d:%d", &hour, &minute) == 2) {
        const DateTime now = DateTime::Now();
        const int seconds = (hour - now._hour) * 3600 + (minute - now._minute) * 60 - now._second;
        return Time::SetUtc(Time::Utc() + (seconds > 0 ? seconds : seconds + 86400));
    }
    Fail("the clock is set by +3d, +8h, +30m, +5s, or to 23:59");
}
void Driver::FillDisk(const Words& words)
{
    const std::string& state = At(words, 0);
    if (state != "full" && state != "free")
        Fail("the disk can be: full, free");
    FullDisk::IsFull = state == "full";
}

void Driver::Kill(const Words&) { throw Killed(); }
std::vector<std::string> Driver::World()
{
    const std::chrono::duration<double> real = std::chrono::system_clock::now().time_since_epoch();
    std::vector<std::string> world{fmt::format("clock +{:.0f}s", std::max(Time::Utc() - real.count(), 0.0))};
    if (Http::PretendOffline)
        world.push_back("network off");
    else if (Http::PretendLate > 0)
        world.push_back(fmt::format("network late {}", Http::PretendLate));
    if (FullDisk::IsFull)
        world.push_back("disk full");
    if (SteppedClock::FramesAtMost < 60)
        world.push_back(fmt::format("frames {}", SteppedClock::FramesAtMost));
    if (Screen::Millimetres() > 0)
        world.push_back(fmt::format("glass {}", Screen::Millimetres()));
    return world;
}

static std::string SignInLink(const std::string& code) { return "https://link.school.test/?station=1&student=" + code; }
void Driver::OpenLink(const Words& words)
{
    Links::Open(At(words, 0).find("//") == std::string::npos ? SignInLink(words[0]) : words[0]);
}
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
void Driver::ForgetPermissions(const Words&)
{
    for (const Permission permission : {Permission::Microphone, Permission::Camera})
        Permissions::SetAnswer(permission, {});
}
void Driver::UseMicrophone(const Words& words) { Microphone::UseFile(ExistingFile(At(words, 0))); }

void Driver::Forgive(const Words&) { _forgiven = ErrorCount(); }
int Driver::Errors() const { return ErrorCount() - _forgiven; }
