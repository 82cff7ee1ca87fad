#pragma once
#include "engine/scene/event.h"

namespace engine {

enum class Permission : uint8_t { Microphone, Camera };
enum class PermissionAnswer : int32_t { Granted, Refused, RefusedForGood }; // the last: the system won't ask again

/// What the child's parents have to allow. A desktop asks in a window and keeps the answer in the settings; without a
/// screen everything is granted unless a test pretends otherwise.
class Permissions {
public:
    static bool IsGranted(Permission permission);
    /// Asks if it has to. The listener is called once, at the end of a frame.
    static void Ask(const Component* owner, Permission permission, Function<void(PermissionAnswer)> listener);
    static void Pretend(Permission permission, PermissionAnswer answer); // on a desktop
};

}
