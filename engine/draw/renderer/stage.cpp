#include "stage.h"
#include "card.h"
#include "engine/draw/light.h"
#include "engine/draw/window.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "frame_times.h"
#include "textures_on_card.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

bool Stage::_mustDraw = true;

static FlatList& Overlay()
{
    static FlatList list(FlatList::Shows::Screen);
    return list;
}

/// In drawing order.
static std::vector<Camera*> Cameras()
{
    std::vector<Camera*> cameras;
    for (Camera& camera : All<Camera>())
        if (camera.IsOn())
            cameras.push_back(&camera);
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Camera* a, const Camera* b) { return a->Owner().Order() < b->Owner().Order(); });
    return cameras;
}

bool Stage::UpdateCamera(Camera& camera, Point pixels, bool isScreenshot)
{
    if (!camera._seen)
        camera._seen = std::make_unique<SeenWorld>();
    SeenWorld& seen = *camera._seen;
    const Rectangle area = camera.Area();
    const float unit = pixels._y / (camera._target ? camera._target.Height() : Screen::Height());
    const float left = std::round(area._x * unit), low = std::round(area._y * unit);
    seen._area = {left, low, std::round((area._x + area._width) * unit) - left,
                  std::round((area._y + area._height) * unit) - low};
    seen._lacksBackdrop = false;
    if (seen._area._width < 1 || seen._area._height < 1)
        return false;
    const View view = camera.ViewOn({seen._area._width, seen._area._height});
    const bool solids = seen._solids.Update(view, camera._sees._bits, isScreenshot);
    const bool changed = seen._flat.Update(view, camera._sees._bits, isScreenshot) || solids || !(view == seen._view) ||
                         BytesOf(camera._background) != seen._background ||
                         camera._hasBackground != seen._hasBackground;
    seen._view = view;
    seen._background = BytesOf(camera._background);
    seen._hasBackground = camera._hasBackground;
    seen._isStale |= changed;
    seen._lacksBackdrop = seen._flat.LacksBackdrop() || seen._solids.LacksAll();
    return changed;
}

/// Lights and skies have no setters, so their values are compared.
static bool HaveLightsChanged()
{
    static std::vector<float> before;
    std::vector<float> now;
    for (const Light& light : All<Light>())
        now.insert(now.end(),
                   {light._colour._r, light._colour._g, light._colour._b, light._strength, light._ambient._r,
                    light._ambient._g, light._ambient._b, float(light._casts), light._reach, float(light.IsOn())});
    for (const Sky& sky : All<Sky>())
        now.insert(now.end(), {sky._top._r, sky._top._g, sky._top._b, sky._horizon._r, sky._horizon._g, sky._horizon._b,
                               sky._hazeFrom, sky._hazeUntil, float(sky.IsOn())});
    return now == before ? false : (before.swap(now), true);
}

bool Stage::Update(Point pixels, bool isScreenshot)
{
    static uint32_t seenPixels = 0;
    static std::vector<Camera*> before;
    static bool hasDrawn = false; // whether more than an empty window has ever been drawn
    static bool wasHidden = false;
    const std::vector<Camera*> cameras = Cameras();
    const bool newLights = HaveLightsChanged(), newPixels = seenPixels != TexturesOnCard::_changes;
    bool changed = _mustDraw || newLights || newPixels || cameras != before;
    // The overlay's list still holds the pictures of a screen that has ended. Update it first, so that it lets go of
    // them before new pictures need room.
    changed |= Overlay().Update(View::OfScreen(pixels, Screen::Height()), ~0u, isScreenshot);
    const bool isHidden = Overlay().CoversView();
    changed |= std::exchange(wasHidden, isHidden) != isHidden;
    for (Camera* camera : cameras) {
        const Point size{float(camera->_target.Width()), float(camera->_target.Height())};
        changed |=
            UpdateCamera(*camera, camera->_target ? size : pixels, isScreenshot) && (camera->_target || !isHidden);
        camera->_seen->_isStale |= newLights || newPixels;
    }
    seenPixels = TexturesOnCard::_changes;
    before = cameras;
    TexturesOnCard::_listed = Time::FrameNumber();
    // Between two screens, and while the new one has no backdrop, an empty window would flash up, so the last picture
    // stays for the moment.
    const bool isEmpty = cameras.empty() && Overlay().Runs().empty();
    const bool lacksBackdrop =
        (isEmpty && hasDrawn) || Overlay().LacksBackdrop() ||
        std::any_of(cameras.begin(), cameras.end(), [](Camera* camera) { return camera->_seen->_lacksBackdrop; });
    _mustDraw = changed && lacksBackdrop;
    hasDrawn |= changed && !lacksBackdrop && !isEmpty;
    return changed && !_mustDraw;
}

