#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"

/// Finds out when the network is back. This component only exists while something waits for the network.
class NetworkWatch final : public Component {
public:
    static void WhenBack(const Component& owner, Action action); // runs the action once, when the network is back

    /// Call this if a screen shows an old answer of the school, because it got no new one. Tells the child what is
    /// wrong. The child can stay on the screen, or try again, which runs `refresh`. `refresh` also runs when the
    /// network is back. If the child already knows that there is no network, no popup appears.
    static void Stay(const Component& screen, ErrorType why, Action refresh);
    /// Call this after telling the child in another way that there is no network.
    static void NoteChildKnows() { Begin()._doesChildKnow = true; }

private:
    static NetworkWatch& Begin();
    void OnStart() override;
    void Look();
    Event<> _networkIsBack;
    float _pause = 3; // seconds
    bool _doesChildKnow = false;
    static inline Ref<NetworkWatch> _instance;

    DESCRIBE(NetworkWatch, Component, Look)
};
