#pragma once
#include <string>
#include <string_view>

/// The school only accepts changes that come with its key. On the computer that runs the school, the key is in the file
/// "school.key"; other authors need a copy of that file.
namespace SchoolKey {

void NoteAnswer(int status); // call this with the HTTP status of the school's answer to each change
/// If the school has refused the last change because of the key, returns a text that tells the author what to do. If
/// not, returns `otherwise`.
std::string AdviceOr(std::string_view otherwise);

}
