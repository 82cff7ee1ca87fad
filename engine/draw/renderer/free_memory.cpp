#include "free_memory.h"
#include "card.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/scene/workers/workers.h"
#include <GLES3/gl3.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {

#ifdef __GLIBC__
/// Makes all threads share two pools of memory. Otherwise each of some fifteen threads would keep free memory for
/// itself.
[[maybe_unused]] static const int sharing = mallopt(M_ARENA_MAX, 2);
#endif

static bool hasFreedMuch = false;

void FreedMuch() { hasFreedMuch = true; }

static void ReturnFreeMemory()
{
    static double last = 0;
    if (!hasFreedMuch || Time::UnscaledNow() < last + 1)
        return;
    hasFreedMuch = false;
    last = Time::UnscaledNow();
    if (Card::IsThere())
        glReleaseShaderCompiler(); // it comes back by itself
#ifdef __GLIBC__
    Workers::Run([] { malloc_trim(0); }, nullptr, [] {}); // takes some milliseconds
#endif
}
static const FramePart returning{Phase::Over, 0, &ReturnFreeMemory};

}
