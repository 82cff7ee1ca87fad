#pragma once
#include <string>
#include <vector>

/// What can be offered beside the right answers. An author may have listed one of those here, too: a child couldn't
/// tell the two cards apart. Nor is there anything to see of a word that the bank doesn't have.
std::vector<std::string> WrongAnswers(std::vector<std::string> listed, const std::vector<std::string>& right);

/// The fault of an exercise whose right answers can't all be shown; empty when all is well.
std::string UnknownAnswer(const std::vector<std::string>& right);
