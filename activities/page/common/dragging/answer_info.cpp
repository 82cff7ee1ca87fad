#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/dragging/drag_template_sound_container.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_sounds.h"
#include "engine/sound/speaker.h"
#include "engine/ui/image.h"

COMPONENT(AnswerInfo);

void AnswerVoice::PlayWrongSFX() { PageSounds::Wrong(); }

bool AnswerInfo::Answer(int selectedAnswer)
{
    if (selectedAnswer != id) {
        AnswerVoice* voice = PageActivity::Running<AnswerVoice>();
        voice ? voice->PlayWrongSFX() : PageSounds::Wrong();
        return false;
    }
    if (playAudio) {
        if (Speaker* own = Get<Speaker>())
            own->Play();
        if (DragTemplateSoundContainer::_instance)
            DragTemplateSoundContainer::_instance->PlayAnswer(selectedAnswer);
    }
    Start(PlayRightSFX());
    return true;
}

Routine AnswerInfo::PlayRightSFX()
{
    co_await Seconds(1.5f);
    if (AnswerVoice* voice = PageActivity::Running<AnswerVoice>())
        voice->PlayRightSFX();
}

void AnswerInfo::SetImage(Ref<Image> draggedImage) { Get<Image>()->SetPicture(draggedImage->_picture); }

Point3 AnswerInfo::LandingPlace(int child) const
{
    return (size_t(child) < Owner().ChildCount() ? Owner().Child(size_t(child)) : Owner()).WorldPosition();
}
