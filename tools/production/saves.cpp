#include "tools/production/saves.h"
#include "backend/services/metadata_service.h"
#include "engine/net/address.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "shell/boot/app_launcher.h"
#include "tools/editing/missing_files.h"
#include "tools/editing/questions.h"
#include "tools/production/unsaved_work.h"
#include "tools/service/custom_menu_items.h"
#include "tools/service/school_key.h"
#include <algorithm>
#include <deque>
#include <fmt/ranges.h>

using Work = std::shared_ptr<UnsavedWork>;

static auto& waiting = *new std::deque<Work>; // the first one is under way
static bool isFirstStored = false;
static Ref<Job> job;

bool Saves::AreUnderWay() { return bool(job); }

const UnsavedWork* Saves::Latest(std::string_view id)
{
    for (size_t n = waiting.size(); n-- > size_t(isFirstStored);)
        if (waiting[n]->Id() == id)
            return waiting[n].get();
    return nullptr;
}

// ---- existing versions of a record ----

struct Present {
    bool _hasSchoolAnswered = false;
    std::string _atSchool;          // as the school gave it; empty if it has none
    ToolsStore::Versions _versions; // on this machine, and at the school
    std::string _freeId;            // the next id that is free
    bool _isMistakable = false;     // the school may confuse the id with another one
};

/// True if another id differs only in being escaped, such as "A%20B" and "A B". A school may treat both as the same.
static bool IsMistakable(const std::string& id, const TextMap<OpaqueJson>& records)
{
    const auto plain = [](std::string text) {
        for (std::string before; before != text;)
            text = Unescaped(before = text);
        return text;
    };
    return std::ranges::any_of(records, [&, wanted = plain(id)](const auto& record) {
        return record._key != id && plain(record._key) == wanted;
    });
}

static bool IsHere(std::string_view id)
{
    return Metadata().GetProductionToolsData().Has(id) || Saves::Latest(id) || Saves::_idInHand == id;
}

static Answer<Present> FindPresent(std::string id)
{
    Present present;
    if (const ToolsRecord stored = ToolsStore::Find(id))
        present._versions.push_back(stored);
    const auto find = [&present, &id](const TextMap<OpaqueJson>* records) {
        present._hasSchoolAnswered = records;
        present._freeId = id;
        while (present._freeId == id || IsHere(present._freeId) || (records && records->Has(present._freeId)))
            present._freeId = ToolsStore::NextId(present._freeId);
        present._isMistakable = records && IsMistakable(id, *records);
        const OpaqueJson* record = records ? records->Find(id) : nullptr;
        if (!record)
            return;
        present._atSchool = record->_text;
        ToolsRecord version; // empty if a newer program has made it
        if (!FromJson(record->_text, version))
            version.Clear();
        present._versions.push_back(version);
    };
    co_await CustomMenuItems::GetToolsRecords(find);
    co_return present;
}

/// Keeps both records: the other author's under its id, and this one under a free id.
static void GiveWay(const Work& work, const ToolsRecord& theirs, const std::string& freeId)
{
    const std::string id = work->Id();
    for (const Work& other : waiting)
        if (other->IsSameWorkAs(*work))
            other->Rename(freeId);
    Saves::_renamed.Raise(*work);
    ToolsStore::TakeTheirs(id, theirs);
    // An Arabic id only reads well at the beginning of a line.
    AppLauncher::instance()->Start(Questions::Tell(
        fmt::format("{}: somebody else has made a new one, too.\n{}: that is yours now.", id, freeId), "Another id"));
}

/// Returns what the work may replace, or nothing if the author refuses.
static Answer<std::optional<Present>> FindReplaceable(Work work)
{
    for (bool wasAsked = *work->_mayReplace;; wasAsked = true) { // others may save while the question is open
        Present present = co_await FindPresent(work->Id());
        const auto theirs = std::ranges::find_if_not(
            present._versions, [&work](const ToolsRecord& version) { return work->IsBuiltOn(version); });
        const bool isKnown = theirs == present._versions.end();
        if (isKnown && (wasAsked || present._atSchool.empty())) {
            // A school that hasn't answered may have somebody else's version. The author hasn't agreed to replace that.
            *work->_mayReplace |= present._hasSchoolAnswered && !work->IsNew();
            co_return std::move(present);
        }
        if (!isKnown && work->IsNew()) {
            GiveWay(work, *theirs, present._freeId);
            continue;
        }
        const std::string message =
            isKnown ? work->Id() + ": ID already exists! Overwrite it?"
                    : work->Id() + ": somebody else has changed it since you opened it. Overwrite their work?";
        if (!co_await Questions::Agreed({message, "YES", "No", "KEY_OOPS"})) {
            work->_theirs = isKnown ? ToolsRecord() : *theirs;
            co_return std::nullopt;
        }
        for (const ToolsRecord& version : present._versions)
            work->BuildOn(version);
    }
}

// ---- one save ----

static void GiveBack(const Work& work)
{
    if (Saves::Latest(work->Id()) == work.get())
        Saves::_refused.Raise(work);
    else
        work->Forget(); // a later save contains all of it
}

