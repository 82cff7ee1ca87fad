#include "tools/ocr/book/messages.h"
#include "tools/ocr/editor/page_loader.h"
#include "tools/ocr/editor/ui_manager.h"
#include "tools/ocr/recognition/cloud_services.h"
#include <algorithm>
#include <span>

namespace ocr {

/// Uses online services to find the words on a page's picture, or the times of the words in the narration. Works on the
/// current page or on all pages. If this fails for some pages, they stay unchanged, and a message lists their numbers.
class PageRecognition final : public Component {
    struct Task {
        Answer<Recognised> (*recognise)(std::shared_ptr<Draft>, int page);
        const char* caption;
        bool needsNarration;
        bool (*replacesWork)(const Page&);
        Answer<bool> (*mayReplace)();
    };
    static constexpr Task Text{&RecogniseWords, "Visual Recognition", false, &HasWords, &AskToLoseWords};
    static constexpr Task Speech{&RecogniseTimes, "Speech Recognition", true, &HasTimes, &AskToLoseTimes};
    static constexpr int WorkerCount = 3;

    struct Run {
        Task task;
        std::shared_ptr<Draft> draft;
        int first, end;
        int done = 0, working = 0;
        std::vector<int> failed{}, shortOf{};
        std::string failure{}, shortfall{}; // the reasons for the last page in `failed` and in `shortOf`
    };

    PageLoader& Editor() const { return PageLoader::Of(*this); }
    Routine Get_OCR() { return Recognise(Text, false); }
    Routine Get_All_OCR() { return Recognise(Text, true); }
    Routine Get_STT() { return Recognise(Speech, false); }
    Routine Get_All_STT() { return Recognise(Speech, true); }

    Routine Recognise(Task task, bool allPages)
    {
        UI_Manager& screen = *Editor().Get<UI_Manager>();
        if (!Editor().HasPages() || screen.IsBusy())
            co_return;
        const std::shared_ptr<Draft> draft = Editor().OpenDraft();
        const int page = Editor().PageNum();
        const auto run =
            std::make_shared<Run>(task, draft, allPages ? 0 : page, allPages ? draft->book.PageCount() : page + 1);
        const auto pages = std::span(draft->book.pages).subspan(size_t(run->first), size_t(run->end - run->first));
        if (task.needsNarration && std::ranges::none_of(pages, &HasNarration))
            co_return Tell(allPages ? "No page has a narration yet" : "This page has no narration yet");
        if (std::ranges::any_of(pages, task.replacesWork) && !co_await task.mayReplace())
            co_return;
        screen.ShowProgress(task.caption, 0);
        for (int worker = 0; worker < WorkerCount; ++worker)
            Start(Work(run, run->first + worker));
        co_await Until([counts = run.get()] { return counts->working == 0; });
        screen.HideProgress();
        Editor().WordsChanged();
        std::string remarks;
        if (!run->failed.empty())
            remarks = NamePages(run->failed) + " stayed unchanged: " + run->failure;
        if (!run->shortOf.empty())
            remarks += (remarks.empty() ? "" : "\n") + NamePages(run->shortOf) + ": " + run->shortfall;
        if (!remarks.empty())
            Tell(remarks);
    }

    Routine Work(std::shared_ptr<Run> run, int firstPage)
    {
        ++run->working;
        for (int page = firstPage; page < run->end; page += WorkerCount) {
            const Recognised recognised = co_await run->task.recognise(run->draft, page);
            if (!recognised.failure.empty()) {
                run->failed.push_back(page);
                run->failure = recognised.failure;
            }
            if (!recognised.shortfall.empty()) {
                run->shortOf.push_back(page);
                run->shortfall = recognised.shortfall;
            }
            Editor().Get<UI_Manager>()->ShowProgress(run->task.caption,
                                                     float(++run->done) / float(run->end - run->first));
        }
        --run->working;
    }

    DESCRIBE(PageRecognition, Component, Get_OCR, Get_All_OCR, Get_STT, Get_All_STT)
};
COMPONENT(PageRecognition);

}
