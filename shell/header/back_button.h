#pragma once
#include <string_view>

namespace engine {
class Object;
}

/// White on the free-play contents, blue elsewhere. The button has an image at or below it; none is fine.
void ShowBackButtonOf(std::string_view sceneName, engine::Object* backButton);
