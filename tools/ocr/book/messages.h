#pragma once
#include "engine/core.h"

namespace ocr {

void Tell(std::string_view message, std::string_view title = "Error");
void TellUnreadablePdf();
void TellBadName();
/// For example "Pages 1, 4 and 12 more", with the numbers that the tool shows.
std::string NamePages(std::vector<int> pages);
std::string NameSome(const std::vector<std::string>& names);

Answer<bool> Ask(std::string question, std::string title); // true for "YES", false for "No"
Answer<bool> AskToOverwrite();
Answer<bool> AskToOverwriteOthers(std::string bookName);
Answer<bool> AskToOverwriteAnother(std::string bookName);
Answer<bool> AskToRename(std::string before);
Answer<bool> AskToAdd(std::string present);
Answer<bool> AskToLoseWords();
Answer<bool> AskToLoseTimes();
Answer<std::string> ChooseFile(std::string title, std::vector<std::string> endings); // empty if none was chosen

/// The loading screen covers the tool while this lives.
class Busy {
public:
    Busy();
    ~Busy();
    Busy(const Busy&) = delete;

private:
    Ref<Component> _screen;
};

}
