#pragma once
#include "tests/walks/learner.h"

/// Base class of tests that play as Layla, a sample child who has work for a whole school year.
class Learning : public Walk {
protected:
    static constexpr int64_t Layla = 1061;

    /// Plays `content` until a finger can reach the object named `screen`. Pass the name of an object on the screen
    /// that appears after the content, such as "TopStars" on the home screen.
    void LearnUntil(std::string_view screen, const std::string& content)
    {
        Learner learner;
        for (int moves = 0; moves < 3 || !Reachable(screen); ++moves) {
            if (moves > 150)
                throw std::runtime_error(content + " never comes to its end");
            SteppedClock::Wait(1.5);
            if (moves == 2)
                Look(content);
            learner.Move();
        }
    }
    void OpenFirstCard() { Do({"until TopStars showing", "until LoadingUI gone", "wait 8", "tap Card#1"}); }
    void Learn(const std::string& lesson)
    {
        OpenFirstCard();
        Do({"until \"Content 0\" showing", "wait 2"});
        const auto contents = _school.School().FindLesson(lesson)->_contents;
        for (size_t step = 0; step < contents.size(); ++step) {
            const std::string station = fmt::format("Content {}", step);
            Do({"wait 3", "tap \"" + station + "\""});
            LearnUntil(station, contents[step]);
        }
        Do({"wait 4"});
        Look(lesson);
    }
    BackendResponse::DeliverableStatus StatusOf(const std::string& task)
    {
        return _school.School().KeptOf(Layla)._tasks[task]._status;
    }
};
