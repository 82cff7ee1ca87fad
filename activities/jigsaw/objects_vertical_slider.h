#pragma once
#include "engine/core.h"

namespace jigsaw {

/// A column of waiting pieces, of which three are seen. It closes its gaps.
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

    Point CurrentPosition; // of the lowest place that is seen

private:
    void UpdateObjectsPosition();

    float _spacing = 1;
    std::vector<Ref<Object>> _objectsInSlider; // from the top
    int _firstSeen = 0;

    DESCRIBE(ObjectsVerticalSlider, Component, CurrentPosition, _spacing)
};

}
