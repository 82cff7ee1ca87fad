#include "school_record.h"
#include "school/server/school.h"
#include <algorithm>
#include <fmt/format.h>

static std::string Often(int times) { return times == 2 ? " twice" : times > 2 ? fmt::format(" {} times", times) : ""; }

static void AddWorkOf(const std::string& child, const school::Kept& kept, std::vector<std::string>& record)
{
    for (const auto& [id, task] : kept._tasks) {
        for (const auto& [content, done] : task._contents)
            if (done._status == ContentProgress::COMPLETED)
                record.push_back(fmt::format("{} {}{}", child, content, Often(done._times)));
        if (task._contents.IsEmpty() && task._status == BackendResponse::DeliverableStatus::FINISHED)
            record.push_back(fmt::format("{} {}{}", child, id, Often(task._times)));
    }
    for (const auto& [id, assessment] : kept._assessments)
        record.push_back(fmt::format("{} {}: {} answers", child, id, assessment._questions.Count()));
    for (const auto& [id, game] : kept._games)
        if (game._coins)
            record.push_back(fmt::format("{} {}: {} coins", child, id, game._coins));
}

static bool Agrees(const std::string& known, const std::string& wanted)
{
    const size_t more = wanted.find(" coins or more");
    if (more == wanted.npos)
        return known == wanted;
    const size_t number = wanted.rfind(' ', more - 1) + 1;
    return known.starts_with(wanted.substr(0, number)) &&
           std::atoi(known.c_str() + number) >= std::atoi(wanted.c_str() + number);
}

bool AgreesWithRecord(const std::vector<std::string>& record, const std::vector<std::string>& wanted)
{
    return std::ranges::equal(record, wanted, Agrees);
}

std::vector<std::string> SchoolRecord(const school::School& school)
{
    std::vector<std::string> record;
    for (const std::string& code : school.StudentCodes())
        if (const auto account = school.FindAccount(code))
            for (const school::Student& child : account->_students)
                AddWorkOf(account->_students.size() > 1 ? fmt::format("{}/{}", code, child._studentId) : code,
                          school.KeptOf(child._studentId), record);
    std::ranges::sort(record);
    return record;
}
