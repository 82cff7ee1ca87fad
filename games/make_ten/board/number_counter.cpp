#include "games/make_ten/board/number_counter.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"

namespace make_ten {

COMPONENT(NumberCounter);

void NumberCounter::UpdateValue(int newValue, int most)
{
    if (newValue == value)
        return;
    value = newValue;
    label->SetNumber(value);
    highlightedLabel->SetNumber(value);
    label->SetShown(value <= most);
    highlightedLabel->SetShown(value > most);
    Get<Animator>()->SetTrigger("On");
}

}
