#pragma once
#include "engine/core.h"

namespace jigsaw {

/// A column of waiting pieces, three of which are visible. When one is taken out, the others close the gap.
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

    Point CurrentPosition; // of the lowest visible place

private:
    void UpdateObjectsPosition();

    float _spacing = 1;
    std::vector<Ref<Object>> _objectsInSlider; // from the top
    int _firstSeen = 0;

    DESCRIBE(ObjectsVerticalSlider, Component, CurrentPosition, _spacing)
};

}
