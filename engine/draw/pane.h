#pragma once

namespace engine {

// The inside of the renderer. Components never include this.

/// The system's side of the window: a place on the screen with a context of OpenGL.
namespace Pane {
bool Open(int pixelWidth, int pixelHeight, bool isVisible); // no and an error line if there is none
void Close();
void Resize(int pixelWidth, int pixelHeight);
void Measure(int& pixelWidth, int& pixelHeight);
float Millimetres(); // its height; 0: the system doesn't know
void Show();         // what has been drawn
bool IsLost();       // the system has taken the graphics card away, with all that was on it; it may come back
}

}
