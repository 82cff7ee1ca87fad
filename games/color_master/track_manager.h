#pragma once
#include "engine/scene/needed.h"
#include "engine/scene/object.h"

namespace engine {
class Particles;
}

namespace color_master {

/// A colour, and a sign for children who can't tell this colour from another.
struct Paint {
    Colour _colour;
    Picture _sign;
    DESCRIBE_RECORD(Paint, _colour, _sign)
};

/// One piece of the road, with a row of walls across it. One of the walls is the gate, through which the runner can
/// pass. All pieces are child objects of the same object, in the order in which the runner reaches them.
class TrackManager final : public Component {
public:
    Paint ColorChanger(); // paints the walls, and returns the gate's paint
    void BurstGate();
    void BringRearToFront();

    Needed<Object> _wallHolder, _gate;

private:
    void Renew();

    std::vector<Paint> _materials;
    Colour _unpainted; // the colour of walls that the runner hasn't come near yet
    Needed<Particles> _burstEffect;
    float _length = 30;

    DESCRIBE(TrackManager, Component, _wallHolder, _gate, _materials, _unpainted, _burstEffect, _length)
};

}
