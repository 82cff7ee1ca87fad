#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/numbers/task_page.h"
#include "engine/scene/needed.h"

class PageStars;

namespace numbers {

/// A page with a sum or difference, and a calculator on which the child types the result.
class CalculatorGadget final : public TaskPage {
public:
    // The scene calls these when the child presses a key of the calculator.
    void WriteResult(std::string_view digit);
    void ClearText();
    void EnterResult();

    int _correctAnswer = 0;

private:
    void OnStart() override;
    bool IsRight() const;
    Routine LoadNextPage();
    Routine ShakeOff();

    Needed<Object> _body;
    Needed<Object> _enterResultBtn;
    Clip _passSFX, tapSfx;
    bool _isEntered = false;

    DESCRIBE(CalculatorGadget, TaskPage, _body, _enterResultBtn, _passSFX, tapSfx, WriteResult, ClearText, EnterResult)
};

/// Base of two activities with sums or differences that the child solves on a calculator. No two tasks have the same
/// first number. The second number is chosen at random from the range that SecondOperands() returns.
class CalculatorTemplate : public PagedActivity {
public:
    struct PageData {
        Picture operation;
        DESCRIBE_RECORD(PageData, operation)
    };
    void ShowStars(); // lights a star if the child has just solved page 1, 4 or 8

protected:
    struct Range {
        int _from, _below;
    };
    virtual Range FirstOperands() const = 0;
    virtual Range SecondOperands(int first) const = 0;
    virtual int Result(int first, int second) const = 0;

    void OnStart() override;
    void FillPage(Object& page, size_t number) override;
    HintSequence GetHints() override; // points at the task, then at the keys; the child has to find the right key

private:
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t) const override { return *_pages.at(0); }

    std::vector<Ref<Object>> _pages;
    std::vector<PageData> PagesData;
    Needed<PageStars> _stars;
    std::vector<int> _answers; // despite the name, the first number of each task; in random order

    DESCRIBE(CalculatorTemplate, PagedActivity, _pages, PagesData, _stars)
};

class CalculatorSumTemplate final : public CalculatorTemplate {
    void OnStart() override;
    Range FirstOperands() const override { return {_min, _min + _max - 1}; }
    Range SecondOperands(int first) const override;
    int Result(int first, int second) const override { return first + second; }

    int _min = 1, _max = 10; // the results are in this range

    DESCRIBE(CalculatorSumTemplate, CalculatorTemplate, _min, _max)
};

class CalculatorSubTemplate final : public CalculatorTemplate {
    void FillPage(Object& page, size_t number) override;
    Range FirstOperands() const override { return {_par1min, _par1min + _par1rangeCount}; }
    Range SecondOperands(int first) const override;
    int Result(int first, int second) const override { return first - second; }

    int _par1min = 2, _par1rangeCount = 9;
    int _par2min = 1, _par2max = 10;

    DESCRIBE(CalculatorSubTemplate, CalculatorTemplate, _par1min, _par1rangeCount, _par2min, _par2max)
};

}
