#include "backend/services/localization_service.h"
#include "backend/services/service_factory.h"
#include "engine/device/dialogs.h"
#include "engine/ui/toggle.h"
#include "shell/language/pickers.h"
#include "shell/tests/on_screen.h"

namespace {

class Pickers : public OnScreen {
protected:
    static Language Chosen() { return ServiceFactory::instance().LocalizationService()._language; }
};

}

TEST_F(Pickers, OneOfSeveralOptions)
{
    int answer = -1;
    const auto ask = [&] {
        UIManager::LoadUI<CustomPickerUI>().ShowPicker(
            {"one", "two", "three"}, [&](int chosen) { answer = chosen; }, 1);
        Run(0.1f);
    };
    ask();
    auto options = _screens->Owner().GetAllBelow<PickerElement>();
    ASSERT_EQ(options.size(), 3u);
    EXPECT_TRUE(options[1]->Get<Toggle>()->Value());
    options[2]->Get<Toggle>()->Set(true);
    EXPECT_FALSE(options[1]->Get<Toggle>()->Value());
    Tap("Ok");
    EXPECT_EQ(answer, 2);
    Run(0.5f);
    EXPECT_EQ(Count<CustomPickerUI>(), 0u);

    ask();
    Tap("Cancel");
    EXPECT_EQ(answer, 2);
}

TEST_F(Pickers, TheLanguageByTheDeviceOrAList)
{
    Pack("Language", R"({ "rect": [400, 200], "LanguageSelectPickerUI": { "langauageCode": "Code" },
                          "children": [ { "name": "Code", "Text": {} } ] })");
    Object& place = Copy(*Packed("Language"), &_screens->Owner());
    auto& picker = *place.Get<LanguageSelectPickerUI>();
    const Text& code = *place.Find<Text>("Code");
    Run(0.1f);
    EXPECT_EQ(code.GetText(), "Ar");

    Dialogs::AnswerNext({"0"});
    picker.OnLanguageSelect();
    Run(0.1f);
    EXPECT_EQ(Chosen(), Language::English);
    EXPECT_EQ(code.GetText(), "En");

    for (const auto& [button, name, language] :
         {std::tuple("Arabic", "Ar", Language::Arabic), {"English", "En", Language::English}}) {
        picker.CustomLanguageDropDown();
        Tap(button);
        EXPECT_EQ(Chosen(), language);
        EXPECT_EQ(code.GetText(), name);
        EXPECT_FALSE(place.Find("LanguageDropdown")->IsShown());
    }
    ServiceFactory::instance().LocalizationService().LoadLocale(Language::Arabic);
}
