#pragma once
#include "engine/core.h"
#include "engine/ui/input.h"
#include <deque>

namespace adventure {

/// Plays like a child who only copies the tutorial's hands, half a second late and pressing a little beside the right
/// spot. If the child has a mouse and no touch screen, it presses the keys that are shown beside the hands.
class LateChild {
public:
    explicit LateChild(bool hasFingers);
    ~LateChild();
    void DoAFrame(double frame);
    std::string _seen; // a letter for each time that a hand pressed

private:
    struct Limb {
        std::string_view _hand; // name of the tutorial's hand that this finger copies
        char _letter;
        Key _key = Key::None;                        // the key that is shown beside the hand
        bool _isShown = false;                       // true while the hand presses
        std::deque<std::pair<double, bool>> _will{}; // the times at which the child will press (true) or let go (false)
    };
    void Look(Limb& limb);
    void Act(const Limb& limb, bool presses, int finger) const;

    bool _hasFingers;
    std::vector<Limb> _limbs;
};

}
