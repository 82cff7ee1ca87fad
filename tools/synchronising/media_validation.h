#pragma once
#include "engine/core.h"

// For developers: are the voices and pictures in the storage that the packed template files name? Asks for one after
// the other; what is missing is an error in the log.
namespace CustomMenuItems {

inline Event<> _validationCompleteListener; // after ValidateAll

Routine ValidateAll();
void ValidateAudibles();
void ValidateAssessmentQuestions();
void ValidateInstructions();

Routine CheckFileAvailability(std::string address, Function<void(bool)> callback);
std::string BucketUrl();

}
