#include "backend/services/metadata_service.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/devices/hand.h"
#include "school/server/school.h"
#include "tests/real_names.h"
#include "tools/editing/typed_values.h"
#include "tools/production/tools_store.h"
#include "tools/synchronising/template_sync.h"
#include "tools/tests/at_desk.h"
#include <fmt/format.h>
#include <set>

namespace {

/// Two authors make, correct and publish pages and picture books at two computers, without talking to each other.
/// Neither overwrites the other's changes: they open the changed record and add their words to it.
class TwoAuthors : public AtDesk {
protected:
    /// Both authors think of the same ids, so that these clash.
    static std::string NewId()
    {
        const auto isTaken = [](const std::string& id) { return Metadata().GetProductionToolsData().Has(id); };
        for (const char* name : RealNames::All)
            if (!isTaken(TypedId(name)))
                return TypedId(name);
        std::string id(Seen("Items/Buttons").Child(0).NameText()); // the newest
        do
            id = ToolsStore::NextId(id);
        while (isTaken(id));
        return id;
    }

    static bool Has(std::string_view text, std::string_view word) { return text.find(word) != text.npos; }
    static std::string OpenId(int toolType) { return TextOf(toolType ? "Bar/Title" : "RecordId"); }

    static std::string LastLine()
    {
        int number = 0;
        while (IsSeen(fmt::format("Line{}/Box", number + 1)))
            ++number;
        return fmt::format("Line{}", number);
    }

    static void Add(const std::string& word, int toolType)
    {
        if (toolType == 0)
            Do("tap AddText\nwait 0.3\ntap Edit");
        else {
            Do("tap AddLine");
            Do(fmt::format("tap {}/Box/Field", LastLine()));
        }
        Hand::Type(word);
        Do(toolType == 0 ? "tap TextInputPopup/Panel/Apply\nwait 0.1" : "wait 0.1");
    }

    /// Call this while the colleague's version of a record is open. Adds the words that are only in the author's own
    /// version.
    void AddOwnWords(int toolType)
    {
        std::string own;
        EXPECT_TRUE(Files::Read("JSONs/ProductionToolsData.unsaved-1.txt", own));
        const std::string theirs = ToJson(*Metadata().GetProductionToolsData().Find(OpenId(toolType)));
        for (const std::string& word : _written)
            if (Has(own, word) && !Has(theirs, word))
                Add(word, toolType);
    }

    void Save(int toolType)
    {
        Do("tap Back\nwait 0.4\ntap ToolsQuitPopup/Popup/Panel/First\nwait 0.7");
        for (; IsSeen("ToolsQuitPopup") || IsSeen("OneButtonPopup") || IsSeen("Saving"); Do("wait 0.7")) {
            if (IsSeen("OneButtonPopup"))
                Do("tap OneButtonPopup/Popup/Panel/Ok");
            if (!IsSeen("ToolsQuitPopup"))
                continue;
            const std::string question = TextOf("ToolsQuitPopup/Popup/Panel/Message");
            const bool looksAtTheirs = question.find("look at theirs") != question.npos;
            const bool isOwn = question.find("ID already exists") != question.npos;
            Do(looksAtTheirs || isOwn ? "tap ToolsQuitPopup/Popup/Panel/First"
                                      : "tap ToolsQuitPopup/Popup/Panel/Second");
            if (!looksAtTheirs)
                continue;
            Do("wait 0.7");
            AddOwnWords(toolType);
            return Save(toolType);
        }
    }

    void Write(int toolType)
    {
        _written.push_back(fmt::format("كلمة{}.", _written.size()));
        Add(_written.back(), toolType);
        Save(toolType);
    }

    void MakeOne(int toolType)
    {
        OpenRecords(toolType);
        TypeInto("Id", NewId());
        Do("tap New\nwait 0.2");
        if (toolType == 1)
            Do(_written.size() / 4 % 2 ? "tap AddPage\ntap Items/0\nwait 0.2" // some books get one page, others two
                                       : "tap AddPage\ntap AddPage\ntap Items/0\nwait 0.2");
        Write(toolType);
    }

    /// Corrects one of the pages or books made since the test began.
    void Correct(int toolType)
    {
        OpenRecords(toolType);
        std::vector<std::string> made;
        for (const auto& [id, record] : Metadata().GetProductionToolsData())
            if (record && record->toolType == ToolType(toolType) && !_samples.contains(id))
                made.push_back(id);
        if (made.empty())
            return;
        TypeInto("Id", made[size_t(Random::Whole(0, int(made.size())))]);
        Do("tap Open\nwait 0.2");
        Write(toolType);
    }

    static void Publish()
    {
        CustomMenuItems::SeedFolder = DataFolder() + "Seeds";
        Do("scene ContentTester\nuntil ChooseFiles showing\ntap ChooseFiles\ntap ProductionToolsData/Box");
        PublishChosen();
    }

    /// The school doesn't have the records that were saved without a network. Adds a word to each and saves it again,
    /// which sends the record to the school.
    void PostWaiting()
    {
        for (const std::string& id : ToolsStore::UnpostedIds()) {
            const int type = int(Metadata().GetProductionToolsData().Find(id)->Get()->toolType);
            OpenRecord(type, id);
            Write(type);
        }
    }

    /// Opens the content as a child does, up to the page with the words, and goes back.
    void Read(const std::string& id, const ToolsRecord& record)
    {
        const bool isBook = record->toolType == ToolType::InteractiveBookDesign;
        Do("until ChooseFiles showing");
        TypeInto("Bar/Id", id);
        Do("tap Bar/Play\nuntil ContentTesterUI gone\nuntil Back showing\nwait 2");
        if (isBook)
            Do("tap Alone\nwait 4");
        const auto isInIt = [text = ToJson(record)](const std::string& word) { return Has(text, word); };
        const auto words = std::ranges::count_if(_written, isInIt);
        EXPECT_TRUE(words > 0 && IsSeen(fmt::format("{}#{}", isBook ? "word_0" : "Row0", words))) << id;
        Picture("child-" + id);
        while (!IsSeen("ChooseFiles"))
            Do(IsSeen("Exit") ? "tap Exit\nwait 1" : "key Escape\nwait 1");
    }

    std::vector<std::string> _written;
    std::set<std::string> _samples;
};

}

TEST_F(TwoAuthors, LoseNothingToEachOther)
{
    OpenRecords();
    for (const auto& [id, record] : Metadata().GetProductionToolsData())
        _samples.insert(id);
    for (int turn = 0; turn < 4; ++turn)
        for (const char* author : {"muna", "omar"}) {
            SitDown(author);
            PostWaiting();
            if (turn % 2 == 1 && author[0] == 'o')
                Do("network off");
            for (const int toolType : {0, 1}) {
                MakeOne(toolType);
                Correct(toolType);
            }
            Do("network on");
            if (turn % 2 == 1)
                Publish();
        }
    SitDown("omar");
    PostWaiting();
    Publish();
    const std::string published = School().Published("ProductionToolsData");
    for (const std::string& word : _written)
        EXPECT_TRUE(Has(published, word)) << word;

    SitDown("child");
    Do("scene ContentTester");
    int read = 0;
    for (const auto& [id, record] : Metadata().GetProductionToolsData())
        if (!_samples.contains(id)) {
            Read(id, record);
            ++read;
        }
    EXPECT_EQ(read, 16) << "each new one has an id of its own";
    SitDown("");
}
