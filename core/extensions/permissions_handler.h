#pragma once
#include "engine/device/permissions.h"

enum class PERMISSION_STATUS : int32_t { GRANTED, DENIED, DENIED_AND_DONT_ASK };

/// Access to the microphone and the camera. Call GetMicPermission or GetCameraPermission only if access is missing.
/// They ask the user, and call the listener once, in a later frame.
struct PermissionsHandler {
    using Listener = engine::Function<void(PERMISSION_STATUS)>;

    static bool IsMicAccessPermitted() { return engine::Permissions::IsGranted(engine::Permission::Microphone); }
    static bool IsCameraAccessPermitted() { return engine::Permissions::IsGranted(engine::Permission::Camera); }
    static void GetMicPermission(Listener listener) { Ask(engine::Permission::Microphone, std::move(listener)); }
    static void GetCameraPermission(Listener listener) { Ask(engine::Permission::Camera, std::move(listener)); }

private:
    static void Ask(engine::Permission permission, Listener listener)
    {
        engine::Permissions::Ask(nullptr, permission, [listener](engine::PermissionAnswer answer) {
            if (listener)
                listener(PERMISSION_STATUS(answer)); // both have the same three values
        });
    }
};