static Routine TellMissing(ToolsRecord record)
{
    static std::set<std::string> told;
    const auto stored = std::make_shared<StoredFiles>();
    std::vector<std::string> missing = (co_await CheckFiles({record}, Extent::Whole, stored)).front()._faults;
    std::ranges::copy(FindDeadIcons(record), std::back_inserter(missing));
    if (!missing.empty())
        co_await Questions::Tell(fmt::format("{} Correct or clear the name, and save again.", fmt::join(missing, " ")),
                                 "Missing");
    for (const std::string& sentence : FindReplacing(*stored, told))
        co_await Questions::Tell(sentence, "Same name");
}

/// All the text in a record, for comparisons. Numbers don't count: a school may return them less exact than they were.
static std::string WordsOf(const ToolsRecord& record)
{
    std::string words;
    bool isQuoted = false, isEscaped = false;
    for (const char c : ToolsStore::PostedBody(record)) {
        if (c == '"' && !isEscaped)
            isQuoted = !isQuoted;
        isEscaped = c == '\\' && !isEscaped;
        if (isQuoted)
            words += c;
    }
    return words;
}

/// Returns true if somebody else's new record with the same id has replaced ours at the school. This can happen if the
/// school doesn't know the header "If-Record", and therefore accepts every change.
static Answer<bool> WasReplaced(Work work)
{
    const Present present = co_await FindPresent(work->Id());
    if (present._atSchool.empty())
        co_return false;
    co_return WordsOf(present._versions.back()) != WordsOf(work->Record());
}

/// Stores one record and sends it to the school. If this has to be tried a second time, `refused` is the value of the
/// header "If-Record" from the first try.
static Routine Store(Work work, std::string refused = {})
{
    isFirstStored = false;
    if (const std::string kept = ToolsStore::SetWaitingAsideIfBroken(); !kept.empty())
        co_await Questions::Tell("The list of what isn't posted can't be read. It is kept in " + kept, "Error");
    const std::optional<Present> replaced =
        ToolsStore::IsReadable() ? co_await FindReplaceable(work) : std::optional<Present>(std::in_place);
    if (!replaced)
        co_return GiveBack(work);
    if (!ToolsStore::IsReadable() || !ToolsStore::Put(work->Record(), work->BuiltOn())) {
        const std::string keptIn = Files::Exists(work->Path()) ? " Your work is in " + work->Path() : "";
        const std::string fault = Files::HadNoRoom() ? "The disk is full." : "The records can't be read or written.";
        co_await Questions::Tell(fault + keptIn, "Error");
        co_return GiveBack(work);
    }
    // The id of a new record may still change while the record is being sent. Until then, Latest() has to find this
    // work, so that an editor that opens the record in the meantime gets the new id, too.
    isFirstStored = !work->IsNew();
    work->Forget();
    Metadata().RefreshToolsData();
    Saves::_stored.Raise();

    CustomMenuItems::SeenRecord seen{CustomMenuItems::ToolsData, work->Id(), replaced->_atSchool};
    const std::string condition = seen.Condition();
    // If the school has already refused this condition, it may have checked a record with a similar id, such as "A B"
    // for "A%20B". If there is such a record, post without a condition. Otherwise keep the condition: the school may
    // only be slow to list somebody else's change.
    if (condition == refused && replaced->_isMistakable)
        seen = {};
    CustomMenuItems::Reception reception;
    if (replaced->_hasSchoolAnswered)
        co_await CustomMenuItems::PostDataToLCMSDb(
            ToolsStore::PostedBody(work->Record()), [&reception](auto outcome) { reception = outcome; }, seen);
    const bool isPosted = reception._isTaken;
    work->BuildOn(work->Record());
    // Try a second time, but not a third: a school may refuse or change this record every time.
    if (refused.empty() && (reception._isLate || (isPosted && work->IsNew() && co_await WasReplaced(work))))
        co_return co_await Store(work, condition);
    isFirstStored = true;
    if (isPosted) {
        *work->_mayReplace = true;
        ToolsStore::MarkPosted(work->Record());
    }
    Saves::_stored.Raise();
    const bool isDocument = work->Record()->toolType == ToolType::StaticDocumentDesign;
    // Children find documents only beside exercises, so the author gets another message.
    const char* posted = isDocument ? "DocumentPosted" : "DataPostedToGoogleSheets";
    const std::string failed = "ErrorInPostingDataToGoogleSheet";
    if (!isPosted)
        co_await Questions::Tell(replaced->_hasSchoolAnswered ? SchoolKey::AdviceOr(failed) : failed, "Error");
    else if (!work->_goesOn)
        co_await Questions::Tell(posted, "Success");
    AppLauncher::instance()->Start(TellMissing(work->Record())); // the next save doesn't wait for it
}

static Routine StoreAll()
{
    while (!waiting.empty()) {
        co_await Store(waiting.front());
        waiting.pop_front();
    }
}

void Saves::Add(Work work)
{
    waiting.push_back(std::move(work));
    if (!job)
        job = AppLauncher::instance()->Start(StoreAll());
}
