#pragma once
#include "device.h"
#include "engine/scene/routine.h"
#include <string>

namespace engine {

// The inside of the device's services. Components never include this.

/// What a desktop and a browser each do in their own way, where there is a screen.
namespace DeviceSystem {
bool OpenAddress(const std::string& address);
void OpenSettings(Device::SettingsOf page);
void OpenFile(const std::string& path);
void HandOverPicture(const std::string& path); // that was saved for the gallery
void KeepAwake(bool isAwake);
void TellHostingPage(const std::string& event, const std::string& text);
/// "file" or "choice", the title, and what programs/ask_user.cpp takes after them. The lines of the answer.
Answer<std::vector<std::string>> AskUser(std::vector<std::string> words);
}

}
