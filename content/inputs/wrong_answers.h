#pragma once
#include <string>
#include <vector>

/// Returns those of the `listed` wrong answers that can be offered to a child. Leaves out words that the word bank
/// doesn't have. Also leaves out words that look the same as a right answer: an author may have listed them by mistake.
std::vector<std::string> WrongAnswers(std::vector<std::string> listed, const std::vector<std::string>& right);

/// Returns a message for an exercise's Fault() if the word bank has nothing to show for one of the right answers.
/// Returns an empty text if all is well.
std::string UnknownAnswer(const std::vector<std::string>& right);
