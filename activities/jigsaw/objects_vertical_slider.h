#pragma once
#include "engine/core.h"

namespace jigsaw {

/// A column of puzzle pieces that the child hasn't placed yet. Three of them are visible. When the child takes a piece,
/// the others close the gap.
class ObjectsVerticalSlider final : public Component {
public:
    void Add(Object& piece);
    void Remove(const Object& piece);
    void RemoveAt(size_t index);
    Object& operator[](size_t index) const { return *_objectsInSlider[index]; }
    size_t Count() const { return _objectsInSlider.size(); }
    void Clear();
    void ShuffleObjects();
    void SlideUp();
    void SlideDown();

    Point CurrentPosition; // the position of the lowest visible piece

private:
    void UpdateObjectsPosition();

    float _spacing = 1;
    std::vector<Ref<Object>> _objectsInSlider; // in the order from top to bottom
    int _firstSeen = 0;                        // index of the highest visible piece

    DESCRIBE(ObjectsVerticalSlider, Component, CurrentPosition, _spacing)
};

}
