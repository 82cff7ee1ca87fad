#pragma once
#include "engine/core.h"

namespace ocr {

void Tell(std::string_view message, std::string_view title = "Error");
void TellUnreadablePdf();
void TellBadName();
/// Text for a message, such as "Pages 1, 4 and 12 more". Pages count from 0, as everywhere in the tool.
std::string NamePages(std::vector<int> pages);
std::string NameSome(const std::vector<std::string>& names);

Answer<bool> Ask(std::string question, std::string title); // true for "YES", false for "No"
Answer<bool> AskToOverwrite();
Answer<bool> AskToOverwriteOthers(std::string bookName);  // somebody else's changes of this book
Answer<bool> AskToOverwriteAnother(std::string bookName); // a different book of the same name
Answer<bool> AskToRename(std::string before);             // was this book called `before` when it was last exported?
Answer<bool> AskToAdd(std::string present);               // export this book as a new one, beside the book `present`?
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
