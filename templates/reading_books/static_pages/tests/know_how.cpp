#include "tests/walks/know_how.h"
#include "engine/ui/button.h"

/// Turns the pages, and taps the Back button on the last page.
static const KnowHow Pages({ContentType::StaticToolTemplate, ContentType::StaticTemplate}, [](const Attempt&) {
    const Object* next = Reachable("Next");
    return TapIfThere(next && next->Get<Button>()->IsUsable() ? "Next" : "Back");
});
