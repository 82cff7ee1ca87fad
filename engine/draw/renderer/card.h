#pragma once
#include "flat_list.h"
#include "solid_card.h"

namespace engine {

struct TextureBody;

/// Everything that talks to the graphics card, except for textures. Made when the window opens.
class Card {
public:
    Card();
    ~Card();
    static Card& Now();
    static bool IsThere();

    /// From now on draws to memory of this size in place of the window. Call it if the window is invisible or has bars,
    /// or if a stencil is needed.
    void SetHiddenScreen(int width, int height);
    void SetWindowAsScreen();
    void ShowBetweenBars(int windowHeight); // copies the hidden screen to the window
    void DrawTo(TextureBody& picture);      // until DrawToScreen()
    void DrawToScreen();
    /// Gives solids smooth edges: what is drawn between BeginSmooth() and EndSmooth() has up to four samples for each
    /// pixel.
    void BeginSmooth(Point size);
    void EndSmooth();
    void EndFrame();   // call when the screen is drawn: its depth is no longer needed
    void FreeUnused(); // frees what only solids need, if none has been drawn since the last call
    std::vector<uint8_t> Read(TextureBody& picture); // for a picture that was drawn to
    void DrawSky(const Sky& sky, const View& view);
    /// Flat things are hidden by solids, and seen through translucent ones. `sky` may be null.
    void DrawWorld(const SolidList& solids, const FlatList& flat, const View& view, const Sky* sky);
    void DrawFlat(const FlatList& list, const View& view);
    const FlatList* _inFront = nullptr; // a list that will be drawn over the next one; what it hides isn't painted
    bool _counts = false;               // counts how often each pixel is painted, in place of showing it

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

    Program _programs[2][int(FlatList::Way::Count)]; // made when first needed; the second row is for _counts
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
    Surface _picture, _screen; // _screen stays empty while the window itself is drawn to
    void ChooseSamples();
    Surface _smooth, _resolved;
    int _samples = 4;
    float _late = 0;         // how many of the last frames with solids came late, 0 to 1
    bool _hasSolids = false; // were any drawn since the last FreeUnused()?
    uint32_t _target = 0;    // the framebuffer that is drawn to
    int _stencil = 0;
    float _step = 0; // the difference in depth between a record and the next one; 0: records hide nothing
};

uint32_t MakeProgram(const char* vertex, const char* fragment, const char* define);
extern const char* const FlatVertex;
extern const char* const FlatFragment;

}
