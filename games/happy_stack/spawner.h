#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace HappyStackGame {

enum class Shape { Cube, Cylinder, Triangle, Rectangle, Sphere };
DESCRIBE_ENUM(Shape, Cube, Cylinder, Triangle, Rectangle, Sphere)

struct Level {
    Colour backgroundColor;
    std::vector<Shape> shapes; // in the order in which the child gets them

    DESCRIBE_RECORD(Level, backgroundColor, shapes)
};

/// Sets up the level that the child has reached, and gives the child the shapes of this level, one after the other.
class Spawner final : public Component {
public:
    void Begin();
    // Brings the next shape after a moment. After the last shape, starts a countdown. If the stack stands until the
    // countdown ends, the child has won the level.
    void NewAfterDelay();
    void Clear();
    void RandomColors();
    float ColorValue() const { return Random::Number(colorMin, colorMax); }

    std::vector<Level> levels;
    Ref<Object> currentShape; // the shape that waits for the child to take it
    float inputOffset = 0.8f;
    float tapTime = 0.2f; // seconds; a longer press is a drag
    Clip release;
    int maxAdjustIntersections = 3;
    float adjustSpeed = 5;

private:
    void OnStart() override;
    void SpawnNew();

    std::vector<Ref<Object>> shapes;      // one for each Shape
    std::vector<Ref<Object>> levelprefab; // for each level, the podium on which the shapes are stacked
    Needed<Object> spawner;
    float delay = 0.7f;
    float colorMin = 0.6f, colorMax = 0.9f;

    size_t _level = 0, current = 0;
    std::vector<Ref<Object>> obj;

    DESCRIBE(Spawner, Component, levels, shapes, levelprefab, spawner, delay, colorMin, colorMax, inputOffset, tapTime,
             release, maxAdjustIntersections, adjustSpeed, RandomColors)
};

}
