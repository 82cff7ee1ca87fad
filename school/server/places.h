#pragma once
#include "school/server/records.h"

namespace school {

class School;

/// True if something done at `doneAt` has to be done again: the day `begins` has come, and `doneAt` is before that day.
bool IsOver(const std::string& begins, int64_t doneAt);

bool IsFinished(const Place& place, const Kept& kept);

/// Lists the places in the child's plan: one for each time that something is assigned. Each has the name under which
/// the child's work there is saved. If a lesson is assigned twice, these names are "Lesson_ba" and "Lesson_ba.2". When
/// a teacher deletes one of the two weeks, the place that is left gets the name whose work has got further, so that the
/// child needn't do the lesson again.
std::vector<Place> PlacesOf(const Student& student, const Kept& kept);

/// The name under which the child's next work on this content is saved. It belongs to the first place that isn't
/// finished, or else to the last.
std::string WorkOn(const std::string& content, const Student& student, const Kept& kept);

/// The name under which a test's answers are saved. It ends like the name of the work that the test belongs to:
/// "Test.2" for a test in "Lesson_ba.2".
std::string AnswersIn(std::string_view work, const std::string& test);
/// The name under which the child's answers are saved when the child next takes this test.
std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test);

}
