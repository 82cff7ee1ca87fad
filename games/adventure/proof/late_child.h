#pragma once
#include "engine/core.h"
#include "engine/ui/input.h"
#include <deque>

namespace adventure {

/// Plays the game in tests, like a child who only copies the tutorial's hands. This child reacts about half a second
/// late, and presses a little beside the right spot. If `hasFingers` is false, the child has no touch screen, and
/// presses the keys that are shown beside the hands.
class LateChild {
public:
    explicit LateChild(bool hasFingers);
    ~LateChild();
    void DoAFrame(double frame);
    std::string _seen; // what the hands have pressed so far: one letter for each press, such as 'r' for "right"

private:
    /// One of the child's fingers. It copies one of the tutorial's hands.
    struct Limb {
        std::string_view _hand; // where to find the hand's object, such as "Advice/Panel/OnClose/Hand"
        char _letter;
        Key _key = Key::None;                        // the key that is shown beside the hand
        bool _isShown = false;                       // true while the hand is shown pressing
        std::deque<std::pair<double, bool>> _will{}; // the times at which the child will press (true) or let go (false)
    };
    void Look(Limb& limb);
    void Act(const Limb& limb, bool presses, int finger) const;

    bool _hasFingers;
    std::vector<Limb> _limbs;
};

}
