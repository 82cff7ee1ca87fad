#include "activities/page/common/shell/page_stars.h"
#include "engine/motion/tween.h"

COMPONENT(PageStars);

/// Returns the child object "Full", which is visible while the star is lit. Returns null if the star has no such
/// object. Such a star can't be lit.
static Object* FullOf(const Object& star) { return star.Find("Full"); }

void PageStars::Light(int star)
{
    if (size_t(star) >= Owner().ChildCount())
        return;
    Object* full = FullOf(Owner().Child(size_t(star)));
    if (!full)
        return;
    full->Show();
    Tween::TurnBy(*full, 360, 1);
    Tween::Punch(*full, 0.6f, 1);
}

int PageStars::LitCount() const
{
    int count = 0;
    for (size_t star = 0; star < Owner().ChildCount(); ++star)
        if (const Object* full = FullOf(Owner().Child(star)))
            count += full->IsOn();
    return count;
}

void PageStars::PutOut()
{
    for (size_t star = 0; star < Owner().ChildCount(); ++star)
        if (Object* full = FullOf(Owner().Child(star)))
            full->Hide();
}
