#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Does the jobs of Workers: in threads on a desktop, in the frames themselves on a web page.
namespace Crew {

struct Work {
    Action _job, _then;
    Ref<Component> _owner;
    bool _owned;
};

void Give(Work work);
void PutDone(Work work);
std::vector<Work> TakeDone(); // once a frame
bool IsBusy();
void Finish(); // waits for all jobs

}

}
