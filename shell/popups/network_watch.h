#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"

/// Lives while something waits for the network to come back.
class NetworkWatch final : public Component {
public:
    static void WhenBack(const Component& owner, Action action);

    /// For a screen that shows what was there last. The child is told, and may stay; of a missing network only once.
    static void Stay(const Component& screen, ErrorType why, Action refresh);
    static void ChildKnows() { Begin()._doesChildKnow = true; }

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
