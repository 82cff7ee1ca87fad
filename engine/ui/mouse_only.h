#pragma once

namespace engine {

/// Returns true as long as no finger has touched the screen. Then the child probably has a mouse and a keyboard. With
/// a mouse, nobody can press two things at once.
bool HasOnlyMouse();

}
