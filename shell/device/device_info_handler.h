#pragma once
#include "backend/records/device_info.h"

/// Tells the school which device the child uses. This is done after each sign-in:
/// DeviceInfoHandler::_instance().SendDeviceInfo()
class DeviceInfoHandler {
public:
    static DeviceInfoHandler& _instance();
    DeviceInfo GetDeviceInfo() const;
    void SendDeviceInfo() const;
};
