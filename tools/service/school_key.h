#pragma once
#include <string>
#include <string_view>

/// The school only accepts changes that come with its key. On the computer that runs the school, the key is in the file
/// "school.key"; other authors need a copy of that file.
namespace SchoolKey {

void NoteAnswer(int status); // call this with the HTTP status of the school's answer to each change
/// Returns advice for the author if the school refused the last change because of the key, and `otherwise` if not.
std::string AdviceOr(std::string_view otherwise);

}
