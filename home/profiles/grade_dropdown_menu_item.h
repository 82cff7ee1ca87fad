#pragma once
#include "backend/records/login.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
class Shape;
class Text;
}

/// A school grade in a drop-down list.
class GradeDropdownMenuItem final : public Component {
public:
    void SetGradeData(Picture picture, std::string_view gradeName);
    void SetSelected();   // also stores the choice
    void MarkBaseGrade(); // marks the child's own grade

    Profile thisProfile;

private:
    Needed<Shape> _background, _circle;
    Needed<Image> _thumbnail, _baseGradeIcon;
    Picture _baseGradeIconSelected;
    Needed<Text> _name;
    Colour _backgroundSelectedColor, _thumbnailSelectedColor, _circleSelectedColor, _nameSelectedColor;

    DESCRIBE(GradeDropdownMenuItem, Component, _background, _circle, _thumbnail, _baseGradeIcon, _baseGradeIconSelected,
             _name, _backgroundSelectedColor, _thumbnailSelectedColor, _circleSelectedColor, _nameSelectedColor)
};
