#pragma once
#include "backend/client/qirel_client.h"
#include "school/server/door.h"
#include "school/server/school.h"
#include <gtest/gtest.h>
#include <memory>

/// A test with a school of its own: its server, an empty data folder and the app's client, ready to ask.
class AtSchool : public testing::Test {
protected:
    AtSchool();
    ~AtSchool() override;

    void SignInAs(int64_t studentId); // at once, with its account's token and no event

    /// Runs one frame of the stepped clock, which tests move on frame by frame. It waits until requests and helper
    /// threads have ended, so that a test doesn't depend on how busy the machine is, but at most 50 ms for a silent
    /// school.
    static void Frame();
    static void Run(float seconds);
    static void RunUntil(Function<bool()> isDone); // fails after a minute of the stepped clock
    void RunUntilAnswered();                       // until no request is under way

    const std::string _folder;
    school::School _school;
    school::Door _door;
    Ref<QirelClient> _client;

private:
    static std::string NewFolder();
};
