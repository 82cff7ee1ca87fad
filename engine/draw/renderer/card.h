#pragma once
#include "flat_list.h"
#include "solid_card.h"

namespace engine {

struct TextureBody;

/// Does all work with the graphics card, except for textures (textures_on_card.h). The Card is made when the window
/// opens.
class Card {
public:
    Card();
    ~Card();
    static Card& Now();
    static bool IsThere();

    /// From now on, draws to a hidden picture of this size, and not to the window. This is needed if the window is
    /// invisible, if there are black bars above and below the app, or if something needs a stencil buffer, which the
    /// window doesn't have.
    void SetHiddenScreen(int width, int height);
    void SetWindowAsScreen();
    void ShowBetweenBars(int windowHeight); // copies the hidden picture to the window
    void DrawTo(TextureBody& picture);      // draws to this picture until DrawToScreen() is called
    void DrawToScreen();
    /// Gives solids smooth edges: for everything that is drawn between BeginSmooth() and EndSmooth(), each pixel is the
    /// mean of up to four samples.
    void BeginSmooth(Point size);
    void EndSmooth();
    void EndFrame();   // call this after drawing the screen; it discards the depth buffer, which saves time
    void FreeUnused(); // frees what only solids need, if none has been drawn since the last call
    std::vector<uint8_t> Read(TextureBody& picture); // returns the pixels of a picture that was drawn to
    void DrawSky(const Sky& sky, const View& view);
    /// Draws solids and flat graphics. Solids hide the graphics behind them, unless they are translucent. `sky` may be
    /// null.
    void DrawWorld(const SolidList& solids, const FlatList& flat, const View& view, const Sky* sky);
    void DrawFlat(const FlatList& list, const View& view);
    /// If you draw two lists, one in front of the other, set this to the front list before you draw the back list. The
    /// card then doesn't paint what the front list will hide, which saves time.
    const FlatList* _inFront = nullptr;
    /// If true, the card doesn't show the pixels, but counts how often each of them is painted.
    bool _counts = false;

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

    /// The programs are made when they are first needed. The second row is used while _counts is true.
    Program _programs[2][int(FlatList::Way::Count)];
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
    /// The share of slow frames among the latest frames that showed solids, from 0 to 1. If most of them were slow,
    /// ChooseSamples() lowers _samples.
    float _late = 0;
    bool _hasSolids = false; // solids have been drawn since the last FreeUnused()
    uint32_t _target = 0;    // the framebuffer that is being drawn to
    int _stencil = 0;
    /// How much nearer each record (record.h) is than the record that is drawn before it. DrawFlat() gives the records
    /// these artificial depths, because the card then needn't paint what opaque records hide. 0: each record has the
    /// depth of its real place in the world.
    float _step = 0;
};

uint32_t MakeProgram(const char* vertex, const char* fragment, const char* define);
extern const char* const FlatVertex;
extern const char* const FlatFragment;

}
