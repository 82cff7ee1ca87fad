#pragma once
#include "engine/scene/object.h"

namespace engine {

/// As large as fits inside the parent; as small as covers it; or one of its own measures follows the other.
enum class AspectRule : uint8_t { Inside, Cover, WidthFollows, HeightFollows };
DESCRIBE_ENUM(AspectRule, Inside, Cover, WidthFollows, HeightFollows)

/// Keeps the shape of its object's rectangle on every screen: a board, a page, a film.
class KeepAspect final : public Component {
public:
    void Fit(); // at once; else before the next picture

    float _ratio = 0; // width / height; 0: that of the picture beside it
    AspectRule _rule = AspectRule::Inside;

private:
    void OnEnable() override { Fit(); }
    float Ratio() const;
    DESCRIBE(KeepAspect, Component, _ratio, _rule)
};

}
