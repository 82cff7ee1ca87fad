#include "activities/page/common/dragging/drag_template_sound_container.h"
#include "activities/page/common/shell/page_sounds.h"

COMPONENT(DragTemplateSoundContainer);

void DragTemplateSoundContainer::PlayAnswer(int id) const
{
    PageSounds::Effect(_success);
    if (size_t(id) < _clipsSizeOrLength.size())
        PageSounds::Say(_clipsSizeOrLength.at(size_t(id)));
}
