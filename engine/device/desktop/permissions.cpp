#include "engine/device/permissions.h"
#include "engine/core.h"
#include "engine/device/device.h"
#include "engine/device/program.h"
#include "engine/scene/frame.h"
#include "engine/scene/world.h"
#include "engine/storage/settings.h"
#include <cstdlib>
#include <memory>

namespace engine {

namespace {
constexpr int Unasked = -1;
constexpr const char* Keys[] = {"device.microphone", "device.camera"};

int Known(Permission permission)
{
    const int otherwise = Device::HasScreen() ? Unasked : int(PermissionAnswer::Granted);
    return Settings::GetInt(Keys[int(permission)], otherwise);
}

struct Question {
    Permission _permission;
    Ref<Component> _owner;
    bool _hasOwner;
    Function<void(PermissionAnswer)> _listener;
    std::unique_ptr<Program> _window; // none if the answer is known
};
std::vector<Question> questions;

std::unique_ptr<Program> OpenWindow(Permission permission)
{
    const char* wish = permission == Permission::Camera ? "May the app use the camera?" : "May the app record sound?";
    const std::vector<std::string> words{"ask_user", "choice", wish, "0", "Yes", "Not now", "Never"};
    constexpr float aDay = 24 * 3600;
    return std::make_unique<Program>(words, aDay);
}

void Answer(Question& question)
{
    if (question._window) {
        const std::string& line = question._window->End()._output; // nothing if the window was closed
        const int answer = line.empty() ? int(PermissionAnswer::Refused) : std::atoi(line.c_str());
        Settings::Set(Keys[int(question._permission)], answer);
    }
    if (question._listener && (!question._hasOwner || question._owner))
        Guarded([&] { question._listener(PermissionAnswer(Known(question._permission))); });
}

void AnswerQuestions()
{
    std::vector<Question> open = std::move(questions);
    questions.clear();
    for (Question& question : open)
        if (question._window && !question._window->HasEnded())
            questions.push_back(std::move(question));
        else
            Answer(question);
}
const FramePart answering{Phase::End, 0, &AnswerQuestions};
}

bool Permissions::IsGranted(Permission permission) { return Known(permission) == int(PermissionAnswer::Granted); }

void Permissions::Ask(const Component* owner, Permission permission, Function<void(PermissionAnswer)> listener)
{
    const int known = Known(permission);
    const bool mustAsk = Device::HasScreen() && (known == Unasked || known == int(PermissionAnswer::Refused));
    questions.push_back({permission, owner, owner != nullptr, std::move(listener),
                         mustAsk ? OpenWindow(permission) : std::unique_ptr<Program>()});
}

void Permissions::Pretend(Permission permission, PermissionAnswer answer)
{
    Settings::Set(Keys[int(permission)], int(answer));
}

}
