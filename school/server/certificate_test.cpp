#include "school/server/asking.h"
#include "school/server/certificate.h"
#include <openssl/pem.h>

using namespace school;

namespace {

/// Changes the certificate so that it only becomes valid in a week, as if this machine's clock were a week slow now.
void BeginInAWeek(const std::string& file)
{
    const std::string text = ReadFile(file);
    const std::unique_ptr<BIO, decltype(&BIO_free)> in(BIO_new_mem_buf(text.data(), int(text.size())), &BIO_free),
        out(BIO_new(BIO_s_mem()), &BIO_free);
    const std::unique_ptr<X509, decltype(&X509_free)> paper(PEM_read_bio_X509(in.get(), nullptr, nullptr, nullptr),
                                                            &X509_free);
    X509_gmtime_adj(X509_getm_notBefore(paper.get()), 7 * 86'400);
    i2d_re_X509_tbs(paper.get(), nullptr);
    PEM_write_bio_X509(out.get(), paper.get());
    char* bytes = nullptr;
    const long size = BIO_get_mem_data(out.get(), &bytes);
    const size_t begin = text.find("-----BEGIN CERTIFICATE"), end = text.find("-----BEGIN CERTIFICATE", begin + 1);
    WriteFile(file, text.substr(0, begin) + std::string(bytes, size_t(size)) + text.substr(end));
}

class Https : public SchoolTest {
protected:
    Certificate For(const std::string& host) const { return {_school.CertificateFolder(), host}; }
};

}

TEST_F(Https, TheCertificateThatTabletsTrustStays)
{
    const Certificate first = For("192.168.1.20"), elsewhere = For("192.168.1.37"), nextMorning = For("192.168.1.20");
    EXPECT_TRUE(first.IsNew() && elsewhere.IsNew());
    EXPECT_FALSE(nextMorning.IsNew());
    EXPECT_EQ(nextMorning.ForTablets(), first.ForTablets());
    EXPECT_NE(elsewhere.ForTablets(), first.ForTablets());
    EXPECT_EQ(first.ForTablets().find("KEY"), std::string::npos);

    const std::string file = _school.CertificateFolder() + "/192.168.1.20.pem";
    BeginInAWeek(file);
    const Certificate onAWrongDay = For("192.168.1.20");
    EXPECT_FALSE(onAWrongDay.IsNew());
    EXPECT_TRUE(onAWrongDay.BeginsLater() && !first.BeginsLater());
    EXPECT_EQ(onAWrongDay.ForTablets(), first.ForTablets());
    using enum std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(file).permissions(), owner_read | owner_write);
    WriteFile(file, ReadFile(file).substr(0, 300));
    EXPECT_TRUE(For("192.168.1.20").IsNew()) << "a damaged one is made anew";
    WriteFile(file, ReadFile(_school.CertificateFolder() + "/192.168.1.37.pem"));
    EXPECT_TRUE(For("192.168.1.20").IsNew()) << "no browser takes one for another address";
    EXPECT_FALSE(For("192.168.1.20").IsNew());
}
