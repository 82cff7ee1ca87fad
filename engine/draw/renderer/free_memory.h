#pragma once

namespace engine {

// The inside of the renderer. Components never include this.

/// Call this after large pictures were freed or a shader program was compiled. The C library and the driver's compiler
/// would keep that memory: this makes them return it to the system within about a second.
void FreedMuch();

}
