#pragma once
#include "backend/records/device_info.h"

/// Tells the school after each sign-in on what device the child learns: DeviceInfoHandler::_instance().SendDeviceInfo()
class DeviceInfoHandler {
public:
    static DeviceInfoHandler& _instance();
    DeviceInfo GetDeviceInfo() const;
    void SendDeviceInfo() const; // nobody waits for the answer
};
