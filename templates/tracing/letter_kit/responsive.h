#pragma once
#include "engine/core.h"
#include "engine/draw/camera.h"

namespace tracing {

enum class ScaleType { PERCENTAGE, ASPECT_RATIO };
DESCRIBE_ENUM(ScaleType, PERCENTAGE, ASPECT_RATIO)
enum class ResponsiveMode { AWAKE, UPDATE };
DESCRIBE_ENUM(ResponsiveMode, AWAKE, UPDATE)

/// Places and scales its object: once in the mode AWAKE, in every frame in the mode UPDATE. The position is given as
/// fractions of the screen's width and height. The scale depends on the screen's size (PERCENTAGE) or on its width
/// divided by its height (ASPECT_RATIO).
class Responsive final : public Component {
private:
    void OnStart() override { Fit(); }
    void OnFrame() override;
    void Fit();

    ScaleType scaleType = ScaleType::ASPECT_RATIO;
    ResponsiveMode responsiveMode = ResponsiveMode::AWAKE;
    float xposfrac = 0.5f, yposfrac = 0.5f, xscalefrac = 0.1f, yscalefrac = 0.1f, aspectfrac = 1;
    bool doScale = true, doTranslate = true, isEnabled = true;
    Ref<Camera> cam; // if null, the main camera

    DESCRIBE(Responsive, Component, scaleType, responsiveMode, xposfrac, yposfrac, xscalefrac, yscalefrac, aspectfrac,
             doScale, doTranslate, isEnabled, cam)
};

}
