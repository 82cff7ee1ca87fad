#pragma once
#include <string_view>

namespace engine {
class Object;
}

/// Makes the back button white in the scene "FreeplayContents", and blue in all others. `backButton` is the object with
/// the button's image, or one that contains it. It may be null.
void ColourBackButton(std::string_view sceneName, engine::Object* backButton);
