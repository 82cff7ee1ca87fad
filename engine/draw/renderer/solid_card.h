#pragma once
#include "engine/draw/sky.h"
#include "solid_list.h"
#include <algorithm>

namespace engine {

/// Draws solids. First it draws their shadows into a separate picture, then what the camera sees.
class SolidCard {
public:
    SolidCard();
    ~SolidCard();
    /// Draws the opaque solids. If you draw flat graphics afterwards, the solids hide the graphics behind them.
    void DrawOpaque(const SolidList& list, const View& view, const Sky* sky);
    /// Draws glasses, that is, translucent solids. `first` and `end` are indices in list.Glasses(); the glass at
    /// `end` isn't drawn. Call DrawOpaque() before this.
    void DrawGlasses(const SolidList& list, uint32_t first, uint32_t end);
    void DrawSky(const Sky& sky, const View& view);

private:
    struct Sun;
    static Sun Shining(const SolidList& list, const View& view);
    void DrawShadows(const SolidList& list, const Sun& sun);
    void DrawRun(uint32_t program, const SolidList::Run& run);
    uint32_t _program = 0, _shadowProgram = 0;
    uint32_t _cutShadowProgram = 0, _skyProgram = 0, _noCorners = 0; // made when first needed
    uint32_t _records = 0, _shadows = 0, _frame = 0;
};

/// Shortens a run, so that it only has records from `first` to `end` - 1. Returns false if no record is left. A run is
/// a series of records that the graphics card can draw in one call.
template <class Run>
bool CutTo(Run& run, uint32_t first, uint32_t end)
{
    end = std::min(end, run._first + run._count);
    run._first = std::max(first, run._first);
    run._count = end > run._first ? end - run._first : 0;
    return run._count > 0;
}

extern const char* const SkyColours; // code that the shaders below begin with
extern const char* const SkyVertex;
extern const char* const SkyFragment;
extern const char* const SolidVertex;
extern const char* const SolidFragment;

}
