#pragma once
#include "engine/core.h"

namespace ocr {

void Tell(std::string_view message, std::string_view title = "Error");
void TellUnreadablePdf();
void TellBadName();
/// Returns text for a message, such as "Pages 0, 3, 8". If there are more than six pages, the text has the first six
/// numbers and says how many more there are. The first page is number 0, as everywhere in this tool.
std::string NamePages(std::vector<int> pages);
std::string NameSome(const std::vector<std::string>& names);

Answer<bool> Ask(std::string question, std::string title); // true for "YES", false for "No"
Answer<bool> AskToOverwrite();
/// Asks whether to overwrite the changes that somebody else has made to this book.
Answer<bool> AskToOverwriteOthers(std::string bookName);
/// Asks whether to overwrite a different book that has the same name.
Answer<bool> AskToOverwriteAnother(std::string bookName);
/// Asks whether `before` is the open book's former name. Call this if the school has a book with the same id, but with
/// the name `before`. If the user says yes, the export overwrites the school's book.
Answer<bool> AskToRename(std::string before);
/// Asks whether to export the open book as a new book, and to keep the school's book, which is called `present`. Call
/// this with the same name if the user answers no to AskToRename().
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
