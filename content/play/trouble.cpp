#include "content/play/trouble.h"
#include "content/play/item_done.h"
#include "shell/popups/qirel_utility.h"
#include <utility>

namespace ContentPlayer {

void GiveUp(Action leave, ErrorType why, std::string_view messageKey, std::string_view titleKey)
{
    ItemCantBeDone.Raise(!MayWorkLater(why));
    QirelUtility::ShowOneButtonPopup(messageKey, "KEY_OK", std::move(leave), titleKey);
}

void AskAgain(Action again, Action leave)
{
    QirelUtility::ShowNoWifiPopup(std::move(again), [leave = std::move(leave)] {
        ItemCantBeDone.Raise(false);
        leave();
    });
}

}
