#pragma once
#include "engine/scene/object.h"

namespace engine {

/// A rim around what its object shows: a text, picture or shape. It has a colour of its own, but fades with the object.
class Outline final : public Component {
public:
    Colour Tint() const { return _tint; }
    void SetTint(Colour tint);
    void SetOpacity(float opacity);
    void SetDistance(Point distance);

private:
    void OnEnable() override { Draw(); }
    void OnDisable() override;
    void Draw() const;
    Colour _tint{1, 0.79f, 0.24f, 1};
    Point _distance{5, 5};

    DESCRIBE(Outline, Component, _tint, _distance, SetTint, SetOpacity, SetDistance)
};

}
