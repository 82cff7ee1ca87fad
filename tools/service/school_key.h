#pragma once
#include <string>
#include <string_view>

/// The school only takes what comes with its key. It lies with who opened the school, and others have to be given it.
namespace SchoolKey {

void NoteAnswer(int status); // to what was written last
/// What to do, if that was refused.
std::string AdviceOr(std::string_view otherwise);

}
