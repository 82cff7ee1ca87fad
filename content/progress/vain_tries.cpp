#include "content/progress/vain_tries.h"
#include "backend/services/student_service.h"
#include "engine/storage/settings.h"
#include <fmt/format.h>

VainTries::VainTries(std::string_view lessonId, std::string_view contentId)
    : _key(fmt::format("VainTries/{}/{}/{}", School()._currentStudent ? School()._currentStudent->_studentId : 0,
                       lessonId, contentId))
{}

bool VainTries::AreEnough() const { return Settings::GetFloat(_key) >= Enough; }

void VainTries::Add(float tries)
{
    Settings::Set(_key, Settings::GetFloat(_key) + tries);
    _changed.Raise();
}

void VainTries::Forget() { Settings::Delete(_key); }
