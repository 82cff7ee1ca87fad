#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed.h"
#include "games/strokes/stroke.h"

namespace shoot_theball {

/// Draws where the finger moves, as long as nothing is in the way, the level's ink lasts, and this is switched on.
class Pencil final : public Component {
public:
    bool IsDrawing() const { return bool(_stroke); }
    float getCurrentInkCapacity() const;        // 1: full; below 0 after an overrun
    void changeInkMaterial(Material* material); // both functions only change strokes that begin later
    void changeInkColor(Colour colour);

private:
    void OnFrame() override;
    void OnDisable() override { _brusherObject->Hide(); }
    void createLine(Point at);
    bool updateLine(Point to); // false if something is in the way
    void createNewLine();

    Needed<Object> _brusherObject, _ink;
    float _inkDensity = 1, _maxInkCapacity = 0; // mass of a unit of line; how long all lines may be together
    float _width = 1, _samplingDistance = 0.5f;
    strokes::ColliderMode _colliderMode = strokes::ColliderMode::FullMesh;
    strokes::Surface _surface;

    Ref<strokes::Stroke> _stroke;
    float _currentLineSize = 0;

    DESCRIBE(Pencil, Component, _brusherObject, _ink, _inkDensity, _maxInkCapacity, _width, _samplingDistance,
             _colliderMode, _surface, changeInkColor)
};

}
