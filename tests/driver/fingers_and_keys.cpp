#include "clumsy.h"
#include "driver.h"
#include "engine/net/http.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "fidget.h"
#include "onlooker.h"
#include "words.h"
#include <algorithm>
#include <cmath>

// ---- fingers ----

/// Whether a finger must be able to touch the place. Use Yes for the place where the finger comes down. Use No for a
/// place to which the finger moves, because the dragged object may cover that place.
enum class Touched : bool { No, Yes };

/// Reads two numbers or the name of an object from `at` on, and moves `at` past them.
static Point PlaceAt(const std::vector<std::string>& words, size_t& at, Touched touched)
{
    const std::string& word = At(words, at++);
    if (IsNumber(word) && at < words.size() && IsNumber(words[at]))
        return {std::stof(word), std::stof(words[at++])};
    const Object* found = Onlooker::Find(word);
    if (!found)
        Fail("there is no \"{}\" on the screen; the command \"tree\" lists what is there", word);
    if (touched == Touched::Yes && !Hand::CanReach(*found))
        Fail("a finger can't reach \"{}\": its middle is covered or off the screen, or it doesn't take touches", word);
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

void Driver::Tap(const Words& words)
{
    size_t at = 0;
    const Point place = PlaceAt(words, at, Touched::Yes);
    if (at == words.size())
        return Hand::Tap(place, _finger);
    ClumsyChild::Tap(place, int(NumberAt(words, at)), float(NumberAt(words, at + 1)));
}
void Driver::Hold(const Words& words)
{
    size_t at = 0;
    const Point place = PlaceAt(words, at, Touched::Yes);
    Hand::Hold(place, float(NumberAt(words, at)));
}
void Driver::Drag(const Words& words)
{
    constexpr float Pull = 400;
    // "drag Disc from Ball" works like a slingshot. Disc may be an object that takes no touches itself.
    const bool pullsBack = std::ranges::count(words, "from");
    size_t at = 0;
    const Point from = PlaceAt(words, at, pullsBack ? Touched::No : Touched::Yes);
    if (at < words.size() && (pullsBack || words[at] == "to"))
        ++at;
    const Point to = PlaceAt(words, at, Touched::No);
    Hand::Drag(from, pullsBack ? from + Direction(from - to) * Pull : to);
}
void Driver::Stroke(const Words& words)
{
    FirstPlace(words); // fails if a finger can't reach the first place
    const Way way = WayOf(words);
    Hand::Stroke(way._points, way._speed);
}

void Driver::Press(const Words& words)
{
    size_t at = 0;
    const Point place = PlaceAt(words, at, Touched::Yes);
    if (at == words.size())
        return Hand::Press(place, _finger);
    if (words[at] != "blindly")
        Fail("\"press\" takes one object or place, and then only \"blindly\", not \"{}\"", words[at]);
    Input::InjectDown(place, _finger);
    SteppedClock::Step();
}
void Driver::Move(const Words& words)
{
    if (!Hand::IsPressing(_finger))
        Fail("finger {} isn't down, or only one finger counts on this screen", _finger + 1);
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
