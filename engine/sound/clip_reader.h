#pragma once
#include "clip.h"

namespace engine {

/// A place in a clip that moves through it at any speed.
struct ClipReader {
    double _at = 0; // samples
    double _step = 1;
    bool _loop = false;

    /// Writes stereo samples at 16 bits' scale; fewer than asked for mean the end.
    int Read(const Samples& clip, float* stereo, int count);
    bool IsAtEnd(const Samples& clip) const { return !_loop && _at > double(clip.Count()) - 1e-6; }

private:
    int ReadPlainly(const Samples& clip, float* stereo, int count);
    int ReadBetween(const Samples& clip, float* stereo, int count);
    void ReadOneAtTheEdge(const Samples& clip, float* stereo);
};

}
