#include "engine/scene/screen.h"
#include "engine/ui/devices/steps.h"
#include <SDL2/SDL.h>
#include <algorithm>

namespace engine {

namespace {

constexpr int Mouse = 0;
std::vector<SDL_FingerID> held; // a finger's number is its index here + 1
std::vector<void (*)(const SDL_Event&)> listeners;

struct KeyRow {
    SDL_Keycode _code;
    Key _key;
};
constexpr KeyRow KeyTable[] = {{SDLK_RETURN, Key::Enter},
                               {SDLK_KP_ENTER, Key::Enter},
                               {SDLK_ESCAPE, Key::Escape},
                               {SDLK_AC_BACK, Key::Escape},
                               {SDLK_BACKSPACE, Key::Backspace},
                               {SDLK_TAB, Key::Tab},
                               {SDLK_DELETE, Key::Delete},
                               {SDLK_LEFT, Key::Left},
                               {SDLK_RIGHT, Key::Right},
                               {SDLK_UP, Key::Up},
                               {SDLK_DOWN, Key::Down},
                               {SDLK_HOME, Key::Home},
                               {SDLK_END, Key::End},
                               {SDLK_PAGEUP, Key::PageUp},
                               {SDLK_PAGEDOWN, Key::PageDown},
                               {SDLK_LSHIFT, Key::Shift},
                               {SDLK_RSHIFT, Key::Shift},
                               {SDLK_LCTRL, Key::Command},
                               {SDLK_RCTRL, Key::Command},
                               {SDLK_LGUI, Key::Command},
                               {SDLK_RGUI, Key::Command},
                               {SDLK_LALT, Key::Alt},
                               {SDLK_RALT, Key::Alt}};

Key KeyOf(const SDL_Keysym& key)
{
    const SDL_Keycode code = key.sym;
    for (const KeyRow& row : KeyTable)
        if (row._code == code)
            return row._key;
    if (code >= 'a' && code <= 'z')
        return Key(code - 'a' + 'A');
    // On an Arabic keyboard, the letter keys type Arabic letters. The position of the key then tells which Latin letter
    // is meant, for Ctrl+C or W A S D.
    if (key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z && (code < 32 || code >= 127))
        return Key('A' + (key.scancode - SDL_SCANCODE_A));
    if (code >= 32 && code < 127)
        return Key(code);
    for (const int one : {SDL_SCANCODE_1, SDL_SCANCODE_KP_1}) // 0 comes after 9
        if (const int place = key.scancode - one; place >= 0 && place < 10)
            return Key('0' + (place + 1) % 10);
    return Key::None;
}

/// Window coordinates count from the upper left corner.
Point MousePlace(uint32_t window, int x, int y)
{
    int width = 0, height = 0;
    if (SDL_Window* found = SDL_GetWindowFromID(window))
        SDL_GetWindowSize(found, &width, &height);
    if (height <= 0)
        return {};
    return Screen::At({float(x) / float(width), 1 - float(y) / float(height)});
}

int NumberOf(SDL_FingerID finger)
{
    auto place = std::find(held.begin(), held.end(), finger);
    if (place == held.end()) {
        constexpr SDL_FingerID Free = -1;
        place = std::find(held.begin(), held.end(), Free);
        if (place == held.end())
            place = held.insert(place, finger);
        *place = finger;
    }
    return int(place - held.begin()) + 1;
}

void ReadFinger(const SDL_TouchFingerEvent& event, Step::Kind kind, std::vector<Step>& steps)
{
    if (event.touchId == SDL_MOUSE_TOUCHID)
        return; // the mouse has events of its own
    const Point at = Screen::At({event.x, 1 - event.y});
    const int number = NumberOf(event.fingerId);
    steps.push_back({kind, number, at});
    if (kind == Step::Up)
        held[number - 1] = -1;
}

void CancelTouches(std::vector<Step>& steps)
{
    steps.push_back({Step::Cancel, Mouse});
    for (size_t i = 0; i < held.size(); ++i)
        if (held[i] != -1)
            steps.push_back({Step::Cancel, int(i) + 1});
    std::fill(held.begin(), held.end(), -1);
}

void ReadButton(const SDL_MouseButtonEvent& button, std::vector<Step>& steps)
{
    if (button.which == SDL_TOUCH_MOUSEID || button.button != SDL_BUTTON_LEFT)
        return;
    const Step::Kind kind = button.type == SDL_MOUSEBUTTONDOWN ? Step::Down : Step::Up;
    steps.push_back({kind, Mouse, MousePlace(button.windowID, button.x, button.y)});
}

void ReadWheel(const SDL_MouseWheelEvent& wheel, std::vector<Step>& steps)
{
    steps.push_back({._kind = Step::Wheel,
                     ._touch = Mouse,
                     ._at = MousePlace(wheel.windowID, wheel.mouseX, wheel.mouseY),
                     ._turned = {wheel.preciseX, wheel.preciseY}});
}

void Read(const SDL_Event& event, std::vector<Step>& steps)
{
    switch (event.type) {
    case SDL_FINGERDOWN: return ReadFinger(event.tfinger, Step::Down, steps);
    case SDL_FINGERMOTION: return ReadFinger(event.tfinger, Step::Move, steps);
    case SDL_FINGERUP: return ReadFinger(event.tfinger, Step::Up, steps);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: return ReadButton(event.button, steps);
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            steps.push_back({Step::Move, Mouse, MousePlace(event.motion.windowID, event.motion.x, event.motion.y)});
        return;
    case SDL_MOUSEWHEEL: return ReadWheel(event.wheel, steps);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        if (const Key key = KeyOf(event.key.keysym); key != Key::None)
            steps.push_back({event.type == SDL_KEYDOWN ? Step::KeyDown : Step::KeyUp, 0, {}, key});
        break;
    case SDL_TEXTINPUT: steps.push_back({Step::Text, 0, {}, Key::None, event.text.text}); return;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED)
            CancelTouches(steps);
        break;
    default: break;
    }
    for (auto* listener : listeners)
        listener(event);
}

}

