#include "driver.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/image.h"
#include "onlooker.h"
#include "words.h"
#include <algorithm>
#include <utility>

/// The first hand of Games/Kit/Hands that shows: where its fingertip is, and whether it presses.
struct ShownHand {
    Point _place;
    bool _presses = false;
};

/// A splash shows what the finger will do, not what it does now.
static bool IsOnSplash(const Object& object)
{
    return object.NameText() == "Stage" || (object.Parent() && IsOnSplash(*object.Parent()));
}

static std::optional<ShownHand> FindShownHand()
{
    for (const Image& picture : All<Image>()) {
        const Object* finger = picture.Owner().Parent();
        if (!finger || finger->NameText() != "Finger" || picture.Opacity() < 0.5f || IsOnSplash(*finger))
            continue;
        if (const Object* ring = finger->Parent()->Find("Ring"))
            return ShownHand{Hand::Middle(*finger->Parent()), ring->Scale()._x > 0.5f};
    }
    return {};
}

/// A child who trusts that hand: same places, same pace. Many a hand that drags goes as soon as the child's own finger
/// is down; then the child must have watched it first, and ends the movement by heart.
class Copier {
public:
    explicit Copier(int finger) : _finger(finger) {}
    ~Copier() { LetGo(); }
    bool DoAFrame(); // no: none shows, and nothing is left to do

private:
    void Watch(const std::optional<ShownHand>& shown);
    void GoOnByHeart();
    void LetGo() const
    {
        if (Hand::IsPressing(_finger))
            Hand::Release(_finger);
    }

    int _finger;
    std::vector<Point> _seenSoFar, _byHeart; // a place for each frame while it pressed
    size_t _frames = 0;                      // that the own finger has been down
    bool _watchesFirst = false;
};

void Copier::Watch(const std::optional<ShownHand>& shown)
{
    if (shown && shown->_presses)
        return _seenSoFar.push_back(shown->_place);
    if (shown && !_seenSoFar.empty())
        _byHeart = _seenSoFar;
    _seenSoFar.clear();
}

void Copier::GoOnByHeart()
{
    const bool drags = !_byHeart.empty() && Distance(_byHeart.front(), _byHeart.back()) > 50;
    if (drags && _frames < _byHeart.size())
        return Hand::MoveTo(_byHeart[_frames], 0, _finger);
    _watchesFirst = _byHeart.empty() && _frames < 5;
    LetGo();
}

bool Copier::DoAFrame()
{
    const std::optional<ShownHand> shown = FindShownHand();
    Watch(shown);
    const bool presses = shown && shown->_presses;
    if (!Hand::IsPressing(_finger)) {
        _frames = 0;
        if (presses && _seenSoFar.size() == 1 && (!_watchesFirst || !_byHeart.empty()))
            Hand::Press(shown->_place, _finger);
        else
            SteppedClock::Step();
        return shown.has_value();
    }
    ++_frames;
    if (presses)
        Hand::MoveTo(shown->_place, 0, _finger);
    else if (shown)
        LetGo();
    else
        GoOnByHeart();
    return true;
}

void Driver::CopyHand(const Words& words)
{
    Copier child(_finger);
    for (const double until = Time::UnscaledNow() + NumberAt(words, 0); Time::UnscaledNow() < until;)
        child.DoAFrame();
}

void Driver::FollowHand(const Words& words)
{
    constexpr double UntilFirst = 20, Longest = 60; // seconds
    const double untilNext = words.empty() ? 3 : NumberAt(words, 0);
    constexpr const char* Lost[] = {"GameOverPopup", "HighScorePopup", "GameOver", "Lost"};
    const double begin = Time::UnscaledNow();
    Copier child(_finger);
    for (double seen = 0; !seen || Time::UnscaledNow() - seen < untilNext;) {
        if (child.DoAFrame())
            seen = Time::UnscaledNow();
        if (const auto* end = std::ranges::find_if(Lost, Onlooker::Find); end != std::end(Lost))
            Fail("who does what the hand shows gets \"{}\"", *end);
        if (Onlooker::Find("LevelCompletePopup"))
            return;
        if (!seen && Time::UnscaledNow() - begin > UntilFirst)
            Fail("no hand shows");
        if (Time::UnscaledNow() - begin > Longest)
            Fail("the hand doesn't go, though all that it shows is done");
    }
}
