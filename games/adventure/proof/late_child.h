#pragma once
#include "engine/core.h"
#include "engine/ui/input.h"
#include <deque>

namespace adventure {

/// Does what the hands on the pad do, half a second late and a little beside it, and nothing else. Who has only a mouse
/// presses the keys that are shown.
class LateChild {
public:
    explicit LateChild(bool hasFingers);
    ~LateChild();
    void DoAFrame(double frame);
    std::string _seen; // a letter for each time that a hand pressed

private:
    struct Limb {
        std::string_view _hand; // that it copies
        char _letter;
        Key _key = Key::None;                        // that is shown beside it
        bool _isShown = false;                       // that it presses
        std::deque<std::pair<double, bool>> _will{}; // when the child will press, or let go
    };
    void Look(Limb& limb);
    void Act(const Limb& limb, bool presses, int finger) const;

    bool _hasFingers;
    std::vector<Limb> _limbs;
};

}