void ReadDevices(std::vector<Step>& steps)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Read(event, steps);
}

void Input::AddWindowListener(void (*listener)(const SDL_Event&)) { listeners.push_back(listener); }

static SDL_Sensor* FindTiltSensor()
{
    if (SDL_InitSubSystem(SDL_INIT_SENSOR) == 0)
        for (int i = 0; i < SDL_NumSensors(); ++i)
            if (SDL_SensorGetDeviceType(i) == SDL_SENSOR_ACCEL)
                return SDL_SensorOpen(i);
    return nullptr;
}

/// The sensor measures the force that holds the device up, along the axes of a screen in portrait.
bool ReadTilt(Point3& tilt)
{
    static SDL_Sensor* const sensor = FindTiltSensor();
    float felt[3];
    if (!sensor || SDL_SensorGetData(sensor, felt, 3) != 0)
        return false;
    const float x = -felt[0] / SDL_STANDARD_GRAVITY, y = -felt[1] / SDL_STANDARD_GRAVITY;
    tilt = {x, y, felt[2] / SDL_STANDARD_GRAVITY};
    const SDL_DisplayOrientation turned = SDL_GetDisplayOrientation(0);
    if (turned == SDL_ORIENTATION_LANDSCAPE)
        tilt = {-y, x, tilt._z};
    else if (turned == SDL_ORIENTATION_LANDSCAPE_FLIPPED)
        tilt = {y, -x, tilt._z};
    return true;
}

void OpenKeyboard(const Rectangle& typedHere, Letters)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return;
    // `high` is the window's upper edge. If there are bars around the scene, this edge lies above the scene.
    const float pixels = Screen::PixelsInAUnit(), high = Screen::At({0, 1})._y;
    const SDL_Rect area{int(typedHere._x * pixels), int((high - typedHere._y - typedHere._height) * pixels),
                        int(typedHere._width * pixels), int(typedHere._height * pixels)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}
void CloseKeyboard()
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StopTextInput();
}

static std::string ownClipboard; // where there is no window

std::string Clipboard()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return ownClipboard;
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}
void SetClipboard(const std::string& text)
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(text.c_str());
    else
        ownClipboard = text;
}

}
