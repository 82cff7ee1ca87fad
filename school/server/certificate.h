#pragma once
#include <memory>
#include <string>

struct ssl_ctx_st;

namespace school {

/// The school's certificate for https. Each address (`host`) has its own certificate. It is kept in `folder` until it
/// expires, because a new certificate means work on every tablet (see ForTablets()).
class Certificate {
public:
    Certificate(const std::string& folder, const std::string& host);
    bool IsNew() const { return _isNew; } // true if it has just been made, so no tablet trusts it yet
    /// Returns true if the certificate isn't valid yet: this computer's date is before the day on which the certificate
    /// was made. Either the date is wrong now, or it was wrong on that day.
    bool BeginsLater() const;
    /// Returns a second certificate, the root, which has signed the school's certificate. Install the root on each
    /// tablet, so that the tablet trusts the school's certificate. Both expire at the same time.
    const std::string& ForTablets() const { return _root; }
    ssl_ctx_st* Context() const { return _context.get(); }

private:
    bool Load(const std::string& file, const std::string& host);
    std::shared_ptr<ssl_ctx_st> _context;
    std::string _root;
    bool _isNew = false;
};

}
