#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include <optional>

/// Shows a number, and beside it a picture of what it counts. Part of Coins, Level and Score in assets/Games/Kit.
class Tally final : public Component {
public:
    void SetValue(int value);   // if the value is higher than before, the Tally gets larger for a moment
    void FlyFrom(Point screen); // a copy of the picture flies here from where something was won

private:
    Needed<Text> _number;
    Needed<Object> _picture;
    std::optional<int> _value;

    DESCRIBE(Tally, Component, _number, _picture, SetValue)
};

/// Shows the lives that are left. Part of assets/Games/Kit/Hearts.json.
class Hearts final : public Component {
public:
    void SetHearts(int left, int most = 3); // most: how many hearts there are, full and empty; up to five

private:
    std::vector<Ref<Object>> _places;

    DESCRIBE(Hearts, Component, _places)
};

/// Plays an effect of assets/Games/Kit/Effects once, where the object is: Burst("Stars", *_frog). With a size of 1, the
/// effect suits an object that is about 1 unit tall in the world, or about 150 units tall on a canvas.
void Burst(std::string_view effect, const Object& at, float size = 1);

std::string TwoDigits(float seconds); // "07", rounded to whole seconds
