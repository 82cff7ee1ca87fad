#pragma once
#include <memory>
#include <string>

struct ssl_ctx_st;

namespace school {

/// The school's certificate for https. Browsers only trust a certificate for as long as it stays the same. So it is
/// made once for each address, and kept with its key among the school's own files.
class Certificate {
public:
    Certificate(const std::string& folder, const std::string& host);
    bool IsNew() const { return _isNew; } // true if it has just been made, so no tablet trusts it yet
    /// Returns true if the certificate isn't valid yet: this computer's date is before the day on which the certificate
    /// was made. Either the date is wrong now, or it was wrong on that day.
    bool BeginsLater() const;
    /// Returns the certificate to install on a tablet, which then trusts the school for good.
    const std::string& ForTablets() const { return _root; }
    ssl_ctx_st* Context() const { return _context.get(); }

private:
    bool Load(const std::string& file, const std::string& host);
    std::shared_ptr<ssl_ctx_st> _context;
    std::string _root;
    bool _isNew = false;
};

}
