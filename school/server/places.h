#pragma once
#include "school/server/records.h"

namespace school {

class School;

/// Returns true if the work that a child did at the time `doneAt` no longer counts, and has to be done again. When the
/// day `begins` comes, this happens to all work from before that day.
bool IsOver(const std::string& begins, int64_t doneAt);

bool IsFinished(const Place& place, const Kept& kept);

/// Returns the entries of the child's plan, without the weeks that begin in the future. Each entry has the name under
/// which the child's work on it is saved. If two weeks contain the same lesson, the names are "Lesson_ba" and
/// "Lesson_ba.2", and the child does the lesson twice. If a teacher deletes one of the two weeks, the other week keeps
/// the work in which the child got further.
std::vector<Place> PlacesOf(const Student& student, const Kept& kept);

/// Returns the name under which the child's next work on this content is saved. If the plan has the content several
/// times, this is the name of the first entry that isn't finished, or of the last entry if all are finished.
std::string WorkOn(const std::string& content, const Student& student, const Kept& kept);

/// Returns the name under which the answers to a test are saved. `work` is the saved name of the lesson that contains
/// the test. For "Lesson_ba.2" and "Test", the result is "Test.2".
std::string AnswersIn(std::string_view work, const std::string& test);
/// Returns the name under which the child's answers are saved when the child takes this test the next time.
std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test);

}
