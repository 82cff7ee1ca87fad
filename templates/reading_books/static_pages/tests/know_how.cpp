#include "tests/walks/know_how.h"
#include "engine/ui/button.h"

/// Reads to the last page, where Back comes.
static const KnowHow Pages({ContentType::StaticToolTemplate, ContentType::StaticTemplate}, [](const Attempt&) {
    const Object* next = Reachable("Next");
    return TapIfThere(next && next->Get<Button>()->IsUsable() ? "Next" : "Back");
});
