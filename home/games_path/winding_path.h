#pragma once
#include "engine/draw/line.h"

/// The way from game to game, through all places beside it. It follows them when the window changes.
class WindingPath final : public Line {
public:
    void DrawAnew() { _drawnFor = 0; } // there are more places, or fewer

private:
    void OnLateFrame() override;
    std::vector<Point3> Places() const;
    uint32_t _drawnFor = 0;

    DESCRIBE(WindingPath, Line)
};
