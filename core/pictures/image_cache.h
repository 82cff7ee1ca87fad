#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include <concepts>

/// Beside an Image: shows the picture of an address in it. A cell that got another address meanwhile never shows the
/// old one's picture.
class ImageCache final : public Component {
public:
    using TextureListener = Function<void(const Texture&)>;

    void LoadImage(std::string_view address); // a failure leaves the image empty
    /// Until it comes, and if it fails, a placeholder is shown, or what was there.
    template <std::same_as<bool> Flag>
    void LoadImage(std::string_view address, Flag useDefaultImage)
    {
        LoadOver(address, useDefaultImage);
    }
    /// The image takes the picture's size, each side at most `maxSize`, or exactly that if forced.
    void LoadImage(std::string_view address, float maxSize, bool forceMaxSize);
    /// The listener shows it. None on failure; no call at all if another address was asked for meanwhile.
    void LoadImage(std::string_view address, TextureListener listener);
    /// Below the school's storage. Answers also if another address was asked for meanwhile.
    void LoadImageRelativeURL(std::string_view relativeAddress, TextureListener listener);

    void DestroyThumnailTexture() { _loadedTexture = {}; }

    Texture _loadedTexture; // the last one received

private:
    void LoadOver(std::string_view address, bool useDefaultImage);
    void Request(std::string_view address, bool alsoLate, TextureListener listener);
    void ShowTexture(const Texture& texture);

    std::string _imageUrl;

    DESCRIBE(ImageCache, Component, DestroyThumnailTexture)
};
