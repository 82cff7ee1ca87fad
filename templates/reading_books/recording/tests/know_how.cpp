#include "tests/walks/know_how.h"
#include "engine/ui/button.h"

/// Records something or takes a photo, and sends it, as a child would.
static const KnowHow
    Recording({ContentType::Reading, ContentType::SpeakingTemplate, ContentType::ScanPhoto}, [](const Attempt&) {
        for (const char* name : {"Send", "Tick", "Shutter", "Stop", "Record", "TakePhoto", "Speak"})
            if (const Object* seen = Reachable(name))
                if (const auto button = seen->Get<Button>(); button && button->IsUsable())
                    return TapIfThere(name);
        return Onlooker::Find("Stop") != nullptr;
    });

static const UntilRight Kinds{ContentType::Reading, ContentType::SpeakingTemplate, ContentType::ScanPhoto};
