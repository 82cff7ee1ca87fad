#pragma once
#include "backend/records/device_info.h"

/// Tells the school which device the child uses. The app does this after each sign-in, in StudentResolver.
class DeviceInfoHandler {
public:
    static DeviceInfoHandler& _instance();
    DeviceInfo GetDeviceInfo() const;
    void SendDeviceInfo() const;
};
