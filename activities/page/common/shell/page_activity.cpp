#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/quit_button.h"
#include "content/engines/common_game_handler.h"
#include "content/hints/hint_manager.h"
#include "core/extensions/delays.h"
#include "engine/ui/button.h"
#include "shell/popups/qirel_utility.h"
#include <utility>

namespace {
constexpr float WinScreenSeconds = 2.5f;
constexpr int Stars = 3;
}

void PageActivity::OnCreate()
{
    Instance = this;
    const CommonGameHandler* host = CommonGameHandler::instance();
    if (_locksBack && host && host->_backButton && !host->_backButton->Get<QuitButton>())
        host->_backButton->Owner().Add<QuitButton>();
}

void PageActivity::PlayHint()
{
    if (HintManager* hints = HintManager::instance())
        hints->Play();
}

void PageActivity::PlayHintSoon() { PerformActionWithDelay(*this, 1, PlayHint); }

void PageActivity::Solved()
{
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->KeepStars(Stars);
}

bool PageActivity::Win()
{
    if (std::exchange(_hasWon, true))
        return false;
    Solved();
    if (WinScreen)
        WinScreen->Show();
    QuitButton::IsPauseEnabled.Raise(false);
    return true;
}

void PageActivity::ShowWinScreen()
{
    if (Win())
        After(WinScreenSeconds, [this] { ExitGame(); });
}

void PageActivity::ExitGame()
{
    if (std::exchange(gameplayProgress, GameplayProgress::Complete) == GameplayProgress::Complete)
        return;
    if (CommonGameHandler* host = CommonGameHandler::instance())
        host->GameFinished(Stars);
}

void PageActivity::GiveUp()
{
    QirelUtility::ShowOneButtonPopup("KEY_DATA_ISSUE", "KEY_OK", [] {
        if (CommonGameHandler* host = CommonGameHandler::instance())
            host->onQuit();
    });
}
