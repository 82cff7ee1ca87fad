#include "dialogs.h"
#include "device.h"
#include "engine/core.h"
#include "system.h"
#include <cstdlib>
#include <deque>

namespace engine {

static std::deque<std::vector<std::string>> prepared;
void Dialogs::AnswerNext(std::vector<std::string> lines) { prepared.push_back(std::move(lines)); }

static Answer<std::vector<std::string>> Ask(std::vector<std::string> words)
{
    Device::Tell("asks: " + words[1]);
    std::vector<std::string> lines;
    if (!prepared.empty()) {
        lines = std::move(prepared.front());
        prepared.pop_front();
        co_await NextFrame();
    } else if (Device::HasScreen())
        lines = co_await DeviceSystem::AskUser(std::move(words));
    else
        co_await NextFrame();
    co_return std::move(lines);
}

Answer<std::vector<std::string>> Dialogs::ChooseFiles(std::string title, std::string folder,
                                                      std::vector<std::string> endings, Files howMany)
{
    std::vector<std::string> words{"file", title, folder, howMany == Files::Many ? "many" : "one"};
    words.insert(words.end(), endings.begin(), endings.end());
    std::vector<std::string> files = co_await Ask(std::move(words));
    co_return std::move(files);
}

Answer<int> Dialogs::ChooseOption(std::string title, std::vector<std::string> options, int current)
{
    std::vector<std::string> words{"choice", title, std::to_string(current)};
    words.insert(words.end(), options.begin(), options.end());
    const std::vector<std::string> lines = co_await Ask(std::move(words));
    co_return lines.empty() ? -1 : std::atoi(lines[0].c_str());
}

}
