#include "content/activity/options/missing_picture.h"
#include "core/pictures/image_cache.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"

bool ShowTextIfNoPicture(const AudibleTextInfo& word, ImageCache& picture)
{
    constexpr const char* Name = "WordForPicture";
    const bool isMissing = word.GetImageUrl().empty();
    picture.Get<Image>()->SwitchOn(!isMissing);
    Object* shown = picture.Find(Name);
    if (isMissing && !shown)
        shown = &Copy(*Packed("Prefabs/TemplatesCommon/WordForPicture"), &picture.Owner());
    if (shown) {
        shown->SetShown(isMissing);
        shown->Get<Text>()->SetText(word._letters);
    }
    return isMissing;
}
