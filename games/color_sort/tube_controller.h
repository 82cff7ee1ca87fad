#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"
#include "games/color_sort/tube.h"

namespace engine {
class Shape;
}

namespace color_sort {

/// One glass of juice. Only its child object "Glass" is lifted, moved and tilted. The position of this child object is
/// the middle of the upper rim.
class TubeController final : public Component, public HearsDown {
public:
    void Fill(const std::vector<int>& colors);
    const Tube& Holds() const { return _tube; }
    bool IsBusy() const { return _isBusy; } // true while juice is poured from this glass or into it
    void Lift(bool lifted);
    Routine PourColor(Ref<TubeController> NextTube);

    void HearDown(const PointerEvent&) override;
    Event<> Pressed, Poured;

private:
    struct Juice {
        Colour _colour;
        Picture _sign;
        DESCRIBE_RECORD(Juice, _colour, _sign)
    };

    Routine PourUnit(Ref<TubeController> NextTube, float side);
    void Tilt(float degrees, float units);
    void AddColor(int color);
    void RemoveColor();
    void ShowSigns(bool shown);

    Tube _tube;
    bool _isBusy = false;
    Point Pos; // the position of the glass at rest
    std::vector<Juice> _juices;
    std::vector<Ref<Object>> ColorObjects;
    Needed<Object> _glass, ColorsPivot, _straw;
    Needed<Shape> PourSprite;
    Clip _clink, _gurgle;

    DESCRIBE(TubeController, Component, _juices, ColorObjects, _glass, ColorsPivot, _straw, PourSprite, _clink, _gurgle)
};

}
