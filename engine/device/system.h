#pragma once
#include "device.h"
#include "engine/scene/routine.h"
#include <string>

namespace engine {

// Internal to the device's services. Components never include this.

/// Functions that work differently on a desktop and in a browser. They are in desktop/system.cpp and web/system.cpp.
namespace DeviceSystem {
bool OpenAddress(const std::string& address);
void OpenSettings(Device::SettingsOf page);
void OpenFile(const std::string& path);
/// Gives the user a picture that Gallery::Save() has saved. A browser downloads the picture. On a desktop, the picture
/// is already in the user's folder.
void HandOverPicture(const std::string& path);
void KeepAwake(bool isAwake);
void TellHostingPage(const std::string& event, const std::string& text);
/// Shows a dialog. Returns the paths of the chosen files or the number of the chosen option, or nothing if the user
/// cancels. `words` are the arguments of the program ask_user, which are explained in programs/ask_user.cpp.
Answer<std::vector<std::string>> AskUser(std::vector<std::string> words);
}

}
