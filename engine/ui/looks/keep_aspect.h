#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Inside: the largest size that fits into the parent. Cover: the smallest size that covers the parent. WidthFollows:
/// the width is calculated from the height. HeightFollows: the height is calculated from the width.
enum class AspectRule : uint8_t { Inside, Cover, WidthFollows, HeightFollows };
DESCRIBE_ENUM(AspectRule, Inside, Cover, WidthFollows, HeightFollows)

/// Gives its object the same ratio of width to height on every screen. Useful for boards, pages and films.
class KeepAspect final : public Component {
public:
    void Fit(); // at once; otherwise it is fitted before the next frame is drawn

    float _ratio = 0; // width / height; 0: that of the picture on the same object
    AspectRule _rule = AspectRule::Inside;

private:
    void OnEnable() override { Fit(); }
    float Ratio() const;
    DESCRIBE(KeepAspect, Component, _ratio, _rule)
};

}
