#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/device/messages.h"

/// Receives the school's push messages. The first entry of a message's data says what to do.
class FirebasePushService final : public PersistentSingleton<FirebasePushService> {
public:
    std::string _tokenFromFirebase;         // this device's address for push messages; empty until it is known
    std::vector<std::string> _pushDataKeys; // the keys in the data of the last message

private:
    void OnEnable() override;
    void OnDisable() override;
    void OnTokenReceived(std::string_view token);
    void OnMessageReceived(const PushMessages::Data& data);
    uint32_t _hearsToken = 0;
    uint32_t _hearsMessages = 0;

    DESCRIBE(FirebasePushService, PersistentSingleton<FirebasePushService>)
};
