#pragma once
#include "school/server/records.h"

namespace school {

class School;

/// It is from before that day, once that has come.
bool IsOver(const std::string& begins, int64_t doneAt);

bool IsFinished(const Student& student, const Kept& kept, const std::string& work);

/// All that the child is to do, as its plan names it, and which work belongs to it. The first place of a lesson has
/// "Lesson_ba", the second "Lesson_ba.2". What has lost its place takes one where less is done.
std::vector<Place> PlacesOf(const Student& student, const Kept& kept);

/// Of all works on this content, the one that the child is at: the first that isn't finished.
std::string WorkOn(const std::string& content, const Student& student, const Kept& kept);

/// Under which name the answers to a test are kept, by itself or within this work: each time has its own.
std::string AnswersIn(std::string_view work, const std::string& test);
std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test);

}
