#include "core/vocabulary/spoken_texts.h"
#include "core/vocabulary/storage_addresses.h"

AudibleTextInfo AudibleTextInfo::DEFAULT_AUDIBLE()
{
    AudibleTextInfo missing;
    missing._imageUrl = MISSING_IMG_URL;
    missing._audioUrl = MISSING_AUDIO_URL;
    return missing;
}

std::string AudibleTextInfo::GetImageUrl() const { return StorageAddresses::OfFile(_imageUrl); }

std::string AudibleTextInfo::GetAudioUrl() const { return StorageAddresses::OfFile(_audioUrl); }

std::string ActivityInstruction::audioUrl() const { return StorageAddresses::OfFile(fileName); }

std::string ActivityFeedback::GetAudioUrl() const { return StorageAddresses::OfFile(_audioName); }

std::string ActivityFeedback::GetImageUrl() const { return StorageAddresses::OfFile(_imageName); }

std::string AssessmentQuestion::GetAudioUrl() const { return StorageAddresses::OfFile(_audioUrl); }

std::string AssessmentQuestion::ListeningAudioUrl() const { return StorageAddresses::OfFile(_listeningAudio); }
