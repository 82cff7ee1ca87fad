#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_manager.h"
#include "shell/screens/ui_manager.h"
#include "shell/screens/way_out.h"
#include <memory>
#include <utility>

namespace {

/// The child's latest tap on something that needs the internet. The app then checks whether there is internet. The
/// result is ignored if the child has left the page, ended the wait or tapped another such thing.
struct NetworkWish {
    const ISceneLoader* _page = SceneManager::_instance().Peek();
    Ref<LoadingUI> _picture; // shown once the wait is long enough to notice

    bool IsAlive() const
    {
        const bool isLeaving = !_picture && UIManager::IsShowingUI<LoadingUI>();
        return _page == SceneManager::_instance().Peek() && !isLeaving;
    }
};
std::shared_ptr<NetworkWish> latest;

void EndLatest()
{
    const auto wish = std::exchange(latest, nullptr);
    if (wish && wish->_picture)
        wish->_picture->DestroyGameObject();
}

}

void QirelUtility::IfConnected(const Component& host, Action action, Action without)
{
    constexpr float Unnoticed = 0.2f; // seconds
    EndLatest();
    latest = std::make_shared<NetworkWish>();
    const auto current = [wish = std::weak_ptr(latest)] {
        const auto alive = wish.lock();
        return alive && alive->IsAlive() ? alive : nullptr;
    };
    UIManager::instance()->After(Unnoticed, [current] {
        if (const auto wish = current()) {
            wish->_picture = &UIManager::LoadUI<LoadingUI>();
            WayOut::Offer(EndLatest);
        }
    });
    CheckInternetConnection([=, host = Ref<const Component>(&host)](bool isConnected) {
        if (!current())
            return;
        EndLatest();
        if (host)
            isConnected ? action() : without();
    });
}
