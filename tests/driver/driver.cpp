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
     "tap \"Panel/Ok\"                    taps this object; \"tap 1024 768\" taps a place\n"
     "  tap Ok 3 0.25                     taps three times, 0.25 seconds apart, at the same place"},
    {"hold", &Driver::Hold, "hold Ok 1.5                       keeps a finger on it for 1.5 seconds"},
    {"drag", &Driver::Drag,
     "drag \"Card 2\" to \"Slot 1\"         drags one to the other; each of them can also be a place\n"
     "  drag Disc from Ball               pulls Disc away from Ball and lets go, so that it flies towards Ball"},
    {"stroke", &Driver::Stroke,
     "stroke 200 300 Dot speed 1200     draws a line through any number of places and objects; the speed is in\n"
     "                                    screen units a second"},
    {"press", &Driver::Press,
     "press \"Card 2\"                    puts a finger down and leaves it there; with \"blindly\" at the end,\n"
     "                                    doesn't wait until what has just appeared can be touched"},
    {"move", &Driver::Move,
     "move \"Slot 1\" 900 700 speed 1200  moves the finger that is down, through any number of places and objects"},
    {"release", &Driver::Release, "release                           lifts the finger"},
    {"finger", &Driver::UseFinger, "finger 2                          uses the second finger from now on"},
    {"hand", &Driver::ChooseHand,
     "hand 4                            from now on, taps, drags and draws like a child of 4 (or 5, or 6)\n"
     "  hand 4 resting 2                  the same, while the side of the hand touches the glass at 2 places\n"
     "  hand 4 resting 2 left             the same with a left hand; \"hooked\" in place of \"left\": with a left\n"
     "                                    hand that lies level with the finger or above it\n"
     "  hand scribbling                   from now on, scribbles instead of drawing a line\n"
     "  hand sure                         from now on, moves exactly again"},
    {"pinch", &Driver::Pinch,
     "pinch Page 200 600                moves two fingers on it from a distance of 200 to one of 600"},
    {"wheel", &Driver::TurnWheel,
     "wheel List -3                     turns the mouse wheel down by 3 steps; \"wheel List 3\" turns it up"},
    {"tilt", &Driver::Tilt,
     "tilt 0.5 0                        tilts the device to the right, and away from the child; each from -1 to 1\n"
     "  tilt off                          the device reports its own position again"},
    {"fiddle", &Driver::Fiddle,
     "fiddle 30                         taps and drags at random for 30 seconds, while some answers of the school\n"
     "                                    come late; with \"inside\" at the end, never leaves the content"},
    {"copy", &Driver::CopyHand,
     "copy 8                            for 8 seconds, copies what the hand on the screen shows, a little late\n"
     "                                    and clumsily"},
    {"follow", &Driver::FollowHand,
     "follow                            copies the hand until none has shown for 3 seconds (\"follow 1\": for\n"
     "                                    one); fails if no hand shows, if it never goes away, or if the game is\n"
     "                                    lost"},
    {"stay", &Driver::Stay,
     "stay 60                           like copy, but also goes on to the next level, and tries things that the\n"
     "                                    hand hasn't shown"},
    {"steer", &Driver::Steer,
     "steer Racket Ball 20              for 20 seconds, slides a finger so that Racket meets Ball"},
    {"lost", &Driver::BeLost,
     "lost                              from a game's splash screen on, does only what a hand and a voice say;\n"
     "                                    fails if help comes too late, or doesn't lead into play\n"
     "  lost tapping                      the same, but meanwhile taps where there are no buttons"},
    {"type", &Driver::TypeText, "type ABCD12345678                 types this text"},
    {"key", &Driver::PressKey,
     "key Escape                        presses a key, or several, as in \"key Ctrl+Z\"; \"key Left 1.5\" holds\n"
     "                                    it for 1.5 seconds"},
    {"keydown", &Driver::HoldKey, "keydown Left                      presses a key and holds it"},
    {"keyup", &Driver::ReleaseKey, "keyup Left                        releases it"},
    {"wait", &Driver::WaitFor, "wait 2.5                          lets 2.5 seconds pass in the app"},
    {"frames", &Driver::SetFrameRate,
     "frames 10                         from now on, draws at most 10 frames a second, like a slow tablet"},
    {"expect", &Driver::Expect,
     "expect ScoreCard text \"3\"         fails unless this object shows this text\n"
     "  expect ScoreCard above 2          fails unless it shows a number above 2\n"
     "  expect ScoreCard showing          fails unless it is on the screen\n"
     "  expect ScoreCard gone             fails if it is on the screen\n"
     "  expect sound                      fails unless something is heard; also \"expect silence\"\n"
     "  expect success                    fails unless something has been won in the game that is being played"},
    {"until", &Driver::Until, "until ScoreCard showing           like expect, but waits for it, up to a minute"},
    {"picture", &Driver::TakePicture, "picture out/score.png             saves what is on the screen"},
    {"snap", &Driver::Snap,
     "snap                              takes a picture for the next sheet; \"snap 6 0.5\" takes six, 0.5 seconds\n"
     "                                    apart"},
    {"sheet", &Driver::SaveSheet,
     "sheet out/round.png               saves all snaps since the last sheet, side by side in one picture"},
    {"times", &Driver::TakeTimes,
     "times begin                       starts measuring how long frames take\n"
     "  times                             prints the measured times"},
    {"opening", &Driver::TimeOpening,
     "opening MCQ_1                     prints the time from the tap on a content's card to its first page, when\n"
     "                                    its files are already on the device"},
    {"memory", &Driver::PrintMemory, "memory                            prints how much memory the app uses now"},
    {"child", &Driver::SignIn,
     "child MARYAM000001                signs this child in, and waits for the home screen, or for a new child's\n"
     "                                    first assessment"},
    {"play", &Driver::Play,
     "play CWG_1                        opens any content; first signs a sample child in if nobody is signed in"},
    {"learn", &Driver::Learn,
     "learn CWG_1                       opens a content as part of a lesson, without waiting until it is open"},
    {"win", &Driver::Win,
     "win                               ends what is being played, as if its last page were done\n"
     "  win 7 29                          stores a game's result: 7 coins, and level 29"},
    {"home", &Driver::GoHome,
     "home MARYAM000001                 finds the way to this child's home screen by taps alone; fails if it is\n"
     "                                    another child's, or if anything is left of what was there before\n"
     "  home -                            the same if nobody is signed in: first types a sample child's code"},
    {"grownup", &Driver::PassGate,
     "grownup                           types the four numbers that the gate for grown-ups asks for"},
    {"record", &Driver::ExpectRecord,
     "record \"MARYAM000001 CWG_1\"       fails unless this is all the work that the school has recorded, of any\n"
     "                                    child\n"
     "  record                            fails if the school has recorded any work"},
    {"tidy", &Driver::ExpectTidy,
     "tidy                              fails if a text reaches over the edge of its card, is too small or is cut\n"
     "                                    off, or if cards or texts overlap"},
    {"tree", &Driver::PrintTree, "tree                              prints all objects on the screen"},
    {"listen", &Driver::PrintHeard,
     "listen 10                         waits 10 seconds, and prints what is heard meanwhile"},
    {"alone", &Driver::LeaveAlone,
     "alone                             fails if a child who does nothing here, or only taps where nothing\n"
     "                                    happens, isn't told and shown what to do"},
    {"scene", &Driver::LoadScene, "scene LoginScene                  opens this scene of assets/Scenes/"},
    {"show", &Driver::ShowPacked,
     "show Prefabs/UI/LeavePopup        shows the object in assets/Prefabs/UI/LeavePopup.json"},
    {"size", &Driver::SetSize, "size 1280x800                     changes the size of the screen, in pixels"},
    {"glass", &Driver::SetGlass, "glass 68                          the screen is 68 millimetres high, like a phone's"},
    {"pause", &Driver::PauseApp, "pause                             as if another app came to the front"},
    {"resume", &Driver::ResumeApp, "resume                            as if this app came to the front again"},
    {"network", &Driver::SwitchNetwork,
     "network off                       there is no network\n"
     "  network late 1.5                  answers take at least 1.5 seconds\n"
     "  network on                        the network is as usual again"},
    {"spoil", &Driver::SpoilAnswers,
     "spoil rewards Slow 2              spoils the school's next 2 answers to addresses that contain \"rewards\".\n"
     "                                    The ways: Silent (no answer), Slow (three seconds late), Cut (the\n"
     "                                    connection breaks), Page (an error page), Missing (404), Nonsense (JSON\n"
     "                                    without meaning), Gateway (a gateway says that it is too busy), Stranger\n"
     "                                    (a gateway says 401), Lost (the school does what it is asked, but its\n"
     "                                    answer never arrives), Refused (401), Ended (401 to everything, until\n"
     "                                    somebody signs in)"},
    {"clock", &Driver::SetClock,
     "clock +3d                         moves the device's and the school's clock on by days (d), hours (h),\n"
     "                                    minutes (m) or seconds (s); \"clock 23:59\": until it is next 23:59"},
    {"disk", &Driver::FillDisk,
     "disk full                         nothing can be stored any more; \"disk free\" ends this"},
    {"kill", &Driver::Kill,
     "kill                              ends the app at once, as the system may do, and starts it again with what\n"
     "                                    it has stored"},
    {"answer", &Driver::ChooseAnswer,
     "answer screen-time {...}          the school answers exactly this to the next request whose address\n"
     "                                    contains \"screen-time\"; write the JSON without spaces"},
    {"link", &Driver::OpenLink,
     "link https://...                  as if somebody had opened this link; \"link MARYAM000001\": the link that\n"
     "                                    signs this child in"},
    {"push", &Driver::Push,
     "push name text name text          as if a push message with these names and texts had arrived"},
    {"choose", &Driver::ChooseNext,
     "choose picture.png                chooses this file in the next dialog that the device opens"},
    {"camera", &Driver::UseCamera, "camera front.mp4 back.png         the cameras see these films or pictures"},
    {"microphone", &Driver::UseMicrophone, "microphone voice.mp3              the microphone hears this sound"},
    {"unasked", &Driver::ForgetPermissions,
     "unasked                           as on a new device, the app has to ask before it uses microphone and\n"
     "                                    camera"},
    {"forgive", &Driver::Forgive,
     "forgive                           the errors in the log so far were expected; otherwise they make the\n"
     "                                    script fail"},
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
    Fail("there is no command {}; build/drive --help lists them all", words[0]);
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
        return IsLoud() == (name == "sound") ? "" : IsLoud() ? "something is heard" : "nothing is heard";
    if (words.size() == 1 && name == "success")
        return _hasWon ? "" : "nothing has been won in the game";
    const std::string wanted = words.size() > 1 ? words[1] : "showing";
    const Object* found = Onlooker::Find(name);
    if (wanted == "gone")
        return found ? fmt::format("\"{}\" is still on the screen", name) : "";
    if (!found)
        return fmt::format("there is no \"{}\" on the screen; the command \"tree\" lists what is there", name);
    if (wanted == "showing")
        return {};
    const std::string text = Onlooker::TextOf(*found);
    if (wanted == "above")
        return std::atof(text.c_str()) > NumberAt(words, 2) ? ""
                                                            : fmt::format("\"{}\" has the text \"{}\"", name, text);
    if (wanted != "text")
        Fail("after the name, write one of: text, above, showing, gone");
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
        Fail("the sheet is empty: take a picture with \"snap\" first");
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
    constexpr int Times = 5; // only the quickest counts: other programs may slow down the others
    Play(words);             // downloads the content's files
    double work = INFINITY, all = INFINITY;
    for (int i = 0; i < Times; ++i) {
        SteppedClock::Wait(1);
        // While there are FrameTimes, each frame prepares what the graphics card has to draw, even without a window.
        // This work is part of what is measured here.
        _times.emplace();
        double worked = 0;
        Clock::time_point tapped;
        SamplePlay::Open(words[0], [&] {
            worked = FrameTimes::Worked();
            tapped = Clock::now();
        });
        work = std::min(work, FrameTimes::Worked() - worked);
        all = std::min(all, std::chrono::duration<double, std::milli>(Clock::now() - tapped).count());
    }
    fmt::print("{}: {:.0f} ms of work, {:.0f} ms together with waiting for files; pauses between frames don't count\n",
               words[0], work, all);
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
            Fail("after a minute, neither the home screen nor an assessment is showing; is the code right?");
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
        _times.emplace(); // the time that it took to open doesn't count
}

