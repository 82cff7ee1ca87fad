#include "tools/ocr/book/messages.h"
#include "core/extensions/done.h"
#include "engine/device/dialogs.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

namespace ocr {

void Tell(std::string_view message, std::string_view title)
{
    QirelUtility::ShowOneButtonPopup(message, "Ok", nullptr, title);
}

void TellUnreadablePdf() { Tell("This PDF can't be read: it is empty, damaged or locked with a password"); }

void TellBadName() { Tell("A book can't have this name: it needs two letters or more, and no \\"); }

std::string NameSome(const std::vector<std::string>& names)
{
    constexpr size_t Most = 6;
    std::string text;
    for (size_t n = 0; n < std::min(names.size(), Most); ++n)
        text += (n ? ", " : "") + names[n];
    return names.size() > Most ? text + " and " + std::to_string(names.size() - Most) + " more" : text;
}

std::string NamePages(std::vector<int> pages)
{
    std::ranges::sort(pages);
    std::vector<std::string> numbers;
    for (const int page : pages)
        numbers.push_back(std::to_string(page));
    return (pages.size() == 1 ? "Page " : "Pages ") + NameSome(numbers);
}

Answer<bool> Ask(std::string question, std::string title)
{
    const auto isYes = std::make_shared<bool>(false);
    co_await Done([&](Action then) {
        const Action yes = [isYes, then] { *isYes = true, then(); };
        QirelUtility::ToolsTwoButtonPopup(question, "YES", yes, "No", then, title);
    });
    co_return *isYes;
}

Answer<bool> AskToOverwrite() { return Ask("Overwrite it? This book already exists! ", "KEY_OOPS"); }

Answer<bool> AskToOverwriteOthers(std::string bookName)
{
    return Ask(bookName + ": somebody else has changed it at the school, or you have from another computer. Overwrite "
                          "that work?",
               "KEY_OOPS");
}

Answer<bool> AskToOverwriteAnother(std::string bookName)
{
    return Ask("The school has another book called " + bookName +
                   ". Overwrite it? If not, answer No, and give yours another name under Settings.",
               "KEY_OOPS");
}

// These questions put the book's name on a line of its own. Within an English line, the parts of an Arabic name could
// change places.

Answer<bool> AskToRename(std::string before)
{
    return Ask("Is this your book's former name at the school?\n" + before +
                   "\nYES overwrites that book, name and all.",
               "Another name");
}

Answer<bool> AskToAdd(std::string present)
{
    return Ask("Export yours as a new book, beside this one?\n" + present, "A new book");
}

Answer<bool> AskToLoseWords()
{
    return Ask(
        "These pages have their words already. They would be found anew, and what you corrected in them would be "
        "lost, with their times. Go on?",
        "Words");
}

Answer<bool> AskToLoseTimes() { return Ask("Words that have their times already would lose them. Go on?", "Times"); }

Answer<std::string> ChooseFile(std::string title, std::vector<std::string> endings)
{
    static std::string folder; // of the last chosen file: a book's narrations are usually in one folder
    const Busy busy;           // the dialog is a window of its own, and the book must not change behind it
    const std::vector<std::string> paths = co_await Dialogs::ChooseFiles(title, folder, endings);
    if (paths.empty())
        co_return "";
    folder = paths.front().substr(0, paths.front().find_last_of("/\\"));
    co_return paths.front();
}

Busy::Busy() : _screen(&UIManager::LoadUI<LoadingUI>(true)) {}

Busy::~Busy()
{
    if (_screen)
        _screen->Destroy();
}

}
