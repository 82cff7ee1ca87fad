#pragma once
#include "engine/core.h"

// For developers: checks that the storage has all voices and pictures that are named in the template files packed with
// the app. Asks for one file after the other, and logs an error for each missing file.
namespace CustomMenuItems {

inline Event<> _validationCompleteListener; // raised when ValidateAll() has ended

Routine ValidateAll();
void ValidateAudibles();
void ValidateAssessmentQuestions();
void ValidateInstructions();

Routine CheckFileAvailability(std::string address, Function<void(bool)> callback);
std::string BucketUrl();

}
