#pragma once
#include "engine/core.h"

// For developers: finds voices and pictures that are missing from the school's storage. The names of the files to look
// for are read from the template files that are packed with the app. For each missing file, an error is logged.
namespace CustomMenuItems {

inline Event<> _validationCompleteListener; // raised when ValidateAll() has ended

Routine ValidateAll();
void ValidateAudibles();
void ValidateAssessmentQuestions();
void ValidateInstructions();

Routine CheckFileAvailability(std::string address, Function<void(bool)> callback);
std::string BucketUrl();

}
