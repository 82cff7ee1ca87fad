#pragma once
#include "engine/core.h"
#include "games/host/sound/audio_controller.h"

namespace GameKit {

/// Returns a random entry of a list. Throws an exception if the list is empty, which is a mistake in a data file.
template <class T>
const T& OneOf(const std::vector<T>& list)
{
    return list.at(size_t(Random::Whole(0, int(list.size()))));
}

/// Returns a random number from range._x to range._y.
inline float Within(Point range) { return Random::Number(range._x, range._y); }

/// Returns a list in which each entry is repeated as often as its weight says. The order stays the same.
template <class T>
std::vector<T> Weighted(const std::vector<T>& kinds, int T::* weight)
{
    std::vector<T> list;
    for (const T& kind : kinds)
        for (int i = 0; i < kind.*weight; ++i)
            list.push_back(kind);
    return list;
}

/// Plays one of the clips, chosen at random, on the primary channel for effects. This stops any other sound there.
inline void PlayAny(const std::vector<Clip>& clips)
{
    if (!clips.empty())
        GameAudio().PlayPrimarySFXSound(OneOf(clips));
}

}
