#pragma once
#include "engine/scene/describe.h"

namespace engine {

enum class VideoEvent : uint8_t { Ready, FirstPicture, SeekBegun, SeekDone, Stalled, GoingOn, Finished, Failed };
DESCRIBE_ENUM(VideoEvent, Ready, FirstPicture, SeekBegun, SeekDone, Stalled, GoingOn, Finished, Failed)

}
