#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include <optional>

/// A number beside a picture of what it counts. On Games/Kit/Coins, Level and Score.
class Tally final : public Component {
public:
    void SetValue(int value);   // a larger one makes it jump
    void FlyFrom(Point screen); // its picture flies here from where something was won

private:
    Needed<Text> _number;
    Needed<Object> _picture;
    std::optional<int> _value;

    DESCRIBE(Tally, Component, _number, _picture, SetValue)
};

/// Lives. On Games/Kit/Hearts.
class Hearts final : public Component {
public:
    void SetHearts(int left, int most = 3); // five at most

private:
    std::vector<Ref<Object>> _places;

    DESCRIBE(Hearts, Component, _places)
};

/// One of Games/Kit/Effects, once, where the object is: Burst("Stars", *_frog). A size of 1 suits a figure of one unit
/// in the world, or of 150 on a canvas.
void Burst(std::string_view effect, const Object& at, float size = 1);

std::string TwoDigits(float seconds); // "07", to the nearest whole one
