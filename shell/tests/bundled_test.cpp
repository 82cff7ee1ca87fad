#include "engine/storage/files.h"
#include "shell/tests/on_screen.h"

using Bundled = OnScreen;

TEST_F(Bundled, TheKitCanBeUsedButNotTheAppsScreens)
{
    const std::pair<const char*, bool> cases[] = {
        {R"({"children":[{"use":"Kit/Card"},{"use":"Kit/Button"}]})", true},
        {R"({"use":"Prefabs/UI/LogoutConfirmationPopup"})", false},
        {R"({"children":[{"use":"Prefabs/UI/LogoutConfirmationPopup","hidden":true}]})", false},
        {R"({"DropDown":{"list":{"use":"Prefabs/UI/LogoutConfirmationPopup"}}})", false}};
    const std::string folder = DataFolder() + "bundle/";
    for (const auto& [json, isAllowed] : cases) {
        Files::Write(folder + "game.json", json);
        AddAssets(folder);
        EXPECT_EQ(PackedForBundle("game") != nullptr, isAllowed) << json;
        RemoveAssets(folder);
    }
    _errorsExpected = ErrorCount();
}
