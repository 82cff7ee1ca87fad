#include "content/activity/options/image_option.h"
#include "backend/services/metadata_service.h"
#include "content/activity/options/missing_picture.h"
#include "core/pictures/image_cache.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <cmath>

COMPONENT(ImageOption);

void ImageOption::PopulateFromKey(std::string_view key)
{
    BaseOption::PopulateFromKey(key);
    const AudibleTextInfo word = Metadata().GetAudible(key);
    if (ShowTextIfNoPicture(word, *_imageCache))
        return LogError("There is no image url");

    constexpr float Frame = 20;
    const Point room = Owner().Size();
    const float side = std::floor(std::min(room._x, room._y));
    if (_imageBorder)
        _imageBorder->SetSize({side, side});
    _imageCache->Get<Image>()->SetTint({});
    _imageCache->LoadImage(word.GetImageUrl(), side - Frame, true);
}
