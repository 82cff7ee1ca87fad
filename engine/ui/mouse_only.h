#pragma once

namespace engine {

/// Whether no finger has touched the screen yet. Then the child seems to use a mouse, which can't press two things at
/// once, and has a keyboard.
bool HasOnlyMouse();

}
