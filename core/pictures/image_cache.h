#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include <concepts>

/// Shows the picture of an address in the Image on the same object. If a list's cell gets another address before the
/// picture has come, it never shows the picture of the old one.
class ImageCache final : public Component {
public:
    using TextureListener = Function<void(const Texture&)>;

    void LoadImage(std::string_view address); // a failure leaves the image empty
    /// Until the picture comes, and also if it can't be fetched, the image shows a placeholder or, with `false`, the
    /// picture that it showed before.
    template <std::same_as<bool> Flag>
    void LoadImage(std::string_view address, Flag useDefaultImage)
    {
        LoadOver(address, useDefaultImage);
    }
    /// The image takes the picture's size, but each side is at most `maxSize`. With `forceMaxSize`, both sides are
    /// exactly `maxSize`.
    void LoadImage(std::string_view address, float maxSize, bool forceMaxSize);
    /// Hands the picture to the listener, which has to show it. On failure the listener gets an empty picture. It
    /// isn't called if another address was asked for meanwhile.
    void LoadImage(std::string_view address, TextureListener listener);
    /// Takes an address below the school's storage. The listener is called even if another address was asked for
    /// meanwhile.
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
