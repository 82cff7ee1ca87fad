#include "content/activity/activity_option.h"
#include "content/activity/tests/playing_activity.h"
#include "content/designed_page/static_page.h"
#include "content/designed_page/table_static_element.h"
#include "content/designed_page/text_static_element.h"
#include "content/inputs/playable_input.h"
#include "content/inputs/reading_books_inputs.h"
#include "core/arabic/rtl_text.h"
#include "engine/draw/shape.h"
#include "engine/scene/data.h"
#include "engine/sound/speech.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace {

class StaticPages : public PlayingActivity {
protected:
    void Open(std::string_view id)
    {
        Play(Content(id));
        RunUntil([this] { return Seen("Next"); });
        Run(1);
    }
    void Press(std::string_view name) const
    {
        Touch(*Seen(name));
        Run(0.4f);
    }
};

class DesignedPage : public PlayingActivity {
protected:
    StaticPage& Build(const std::vector<StaticPageData::Element>& elements)
    {
        _page = Copy(*Packed("Prefabs/Templates/StaticPage"), nullptr).Get<StaticPage>();
        _page->Owner().SetAnchors({}, {});
        _page->Owner().SetSize({1000, 800});
        _page->OnLoaded.Add(_page.Get(), [this] { ++_loads; });
        StaticPageData data;
        data.pageElements = elements;
        _page->Populate(data);
        Run(0.1f);
        return *_page;
    }
    template <class Record>
    static Record Placed(Point min, Point max, int siblingIndex = 0)
    {
        Record record;
        record.minAncors = {min._x, min._y};
        record.maxAnchors = {max._x, max._y};
        record.siblingIndex = siblingIndex;
        return record;
    }
    /// Returns one sign for each letter or space, in reading order: "r" if it is red, "u" if it is underlined,
    /// otherwise ".". Each row ends in "/".
    std::string Looks(float width, const std::vector<TextElementData::TextRange>& ranges)
    {
        auto record = Placed<TextElementData>({0, 0}, {width / 1000, 1});
        record.text = "بَابٌ كَبِيرٌ هُنَا";
        record.txtRanges = ranges;
        std::string looks;
        for (const Ref<FittedTextRow>& row : Build({record}).GetStaticElements()[0]->Get<TextStaticElement>()->Rows()) {
            for (int child = int(row->TxtsList.size()) - 1; child >= 0; --child) {
                const Object& unit = row->Owner().Child(child);
                const bool isRed = unit.Get<RtlText>()->Tint().ToText() == "#FF0000FF";
                looks += unit.Child(0).IsShown() ? 'u' : isRed ? 'r' : '.';
            }
            looks += '/';
        }
        return looks;
    }

    Ref<StaticPage> _page;
    int _loads = 0;
};

}

