#pragma once
#include "engine/core.h"

/// Shuffles a list: swaps each entry, from the last to the second, with a random entry. That can be the same entry, so
/// the list may stay as it is.
template <class List>
void SwapWithAny(List& list)
{
    const int count = int(list.size());
    for (int i = count - 1; i > 0; --i)
        std::swap(list[size_t(i)], list[size_t(Random::Whole(0, count))]);
}

/// Like SwapWithAny, but never swaps an entry with itself. A list of two entries therefore always changes. A list of
/// three may still stay as it is, if the second swap undoes the first.
template <class List>
void SwapWithAnother(List& list)
{
    const int count = int(list.size());
    for (int i = count - 1; i > 0; --i)
        std::swap(list[size_t(i)], list[size_t((i + Random::Whole(1, count)) % count)]);
}

/// Returns the positions of these components' objects, relative to their parents.
template <class List>
std::vector<Point3> PlacesOf(const List& things)
{
    std::vector<Point3> places;
    for (const auto& thing : things)
        places.push_back(thing->Owner().Position());
    return places;
}

template <class List>
void PutOnPlaces(const List& things, const std::vector<Point3>& places)
{
    for (size_t i = 0; i < things.size(); ++i)
        things[i]->Owner().SetPosition(places.at(i));
}
