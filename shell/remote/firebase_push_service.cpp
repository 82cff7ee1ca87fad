#include "shell/remote/firebase_push_service.h"
#include "shell/remote/notifications.h"

COMPONENT(FirebasePushService);

void FirebasePushService::OnEnable()
{
    _hearsToken = PushMessages::TokenArrived.Add(this, [this](std::string_view token) { OnTokenReceived(token); });
    _hearsMessages =
        PushMessages::Arrived.Add(this, [this](const PushMessages::Data& data) { OnMessageReceived(data); });
    PushMessages::Begin();
}
void FirebasePushService::OnDisable()
{
    PushMessages::TokenArrived.Remove(_hearsToken);
    PushMessages::Arrived.Remove(_hearsMessages);
}

void FirebasePushService::OnTokenReceived(std::string_view token)
{
    Log("---- OnTokenReceived "); // never log the token: with it, anybody could send messages to this device
    _tokenFromFirebase = token;
}

void FirebasePushService::OnMessageReceived(const PushMessages::Data& data)
{
    if (data.IsEmpty())
        return;
    _pushDataKeys.clear();
    for (const auto& entry : data)
        _pushDataKeys.push_back(entry._key);
    PerformNotification(data.begin()->_value);
}
