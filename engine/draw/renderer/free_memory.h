#pragma once

namespace engine {

// The inside of the renderer. Components never include this.

/// Large pictures have gone, or a program for the card was made. The C library and the compiler of the card's driver
/// would keep what that took: within a second or so they give it back.
void FreedMuch();

}
