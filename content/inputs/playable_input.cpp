#include "content/inputs/playable_input.h"

void LogBrokenInput(std::string_view contentId, std::string_view fault)
{
    LogError("{} can't be played: {}", contentId, fault);
}
