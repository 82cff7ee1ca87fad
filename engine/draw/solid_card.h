#pragma once
#include "solid_list.h"

namespace engine {

/// Draws solids: their shadows into a picture of their own, then what the camera sees.
class SolidCard {
public:
    SolidCard();
    ~SolidCard();
    /// Keeps the depth, so that flat things drawn afterwards hide behind solids.
    void Draw(const SolidList& list, const View& view);

private:
    struct Sun;
    static Sun Shining(const SolidList& list, const View& view);
    void DrawShadows(const SolidList& list, const Sun& sun);
    void DrawRun(const SolidList::Run& run);
    uint32_t _program = 0, _shadowProgram = 0;
    uint32_t _records = 0, _shadows = 0, _frame = 0;
};

extern const char* const SolidVertex;
extern const char* const SolidFragment;

}
