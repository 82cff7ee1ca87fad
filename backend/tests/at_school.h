#pragma once
#include "backend/client/qirel_client.h"
#include "school/server/door.h"
#include "school/server/school.h"
#include <gtest/gtest.h>
#include <memory>

/// Base of tests that talk to a school. Each test has its own school server, an empty data folder and a client that is
/// ready to send requests.
class AtSchool : public testing::Test {
protected:
    AtSchool();
    ~AtSchool() override;

    void SignInAs(int64_t studentId); // works at once, without a request, and raises no event

    /// Runs one frame, which moves the tests' clock on by 1/60 s. Before the frame, this function waits up to 50 ms for
    /// requests and worker threads to end. The tests' clock stands still meanwhile, so tests give the same result on a
    /// slow machine.
    static void Frame();
    static void Run(float seconds);
    static void RunUntil(Function<bool()> isDone); // fails after a minute on the test's clock
    void RunUntilAnswered();                       // runs frames until no request is under way

    const std::string _folder;
    school::School _school;
    school::Door _door;
    Ref<QirelClient> _client;

private:
    static std::string NewFolder();
};
