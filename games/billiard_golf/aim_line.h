#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace BilliardGolf {

/// A line of dots, which get larger towards its end. The more power the shot has, the more dots there can be.
class DottedLineRenderer final : public Component {
public:
    void SetPower(float power); // 0 to 1
    void ClearDots();
    void SwitchColor2() { currentColor = color2; }
    void DrawDottedLine(Point3 start, Point3 end); // continues the line drawn so far
    const std::vector<Point3>& Positions() const { return positions; }

private:
    void OnCreate() override;
    void Render();

    Needed<Object> dot;
    float size = 1, delta = 1;
    Colour color2; // for a pull that is too weak to shoot
    int dotLength = 10;

    std::vector<Ref<Object>> dots;
    std::vector<Point3> positions;
    Colour currentColor;
    float powerLength = 0;

    DESCRIBE(DottedLineRenderer, Component, dot, size, delta, color2, dotLength)
};

/// Shows the way that the ball will take, with its rebounds.
class AimLine final : public Component {
public:
    void SetDirection(Point3 direction, bool isInactive);
    DottedLineRenderer& Dots() const { return *Get<DottedLineRenderer>(); }

private:
    int _maxIteration = 2; // the line has at most this many straight pieces
    float maxDistance = 100;
    LayerMask layerMask;
    DESCRIBE(AimLine, Component, _maxIteration, maxDistance, layerMask)
};

}