bool Stage::IsWaiting()
{
    const std::vector<Camera*> cameras = Cameras();
    return _mustDraw || Overlay().IsWaiting() || std::any_of(cameras.begin(), cameras.end(), [](const Camera* camera) {
               return !camera->_seen || camera->_seen->_flat.IsWaiting() || camera->_seen->_solids.IsWaiting();
           });
}

void Stage::DrawFromScratch()
{
    ++Gathered::_layerChanges;
    Overlay() = FlatList(FlatList::Shows::Screen);
    for (Camera& camera : All<Camera>())
        camera._seen.reset();
    Redraw();
}

bool Stage::NeedsStencil()
{
    const auto needs = [](const FlatList& list) {
        return std::any_of(list.Runs().begin(), list.Runs().end(),
                           [](const FlatList::Run& run) { return run._way == FlatList::Way::Once; });
    };
    const std::vector<Camera*> cameras = Cameras();
    return needs(Overlay()) ||
           std::any_of(cameras.begin(), cameras.end(), [&](Camera* camera) { return needs(camera->_seen->_flat); });
}

int Stage::DrawCalls()
{
    size_t calls = Overlay().Runs().size();
    for (const Camera* camera : Cameras()) {
        calls += camera->_seen->_flat.Runs().size();
        for (const SolidList::Run& run : camera->_seen->_solids.Runs())
            calls += 1 + run._castsShadow;
    }
    return int(calls);
}

PaintedLayers Stage::Layers()
{
    const Point pixels = Screen::Pixels();
    if (!Window::MakeReady())
        return {};
    if (Update(pixels, false) && Window::IsVisible())
        Redraw(); // else the window wouldn't draw what has changed
    Card& card = Card::Now();
    card.SetHiddenScreen(int(pixels._x), int(pixels._y));
    card._counts = true;
    glViewport(0, 0, int(pixels._x), int(pixels._y));
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    const std::vector<Camera*> cameras = Cameras();
    for (const Camera* camera : cameras)
        if (const Rectangle& area = camera->_seen->_area;
            !camera->_target && !Overlay().CoversView() && area._width >= 1 && area._height >= 1) {
            glViewport(int(area._x), int(area._y), int(area._width), int(area._height));
            card._inFront = InFrontOf(cameras, *camera, pixels);
            card.DrawFlat(camera->_seen->_flat, camera->_seen->_view);
        }
    card._inFront = nullptr;
    glViewport(0, 0, int(pixels._x), int(pixels._y));
    card.DrawFlat(Overlay(), View::OfScreen(pixels, Screen::Height()));
    card._counts = false;
    std::vector<uint8_t> counts(size_t(pixels._x) * size_t(pixels._y) * 4);
    glReadPixels(0, 0, int(pixels._x), int(pixels._y), GL_RGBA, GL_UNSIGNED_BYTE, counts.data());
    PaintedLayers layers;
    for (size_t i = 0; i < counts.size(); i += 4) {
        layers._all += counts[i];
        layers._edged += counts[i + 1];
    }
    layers._all /= double(counts.size()) / 4;
    layers._edged /= double(counts.size()) / 4;
    return layers;
}

static void Clear(const Rectangle& area, Colour colour)
{
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(area._x), int(area._y), int(area._width), int(area._height));
    glClearColor(colour._r * colour._a, colour._g * colour._a, colour._b * colour._a, colour._a);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Stage::DrawCamera(Camera& camera)
{
    SeenWorld& seen = *camera._seen;
    const Rectangle& area = seen._area;
    if (area._width < 1 || area._height < 1)
        return;
    glViewport(int(area._x), int(area._y), int(area._width), int(area._height));
    const Sky* sky = camera.Get<Sky>();
    if (sky && !sky->IsOn())
        sky = nullptr;
    if (sky)
        Card::Now().DrawSky(*sky, seen._view);
    else if (camera._hasBackground)
        Clear(area, camera._background);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    Card::Now().DrawWorld(seen._solids, seen._flat, seen._view, sky);
}

