#pragma once
#include "engine/scene/needed.h"
#include "engine/scene/object.h"

namespace engine {
class Particles;
}

namespace color_master {

/// A colour, and a sign for those who can't tell it from another one.
struct Paint {
    Colour _colour;
    Picture _sign;
    DESCRIBE_RECORD(Paint, _colour, _sign)
};

/// One piece of the road, with a row of walls of which one is the gate. Its siblings are the other pieces, rear first.
class TrackManager final : public Component {
public:
    Paint ColorChanger(); // answers the gate's
    void BurstGate();
    void BringRearToFront();

    Needed<Object> _wallHolder, _gate;

private:
    void Renew();

    std::vector<Paint> _materials;
    Colour _unpainted; // of walls that the runner has not come near yet
    Needed<Particles> _burstEffect;
    float _length = 30;

    DESCRIBE(TrackManager, Component, _wallHolder, _gate, _materials, _unpainted, _burstEffect, _length)
};

}
