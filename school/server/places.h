#pragma once
#include "school/server/records.h"

namespace school {

class School;

/// It is from before that day, once that has come.
bool IsOver(const std::string& begins, int64_t doneAt);

bool IsFinished(const Place& place, const Kept& kept);

/// All that the child is to do, as its plan names it, and which work belongs to it: "Lesson_ba" to the first place of a
/// lesson, "Lesson_ba.2" to the second. If a child has done the second one only, and the first one's week is deleted,
/// the place that is left has "Lesson_ba", of which nothing is done. Then "Lesson_ba.2" takes that place, or the child
/// would have to do it again.
std::vector<Place> PlacesOf(const Student& student, const Kept& kept);

/// Of all works on this content, the one that the child is at: the first that isn't finished.
std::string WorkOn(const std::string& content, const Student& student, const Kept& kept);

/// Under which name the answers to a test are kept, by itself or within this work: each time has its own.
std::string AnswersIn(std::string_view work, const std::string& test);
std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test);

}
