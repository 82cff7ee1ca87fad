#pragma once
#include "engine/draw/mesh.h"

namespace engine {

// The inside of the renderer. Components never include this.

struct MeshBody {
    int _uses = 1;
    Mesh::Corners _corners;
    Mesh::Triangles _triangles;
    Point3 _middle; // the middle of a ball around the mesh, whose radius is _reach
    float _reach = 0;
    Point3 _half;                                   // half the size of a box around the mesh; _middle is its middle
    uint32_t _array = 0, _buffer = 0, _indices = 0; // on the graphics card
    uint32_t _context = 0;                          // the GL context in which they were made
    bool _changed = true;                           // has changed since it was last sent to the card

    void Measure();
    void FreeCard();
    static uint32_t _nowContext; // the number of the present GL context, to compare with _context
};

/// Frees the meshes of simple forms, such as boxes and balls, that were last needed in the frame `lastAsked` or
/// earlier. `lastAsked` is a Time::FrameNumber().
void DropForms(uint64_t lastAsked);

}
