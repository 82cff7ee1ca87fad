#pragma once
#include "school/server/records.h"

namespace school {

class School;

/// Returns true if a child's work is too old to count in a week or school year: the child then has to do the work
/// again. `doneAt` is the time of the work, and `begins` is the first day of the week or year. Until that day, the
/// function always returns false, because old work still counts.
bool IsTooOld(const std::string& begins, int64_t doneAt);

bool IsFinished(const Place& place, const Kept& kept);

/// Returns the entries of the child's plan, without the weeks that begin in the future. If the plan contains a lesson
/// twice, the child does the lesson twice. The work is then saved under two names, "Lesson_ba" and "Lesson_ba.2". If a
/// teacher deletes one of these two entries, the remaining entry keeps the work in which the child got further.
std::vector<Place> PlacesOf(const Student& student, const Kept& kept);

/// Returns the name under which the child's next work on this content is saved. If the plan has the content several
/// times, this is the name of the first entry that isn't finished, or of the last entry if all are finished.
std::string WorkOn(const std::string& content, const Student& student, const Kept& kept);

/// Returns the name under which the child's answers to a test are saved. `work` is the name under which the child's
/// work on the test's lesson is saved. For the work "Lesson_ba.2" and the test "Test", the function returns "Test.2".
std::string AnswersIn(std::string_view work, const std::string& test);
/// Returns the name under which the child's answers are saved when the child takes this test the next time.
std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test);

}
