#pragma once
#include "engine/draw/graphic.h"
#include "engine/scene/space.h"

namespace engine {

/// A band of light behind a moving object. If you switch the Trail off, the band disappears at once. If you switch it
/// on again, the band starts at the object's present place, and not where it was before.
class Trail final : public Graphic {
public:
    Trail() { _takesTouches = false; }
    void Draw(Painter& painter) override;
    bool IsInWorld() const override { return true; }
    bool ColoursPixelsOnce() const override { return true; }
    void Clear();

    float _seconds = 0.5f; // how long each point of the band can be seen
    float _width = 0.3f, _endWidth = 0;
    Colour _colour;
    Colour _endColour{1, 1, 1, 0};
    float _step = 0.05f; // distance between two points

private:
    void OnDisable() override { Clear(); }
    void OnLateFrame() override;
    struct Crumb {
        Point3 _at;
        float _age;
    };
    std::vector<Crumb> _crumbs; // the newest last
    DESCRIBE(Trail, Graphic, _seconds, _width, _endWidth, _colour, _endColour, _step, Clear)
};

}
