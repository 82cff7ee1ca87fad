// This file tells whether something depends on a finger, such as a drag.
// Other touches are then kept from replacing the finger.
#include "engine/ui/finger_way.h"
#include "engine/scene/screen.h"
#include "engine/ui/fingers.h"
#include <algorithm>

namespace engine {

bool Finger::MayTap() const { return _age < LongestPress || _isAlone; }
bool Finger::GivesWay() const
{
    constexpr float Pause = 0.3f;
    const bool moves = HasMoved() && (_kept == Kept::OnceItMoves || (_kept == Kept::WhileItMoves && _still < Pause));
    // A finger that moved less than a centimetre and then lay still is only a thumb that holds the tablet.
    const bool steers = _kept == Kept::OnField && (_still < LongestPress || Aims());
    return _cancelled || !(_kept == Kept::Always || moves || steers);
}
bool Finger::Aims() const { return _kept == Kept::OnField && _still >= LongestPress && _reach > HandSlips(); }
bool Finger::IsNeeded() const { return !GivesWay() && !Aims() && (_kept >= Kept::OnField || _reach > HandSlips()); }
bool Finger::SlidesInVain() const { return _kept == Kept::Never && !Fingers::WouldTap(*this); }

/// Returns the finger that a listener is being told about now. If there is none, returns the finger that
/// Input::Pointer() follows.
static Finger* Meant() { return Fingers::Current ? Fingers::Current : Fingers::OfPointer(); }

static void Keep(Kept kept)
{
    if (Finger* finger = Meant())
        finger->_kept = kept;
}
void KeepFinger(bool keeps) { Keep(keeps ? Kept::Always : Kept::Never); }
void KeepFingerWhileItMoves() { Keep(Kept::WhileItMoves); }
void KeepFingerOnceItMoves()
{
    Keep(Kept::OnceItMoves);
    if (Finger* finger = Meant())
        finger->_found = std::max(finger->_found, Offer::Thing);
}
void KeepFingerOnField()
{
    if (Finger* finger = Fingers::OfPointer(); finger && !finger->_overUi && finger->HasMoved())
        finger->_kept = std::max(finger->_kept, Kept::OnField);
}
bool IsFingerKept()
{
    const Finger* finger = Fingers::OfPointer();
    return finger && !finger->GivesWay();
}
bool AnyFingerActs()
{
    constexpr float Soon = 1;
    constexpr float Trembling = 5; // units a frame
    return std::ranges::any_of(Fingers::All(), [](const Finger& finger) {
        return finger.IsNeeded() || finger._age < Soon ||
               Length(finger._touch._movement) > Trembling * Screen::FingerSize();
    });
}

bool OnlyHolds(const Touch& touch)
{
    const Finger* finger = Fingers::Find(touch._id);
    return finger && finger->_found == Offer::Nothing && !finger->_isAlone;
}

std::vector<Touch> TouchesThatAct()
{
    std::vector<Touch> acting;
    for (const Finger& finger : Fingers::All()) {
        const auto cameLater = [&](const Finger& other) { return other._age + LongestTap < finger._age; };
        if (finger.HasMoved() || std::ranges::none_of(Fingers::All(), cameLater))
            acting.push_back(finger._touch);
    }
    return acting;
}

}
