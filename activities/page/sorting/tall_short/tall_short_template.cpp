#include "activities/page/sorting/tall_short/tall_short_template.h"
#include "activities/page/common/shell/page_sounds.h"

namespace tall_short {

COMPONENT(TallShortPage);
COMPONENT(TallShort_template);

void TallShort_template::PageDone(size_t page)
{
    PlayDoneSFX();
    _stars->Light(int(page));
}

void TallShort_template::PlayDoneSFX() { PageSounds::Say(_doneSFX); }

}
