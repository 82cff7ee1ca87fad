#pragma once
#include "engine/core.h"
#include "engine/ui/input.h"
#include <deque>

namespace adventure {

/// A child who does what the hands on the pad do, half a second late and a little beside them, and nothing else. With
/// only a mouse it presses the keys that are shown.
class LateChild {
public:
    explicit LateChild(bool hasFingers);
    ~LateChild();
    void DoAFrame(double frame);
    std::string _seen; // a letter for each time that a hand pressed

private:
    struct Limb {
        std::string_view _hand; // the hand that it copies
        char _letter;
        Key _key = Key::None;                        // the key that is shown beside the hand
        bool _isShown = false;                       // whether the hand presses now
        std::deque<std::pair<double, bool>> _will{}; // when the child will press, or let go
    };
    void Look(Limb& limb);
    void Act(const Limb& limb, bool presses, int finger) const;

    bool _hasFingers;
    std::vector<Limb> _limbs;
};

}
