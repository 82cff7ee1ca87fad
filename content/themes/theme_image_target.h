#pragma once
#include "content/themes/theme_target.h"
#include "core/pictures/image_cache.h"

/// A picture that a theme replaces by another one, given by its full address.
class ThemeImageTarget final : public Component, public ThemeTarget<std::string> {
    void OnCreate() override;
    void Take(const std::string& address) override;

    std::string _objectId;
    Ref<ImageCache> _imageCache;

    DESCRIBE(ThemeImageTarget, Component, _objectId, _imageCache)
};
