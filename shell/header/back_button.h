#pragma once
#include <string_view>

namespace engine {
class Object;
}

/// Makes the back button white on the free-play contents, blue elsewhere. Its image is on the button or below it.
/// `backButton` may be null.
void ShowBackButtonOf(std::string_view sceneName, engine::Object* backButton);
