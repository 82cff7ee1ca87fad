#pragma once
#include <string>
#include <vector>

/// Returns the `listed` wrong answers that can be offered. Leaves out those that look like a right one, which an
/// author may have listed by mistake, and words that the word bank doesn't have.
std::vector<std::string> WrongAnswers(std::vector<std::string> listed, const std::vector<std::string>& right);

/// The fault of an exercise whose right answers can't all be shown; empty when all is well.
std::string UnknownAnswer(const std::vector<std::string>& right);
