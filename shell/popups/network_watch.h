#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/core.h"

/// Notices when the network is back. It only exists while something waits for that.
class NetworkWatch final : public Component {
public:
    static void WhenBack(const Component& owner, Action action);

    /// Tells the child that there is no new answer from the school. The child may stay on the screen, which shows the
    /// old answer. Runs `refresh` when the child tries again or the network is back. A missing network is mentioned
    /// only once.
    static void Stay(const Component& screen, ErrorType why, Action refresh);
    static void NoteChildKnows() { Begin()._doesChildKnow = true; } // call this after telling the child in another way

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
