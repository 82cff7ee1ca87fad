#pragma once
#include "engine/scene/random.h"
#include "engine/storage/text_map.h"
#include <algorithm>
#include <stdexcept>
#include <utility>

/// Puts the list into a random order. By chance, the order can stay the same.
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

/// Turns any index into a valid one, as if the list repeated for ever: -1 becomes the index of the last element. Throws
/// an exception if the list is empty, for example because a data file doesn't set it.
template <class List>
size_t PlaceInTurn(const List& list, ptrdiff_t index)
{
    const ptrdiff_t count = std::ssize(list);
    if (!count)
        throw std::out_of_range("one of an empty list was asked for");
    return size_t((index % count + count) % count);
}

/// The nearest index that a list of this length has, or 0 if it is empty.
inline int NearestPlace(int index, size_t count) { return std::clamp(index, 0, std::max(int(count), 1) - 1); }

template <class List>
decltype(auto) InTurn(List& list, ptrdiff_t index)
{
    return list[PlaceInTurn(list, index)];
}

/// A random element.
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