TEST_F(StaticPages, BackComesWithTheLastPageAndCompletes)
{
    Open("StaticTemplate_1");
    const std::string first(Seen("Paragraph")->Get<RtlText>()->Written());
    Press("Previous");
    Press("Listen");
    Press("Next");
    EXPECT_NE(Seen("Paragraph")->Get<RtlText>()->Written(), first);
    Press("Previous");
    EXPECT_EQ(Seen("Paragraph")->Get<RtlText>()->Written(), first);
    for (int page = 1; page < _activity->Progress().TotalPages; ++page) {
        EXPECT_FALSE(Seen("Back"));
        Press("Next");
    }
    Press("Next");
    Press("Previous");
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(StaticPages, AChildWhoHasTurnedAPageMayFollowTheWordsOfTheNextWithAFinger)
{
    Open("StaticTemplate_1");
    RunUntil(DoesAnybodySpeak); // it says what to do
    RunUntil([] { return !DoesAnybodySpeak(); });
    Press("Next");
    for (int word = 0; word < 8; ++word, Run(2)) {
        Touch(*Seen("Paragraph"));
        EXPECT_FALSE(DoesAnybodySpeak());
    }
}

TEST_F(StaticPages, TheLastPageLeavesTimeToReadUntilItsGreyNextIsTapped)
{
    Open("StaticTemplate_1");
    while (Seen("Next")->Get<Button>()->IsUsable()) // quick taps may count as one
        Press("Next");
    RunUntil([] { return !DoesAnybodySpeak(); });
    for (float seconds = 0; seconds < 40; seconds += 0.5f, Run(0.5f))
        ASSERT_FALSE(DoesAnybodySpeak()) << "after " << seconds << " s";
    for (int tap = 0; tap < 5 && !DoesAnybodySpeak(); ++tap, Run(2))
        Touch(*Seen("Next"));
    EXPECT_TRUE(DoesAnybodySpeak());
}

TEST_F(StaticPages, AnIconOpensItsActivityOnlyOnItsOwnPage)
{
    Open("StaticToolTemplate_1");
    Press("Left");
    EXPECT_FALSE(Seen("Window"));
    for (int page = 1; page < _activity->Progress().TotalPages; ++page)
        Press("Next");
    Press("Left");
    RunUntil([this] { return Seen("Slot") && CanvasGroup::TakesTouches(*Seen("Slot")); });
    Run(2.5f);
    for (const Ref<IActivityOption>& option : Seen("Window")->GetBelow<IActivityTemplate>()->ActivityOptions())
        if (option->IsCorrect)
            Drag(dynamic_cast<Component&>(*option).Owner(), *Seen("Slot"));
    RunUntil([this] { return !Seen("Window"); });
    EXPECT_EQ(_reports, 0);
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(StaticPages, AnIdWithoutAPageIsLeftOut)
{
    const ContentMetadata& content = Content("StaticToolTemplate_2");
    auto& ids = PlayableInput<StaticToolTemplateInput>(content)->_staticPages;
    ids.insert(ids.begin(), "no such page");
    Open(content._id);
    ids.erase(ids.begin());
    EXPECT_EQ(_activity->Progress().TotalPages, 2);
    Press("Next");
    const Ref<Object> window = _canvases->_overlayCanvas->Find("Window");
    ASSERT_TRUE(window);
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    EXPECT_FALSE(window) << "it goes with its pages";
}

TEST_F(StaticPages, OfPicturesAloneArentReadWhenAllAreMissing)
{
    const ContentMetadata& content = Content("StaticToolTemplate_1");
    std::vector<std::pair<StaticPageData*, StaticPageData>> before;
    for (const std::string& id : PlayableInput<StaticToolTemplateInput>(content)->_staticPages) {
        auto& page = dynamic_cast<StaticPageData&>(const_cast<ToolsBaseData&>(*Metadata().GetProductionToolsData(id)));
        before.emplace_back(&page, page);
        std::erase_if(page.pageElements, [](const auto& element) { return element->AssociatedImageUrl().empty(); });
    }
    _door.Spoil(school::Fault::Missing, ".png", 1000);
    Play(content);
    RunUntil([this] { return _screens->Owner().GetBelow<Button>(); });
    Run(1);
    _screens->Owner().GetBelow<Button>()->Click();
    RunUntil([this] { return _outcome.has_value(); });
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    _errorsExpected = ErrorCount();
    for (const auto& [page, record] : before)
        *page = record;
}

TEST_F(DesignedPage, AnIconHasTwoFormsAndASilentTextLetsTapsThrough)
{
    auto icon = Placed<PopupElementData>({0, 0}, {0.5f, 0.5f});
    icon.horizontalAlignment = HorizontalTextAlignment::RIGHT;
    icon.preserveAspect = false;
    const auto& elements = Build({icon, Placed<TextElementData>({0, 0}, {1, 1}, 1)}).GetStaticElements();
    const Object& form = *elements[0]->Owner().Find("Right");
    EXPECT_TRUE(form.IsShown() && !elements[0]->Owner().Find("Left")->IsShown());
    EXPECT_EQ(form.Find("Caption")->Get<RtlText>()->Written(), icon.text);
    EXPECT_NEAR(form.Size()._y, 400, 0.01);
    EXPECT_FALSE(elements[1]->Get<Graphic>()->_takesTouches);
}

TEST_F(DesignedPage, AStrikeTakesTheLastColourOfItsLetter)
{
    auto record = Placed<TextElementData>({0, 0}, {1, 1});
    record.text = "بَابٌ";
    record.txtRanges = {{.startIndex = 2, .endIndex = 0, .hexColor = {}, .strickthrough = 1},
                        {.startIndex = 2, .endIndex = 0, .hexColor = "#F00"}};
    const Object& unit =
        Build({record}).GetStaticElements()[0]->Get<TextStaticElement>()->Rows()[0]->TxtsList[1]->Owner();
    EXPECT_TRUE(unit.Child(1).IsShown() && !unit.Child(0).IsShown());
    EXPECT_EQ(unit.Child(1).Get<Graphic>()->Tint().ToText(), "#FF0000FF");
    EXPECT_NEAR(unit.Child(1).Size()._x, unit.Size()._x, 1.01);
}

TEST_F(DesignedPage, IsLoadedAlsoWhenThereIsNothingToShow)
{
    Build({});
    Build({TextElementData(), ImageElementData(), PopupElementData()});
    EXPECT_EQ(_loads, 2);
}

TEST_F(DesignedPage, ElementsKeepTheirSizeAndLieInTheirOrder)
{
    const auto table = Placed<TableElementData>({0.1f, 0.2f}, {0.5f, 0.6f}, 2);
    StaticPage& page = Build({table, Placed<ImageElementData>({}, {1, 1}, 0), Placed<TextElementData>({}, {1, 1}, 1)});
    const auto& elements = page.GetStaticElements();
    page.Owner().SetSize({2000, 1000});
    EXPECT_NEAR(elements[0]->Owner().Size()._x, 400, 0.01);
    EXPECT_NEAR(elements[0]->Owner().Position()._x, -200, 0.01);
    for (const Ref<BaseStaticElement>& element : elements)
        EXPECT_EQ(element->Owner().Index(), element->Data().siblingIndex);
    const auto& cells = elements[0]->Get<TableStaticElement>()->TableCells;
    ASSERT_EQ(cells.size(), 4u);
    EXPECT_NEAR(cells[3]->Owner().Size()._y, 162, 0.01);

    page.SetAnchorsOfAllElementsToTopCenter();
    page.Owner().SetSize({2000, 1200});
    EXPECT_NEAR(elements[0]->Owner().Position()._y, -80 + 100, 0.01);
    page.RemoveElement(*elements[0]);
    EXPECT_EQ(elements.size(), 2u);
}

TEST_F(DesignedPage, LooksFindTheirLettersAtAnyWidth)
{
    const TextElementData::TextRange red{.startIndex = 0, .endIndex = 6, .hexColor = "#F00"};
    const TextElementData::TextRange lined{.startIndex = 11, .endIndex = 9, .hexColor = {}, .underline = 1};
    const TextElementData::TextRange unlined{.startIndex = 10, .endIndex = 10, .hexColor = {}, .underline = 0};
    EXPECT_EQ(Looks(1000, {red, lined, unlined}), "..rrrr...u.u./");
    EXPECT_EQ(Looks(10, {red, lined, unlined}), "..rr/rr.../u.u./") << "too wide for any row: each word alone";
    EXPECT_EQ(Looks(1000, {{.startIndex = 9, .endIndex = 0, .hexColor = "#F00"}}), "............./") << "backwards";
    EXPECT_EQ(Looks(10, {{.startIndex = 1, .endIndex = 99, .hexColor = "#F00"}}), ".rrr/...../..../") << "unknown end";
}

TEST_F(DesignedPage, SpacesHaveAWidthAndBracketsOpenTowardsTheirWord)
{
    auto record = Placed<TextElementData>({0, 0}, {1, 1});
    record.text = "«بَابٌ»";
    const auto& units = Build({record}).GetStaticElements()[0]->Get<TextStaticElement>()->Rows()[0]->TxtsList;
    EXPECT_EQ(units.front()->GetText(), "«") << "the leftmost, as it is drawn";
    EXPECT_GT(units.back()->Owner().Size()._x, 10);
}
