#include "activities/jigsaw/objects_vertical_slider.h"
#include "activities/jigsaw/piece_behaviours.h"
#include <algorithm>

namespace jigsaw {

COMPONENT(ObjectsVerticalSlider);

void ObjectsVerticalSlider::Add(Object& piece)
{
    _objectsInSlider.push_back(&piece);
    UpdateObjectsPosition();
}

void ObjectsVerticalSlider::Remove(const Object& piece)
{
    for (size_t index = 0; index < Count(); ++index)
        if (&(*this)[index] == &piece)
            return RemoveAt(index);
}

void ObjectsVerticalSlider::RemoveAt(size_t index)
{
    _objectsInSlider.erase(_objectsInSlider.begin() + std::ptrdiff_t(index));
    UpdateObjectsPosition();
}

void ObjectsVerticalSlider::Clear()
{
    _objectsInSlider.clear();
    _firstSeen = 0;
}

void ObjectsVerticalSlider::ShuffleObjects()
{
    for (int i = int(_objectsInSlider.size()) - 1; i > 0; --i)
        std::swap(_objectsInSlider[i], _objectsInSlider[Random::Whole(0, i - 1)]);
    UpdateObjectsPosition();
}

void ObjectsVerticalSlider::SlideUp()
{
    ++_firstSeen;
    UpdateObjectsPosition();
}

void ObjectsVerticalSlider::SlideDown()
{
    --_firstSeen;
    UpdateObjectsPosition();
}

void ObjectsVerticalSlider::UpdateObjectsPosition()
{
    constexpr int Seen = 3;
    const int count = int(_objectsInSlider.size());
    _firstSeen = std::clamp(_firstSeen, 0, std::max(count - Seen, 0));
    for (int i = 0; i < count; ++i) {
        const int fromBelow = count == 1 ? 1 : Seen - 1 - (i - _firstSeen);
        const bool isSeen = fromBelow >= 0 && fromBelow < Seen;
        // Hidden pieces wait just beyond the ends of the column, so that they slide in from there.
        const Point place = CurrentPosition + Point{0, Clamp(float(fromBelow), -0.5f, Seen - 0.5f) * _spacing};
        TranslateMgr& piece = *_objectsInSlider[i]->Get<TranslateMgr>();
        piece.SetShown(isSeen);
        if (isSeen)
            piece.FlyTo(place);
        else
            piece.JumpTo(place);
    }
}

}
