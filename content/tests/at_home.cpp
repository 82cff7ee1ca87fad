#include "content/tests/at_home.h"
#include "shell/screens/scene_manager.h"

AtHome::AtHome(ServiceMaker<IStudentService>::Make student)
{
    ServiceMaker<IStudentService>::_make = student;
    for (const char* scene : {"DeliverablesScene", "FreeplayCategories", "DeliverableContentsScene"})
        Pack(std::string("Scenes/") + scene, "[]");
    _bundles = &Make("Bundles", nullptr).Add<ABDownloadManager>();
    _bundles->Owner().SurviveScenes();
    SignInAs(Maryam);

    bool isReady = false;
    const uint32_t listening = Metadata()._initializationEvent.Add(nullptr, [&] { isReady = true; });
    Metadata().Initialize(*_client);
    RunUntil([&] { return isReady; });
    Metadata()._initializationEvent.Remove(listening);

    SceneManager::_instance().PushScene(StudentScene());
    SceneManager::_instance().PushScene(NormalDeliverableContentsScene(Lesson(), {}));
    Run(0.02f);
}

AtHome::~AtHome()
{
    _bundles->Destroy();
    SceneManager::_instance().PushScene(StudentScene()); // ends whatever still plays
    Run(0.1f);
    RunUntilAnswered();
}

BackendResponse::DeliverableDTO AtHome::Lesson(Status status)
{
    BackendResponse::DeliverableDTO lesson;
    lesson._id = lesson._contentId = "Lesson_1";
    lesson._deliverableStatus = status;
    lesson._payload._text =
        R"({"_deliverableId":"Lesson_1","_type":"LESSON","_studentId":1001,"_contentId":"Lesson_1"})";
    return lesson;
}

BackendResponse::DeliverableContent AtHome::Item(const std::string& id)
{
    BackendResponse::DeliverableContent item;
    item._contentId = id;
    if (const auto* content = Metadata().GetContentMetadata(std::string_view(id)))
        item._contentTypeId = int32_t(content->_contentType);
    item._payload._text =
        R"({"_deliverableId":"Lesson_1","_type":"CONTENT","_studentId":1001,"_contentId":")" + id + "\"}";
    return item;
}

void AtHome::RunUntilIn(std::string_view scene)
{
    RunUntil([scene] { return Scenes::Current() == scene; });
}

school::KeptTask AtHome::Kept() const
{
    const school::Kept kept = _school.KeptOf(Maryam);
    const school::KeptTask* task = kept._tasks.Find("Lesson_1");
    return task ? *task : school::KeptTask();
}
