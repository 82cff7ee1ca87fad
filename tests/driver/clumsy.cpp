#include "clumsy.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/activity/activity_base.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/core.h"
#include "engine/device/permissions.h"
#include "engine/scene/data.h"
#include "engine/scene/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/pointer.h"
#include "onlooker.h"
#include "sample_play.h"
#include "school/server/school.h"
#include "share.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <filesystem>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <optional>
#include <set>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

// ---- how the child taps ----

constexpr float Touching = 0.05f; // seconds

void TapOnce(Point at) { ClumsyChild::Tap(at, 1, 0); }
void TapAtOnceAgain(Point at) { ClumsyChild::Tap(at, 2, 0.08f); }
void TapTwice(Point at) { ClumsyChild::Tap(at, 2, 0.25f); }
void TapTwiceSlowly(Point at) { ClumsyChild::Tap(at, 2, 0.45f); }
void TapThreeTimes(Point at) { ClumsyChild::Tap(at, 3, 0.25f); }

/// The other fingers come down a little later, beside the first, and stay a little longer.
void TapWith(Point at, const std::vector<Point>& others)
{
    Input::InjectDown(at);
    SteppedClock::Wait(0.03);
    for (size_t i = 0; i < others.size(); ++i)
        Input::InjectDown(others[i], int(i) + 1);
    SteppedClock::Wait(Touching);
    Input::InjectUp();
    SteppedClock::Wait(0.05);
    for (size_t i = 0; i < others.size(); ++i)
        Input::InjectUp(int(i) + 1);
    SteppedClock::Step();
}

void TapWithPalm(Point at) { TapWith(at, {at + Point{130, -60}, at + Point{-90, -150}, at + Point{60, -260}}); }

void TapWhileBrushingBack(Point at)
{
    const Object* back = Onlooker::Find("Back");
    TapWith(at, {back ? Hand::Middle(*back) : Point{100, 100}});
}

struct Manner {
    const char* _name;
    void (*_tap)(Point at);
    bool _hasMoreFingers = false;
};
constexpr Manner Manners[] = {{"twice at once", TapAtOnceAgain},
                              {"twice", TapTwice},
                              {"twice, slowly", TapTwiceSlowly},
                              {"three times", TapThreeTimes},
                              {"with a finger on Back", TapWhileBrushingBack, true},
                              {"with the palm", TapWithPalm, true}};

// ---- the outcome ----

template <class... Hears>
const Object* ListenerOf(const Object& object)
{
    for (const Object* o = &object; o; o = o->Parent())
        if ((o->Get<Hears>() || ...))
            return o;
    return nullptr;
}

std::string PathOf(const Object& object)
{
    std::string path(object.NameText());
    for (const Object* o = object.Parent(); o && o->Parent() && path.size() < 60; o = o->Parent())
        path = std::string(o->NameText()) + "/" + path;
    return path;
}

/// Everything that answers to a tap and that a finger can reach: each thing once, in the order in which they are drawn.
std::vector<const Object*> Things()
{
    std::vector<const Object*> things;
    for (const Object* touchable : Onlooker::Touchable())
        if (const Object* thing = ListenerOf<HearsClick, HearsDown>(*touchable); thing && Hand::CanReach(*thing))
            if (std::ranges::find(things, thing) == things.end())
                things.push_back(thing);
    return things;
}

std::string ButtonsInReach()
{
    std::set<std::string> buttons;
    for (const Object* thing : Things())
        if (const Control* control = thing->Get<Control>(); control && control->IsUsable())
            buttons.emplace(thing->NameText());
    return fmt::format("{}", fmt::join(buttons, " "));
}

/// What a child sees, and what the taps have changed for the child and at the school.
struct Outcome {
    explicit Outcome(const school::School& school);
    std::string Whole() const { return _screen + _result; }
    std::string _screen, _result;
};

Outcome::Outcome(const school::School& school)
{
    _screen = fmt::format("scene {}\n", Scenes::Current());
    for (const Object* screen : UIManager::instance()->GetAvailableChildren())
        _screen += fmt::format("screen {}\n", screen->NameText());
    _screen += fmt::format("buttons {}\n", ButtonsInReach());
    for (ActivityBase& activity : All<ActivityBase>()) {
        TemplateProgress& progress = activity.Progress();
        _result += fmt::format("{}: page {}, {} of {} answers right\n", activity.Owner().NameText(),
                               progress.ActivePage, progress.CorrectAttempts(), progress.TotalAttempts());
    }
    const int64_t child = School()._currentStudent ? School()._currentStudent->_studentId : 0;
    _result += fmt::format("coins {}\n", Settings::GetInt(fmt::format("games/{}/Coins", child)));
    _result += fmt::format("school {}\n", ToJson(school.KeptOf(child)));
}

