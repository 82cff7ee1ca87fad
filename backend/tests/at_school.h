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

    /// Runs frames until it is true, for ten seconds at most.
    static void RunUntil(Function<bool()> isDone);
    void RunUntilAnswered(); // until no request is under way

    const std::string _folder;
    school::School _school;
    school::Door _door;
    Ref<QirelClient> _client;

private:
    static std::string NewFolder();
};
