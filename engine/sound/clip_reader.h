#pragma once
#include "clip.h"

namespace engine {

/// Reads a clip from any place at any speed.
struct ClipReader {
    double _at = 0; // position in samples
    double _step = 1;
    bool _loop = false;

    /// Reads up to `count` stereo samples and returns how many it has read: fewer than `count` if the clip has ended.
    /// The samples keep the clip's scale, from -32768 to 32767.
    int Read(const Samples& clip, float* stereo, int count);
    bool IsAtEnd(const Samples& clip) const { return !_loop && _at > double(clip.Count()) - 1e-6; }

private:
    int ReadPlainly(const Samples& clip, float* stereo, int count);
    int ReadBetween(const Samples& clip, float* stereo, int count);
    void ReadOneAtTheEdge(const Samples& clip, float* stereo);
};

}