// ---- the screens to test ----

/// A screen, and how a child gets there.
struct Spot {
    std::string _name;
    Action _open;
    std::vector<size_t> _taps{}; // the things to tap on the way, one after the other
};

constexpr double Stay = 3; // seconds to wait after a screen has opened, and after each tap

void Settle()
{
    for (int frames = 0; UIManager::IsShowingUI<LoadingUI>() && frames < 60 * 20; ++frames)
        SteppedClock::Step();
}

template <class Scene>
Spot ScreenOf(const char* name)
{
    return {name, [] {
                if constexpr (!std::is_same_v<Scene, StudentScene>)
                    SceneManager::_instance().PushScene(Scene());
                SteppedClock::Wait(0.5);
                Settle();
            }};
}

Spot ContentOf(const std::string& id)
{
    return {id, [id] { SamplePlay::Open(id); }};
}

std::vector<Spot> Chosen(const std::string& which)
{
    const Share share(which);
    std::vector<Spot> all{ScreenOf<StudentScene>("home"), ScreenOf<FreeplayCategoriesScene>("library"),
                          ScreenOf<GamesPathScene>("games"), ScreenOf<AvatarScene>("avatars")};
    if (!share && which != "screens")
        std::erase_if(all, [&](const Spot& screen) { return screen._name != which; });
    if (!share && !all.empty())
        return all;
    share.Deal(all);
    for (const ContentMetadata& content : SamplePlay::Named(which, [](const ContentMetadata& each) {
             const ContentType type = each._contentType;
             return type == ContentType::MiniGames ? each._id : std::string(NameOfType(type));
         }))
        all.push_back(ContentOf(content._id));
    return all;
}

// ---- one tap ----

/// All that the device keeps for the child, as it was when the child had just signed in.
class FreshDevice {
public:
    FreshDevice()
    {
        SaveSettings();
        ReopenSettings();
        for (const auto& file : fs::directory_iterator(DataFolder()))
            if (IsSettings(file))
                _files.emplace_back(file.path().string(), school::ReadFile(file.path().string()));
    }
    void Restore() const
    {
        ReopenSettings();
        fs::remove_all(DataFolder() + "games");
        const std::vector<fs::directory_entry> now(fs::directory_iterator(DataFolder()), {});
        for (const auto& file : now)
            if (IsSettings(file))
                fs::remove(file);
        for (const auto& [path, bytes] : _files)
            school::WriteFile(path, bytes);
    }

private:
    static bool IsSettings(const fs::directory_entry& file)
    {
        return file.path().filename().string().starts_with("settings");
    }
    std::vector<std::pair<std::string, std::string>> _files;
};

struct Attempt {
    std::string _thing; // the names of the tapped thing and its parents
    Outcome _outcome;
    bool _isStillThere; // false if the tap has opened or closed a content, so that the child has left the spot
};

/// Opens the screen, taps the thing with this number, and returns the outcome. Returns nothing if there is no such
/// thing, or if `manner` takes several fingers on a screen where each finger counts. Each try starts with the same
/// random numbers, and with a child of whom the school knows nothing yet.
std::optional<Attempt> Try(const school::School& school, const Spot& spot, size_t thing, const Manner& manner)
{
    static const FreshDevice device;
    const int64_t child = School()._currentStudent->_studentId;
    QirelUtility::LeaveEverything();
    SceneManager::_instance().PushScene(StudentScene());
    SteppedClock::Wait(0.5);
    Settle();
    school.Keep(child, {});
    device.Restore();
    Settings::Set(fmt::format("games/{}/Coins", child), 5000);
    Random::Seed(1);
    spot._open();
    SteppedClock::Wait(Stay);
    for (const size_t tapped : spot._taps) {
        const std::vector<const Object*> things = Things();
        if (tapped >= things.size())
            return {};
        Hand::Tap(Hand::Middle(*things[tapped]));
        SteppedClock::Wait(Stay);
        Settle();
    }
    const std::vector<const Object*> things = Things();
    if (thing >= things.size() || (manner._hasMoreFingers && Input::AllowsSeveralTouches()))
        return {};
    const std::string name = PathOf(*things[thing]);
    const bool wasPlaying = ContentPlayProgressHandler::IsPlaying();
    const double end = Time::UnscaledNow() + Stay;
    manner._tap(Hand::Middle(*things[thing]));
    SteppedClock::Wait(end - Time::UnscaledNow());
    Settle();
    return Attempt{name, Outcome(school), ContentPlayProgressHandler::IsPlaying() == wasPlaying};
}

