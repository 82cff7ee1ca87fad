#pragma once

namespace engine {

// The inside of the renderer. Components never include this.

/// The window as the operating system or the browser provides it, with its OpenGL context.
namespace Pane {
bool Open(int pixelWidth, int pixelHeight, bool isVisible); // false, with an error in the log, on failure
void Close();
void Resize(int pixelWidth, int pixelHeight);
void Measure(int& pixelWidth, int& pixelHeight);
float Millimetres(); // the window's height; 0: the system doesn't know
void Show();         // puts what has been drawn on the screen
bool IsLost();       // true if the system has taken the graphics card away, with all that was on it; it may come back
}

}