void Driver::Learn(const Words& words)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(At(words, 0));
    if (!content)
        Fail("the school has no content {}; build/drive --contents lists them all", words[0]);
    SamplePlay::HandlerInLesson(*content).Play();
}
void Driver::Win(const Words& words)
{
    if (MiniGameHandler* game = MiniGameHandler::instance(); game && !words.empty())
        return game->KeepResult(int(NumberAt(words, 0)), words.size() > 1 ? int(NumberAt(words, 1)) : 1);
    if (!SamplePlay::BringToItsEnd())
        Fail("nothing is being played");
}

void Driver::GoHome(const Words& words) { WayHome::Go(_school->SchoolBehind(), At(words, 0)); }
void Driver::PassGate(const Words&)
{
    constexpr std::string_view Numbers[] = {"ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT"};
    const Object* question = Onlooker::Find("ParentalLockUI/Panel/Question");
    if (!question)
        Fail("the gate for grown-ups isn't showing");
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
    if (!AgreesWithRecord(SchoolRecord(_school->SchoolBehind()),
                          wanted)) { // results that the school didn't take are sent again after a minute
        SteppedClock::Wait(62);
        PauseApp({});
        ResumeApp({});
        SteppedClock::Wait(3);
    }
    if (const Words record = SchoolRecord(_school->SchoolBehind()); !AgreesWithRecord(record, wanted))
        Fail("the school has recorded \"{}\", not \"{}\"", fmt::join(record, ", "), fmt::join(wanted, ", "));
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

/// Shows a packed object. If it needs a canvas or a camera and has none, adds one.
void Driver::ShowPacked(const Words& words)
{
    const Object* packed = Packed(At(words, 0));
    if (!packed)
        Fail("there is no object to show in assets/{}.json", words[0]);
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
        Fail("write the size like this: 1280x800");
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
        Fail("after \"network\", write one of: on, off, late 1.5");
    Http::PretendOffline = state == "off";
    Http::PretendLate = state == "late" ? float(NumberAt(words, 1)) : 0;
}
void Driver::SpoilAnswers(const Words& words)
{
    school::Fault fault{};
    if (!EnumFromName(At(words, 1), fault))
        Fail("there is no way \"{}\" to spoil answers; build/drive --help lists the ways", words[1]);
    const int count = words.size() > 2 ? int(NumberAt(words, 2)) : 1;
    _school->Spoil(fault, words[0], count);
    // Before each frame, SteppedClock waits for the school's answers. If an answer never comes, this wait must be
    // short. Otherwise the app's request may time out during the wait, and the script never sees the app waiting.
    static const int usual = SteppedClock::Patience;
    SteppedClock::Patience = fault == school::Fault::Silent && count ? usual / 20 : usual;
}
void Driver::ChooseAnswer(const Words& words) { _school->Say(At(words, 0), At(words, 1)); }

/// Only changes the time of day. The app's own time stands still, as if the device had slept.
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
    Fail("write the time as +3d, +8h, +30m, +5s or 23:59");
}
void Driver::FillDisk(const Words& words)
{
    const std::string& state = At(words, 0);
    if (state != "full" && state != "free")
        Fail("after \"disk\", write one of: full, free");
    FullDisk::IsFull = state == "full";
}

void Driver::Kill(const Words&) { throw Killed(); }
std::vector<std::string> Driver::RestoringCommands()
{
    const std::chrono::duration<double> real = std::chrono::system_clock::now().time_since_epoch();
    std::vector<std::string> commands{fmt::format("clock +{:.0f}s", std::max(Time::Utc() - real.count(), 0.0))};
    if (Http::PretendOffline)
        commands.push_back("network off");
    else if (Http::PretendLate > 0)
        commands.push_back(fmt::format("network late {}", Http::PretendLate));
    if (FullDisk::IsFull)
        commands.push_back("disk full");
    if (SteppedClock::FramesAtMost < 60)
        commands.push_back(fmt::format("frames {}", SteppedClock::FramesAtMost));
    if (Screen::Millimetres() > 0)
        commands.push_back(fmt::format("glass {}", Screen::Millimetres()));
    return commands;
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
