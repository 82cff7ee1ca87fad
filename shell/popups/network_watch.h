#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"

/// Finds out when the network is back. This component only exists while something waits for the network.
class NetworkWatch final : public Component {
public:
    static void WhenBack(const Component& owner, Action action); // runs the action once, when the network is back

    /// Call this if a screen couldn't get new data from the school and still shows older data. A popup tells the child
    /// what is wrong. The child can try again, which runs `refresh`, or close the popup and stay on the screen.
    ///
    /// If the network is missing and the child closes the popup, `refresh` runs as soon as the network is back. If the
    /// child already knows that the network is missing, no popup appears, but `refresh` still runs when the network is
    /// back.
    static void Stay(const Component& screen, ErrorType why, Action refresh);
    /// Call this when a popup has told the child that the network is missing. Until the network is back, Stay() doesn't
    /// tell the child again.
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
