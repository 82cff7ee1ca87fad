#pragma once
#include "engine/scene/routine.h"
#include <string>

namespace engine {

/// Questions in windows of the device itself. Without a screen nobody answers, so they count as cancelled, unless a
/// test has set the answer.
class Dialogs {
public:
    enum class Files : uint8_t { One, Many };
    /// Takes endings without dots: {"png", "jpg"}. Returns the full paths of the files; none when cancelled.
    static Answer<std::vector<std::string>> ChooseFiles(std::string title, std::string folder,
                                                        std::vector<std::string> endings, Files howMany = Files::One);
    /// The number of the chosen text, counted from 0; -1 when cancelled.
    static Answer<int> ChooseOption(std::string title, std::vector<std::string> options, int current);

    /// For tests: answers the next dialog with these lines, which are paths or the number of an option.
    static void AnswerNext(std::vector<std::string> lines);
};

}