bool Stage::HaveSolids(const std::vector<Camera*>& cameras)
{
    return std::any_of(cameras.begin(), cameras.end(),
                       [](Camera* camera) { return !camera->_seen->_solids.IsEmpty(); });
}

/// Returns the canvases in front of the camera's picture if the card can leave out what they hide. Otherwise returns
/// null. With solids, the card must paint everything: each pixel then has several samples, and at the edges of the
/// canvases, some samples would stay empty.
const FlatList* Stage::InFrontOf(const std::vector<Camera*>& cameras, const Camera& camera, Point size)
{
    const Rectangle& area = camera._seen->_area;
    const bool isWhole = area._x == 0 && area._y == 0 && Point{area._width, area._height} == size;
    return isWhole && !HaveSolids(cameras) ? &Overlay() : nullptr;
}

void Stage::DrawCameras(const std::vector<Camera*>& cameras, Point size, Colour behind, bool isScreen)
{
    const bool hasSolids = HaveSolids(cameras);
    if (hasSolids)
        Card::Now().BeginSmooth(size);
    Clear({0, 0, size._x, size._y}, behind);
    for (Camera* camera : cameras) {
        Card::Now()._inFront = isScreen ? InFrontOf(cameras, *camera, size) : nullptr;
        DrawCamera(*camera);
        camera->_seen->_isStale = false;
    }
    Card::Now()._inFront = nullptr;
    if (hasSolids)
        Card::Now().EndSmooth();
}

std::vector<Camera*> Stage::CamerasOf(const Texture& target)
{
    std::vector<Camera*> cameras = Cameras();
    std::erase_if(cameras, [&](const Camera* camera) { return !(camera->_target == target); });
    return cameras;
}

void Stage::DrawTarget(const Texture& target, const std::vector<Camera*>& cameras)
{
    Card::Now().DrawTo(*target.Body());
    DrawCameras(cameras, {float(target.Width()), float(target.Height())}, {0, 0, 0, 0}, false);
    Card::Now().DrawToScreen();
}

void Stage::Draw(Point pixels)
{
    std::vector<Camera*> onScreen;
    for (Camera* camera : Cameras())
        if (camera->_target && camera->_seen->_isStale)
            DrawTarget(camera->_target, CamerasOf(camera->_target));
        else if (!camera->_target && !Overlay().CoversView())
            onScreen.push_back(camera);
    Card::Now().DrawToScreen();
    const bool hasBars =
        std::any_of(onScreen.begin(), onScreen.end(), [](Camera* camera) { return camera->_aspect > 0; });
    DrawCameras(onScreen, pixels, hasBars ? Colour{0, 0, 0} : Colour{}, true);
    glViewport(0, 0, int(pixels._x), int(pixels._y));
    Card::Now().DrawFlat(Overlay(), View::OfScreen(pixels, Screen::Height()));
    Card::Now().EndFrame();
}

Texture Stage::Picture(Camera& camera, int width, int height)
{
    const FrameTimesPause pause;
    if (width < 1 || height < 1 || !Window::MakeReady())
        return {};
    // This also works for a camera that is switched off.
    const Texture drawn = TextureBody::Of(width, height, {._kind = PictureSource::Kind::Drawn});
    const Texture before = camera._target;
    camera._target = drawn;
    UpdateCamera(camera, {float(width), float(height)}, true);
    DrawTarget(drawn, {&camera});
    camera._target = before;
    Redraw();
    return TextureBody::Of(width, height, {._pixels = Card::Now().Read(*drawn.Body())});
}

void Stage::DrawInto(const Texture& target)
{
    if (!Window::MakeReady())
        return;
    const std::vector<Camera*> cameras = CamerasOf(target);
    for (Camera* camera : cameras)
        UpdateCamera(*camera, {float(target.Width()), float(target.Height())}, true);
    if (!cameras.empty())
        DrawTarget(target, cameras);
}

}
