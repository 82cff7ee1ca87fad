#pragma once
#include "flat_list.h"
#include "solid_card.h"

namespace engine {

struct TextureBody;

/// All that talks to the graphics card, but for textures. Made when the window opens.
class Card {
public:
    Card();
    ~Card();
    static Card& Now();
    static bool IsThere();

    /// An invisible window, and one with bars, draws to memory of its own, which can have any size at once.
    void SetHiddenScreen(int width, int height);
    void SetWindowAsScreen();
    void ShowBetweenBars(int windowHeight); // what the hidden screen holds
    void DrawTo(TextureBody& picture);      // until DrawToScreen()
    void DrawToScreen();
    /// Solids get smooth edges: what is drawn between these two has four samples for each pixel.
    void BeginSmooth(Point size);
    void EndSmooth();
    void EndFrame();   // of the screen
    void FreeUnused(); // what only solids need, if none has been drawn since the last call
    std::vector<uint8_t> Read(TextureBody& picture); // one that was drawn to
    void DrawSky(const Sky& sky, const View& view);
    /// Flat things hide behind solids, and are seen through translucent ones. There may be no sky.
    void DrawWorld(const SolidList& solids, const FlatList& flat, const View& view, const Sky* sky);
    void DrawFlat(const FlatList& list, const View& view);
    const FlatList* _inFront = nullptr; // what comes over all of the next list, and hides parts of it
    bool _counts = false;               // adds up what is painted in place of showing it

private:
    struct Program {
        uint32_t _name = 0;
        int _camera = 0, _screen = 0, _texel = 0, _range = 0, _haze = 0, _order = 0;
    };
    static Program MakeFlat(const char* define);
    const Program& ProgramFor(FlatList::Way way);
    SolidCard& Solids();
    void Use(const Program& program, const View& view, const Sky* sky);
    void Send(const FlatList& list);
    void DrawRecords(const FlatList& list, uint32_t first, uint32_t end, const View& view, const Sky* sky);
    void DrawCovers(const FlatList& list, const View& view);
    void SendMasks(const std::vector<FlatList::Mask>& masks);
    void DrawRun(const Program& program, const FlatList::Run& run, size_t below = 0);

    Program _programs[2][int(FlatList::Way::Count)]; // made when first needed; the second ones count
    std::unique_ptr<SolidCard> _solids;
    uint32_t _array = 0, _records = 0, _masks = 0;
    int _maskRows = 0;
    struct Surface {
        uint32_t _frame = 0, _colour = 0, _depth = 0;
        int _width = 0, _height = 0;
        int _samples = 0;
        void Make(int width, int height, bool hasColour);
        void Free();
    };
    Surface _picture, _screen; // the latter stays empty while there is a real one
    void ChooseSamples();
    Surface _smooth, _resolved;
    int _samples = 4;
    float _late = 0;         // part of the last frames with solids
    bool _hasSolids = false; // were any drawn since the last FreeUnused()?
    uint32_t _target = 0;    // the frame that is drawn to
    int _stencil = 0;
    float _step = 0; // in depth, from record to record; 0: they hide nothing
};

uint32_t MakeProgram(const char* vertex, const char* fragment, const char* define);
extern const char* const FlatVertex;
extern const char* const FlatFragment;

}
