#pragma once
#include "school/server/school.h"
#include <filesystem>
#include <gtest/gtest.h>

/// Base of tests that send requests to a school. By default, the requests come from a family that has signed in: the
/// family of Maryam, a sample child. After each test, everything that the school has saved is deleted.
class SchoolTest : public testing::Test {
protected:
    const std::string _kept = testing::TempDir() + "kept_by_school_" + std::to_string(getpid());
    school::School _school;
    explicit SchoolTest(const std::string& folder = "school") : _school(folder, _kept) {}
    ~SchoolTest() override { std::filesystem::remove_all(_kept); }

    struct Got {
        int32_t _statusCode = 0;
        OpaqueJson _entity;
        DESCRIBE_RECORD(Got, _statusCode, _entity)
    };
    TextMap<std::string> _headers = With("authorization", "sample-token-1");
    static TextMap<std::string> With(std::string_view name, std::string value)
    {
        TextMap<std::string> headers;
        headers[name] = std::move(value);
        return headers;
    }
    Got Ask(std::string method, std::string path, std::string body = "")
    {
        school::Call call;
        call._method = std::move(method);
        call._path = std::move(path);
        call._body = std::move(body);
        call._headers = _headers;
        call._query["studentId"] = "1001";
        Got got;
        EXPECT_TRUE(FromJson(_school.Answer(call), got));
        return got;
    }
    template <class T>
    T Entity(const Got& got)
    {
        T entity;
        EXPECT_TRUE(FromJson(got._entity._text, entity)) << got._entity._text;
        return entity;
    }
};
