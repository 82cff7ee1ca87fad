#include "image_cache.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/ui/image.h"
#include "image_download_handler.h"

COMPONENT(ImageCache);

void ImageCache::Request(std::string_view address, bool alsoLate, TextureListener listener)
{
    _loadedTexture = {};
    _imageUrl = Trimmed(address);
    if (!ImageDownloadHandler::instance())
        return;
    const Ref<ImageCache> self = this;
    const auto take = [self, alsoLate, listener](const Texture& texture, std::string_view address, ErrorType) {
        if (!self || (!alsoLate && address != self->_imageUrl))
            return;
        if (texture)
            self->_loadedTexture = texture;
        listener(texture);
    };
    ImageDownloadHandler::instance()->GetImage({_imageUrl, take});
}

void ImageCache::ShowTexture(const Texture& texture)
{
    if (auto image = Get<Image>())
        image->SetTexture(texture);
}

void ImageCache::LoadImage(std::string_view address)
{
    Request(address, false, [this](const Texture& texture) { ShowTexture(texture); });
}

void ImageCache::LoadOver(std::string_view address, bool useDefaultImage)
{
    if (useDefaultImage)
        ShowTexture(Texture::Of({"Defaults/Dummy"}));
    Request(address, false, [this](const Texture& texture) {
        if (texture)
            ShowTexture(texture);
    });
}

void ImageCache::LoadImage(std::string_view address, float maxSize, bool forceMaxSize)
{
    Request(address, false, [this, maxSize, forceMaxSize](const Texture& texture) {
        if (!texture)
            return;
        const Point own{std::min(float(texture.Width()), maxSize), std::min(float(texture.Height()), maxSize)};
        Owner().SetSize(forceMaxSize ? Point{maxSize, maxSize} : own);
        ShowTexture(texture);
    });
}

void ImageCache::LoadImage(std::string_view address, TextureListener listener)
{
    Request(address, false, std::move(listener));
}

void ImageCache::LoadImageRelativeURL(std::string_view relativeAddress, TextureListener listener)
{
    const std::string address = StorageAddresses::BucketUrl + std::string(relativeAddress);
    if (address.empty())
        return listener({});
    Request(address, true, std::move(listener));
}
