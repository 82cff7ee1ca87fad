#pragma once
#include "engine/scene/random.h"
#include "engine/storage/text_map.h"
#include <algorithm>
#include <stdexcept>
#include <utility>

/// Every order is possible, also the present one.
template <class List>
void Shuffle(List& list)
{
    for (int i = int(std::size(list)) - 1; i > 0; --i)
        std::swap(list[i], list[engine::Random::Whole(0, i + 1)]);
}

template <class List>
List Shuffled(List list)
{
    Shuffle(list);
    return list;
}

/// Where this place is in a list that begins again and again; -1 is its last. Throws if nothing is in it: data files
/// may leave a list out.
template <class List>
size_t PlaceInTurn(const List& list, ptrdiff_t index)
{
    const ptrdiff_t count = std::ssize(list);
    if (!count)
        throw std::out_of_range("one of an empty list was asked for");
    return size_t((index % count + count) % count);
}

/// The nearest place that a list of so many has; the first one also of an empty list.
inline int NearestPlace(int index, size_t count) { return std::clamp(index, 0, std::max(int(count), 1) - 1); }

template <class List>
decltype(auto) InTurn(List& list, ptrdiff_t index)
{
    return list[PlaceInTurn(list, index)];
}

/// Any of them.
template <class List>
auto& GetRandom(List& list)
{
    return InTurn(list, engine::Random::Whole(0, std::max(int(std::size(list)), 1)));
}

template <class T, class... Others>
bool IsOneOf(const T& value, const Others&... others)
{
    return ((others == value) || ...);
}
