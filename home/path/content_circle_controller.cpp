#include "home/path/content_circle_controller.h"
#include "home/path/content_circle_for_lesson.h"

COMPONENT(ContentCircleController);

ContentCircleForLesson& ContentCircleController::GetIcon(int index)
{
    const bool isAbove = index % 2 == 0;
    Owner()._name = Name(std::to_string(index));
    _top_right_arrow->SetShown(isAbove && index > 0);
    _bottom_right_arrow->SetShown(!isAbove);
    _topIcon->SetShown(isAbove);
    _bottomIcon->SetShown(!isAbove);
    for (size_t i = 0; i < _scenery.size(); ++i)
        _scenery[i]->SetShown(i == size_t(index) % _scenery.size());
    return isAbove ? *_topIcon : *_bottomIcon;
}
