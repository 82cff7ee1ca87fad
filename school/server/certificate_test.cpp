#include "school/server/asking.h"
#include "school/server/certificate.h"

using namespace school;

namespace {

class Https : public SchoolTest {
protected:
    Certificate For(const std::string& host) const { return {_school.CertificateFolder(), host}; }
};

}

TEST_F(Https, WhatTabletsTrustStays)
{
    const Certificate first = For("192.168.1.20"), elsewhere = For("192.168.1.37"), nextMorning = For("192.168.1.20");
    EXPECT_TRUE(first.IsNew() && elsewhere.IsNew());
    EXPECT_FALSE(nextMorning.IsNew());
    EXPECT_EQ(nextMorning.ForTablets(), first.ForTablets());
    EXPECT_NE(elsewhere.ForTablets(), first.ForTablets());
    EXPECT_EQ(first.ForTablets().find("KEY"), std::string::npos);

    const std::string file = _school.CertificateFolder() + "/192.168.1.20.pem";
    using enum std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions(), owner_read | owner_write);
    WriteFile(file, ReadFile(file).substr(0, 300));
    EXPECT_TRUE(For("192.168.1.20").IsNew()) << "a damaged one is made anew";
    WriteFile(file, ReadFile(_school.CertificateFolder() + "/192.168.1.37.pem"));
    EXPECT_TRUE(For("192.168.1.20").IsNew()) << "no browser takes one for another address";
    EXPECT_FALSE(For("192.168.1.20").IsNew());
}
