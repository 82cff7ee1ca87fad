#include "content/inputs/wrong_answers.h"
#include "backend/services/metadata_service.h"
#include "core/extensions/strings.h"
#include <algorithm>

static bool IsBlank(const AudibleTextInfo& word)
{
    return word._letters.empty() && (word._imageUrl.empty() || word._imageUrl == AudibleTextInfo::MISSING_IMG_URL);
}

/// Returns true if a child would see the same word for both keys. Two different keys may have the same letters.
static bool LookAlike(const std::string& one, const std::string& other)
{
    if (Trimmed(one) == Trimmed(other))
        return true;
    const std::string letters = Metadata().GetAudible(one)._letters;
    return !letters.empty() && letters == Metadata().GetAudible(other)._letters;
}

std::vector<std::string> WrongAnswers(std::vector<std::string> listed, const std::vector<std::string>& right)
{
    std::erase_if(listed, [&](const std::string& wrong) {
        return IsBlank(Metadata().GetAudible(wrong)) ||
               std::ranges::any_of(right, [&](const std::string& answer) { return LookAlike(wrong, answer); });
    });
    return listed;
}

std::string UnknownAnswer(const std::vector<std::string>& right)
{
    const auto unknown = std::ranges::find_if(
        right, [](const std::string& answer) { return !answer.empty() && IsBlank(Metadata().GetAudible(answer)); });
    return unknown == right.end() ? "" : "there is no word " + *unknown;
}
