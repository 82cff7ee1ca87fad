#include "tools/editing/questions.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/ui_manager.h"
#include <memory>
#include <optional>

namespace Questions {

static bool IsPopupShowing() { return UIManager::IsShowingUI<ShrinkingPopup>(); }

/// A popup can disappear unanswered, together with its scene. Then the question is asked again.
Answer<bool> Agreed(Question question)
{
    const auto answer = std::make_shared<std::optional<bool>>();
    while (!*answer) {
        co_await Until([] { return !IsPopupShowing(); });
        QirelUtility::ToolsTwoButtonPopup(
            question._message, question._yes, [answer] { *answer = true; }, question._no, [answer] { *answer = false; },
            question._title);
        UIManager::GetUI<ToolsQuitPopup>()->_canBeEscaped = question._canBeEscaped;
        co_await Until([given = answer.get()] { return *given || !UIManager::IsShowingUI<ToolsQuitPopup>(); });
    }
    co_return **answer;
}

Routine Tell(std::string message, std::string title)
{
    co_await Until([] { return !IsPopupShowing(); });
    QirelUtility::ShowOneButtonPopup(message, "Ok", nullptr, title);
}

}
