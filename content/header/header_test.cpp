#include "content/activity/question_text.h"
#include "content/feedback/audio_play_slider.h"
#include "content/header/activity_hud_view.h"
#include "content/header/hud_behaviors.h"
#include "core/audio/audio_manager.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "engine/ui/touching.h"
#include <map>

namespace {

using enum HudCommand;

/// Has one header of each kind. The tests call them D, I, P, L and G, after the first letters of their names.
class Headers : public Touching {
protected:
    Headers()
    {
        for (const char* name : {"Default", "Instruction", "Progress", "Listening", "Generic"})
            Add(name, name == std::string("Listening") ? Model<ListeningHudModel>() : Model<GenericHudModel>());
    }
    template <class T>
    static std::shared_ptr<BaseHudModel> Model()
    {
        auto model = std::make_shared<T>();
        model->text = "b {0}";
        model->audioFile = "b.mp3";
        model->showReadingIcon = true;
        return model;
    }
    void Add(const std::string& name, std::shared_ptr<BaseHudModel> model)
    {
        auto header = Copy(*Packed("Prefabs/TemplatesCommon/" + name + "Header"), &_canvas).Get<DefaultHudBehavior>();
        header->Initialize(std::move(model));
        _headers.push_back(header);
    }
    /// What a command could change on a header.
    static std::string Look(const DefaultHudBehavior& header)
    {
        std::string look;
        const auto note = [&](std::string_view what, bool is) {
            look.append(is ? "" : "no ").append(what).append(", ");
        };
        note("background", header.Find("Background")->IsOn());
        note("back", header.Find("Back")->IsOn());
        note("reading", header.Find("Line/Reading")->IsOn());
        if (header.instruction) {
            note("instruction", header.instruction->Owner().IsOn());
            note("sound", header.soundButton->Owner().IsOn());
            note("sound usable", header.soundButton->_usable);
        }
        if (header.progressDisplay)
            note("progress", header.Find("Progress")->IsOn());
        if (header.audioPlayer) {
            note("player", header.audioPlayer->Owner().IsOn());
            note("slider usable", header.audioPlayer->Find<Slider>("Way")->_usable);
        }
        return look;
    }
    std::vector<Ref<DefaultHudBehavior>> _headers;
};

}

TEST_F(Headers, EachObeysItsOwnCommands)
{
    const struct {
        HudCommand _off, _on;
        const char* _headers;
        const char* _what;
    } pairs[] = {
        {HIDE_BACKGROUND, SHOW_BACKGROUND, "DIPLG", "background"},
        {HIDE_BACK_BUTTON, SHOW_BACK_BUTTON, "DIPLG", "back"},
        {HIDE_INSTRUCTION_BUTTON, SHOW_INSTRUCTION_BUTTON, "DIPLG", "reading"},
        {DISABLE_SOUND_BUTTON, ENABLE_SOUND_BUTTON, "IPLG", "sound usable"},
        {HIDE_SOUND_BUTTON, SHOW_SOUND_BUTTON, "IPG", "sound"},
        {HIDE_INSTRUCTION, SHOW_INSTRUCTION, "PG", "instruction"},
        {DISABLE_PLAY_BUTTON, ENABLE_PLAY_BUTTON, "", ""},
        {DISABLE_SLIDER_HANDLE, ENABLE_SLIDER_HANDLE, "LG", "slider usable"},
        {HIDE_AUDIO_PLAY_SLIDER, SHOW_AUDIO_PLAY_SLIDER, "LG", "player"},
        {HIDE_PROGRESS_DISPLAY, SHOW_PROGRESS_DISPLAY, "PG", "progress"},
    };
    for (const auto& [off, on, headers, what] : pairs)
        for (size_t i = 0; i < _headers.size(); ++i) {
            DefaultHudBehavior& header = *_headers[i];
            int heard = 0;
            header.OnDoEvent.Add(nullptr, [&](HudCommand) { ++heard; });
            const std::string before = Look(header);
            std::string expected = before;
            const bool obeys = std::string_view(headers).find("DIPLG"[i]) != std::string_view::npos;
            if (obeys)
                expected.insert((", " + expected).find(std::string(", ") + what + ","), "no ");
            header.Do(off);
            EXPECT_EQ(Look(header), expected) << "DIPLG"[i] << int(off);
            header.Do(on);
            EXPECT_EQ(Look(header), before) << "DIPLG"[i] << int(on);
            EXPECT_EQ(heard, 2);
            header.OnDoEvent.RemoveAll();
        }
}

TEST_F(Headers, ShowTheirModel)
{
    auto& header = *_headers.back();
    auto& model = dynamic_cast<GenericHudModel&>(*header.Model());
    EXPECT_EQ(header.Find<engine::Text>("Line/Instruction/Words")->Written(), "b  ...... ");
    const struct {
        int _page, _pages;
        const char* _text;
        float _bar;
    } cases[] = {{0, 5, "1/5", 0}, {4, 5, "5/5", 4}, {5, 5, "5/5", 5}, {-1, 5, "0/5", 0}};
    for (const auto& [page, pages, text, bar] : cases) {
        model.currentValue = page;
        model.maxValue = pages;
        model.showReadingIcon = page == 4;
        header.Refresh();
        EXPECT_EQ(header.Find<engine::Text>("Progress/Pages")->Written(), text);
        EXPECT_EQ(header.Find<Slider>("Progress/Way")->Value(), bar);
        EXPECT_EQ(header.activityHudView->instructionButton->Owner().IsOn(), page == 4);
    }
}

TEST_F(Headers, TellOfTheirButtons)
{
    const std::map<HudEvent, const char*> buttons{{HudEvent::BACK, "Back"},
                                                  {HudEvent::INSTRUCTION_BUTTON_CLICK, "Line/Reading"}};
    for (const auto& header : _headers) {
        std::vector<HudEvent> heard;
        header->OnHudEvent.Add(nullptr, [&](HudEvent event) { heard.push_back(event); });
        for (const auto& [event, button] : buttons) {
            header->Find<Button>(button)->Click();
            ASSERT_EQ(heard, std::vector{event});
            heard.clear();
        }
        header->SetInteractivity(false);
        EXPECT_FALSE(header->Find<Button>("Back")->IsUsable());
        if (auto* instruction = dynamic_cast<InstructionBaseHudBehavior*>(header.Get())) {
            instruction->SetInteractivitySoundButton(true);
            EXPECT_TRUE(header->soundButton->IsUsable());
        }
        header->OnHudEvent.RemoveAll();
    }
}
