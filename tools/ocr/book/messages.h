#pragma once
#include "engine/core.h"

namespace ocr {

void Tell(std::string_view message, std::string_view title = "Error");
void TellUnreadablePdf();
void TellBadName();
/// Returns text for a message, such as "Pages 1, 4 and 12 more". In `pages`, the first page is number 0, as everywhere
/// in this tool.
std::string NamePages(std::vector<int> pages);
std::string NameSome(const std::vector<std::string>& names);

Answer<bool> Ask(std::string question, std::string title); // true for "YES", false for "No"
Answer<bool> AskToOverwrite();
/// Asks whether to overwrite the changes that somebody else has made to this book.
Answer<bool> AskToOverwriteOthers(std::string bookName);
/// Asks whether to overwrite a different book that has the same name.
Answer<bool> AskToOverwriteAnother(std::string bookName);
/// Asks whether the school's book with the name `before` is the open book under its former name. If so, the export
/// overwrites that book.
Answer<bool> AskToRename(std::string before);
/// Asks whether to export the open book as a new book. The school then also keeps its book with the name `present`.
Answer<bool> AskToAdd(std::string present);
Answer<bool> AskToLoseWords();
Answer<bool> AskToLoseTimes();
Answer<std::string> ChooseFile(std::string title, std::vector<std::string> endings); // empty if none was chosen

/// Covers the tool with the loading screen for as long as this object exists.
class Busy {
public:
    Busy();
    ~Busy();
    Busy(const Busy&) = delete;

private:
    Ref<Component> _screen;
};

}
