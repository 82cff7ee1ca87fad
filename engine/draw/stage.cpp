#include "stage.h"
#include "card.h"
#include "engine/scene/screen.h"
#include "texture_body.h"
#include "window.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>

namespace engine {

bool Stage::_mustDraw = true;

static FlatList& Overlay()
{
    static FlatList list(FlatList::Shows::Screen);
    return list;
}

/// Those drawn last stand last.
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

bool Stage::UpdateCamera(Camera& camera, Point pixels, bool isLast)
{
    if (!camera._seen)
        camera._seen = std::make_unique<SeenWorld>();
    SeenWorld& seen = *camera._seen;
    const Rectangle area = camera.Area();
    const float unit = pixels._y / (camera._target ? camera._target.Height() : Screen::Height());
    const float left = std::round(area._x * unit), low = std::round(area._y * unit);
    seen._area = {left, low, std::round((area._x + area._width) * unit) - left,
                  std::round((area._y + area._height) * unit) - low};
    if (seen._area._width < 1 || seen._area._height < 1)
        return false;
    seen._view = camera.ViewOn({seen._area._width, seen._area._height});
    const bool solids = seen._solids.Update(seen._view, camera._sees._bits);
    return seen._flat.Update(seen._view, camera._sees._bits, isLast) || solids;
}

bool Stage::Update(Point pixels, bool isLast)
{
    static uint32_t seenPixels = 0;
    static std::vector<Camera*> before;
    const std::vector<Camera*> cameras = Cameras();
    bool changed = _mustDraw || seenPixels != TexturesOnCard::_changes || cameras != before;
    for (Camera* camera : cameras) {
        const Point size{float(camera->_target.Width()), float(camera->_target.Height())};
        changed |= UpdateCamera(*camera, camera->_target ? size : pixels, isLast);
    }
    changed |= Overlay().Update(View::OfScreen(pixels, Screen::Height()), ~0u, isLast);
    seenPixels = TexturesOnCard::_changes;
    before = cameras;
    _mustDraw = false;
    return changed;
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
    if (camera._hasBackground)
        Clear(area, camera._background);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    Card::Now().DrawSolids(seen._solids, seen._view);
    Card::Now().DrawFlat(seen._flat, seen._view, !seen._solids.IsEmpty());
}

void Stage::DrawCameras(const std::vector<Camera*>& cameras, Point size, Colour behind)
{
    const bool hasSolids =
        std::any_of(cameras.begin(), cameras.end(), [](Camera* camera) { return !camera->_seen->_solids.IsEmpty(); });
    if (hasSolids)
        Card::Now().BeginSmooth(size);
    Clear({0, 0, size._x, size._y}, behind);
    for (Camera* camera : cameras)
        DrawCamera(*camera);
    if (hasSolids)
        Card::Now().EndSmooth();
}

void Stage::DrawTarget(Camera& camera)
{
    const Texture& target = camera._target;
    Card::Now().DrawTo(*target.Body());
    DrawCameras({&camera}, {float(target.Width()), float(target.Height())}, {0, 0, 0, 0});
    Card::Now().DrawToScreen();
}

void Stage::Draw(Point pixels)
{
    std::vector<Camera*> onScreen;
    for (Camera* camera : Cameras())
        if (camera->_target)
            DrawTarget(*camera);
        else
            onScreen.push_back(camera);
    Card::Now().DrawToScreen();
    const bool hasBars =
        std::any_of(onScreen.begin(), onScreen.end(), [](Camera* camera) { return camera->_aspect > 0; });
    DrawCameras(onScreen, pixels, hasBars ? Colour{0, 0, 0} : Colour{});
    glViewport(0, 0, int(pixels._x), int(pixels._y));
    Card::Now().DrawFlat(Overlay(), View::OfScreen(pixels, Screen::Height()), false);
}

Texture Stage::Picture(Camera& camera, int width, int height)
{
    if (width < 1 || height < 1 || !Window::MakeReady())
        return {};
    const Texture before = camera._target;
    const std::vector<uint8_t> empty(size_t(width) * height * 4);
    camera._target = Texture::FromPixels(width, height, empty.data());
    UpdateCamera(camera, {float(width), float(height)}, true);
    DrawTarget(camera);
    const Texture picture = Texture::FromPixels(width, height, camera._target.Pixels().data());
    camera._target = before;
    return picture;
}

void Stage::DrawInto(const Texture& target)
{
    if (!Window::MakeReady())
        return;
    for (Camera* camera : Cameras())
        if (camera->_target == target) {
            UpdateCamera(*camera, {float(target.Width()), float(target.Height())}, true);
            DrawTarget(*camera);
        }
}

}
