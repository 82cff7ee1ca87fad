#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Who does the jobs of the Workers: threads on a desktop, the frames themselves on a web page.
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
