#include "activities/page/common/shell/page_stars.h"
#include "engine/motion/tween.h"

COMPONENT(PageStars);

static Object& FullOf(const Object& star) { return *star.Find("Full"); }

void PageStars::Light(int star)
{
    if (size_t(star) >= Owner().ChildCount())
        return;
    Object& full = FullOf(Owner().Child(size_t(star)));
    full.Show();
    Tween::TurnBy(full, 360, 1);
    Tween::Punch(full, 0.6f, 1);
}

int PageStars::LitCount() const
{
    int count = 0;
    for (size_t star = 0; star < Owner().ChildCount(); ++star)
        count += FullOf(Owner().Child(star)).IsOn();
    return count;
}

void PageStars::PutOut()
{
    for (size_t star = 0; star < Owner().ChildCount(); ++star)
        FullOf(Owner().Child(star)).Hide();
}
