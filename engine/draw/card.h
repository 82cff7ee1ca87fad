#pragma once
#include "flat_list.h"

namespace engine {

/// All that talks to the graphics card, but for textures. Made when the window opens.
class Card {
public:
    Card();
    ~Card();
    void DrawFlat(FlatList& list, const View& view, bool hidesBehindSolids);

private:
    struct Program {
        uint32_t _name = 0;
        int _camera = 0, _screen = 0, _texel = 0, _range = 0;
    };
    static Program MakeFlat(const char* define);
    void Use(const Program& program, const View& view);
    void SendMasks(const std::vector<FlatList::Mask>& masks);
    void DrawRun(const Program& program, const FlatList::Run& run);

    Program _flat, _once;
    uint32_t _array = 0, _records = 0, _masks = 0;
    int _maskRows = 0;
    int _stencil = 0;
};

uint32_t MakeProgram(const char* vertex, const char* fragment, const char* define);
extern const char* const FlatVertex;
extern const char* const FlatFragment;

}
