#pragma once
#include "engine/scene/event.h"
#include <optional>

namespace engine {

enum class Permission : uint8_t { Microphone, Camera };
enum class PermissionAnswer : int32_t { Granted, Refused, RefusedForGood }; // the last: the system won't ask again

/// The child's parents have to allow the use of microphone and camera. On a web page, the browser asks them. On a
/// desktop, the app asks and keeps the answer in its settings. Without a screen, everything is granted unless a test
/// has set another answer.
class Permissions {
public:
    static bool IsGranted(Permission permission);
    /// Asks the parents, unless they have already granted the permission or refused it for good. The listener is called
    /// once, at the end of a frame.
    static void Ask(const Component* owner, Permission permission, Function<void(PermissionAnswer)> listener);

    // ---- on a desktop ----

    /// Shows the question, and calls `answer` once.
    static inline void (*ShowQuestion)(Permission permission, Function<void(PermissionAnswer)> answer) = nullptr;
    static void AskAgain(); // asks a grown-up again about what was refused for good
    static void SetAnswer(Permission permission, std::optional<PermissionAnswer> answer); // none: nobody was asked yet
};

}