/// The spot's name, and the numbers of the things that were tapped on the way there: "home 3-0".
std::string PlaceOf(const Spot& spot)
{
    return spot._taps.empty() ? spot._name : fmt::format("{} {}", spot._name, fmt::join(spot._taps, "-"));
}

std::string Difference(const std::string& once, const std::string& now)
{
    const auto linesOf = [](std::string_view text) {
        std::set<std::string> lines;
        for (size_t end; (end = text.find('\n')) != text.npos; text.remove_prefix(end + 1))
            lines.emplace(text.substr(0, end));
        return lines;
    };
    const std::set<std::string> before = linesOf(once), after = linesOf(now);
    std::string difference;
    for (const std::string& line : before)
        if (!after.contains(line))
            difference += "\n    first try:  " + line;
    for (const std::string& line : after)
        if (!before.contains(line))
            difference += "\n    second try: " + line;
    return difference;
}

/// Tries everything on one screen. Screens that a single tap leads to are added to those still to be tried.
class Search {
public:
    Search(const school::School& school, Spot start) : _school(school), _spots{std::move(start)} {}
    int Run() // returns the number of faults
    {
        constexpr size_t MostScreens = 8;
        for (size_t i = 0; i < _spots.size() && i < MostScreens; ++i)
            TryAll(Spot(_spots[i]));
        fmt::print(stderr, "clumsy {}: {} things tapped, {} faults\n", _spots[0]._name, _things, _faults);
        return _faults + (_things == 0);
    }

private:
    void TryAll(const Spot& spot);
    void Compare(const Spot& spot, const Attempt& once, const Attempt& now, std::string_view manner);

    const school::School& _school;
    std::vector<Spot> _spots;
    std::set<std::string> _seen;
    int _things = 0, _faults = 0;
};

void Search::Compare(const Spot& spot, const Attempt& once, const Attempt& now, std::string_view manner)
{
    const std::string difference =
        Difference(once._outcome._screen + once._outcome._result, now._outcome._screen + now._outcome._result);
    if (now._thing != once._thing || difference.empty())
        return;
    fmt::print(stderr, "clumsy {}: WRONG, {} does something else when it is tapped {} than when it is tapped once:{}\n",
               PlaceOf(spot), once._thing, manner, difference);
    ++_faults;
}

void Search::TryAll(const Spot& spot)
{
    for (size_t thing = 0;; ++thing) {
        const std::optional<Attempt> once = Try(_school, spot, thing, {"once", TapOnce});
        if (!once)
            return;
        ++_things;
        if (once->_isStillThere && _seen.insert(once->_outcome._screen).second) {
            _spots.push_back(spot);
            _spots.back()._taps.push_back(thing);
        }
        const std::optional<Attempt> same = Try(_school, spot, thing, {"once", TapOnce});
        if (!same || !Difference(once->_outcome.Whole(), same->_outcome.Whole()).empty()) {
            fmt::print(stderr, "clumsy {}: skipped {}, which doesn't do the same each time it is tapped once:{}\n",
                       PlaceOf(spot), once->_thing,
                       same ? Difference(once->_outcome.Whole(), same->_outcome.Whole()) : "");
            continue;
        }
        for (const Manner& manner : Manners)
            if (const std::optional<Attempt> now = Try(_school, spot, thing, manner))
                Compare(spot, *once, *now, manner._name);
    }
}

}

void ClumsyChild::Tap(Point at, int times, float apart)
{
    for (; times > 0; --times) {
        Input::InjectDown(at);
        SteppedClock::Wait(Touching);
        Input::InjectUp();
        SteppedClock::Wait(std::max(apart - Touching, 0.017f));
    }
}

bool ClumsyChild::Run(const school::School& school, const std::string& which)
{
    Permissions::SetAnswer(Permission::Microphone, PermissionAnswer::Refused);
    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::Refused);
    int faults = 0;
    const std::vector<Spot> spots = Chosen(which);
    for (const Spot& spot : spots) {
        fmt::print(stderr, "clumsy {} …\n", spot._name); // after a crash, this shows where it happened
        faults += Search(school, spot).Run();
    }
    return faults == 0 && !spots.empty();
}
