#pragma once
#include "engine/draw/line.h"

/// Draws the line that connects the games on their path, and draws it again when the size of the screen changes.
class WindingPath final : public Line {
public:
    void DrawAnew() { _drawnFor = 0; } // call this when the number of games has changed

private:
    void OnLateFrame() override;
    std::vector<Point3> Places() const;
    uint32_t _drawnFor = 0;

    DESCRIBE(WindingPath, Line)
};
