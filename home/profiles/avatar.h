#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}
class ImageCache;

/// Shows the name and picture of the signed-in child.
class Avatar final : public Component {
public:
    void OnAvatarUpdate(bool success);

private:
    void OnEnable() override;
    void OnStart() override;
    void LoadPicture();
    Ref<Text> _studentName;
    Ref<ImageCache> _imageCache;

    DESCRIBE(Avatar, Component, _studentName, _imageCache)
};
