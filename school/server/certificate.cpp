#include "school/server/certificate.h"
#include "school/server/files.h"
#include <arpa/inet.h>
#include <initializer_list>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

namespace school {

namespace {

constexpr long Day = 86'400, DaysValid = 800; // browsers refuse more than 825

using KeyPair = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Paper = std::unique_ptr<X509, decltype(&X509_free)>;

void Demand(bool isDone)
{
    if (!isDone)
        throw std::runtime_error("The school can't make its certificate for https");
}

KeyPair NewKeyPair()
{
    KeyPair pair(EVP_EC_gen("P-256"), &EVP_PKEY_free);
    Demand(pair != nullptr);
    return pair;
}

struct Extension {
    int _kind;
    std::string _value;
};

/// Without an issuer the certificate signs itself.
Paper Issue(const std::string& name, EVP_PKEY* key, X509* issuer, EVP_PKEY* issuersKey,
            std::initializer_list<Extension> extensions)
{
    Paper paper(X509_new(), &X509_free);
    Demand(paper != nullptr);
    uint64_t number = 0;
    Demand(RAND_bytes(reinterpret_cast<uint8_t*>(&number), sizeof number) == 1);
    X509_set_version(paper.get(), X509_VERSION_3);
    ASN1_INTEGER_set_uint64(X509_get_serialNumber(paper.get()), number >> 1);
    X509_gmtime_adj(X509_getm_notBefore(paper.get()), -Day); // tablets' clocks differ
    X509_gmtime_adj(X509_getm_notAfter(paper.get()), DaysValid * Day);
    X509_set_pubkey(paper.get(), key);

    X509_NAME* subject = X509_get_subject_name(paper.get());
    const auto* text = reinterpret_cast<const uint8_t*>(name.data());
    Demand(X509_NAME_add_entry_by_txt(subject, "CN", MBSTRING_UTF8, text, int(name.size()), -1, 0) == 1);
    X509* const above = issuer ? issuer : paper.get();
    X509_set_issuer_name(paper.get(), X509_get_subject_name(above));

    X509V3_CTX about;
    X509V3_set_ctx(&about, above, paper.get(), nullptr, nullptr, 0);
    for (const Extension& each : extensions) {
        X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, &about, each._kind, each._value.c_str());
        const bool isAdded = extension && X509_add_ext(paper.get(), extension, -1) == 1;
        X509_EXTENSION_free(extension);
        Demand(isAdded);
    }
    Demand(X509_sign(paper.get(), issuersKey, EVP_sha256()) > 0);
    return paper;
}

/// Returns the school's key, its certificate, and the root certificate that has signed it. A tablet that installs the
/// root trusts every website whose certificate the root's key has signed, so that key is thrown away at once.
std::string MakeFor(const std::string& host)
{
    const KeyPair rootKey = NewKeyPair(), key = NewKeyPair();
    const Paper root = Issue("School at " + host, rootKey.get(), nullptr, rootKey.get(),
                             {{NID_basic_constraints, "critical,CA:TRUE,pathlen:0"},
                              {NID_key_usage, "critical,keyCertSign,cRLSign"},
                              {NID_subject_key_identifier, "hash"}});
    in_addr number;
    const bool isNumber = inet_pton(AF_INET, host.c_str(), &number) == 1;
    const Paper own = Issue(host, key.get(), root.get(), rootKey.get(),
                            {{NID_basic_constraints, "critical,CA:FALSE"},
                             {NID_key_usage, "critical,digitalSignature"},
                             {NID_ext_key_usage, "serverAuth"},
                             {NID_subject_alt_name, (isNumber ? "IP:" : "DNS:") + host},
                             {NID_authority_key_identifier, "keyid"}});

    const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new(BIO_s_mem()), &BIO_free);
    Demand(PEM_write_bio_PrivateKey(text.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr) == 1 &&
           PEM_write_bio_X509(text.get(), own.get()) == 1 && PEM_write_bio_X509(text.get(), root.get()) == 1);
    char* bytes = nullptr;
    const long size = BIO_get_mem_data(text.get(), &bytes);
    return std::string(bytes, size_t(size));
}

bool IsFor(const std::string& host, X509* paper)
{
    return X509_check_ip_asc(paper, host.c_str(), 0) == 1 ||
           X509_check_host(paper, host.data(), host.size(), 0, nullptr) == 1;
}

}

bool Certificate::BeginsLater() const
{
    return X509_cmp_current_time(X509_get0_notBefore(SSL_CTX_get0_certificate(Context()))) > 0;
}

/// Returns false if there is no certificate for this host, or if the certificate expires within a day. A certificate
/// that isn't valid yet is kept: usually this computer's clock is wrong, and the tablets already trust the certificate.
bool Certificate::Load(const std::string& file, const std::string& host)
{
    _context.reset(SSL_CTX_new(TLS_server_method()), &SSL_CTX_free);
    SSL_CTX* const context = Context();
    const bool isThere = SSL_CTX_use_certificate_chain_file(context, file.c_str()) == 1 &&
                         SSL_CTX_use_PrivateKey_file(context, file.c_str(), SSL_FILETYPE_PEM) == 1;
    if (!isThere)
        return false;
    const std::string text = ReadFile(file);
    _root = text.substr(text.rfind("-----BEGIN CERTIFICATE-----"));
    X509* const own = SSL_CTX_get0_certificate(context);
    time_t tomorrow = time(nullptr) + Day;
    return IsFor(host, own) && X509_cmp_time(X509_get0_notAfter(own), &tomorrow) > 0;
}

Certificate::Certificate(const std::string& folder, const std::string& host)
{
    const std::string file = folder + "/" + host + ".pem";
    if (Load(file, host))
        return;
    WriteFile(file, MakeFor(host));
    _isNew = true;
    Demand(Load(file, host));
}

}
