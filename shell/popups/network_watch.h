#pragma once
#include "engine/core.h"

/// Without a network, a screen shows what was there last. The child is told once and may stay: this lives from when the
/// popup was left until the network is back.
class NetworkWatch final : public Component {
public:
    static void Stay(const Component& screen, Action refresh); // which runs as soon as there is something new to show
    static NetworkWatch& Begin();

private:
    void OnStart() override;
    Event<> _networkIsBack;
    static inline Ref<NetworkWatch> _instance;

    DESCRIBE(NetworkWatch, Component)
};
