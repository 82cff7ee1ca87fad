#pragma once
#include "engine/scene/describe.h"
#include <optional>

/// What the app tells the school about the device after each sign-in.
struct DeviceInfo {
    int64_t _studentId = 0;
    std::optional<std::string> _firebaseToken; // the device's address for push messages; unset until it has arrived
    std::string _appVersion;
    std::string _engineVersion;
    std::string _operatingSystem;
    std::string _operatingSystemDetails;
    std::string _graphicMemorySize; // megabytes
    std::string _systemMemorySize;
    std::string _type;
    std::string _name;
    std::string _model;
    std::string _appLanguage; // "AR" or "EN"
    DESCRIBE_RECORD(DeviceInfo, _studentId, _firebaseToken, _appVersion, _engineVersion, _operatingSystem,
                    _operatingSystemDetails, _graphicMemorySize, _systemMemorySize, _type, _name, _model, _appLanguage)
};
