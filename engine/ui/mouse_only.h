#pragma once

namespace engine {

/// No finger has touched the screen yet: then nobody presses two things at once, but there are keys.
bool HasOnlyMouse();

}
