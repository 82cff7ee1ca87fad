#pragma once
#include "device.h"
#include "engine/scene/routine.h"
#include <string>

namespace engine {

// Internal to the device's services. Components never include this.

/// What a desktop and a browser each do in their own way, where there is a screen.
namespace DeviceSystem {
bool OpenAddress(const std::string& address);
void OpenSettings(Device::SettingsOf page);
void OpenFile(const std::string& path);
void HandOverPicture(const std::string& path); // a picture that was saved for the gallery
void KeepAwake(bool isAwake);
void TellHostingPage(const std::string& event, const std::string& text);
/// Takes "file" or "choice", the title, and the further arguments of programs/ask_user.cpp. Returns the lines of the
/// answer.
Answer<std::vector<std::string>> AskUser(std::vector<std::string> words);
}

}
