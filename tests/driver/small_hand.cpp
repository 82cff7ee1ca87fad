#include "small_hand.h"
#include "driver.h"
#include "engine/scene/screen.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "words.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace {

using Line = std::vector<Point>;

struct Skill {
    int _age;
    float _aim, _wobble;                  // how far the finger misses a line's ends, and strays in between; millimetres
    float _beginsAtEnd, _letsGo, _pauses; // chances to draw a line backwards, to lift the finger midway, and to pause
    float _speed;                         // millimetres a second
};
constexpr Skill Skills[] = {{4, 3.5f, 2.2f, 0.06f, 0.10f, 0.5f, 50},
                            {5, 2.5f, 1.7f, 0.04f, 0.06f, 0.3f, 65},
                            {6, 1.8f, 1.3f, 0.02f, 0.03f, 0.2f, 80},
                            {20, 0, 0, 0, 0, 0, 110}};

/// Where the sides of hands touch the glass; millimetres from the fingertip.
struct Lying {
    std::string_view _whose;
    Point _places[3];
};
constexpr Lying Hands[] = {{"right", {{45, -35}, {60, -45}, {55, -25}}},
                           {"left", {{-45, -35}, {-60, -45}, {-55, -25}}},
                           {"hooked", {{-55, 0}, {-65, 20}, {-50, 40}}}};

float Millimetre() { return Screen::Height() / 136 * Screen::FingerSize(); }

/// Normally distributed: mostly near 0, seldom beyond 2.
float Chancy() { return std::sqrt(-2 * std::log(Random::Number(1e-6f, 1))) * std::cos(Random::Number(0, 6.2832f)); }
Point ChancyPoint() { return {Chancy(), Chancy()}; }

/// Places along a line, as a touch screen reports them.
Line Paced(const Line& way, float speed)
{
    const float step = speed * Millimetre() / Hand::PlacesInASecond;
    Line line{way.front()};
    for (const Point corner : way)
        while (Distance(line.back(), corner) > step)
            line.push_back(Towards(line.back(), corner, step));
    if (way.size() > 1)
        line.push_back(way.back());
    return line;
}

/// The finger, and with it perhaps the side of the hand.
class Touching {
public:
    explicit Touching(const SmallHand::Side& side) : _side(side) {}

    void Press(Point at)
    {
        _from = at;
        // The side of the hand mostly comes down before the finger, but sometimes only when the finger first moves.
        const bool comesFirst = Random::Chance(0.8f);
        for (int touch = 0; touch < _side._touches && comesFirst; ++touch) {
            const Point slip = ChancyPoint() * (2 * Millimetre());
            for (const float part : {1.f, 0.5f, 0.f}) {
                PutSide(touch, at + slip * part);
                SteppedClock::Wait(Random::Number(0.02f, 0.1f));
            }
        }
        Hand::Press(at);
    }
    void MoveTo(Point at)
    {
        for (int touch = 0; touch < _side._touches; ++touch)
            PutSide(touch, _side._slides ? at : _from);
        Input::InjectMove(at);
        if (++_told % Hand::PlacesInAFrame() == 0)
            SteppedClock::Step();
    }
    void Rest(float seconds)
    {
        const Point at = Input::Pointer()._position;
        for (float passed = 0; passed < seconds; passed += float(SteppedClock::FrameTime()))
            Hand::MoveTo(at + ChancyPoint() * (0.15f * Millimetre()));
    }
    void Release()
    {
        Hand::Release();
        for (int touch = 0; touch < _side._touches; ++touch)
            if (std::exchange(_isDown[touch], false))
                Hand::Release(First + touch);
    }

private:
    static constexpr int First = 7;
    void PutSide(int touch, Point finger)
    {
        constexpr float IsLost = 0.005f; // the chance that a touch is lost for a moment, as on some screens
        const Point at = finger + _lying._places[touch] * (_bent * Millimetre());
        const bool isOnGlass =
            Contains({0, 0, Screen::Width(), Screen::Height()}, at) && !(_isDown[touch] && Random::Chance(IsLost));
        if (isOnGlass)
            _isDown[touch] ? Input::InjectMove(at, First + touch) : Input::InjectDown(at, First + touch);
        else if (_isDown[touch])
            Input::InjectUp(First + touch);
        _isDown[touch] = isOnGlass;
    }

    const SmallHand::Side& _side;
    const Lying& _lying = *std::ranges::find(Hands, _side._whose, &Lying::_whose);
    bool _isDown[std::size(Hands[0]._places)] = {};
    float _bent = Random::Number(0.4f, 1); // the hand's distance from the fingertip: 1 if the finger isn't bent
    Point _from;                           // where the finger came down
    int _told = 0;                         // how many places the screen has reported
};

