#pragma once
#include "engine/core.h"

class ImageCache;
namespace engine {
class Image;
}

/// For developers: shows the picture of any address, through the ImageCache on the same object.
class ImageCacheTest final : public Component {
private:
    void OnStart() override;

    std::string _url;
    Ref<Image> _image;

    DESCRIBE(ImageCacheTest, Component, _url, _image)
};
