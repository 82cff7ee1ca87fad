#pragma once
#include "engine/core.h"

namespace hill_driving {

/// A mark beside the road. All roads have the same marks. On each road, the child gets coins for passing a mark for
/// the first time.
struct Checkpoint {
    int _number;
    float _from, _until; // the mark is at x = _from; the child gets the coins when the car is between _from and _until
    int _award;          // coins
};

// The last checkpoint is the finish, at x = 3700. Its number is 4000 only because the numbers go up in steps of 500.
inline constexpr Checkpoint AllCheckpoints[] = {
    {500, 500, 1000, 10},   {1000, 1000, 1500, 20}, {1500, 1500, 2000, 30}, {2000, 2000, 2500, 40},
    {2500, 2500, 3000, 50}, {3000, 3000, 3500, 60}, {3500, 3500, 4000, 70}, {4000, 3700, 4500, 80},
};

/// How far the child has come on one road, in this run and earlier ones.
class Checkpoints {
public:
    explicit Checkpoints(int road);
    /// If the car is passing the next checkpoint, stores that the child has reached it, and returns the checkpoint.
    /// Otherwise returns null.
    const Checkpoint* Pass(float x);
    int Last() const { return _reached ? AllCheckpoints[_reached - 1]._number : 0; }

private:
    static std::string KeyOf(const Checkpoint& checkpoint, int road);
    int _road;
    size_t _reached = 0; // how many checkpoints the child has reached
};

}
