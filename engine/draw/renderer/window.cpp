#include "engine/draw/window.h"
#include "card.h"
#include "engine/draw/pane.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include "frame_times.h"
#include "stage.h"
#include "textures_on_card.h"
#include <GLES3/gl3.h>
#include <memory>
#include <utility>

namespace engine {

namespace {
struct OpenWindow {
    std::unique_ptr<Card> _card;
    bool _isVisible = false, _hasPane = false;
    bool _isHidden = false; // true: draws to a hidden picture first (see Card::SetHiddenScreen())
    int _width = 0, _height = 0;
    Point _drawn; // size of what is drawn, in pixels; the rest are bars

    bool HasBars() const { return _drawn._y < float(_height); }
};
OpenWindow* open = nullptr;
}

/// Draws everything again if the area between the bars has another size now, for example in a new scene.
static void FollowScreen()
{
    if (open->_drawn == Screen::Pixels())
        return;
    open->_drawn = Screen::Pixels();
    Stage::Redraw();
}

/// The window itself has no stencil, which would take megabytes for the few translucent lines that need it.
static void DrawStage()
{
    open->_isHidden = !open->_isVisible || open->HasBars() || Stage::NeedsStencil();
    if (open->_isHidden)
        open->_card->SetHiddenScreen(int(open->_drawn._x), int(open->_drawn._y));
    else
        open->_card->SetWindowAsScreen();
    Stage::Draw(open->_drawn);
}

bool Window::Open(int pixelWidth, int pixelHeight, Visible visible)
{
    Close();
    open = new OpenWindow;
    open->_isVisible = visible == Visible::Yes;
    open->_width = pixelWidth;
    open->_height = pixelHeight;
    Screen::SetPixels(pixelWidth, pixelHeight);
    return !open->_isVisible || MakeReady();
}

/// An invisible window doesn't use the graphics card until a picture of the window is needed. Most invisible windows
/// never need the card.
bool Window::MakeReady()
{
    if (!open || open->_card)
        return open;
    if (!open->_hasPane) {
        // An invisible window draws to memory of its own.
        if (!(open->_isVisible ? Pane::Open(open->_width, open->_height, true) : Pane::Open(1, 1, false))) {
            Close();
            return false;
        }
        open->_hasPane = true;
        if (open->_isVisible) {
            Pane::Measure(open->_width, open->_height);
            Screen::SetMillimetres(Pane::Millimetres());
            Screen::SetPixels(open->_width, open->_height);
        }
    }
    if (Pane::IsLost())
        return false;
    TexturesOnCard::CardIsGone(); // pictures may be marked as sent to the card before it was in use
    ++TexturesOnCard::_changes;
    open->_card = std::make_unique<Card>();
    open->_drawn = {};
    FollowScreen();
    return true;
}

static void LoseCard()
{
    if (!open->_card)
        return;
    TexturesOnCard::CardIsGone();
    open->_card.reset();
}

void Window::Close()
{
    if (!open)
        return;
    LoseCard();
    if (open->_hasPane)
        Pane::Close();
    delete open;
    open = nullptr;
}

bool Window::IsOpen() { return open; }
bool Window::IsVisible() { return open && open->_isVisible; }

static void FollowWindow(int width, int height)
{
    if (width == open->_width && height == open->_height)
        return;
    open->_width = width;
    open->_height = height;
    open->_drawn = {}; // draw again even if only the bars have changed
    Screen::Resize(width, height);
    if (open->_isVisible)
        Screen::SetMillimetres(Pane::Millimetres());
}

void Window::Resize(int pixelWidth, int pixelHeight)
{
    if (!open)
        return;
    if (open->_isVisible)
        Pane::Resize(pixelWidth, pixelHeight);
    else
        FollowWindow(pixelWidth, pixelHeight);
}

void Window::Draw()
{
    if (!open || !open->_isVisible || HeldPicture::_count)
        return;
    if (Pane::IsLost())
        LoseCard();
    if (!MakeReady())
        return;
    int width = 0, height = 0;
    Pane::Measure(width, height);
    FollowWindow(width, height);
    FollowScreen();
    if (!Stage::Update(open->_drawn, false))
        return;
    DrawStage();
    if (open->_isHidden)
        open->_card->ShowBetweenBars(height);
    Pane::Show();
}

void Window::Redraw() { Stage::Redraw(); }

void Window::DrawFromScratch() { Stage::DrawFromScratch(); }

static Texture Read(int low)
{
    const int width = int(open->_drawn._x), height = int(open->_drawn._y);
    std::vector<uint8_t> pixels(size_t(width) * height * 4);
    glReadPixels(0, low, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 3; i < pixels.size(); i += 4)
        pixels[i] = 255;
    return TextureBody::Of(width, height, {._pixels = std::move(pixels)});
}

Texture Window::Shown()
{
    if (!open || !open->_isVisible || !open->_card || HeldPicture::_count || Stage::IsWaiting())
        return {};
    open->_card->SetWindowAsScreen();
    return Read((open->_height - int(open->_drawn._y)) / 2);
}

Texture Window::Picture()
{
    const FrameTimesPause pause;
    if (!MakeReady())
        return {};
    FollowScreen();
    Stage::Update(open->_drawn, true);
    DrawStage();
    if (open->_isVisible)
        Stage::Redraw(); // the window has yet to show it
    return Read(0);
}
bool Window::Picture(const std::string& path) { return Picture().Save(path); }

static FramePart drawing{Phase::Draw, 0, &Window::Draw};

}
