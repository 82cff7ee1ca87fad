#pragma once
#include "content/activity/options/base_option.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}
class ImageCache;

/// An answer that shows the picture of a word. OptionKey names the word.
class ImageOption : public BaseOption {
public:
    void PopulateFromKey(std::string_view key) override;

    Ref<Button> _imageButton;
    Needed<ImageCache> _imageCache; // on the same object as the image
    Ref<Object> _imageBorder;       // may be null

    DESCRIBE(ImageOption, BaseOption, _imageButton, _imageCache, _imageBorder)
};
