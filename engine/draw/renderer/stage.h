#pragma once
#include "card_load.h"
#include "engine/draw/camera.h"
#include "flat_list.h"
#include "solid_list.h"

namespace engine {

// The inside of the renderer. Components never include this.

/// What one camera sees, kept from frame to frame.
struct SeenWorld {
    FlatList _flat{FlatList::Shows::World};
    SolidList _solids;
    View _view;
    Rectangle _area; // pixels
    uint32_t _background = 0;
    bool _hasBackground = false;
    bool _isStale = true; // it looks different from when it was last drawn
    bool _lacksBackdrop = false;
};

/// Draws what all cameras see, then the canvases over it.
class Stage {
public:
    /// Prepares everything that Draw() will draw, and returns true if anything looks different now. Usually, a picture
    /// that isn't decoded yet appears some frames later. A screenshot has no later frames, so for that, the function
    /// waits until all pictures are decoded.
    static bool Update(Point pixels, bool isScreenshot);
    /// Returns true if anything that the last Update() has prepared needs a stencil buffer.
    static bool NeedsStencil();
    static void Draw(Point pixels);
    static Texture Picture(Camera& camera, int width, int height);
    /// A camera can draw to a picture instead of the screen (see Camera::SetTarget()). This function brings such a
    /// picture up to date.
    static void DrawInto(const Texture& target);
    static int DrawCalls();        // how many calls the graphics card needs for what the last Update() has prepared
    static PaintedLayers Layers(); // how often each pixel of the present screen is painted, on average
    static void Redraw() { _mustDraw = true; } // the next frame is drawn even if nothing has changed
    static bool IsWaiting();                   // true while pictures are still being decoded
    static void DrawFromScratch();             // forgets all that it has drawn, and makes the next picture from scratch

private:
    static bool UpdateCamera(Camera& camera, Point pixels, bool isScreenshot);
    static void DrawCamera(Camera& camera);
    static void DrawCameras(const std::vector<Camera*>& cameras, Point size, Colour behind, bool isScreen);
    static bool HaveSolids(const std::vector<Camera*>& cameras);
    static const FlatList* InFrontOf(const std::vector<Camera*>& cameras, const Camera& camera, Point size);
    static std::vector<Camera*> CamerasOf(const Texture& target);
    static void DrawTarget(const Texture& target, const std::vector<Camera*>& cameras);
    static bool _mustDraw;
};

}
