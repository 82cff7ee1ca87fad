#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include <concepts>

/// Fetches the picture at an address and shows it in the Image on the same object. If another address is asked for
/// before the picture has arrived, as when a list reuses its cells, the first picture isn't shown.
class ImageCache final : public Component {
public:
    using TextureListener = Function<void(const Texture&)>;

    void LoadImage(std::string_view address); // a failure leaves the image empty
    /// Until the new picture arrives, the Image shows a placeholder. If `useDefaultImage` is false, the Image shows its
    /// last picture instead. If the new picture can't be fetched, the placeholder or the last picture stays.
    template <std::same_as<bool> Flag>
    void LoadImage(std::string_view address, Flag useDefaultImage)
    {
        LoadOver(address, useDefaultImage);
    }
    /// The image takes the picture's size, but each side is at most `maxSize`. With `forceMaxSize`, both sides are
    /// exactly `maxSize`.
    void LoadImage(std::string_view address, float maxSize, bool forceMaxSize);
    /// Hands the picture to the listener, which has to show it. If the picture can't be fetched, the listener gets an
    /// empty texture. If another address is asked for before the picture has arrived, the listener isn't called.
    void LoadImage(std::string_view address, TextureListener listener);
    /// Takes the name of a file in the school's storage. The listener is called even if another address was asked for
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
