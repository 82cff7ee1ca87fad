#include "image_cache_trial.h"
#include "engine/ui/image.h"
#include "image_cache.h"

COMPONENT(ImageCacheTest);

void ImageCacheTest::OnStart()
{
    Get<ImageCache>()->LoadImage(_url, [this](const Texture& texture) {
        if (texture)
            _image->SetTexture(texture);
    });
}
