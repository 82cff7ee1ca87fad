#pragma once
#include "engine/scene/random.h"
#include "engine/storage/text_map.h"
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

/// Any of them. The list must not be empty.
template <class List>
auto& GetRandom(List& list)
{
    return list[engine::Random::Whole(0, int(std::size(list)))];
}

template <class T, class... Others>
bool IsOneOf(const T& value, const Others&... others)
{
    return ((others == value) || ...);
}
