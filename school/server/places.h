#pragma once
#include "school/server/records.h"

namespace school {

class School;

/// True if something done at `doneAt` has to be done again: the day `begins` has come, and `doneAt` is before that day.
bool IsOver(const std::string& begins, int64_t doneAt);

bool IsFinished(const Place& place, const Kept& kept);

/// Lists the places in the child's plan, one for each time that something is assigned, and names the saved work of
/// each: "Lesson_ba" for the first place of a lesson, "Lesson_ba.2" for the second. If the child has only done the
/// second one, and the first one's week is then deleted, the place that is left still gets "Lesson_ba.2". With
/// "Lesson_ba", of which nothing is done, the child would have to do the lesson again.
std::vector<Place> PlacesOf(const Student& student, const Kept& kept);

/// The name of the child's current work on this content: the first one that isn't finished.
std::string WorkOn(const std::string& content, const Student& student, const Kept& kept);

/// The name under which a test's answers are saved, if the test is this work or part of it: "Test.2" within
/// "Lesson_ba.2".
std::string AnswersIn(std::string_view work, const std::string& test);
/// The name under which the child's answers are saved when the child next takes this test.
std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test);

}
