#include "engine/device/permissions.h"
#include "engine/core.h"
#include "engine/device/device.h"
#include "engine/scene/frame.h"
#include "engine/scene/world.h"
#include "engine/storage/settings.h"
#include <utility>

namespace engine {

namespace {
constexpr int Unasked = -1;
constexpr const char* Keys[] = {"device.microphone", "device.camera"};

int Known(Permission permission)
{
    const int otherwise = Device::HasScreen() ? Unasked : int(PermissionAnswer::Granted);
    return Settings::GetInt(Keys[int(permission)], otherwise);
}

/// Returns true if the user has to be asked: there is no answer yet, or the answer was only "Not now" (Refused).
/// Without a screen, Refused is an answer that a test has set, and nobody is asked again.
bool IsOpen(Permission permission)
{
    const int known = Known(permission);
    return known == Unasked || (known == int(PermissionAnswer::Refused) && Device::HasScreen());
}

struct Wish {
    Permission _permission;
    Ref<Component> _owner;
    bool _hasOwner;
    Function<void(PermissionAnswer)> _listener;

    bool IsWanted() const { return !_hasOwner || _owner; }
};
std::vector<Wish> wishes; // in the order in which they came

struct Question {
    Permission _permission;
    std::optional<PermissionAnswer> _answer;
};
std::optional<Question> question; // the one on screen

void Settle(const Question& answered)
{
    if (answered._answer != PermissionAnswer::Refused)
        Settings::Set(Keys[int(answered._permission)], int(*answered._answer));
}

void AnswerWishes()
{
    const std::optional<Question> answered = question && question->_answer ? std::exchange(question, {}) : std::nullopt;
    if (answered)
        Settle(*answered);
    for (Wish& wish : std::exchange(wishes, {})) {
        const bool isAnswered = answered && answered->_permission == wish._permission;
        if (!wish.IsWanted())
            continue;
        if (!isAnswered && IsOpen(wish._permission))
            wishes.push_back(std::move(wish));
        else if (wish._listener)
            Guarded(wish._owner.Get(), [&] {
                wish._listener(isAnswered ? *answered->_answer : PermissionAnswer(Known(wish._permission)));
            });
    }
}

void AskNext()
{
    if (question || wishes.empty())
        return;
    question = {wishes.front()._permission, {}};
    const auto answer = [](PermissionAnswer given) {
        if (question)
            question->_answer = given;
    };
    if (Permissions::ShowQuestion)
        Permissions::ShowQuestion(question->_permission, answer);
    else
        answer(PermissionAnswer::Refused);
}

const FramePart answering{Phase::End, 0, [] {
                              AnswerWishes();
                              AskNext();
                          }};
}

bool Permissions::IsGranted(Permission permission) { return Known(permission) == int(PermissionAnswer::Granted); }

void Permissions::Ask(const Component* owner, Permission permission, Function<void(PermissionAnswer)> listener)
{
    wishes.push_back({permission, owner, owner != nullptr, std::move(listener)});
}

void Permissions::AskAgain()
{
    if (!Device::Gate)
        return;
    Device::Gate([] {
        for (const Permission permission : {Permission::Microphone, Permission::Camera})
            if (Known(permission) == int(PermissionAnswer::RefusedForGood)) {
                SetAnswer(permission, {});
                Ask(nullptr, permission, nullptr);
            }
    });
}

void Permissions::SetAnswer(Permission permission, std::optional<PermissionAnswer> answer)
{
    Settings::Set(Keys[int(permission)], answer ? int(*answer) : Unasked);
}

}
