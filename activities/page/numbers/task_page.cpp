#include "activities/page/numbers/task_page.h"
#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace numbers {

void TaskPage::ShowTask(std::string_view first, Picture operation, std::string_view second)
{
    _paramater1->SetText(first);
    _operation->SetPicture(operation);
    _paramater2->SetText(second);
}

Routine TaskPage::SayNumber(int number)
{
    if (size_t(number - 1) < _ItemSound.size()) {
        _mouth->SetNumber("num", float(number));
        co_await PageSounds::Hear(PageSounds::From(_ItemSound, size_t(number - 1)));
    }
    _mouth->SetNumber("num", 0);
}

Routine TaskPage::SayResult(int result)
{
    co_await Tried(SayNumber(result));
    co_await Seconds(1);
    PageSounds::Effect(_correctSfx);
    _mouth->SetTrigger("celeb");
}

void TaskPage::Refuse()
{
    AudioManager::instance()->PlayOohSfx();
    _mouth->SetBool("Wrong", true);
    After(1, [this] { _mouth->SetBool("Wrong", false); });
}

}
