#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Runs the jobs of Workers (workers.h). On a desktop it uses threads. On a web page it runs them on the main thread,
/// some in each frame.
namespace Crew {

struct Work {
    Action _job, _then;
    Ref<Component> _owner;
    bool _owned;
};

void Give(Work work);
void PutDone(Work work);
std::vector<Work> TakeDone(); // returns the jobs that have ended; called once a frame
bool IsBusy();
void Finish(); // waits for all jobs

}

}