/// Makes the line as clumsy as if this child drew it: the ends miss their places, and the line between them wobbles.
void Shake(Line& line, const Skill& skill)
{
    constexpr float Slowness = 8; // millimetres until a new wobble has nothing to do with the old one
    const float kept = std::exp(-skill._speed / (Slowness * Hand::PlacesInASecond));
    Point away = ChancyPoint() * skill._aim;
    const Point atEnd = ChancyPoint() * skill._aim;
    for (size_t i = 0; i < line.size(); ++i) {
        const float isNearEnd = std::pow(kept, float(line.size() - 1 - i));
        line[i] += Lerp(away, atEnd, line.size() > 1 ? isNearEnd : 0) * Millimetre();
        away = away * kept + ChancyPoint() * (skill._wobble * std::sqrt(1 - kept * kept));
    }
}

void Draw(const Skill& skill, const SmallHand::Side& side, Line way)
{
    ++SmallHand::Strokes;
    SmallHand::Drags += way.size() > 1;
    const bool isTraced = way.size() > 2;
    if (isTraced && Random::Chance(skill._beginsAtEnd))
        std::ranges::reverse(way);
    Line line = Paced(way, skill._speed);
    Shake(line, skill);
    const auto somewhere = [&](float chance) {
        return isTraced && Random::Chance(chance) ? size_t(Random::Whole(1, int(line.size()))) : line.size();
    };
    const size_t pause = somewhere(skill._pauses), lift = somewhere(skill._letsGo);

    Touching hand(side);
    hand.Press(line[0]);
    if (line.size() == 1)
        hand.Rest(Random::Number(0.05f, 0.15f));
    for (size_t i = 1; i < line.size(); ++i) {
        hand.MoveTo(line[i]);
        if (i == pause)
            hand.Rest(Random::Number(0.3f, 1.5f));
        if (i == lift) {
            hand.Release();
            SteppedClock::Wait(Random::Number(0.1f, 0.5f));
            hand.Press(line[i]);
        }
    }
    hand.Release();
}

/// Draws a zigzag instead of the line. It begins where the line begins, and takes at least as much room.
void DrawZigzag(const Line& way)
{
    ++SmallHand::Strokes;
    Point low = way[0], high = way[0];
    for (const Point point : way) {
        low = {std::min(low._x, point._x), std::min(low._y, point._y)};
        high = {std::max(high._x, point._x), std::max(high._y, point._y)};
    }
    const float reach = std::max({high._x - low._x, high._y - low._y, 20 * Millimetre()}) * Random::Number(0.5f, 0.8f);
    const Point across = DirectionOf(Random::Number(0, 360)), onwards{-across._y, across._x};
    Line zigzag;
    for (const int turns = Random::Whole(6, 16); int(zigzag.size()) < turns;) {
        const float side = zigzag.size() % 2 ? 1 : -1, part = 2 * float(zigzag.size()) / float(turns) - 1;
        zigzag.push_back(across * (side * reach * Random::Number(0.6f, 1)) + onwards * (part * reach));
    }
    const Point toBeginning = way[0] - zigzag[0];
    for (Point& corner : zigzag)
        corner += toBeginning;
    const SmallHand::Side lifted;
    Touching hand(lifted);
    hand.Press(zigzag[0]);
    for (const Point at : Paced(zigzag, Random::Number(200, 500)))
        hand.MoveTo(at);
    hand.Release();
}

}

void SmallHand::Use(int age, Side side)
{
    const auto skill = std::ranges::find(Skills, age, &Skill::_age);
    if (skill == std::end(Skills))
        Fail("the age of a hand can be 4, 5 or 6; \"hand sure\" moves exactly");
    if (std::ranges::find(Hands, side._whose, &Lying::_whose) == std::end(Hands))
        Fail("a hand can be right, left or hooked, not {}", side._whose);
    Strokes = 0;
    Hand::MoveLikeAChild = [=](const Line& way) { Draw(*skill, side, way); };
}

void SmallHand::Scribble()
{
    Strokes = 0;
    Hand::MoveLikeAChild = DrawZigzag;
}

void SmallHand::PutAway() { Hand::MoveLikeAChild = nullptr; }

void Driver::ChooseHand(const Words& words)
{
    const std::string& whose = At(words, 0);
    if (whose == "sure")
        SmallHand::PutAway();
    else if (whose == "scribbling")
        SmallHand::Scribble();
    else
        SmallHand::Use(int(NumberAt(words, 0)),
                       {words.size() > 1 && words[1] == "resting" ? words.size() > 2 ? int(NumberAt(words, 2)) : 1 : 0,
                        true, words.size() > 3 ? words[3] : "right"});
}

void Driver::SetGlass(const Words& words) { Screen::SetMillimetres(float(NumberAt(words, 0))); }
