#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed.h"
#include "games/strokes/stroke.h"

namespace shoot_theball {

/// Draws a line where the finger moves. The line ends at an obstacle, or when the level's ink is used up.
/// While this component is switched off, the child can't draw.
class Pencil final : public Component {
public:
    bool IsDrawing() const { return bool(_stroke); }
    // Returns how much ink is left, from 1 (all) to 0 (none). When the ink has run out, the line ends. If the finger
    // still moves on, the number becomes negative.
    float getCurrentInkCapacity() const;
    // These two functions change the ink of new strokes, not of those on the screen.
    void changeInkMaterial(Material* material);
    void changeInkColor(Colour colour);

private:
    void OnFrame() override;
    void OnDisable() override { _brusherObject->Hide(); }
    void createLine(Point at);
    bool updateLine(Point to); // returns false if something is in the way
    void createNewLine();

    Needed<Object> _brusherObject, _ink;
    // _inkDensity is the mass of one unit of line. _maxInkCapacity is the length that all lines together may have.
    float _inkDensity = 1, _maxInkCapacity = 0;
    float _width = 1, _samplingDistance = 0.5f;
    strokes::ColliderMode _colliderMode = strokes::ColliderMode::FullMesh;
    strokes::Surface _surface;

    Ref<strokes::Stroke> _stroke;
    float _currentLineSize = 0;

    DESCRIBE(Pencil, Component, _brusherObject, _ink, _inkDensity, _maxInkCapacity, _width, _samplingDistance,
             _colliderMode, _surface, changeInkColor)
};

}
