#include "shell/popups/network_watch.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

COMPONENT(NetworkWatch);

void NetworkWatch::WhenBack(const Component& owner, Action action)
{
    Begin()._networkIsBack.Add(&owner, std::move(action));
}

void NetworkWatch::Stay(const Component& screen, ErrorType why, Action refresh)
{
    if (!IsErrorNetwork(why))
        return QirelUtility::ShowPageFailure(why, While(&screen, refresh), [] {});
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

void NetworkWatch::OnStart() { After(_pause, "Look"); }

/// Checks whether the internet is back. If it is, runs the actions of all waiting screens. A screen that still gets no
/// answer from the school can wait again. The pause before the next check is then twice as long.
void NetworkWatch::Look()
{
    QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
        if (isConnected && !_networkIsBack.HasListener())
            return Destroy();
        if (isConnected) {
            _pause = std::min(_pause * 2, 60.0f);
            Event<> waiting = std::move(_networkIsBack);
            waiting.Raise();
        }
        After(_pause, "Look");
    }));
}
