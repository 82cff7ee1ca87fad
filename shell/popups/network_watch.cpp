#include "shell/popups/network_watch.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/ui_manager.h"

COMPONENT(NetworkWatch);

void NetworkWatch::WhenBack(const Component& owner, Action action)
{
    Begin()._networkIsBack.Add(&owner, std::move(action));
}

void NetworkWatch::Stay(const Component& screen, Action refresh)
{
    const auto wait = [&screen, refresh] { WhenBack(screen, refresh); };
    if (_instance && _instance->_doesChildKnow)
        wait();
    else
        QirelUtility::ShowNoWifiPopup(While(&screen, refresh), While(&screen, wait));
}

NetworkWatch& NetworkWatch::Begin()
{
    if (!_instance)
        _instance = &Make("NetworkWatch", &UIManager::instance()->Owner()).Add<NetworkWatch>();
    return *_instance;
}

void NetworkWatch::OnStart()
{
    constexpr float Pause = 3;
    After(Pause, [this] {
        QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
            if (!isConnected)
                return OnStart();
            _networkIsBack.Raise();
            Destroy();
        }));
    });
}
