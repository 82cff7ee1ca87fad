#pragma once
#include <string_view>

namespace engine {
class Object;
}

/// Makes the back button white in the scene "FreeplayContents", and blue in all others. The button's image may be on
/// `backButton` itself or on a child object. If `backButton` is null, nothing happens.
void ColourBackButton(std::string_view sceneName, engine::Object* backButton);
