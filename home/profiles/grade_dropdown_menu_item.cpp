#include "home/profiles/grade_dropdown_menu_item.h"
#include "engine/draw/shape.h"
#include "engine/storage/settings.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

COMPONENT(GradeDropdownMenuItem);

void GradeDropdownMenuItem::SetGradeData(Picture picture, std::string_view gradeName)
{
    _thumbnail->SetPicture(picture);
    _name->SetText(gradeName);
}

void GradeDropdownMenuItem::SetSelected()
{
    _circle->SetColour(_circleSelectedColor);
    _background->SetColour(_backgroundSelectedColor);
    _thumbnail->SetTint(_thumbnailSelectedColor);
    _name->SetTint(_nameSelectedColor);
    _baseGradeIcon->SetPicture(_baseGradeIconSelected);
    Settings::Set("SelectedGrade", thisProfile._gradeName);
}

void GradeDropdownMenuItem::MarkBaseGrade()
{
    _name->SetBold(true);
    _baseGradeIcon->Show();
}
