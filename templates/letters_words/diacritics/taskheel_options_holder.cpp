#include "templates/letters_words/diacritics/taskheel_options_holder.h"
#include "engine/ui/image.h"
#include "templates/letters_words/diacritics/taskheel_template_behaviour.h"

namespace diacritics {

COMPONENT(TaskheelOptionsHolder);

void TaskheelOptionsHolder::Show(const TaskheelTemplateBehaviour& templateBehaviour, int mark)
{
    constexpr int Kasratan = 1, Kasra = 4;
    _image->SetPicture(templateBehaviour.PictureOf(mark));
    if (mark != Kasra && mark != Kasratan)
        return; // the packed object already has the mark above the ring
    for (Object* part : {&_image->Owner(), &*_ring})
        part->SetAnchored({part->Anchored()._x, -part->Anchored()._y});
}

}
