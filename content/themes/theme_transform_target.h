#pragma once
#include "content/themes/theme_target.h"
#include "core/vocabulary/theme_data.h"
#include "engine/core.h"

/// An object that a theme puts in another place.
class ThemeTransformTarget final : public Component, public ThemeTarget<ThemeTransform> {
    void OnCreate() override;
    void Take(const ThemeTransform& place) override;

    std::string _objectId;
    Ref<Object> _target;

    DESCRIBE(ThemeTransformTarget, Component, _objectId, _target)
};
