#include "engine/device/permissions.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/web/browser.h"
#include "engine/scene/world.h"
#include <utility>

namespace engine {

namespace {
struct Question {
    Js _asked;
    Ref<Component> _owner;
    bool _hasOwner;
    Function<void(PermissionAnswer)> _listener;
};
std::vector<Question> questions;

std::string NameOf(Permission permission) { return permission == Permission::Camera ? "camera" : "microphone"; }

void AnswerQuestions()
{
    for (Question& question : std::exchange(questions, {})) {
        const Js answer = question._asked["answer"];
        if (answer.isNull())
            questions.push_back(std::move(question));
        else if (question._listener && (!question._hasOwner || question._owner))
            Guarded(question._owner.Get(), [&] { question._listener(PermissionAnswer(answer.as<int>())); });
    }
}
const FramePart answering{Phase::End, 0, &AnswerQuestions};
}

bool Permissions::IsGranted(Permission permission)
{
    return Script("permissions").call<bool>("isGranted", NameOf(permission));
}

void Permissions::Ask(const Component* owner, Permission permission, Function<void(PermissionAnswer)> listener)
{
    const Js asked = Script("permissions").call<Js>("ask", NameOf(permission));
    questions.push_back({asked, owner, owner != nullptr, std::move(listener)});
}

}
