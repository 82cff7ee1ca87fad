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
    bool IsNew() const { return _isNew; }                   // no tablet trusts it yet
    bool BeginsLater() const;                               // not valid yet, as this machine's clock is or was wrong
    const std::string& ForTablets() const { return _root; } // a tablet that installs this trusts the school for good
    ssl_ctx_st* Context() const { return _context.get(); }

private:
    bool Load(const std::string& file, const std::string& host);
    std::shared_ptr<ssl_ctx_st> _context;
    std::string _root;
    bool _isNew = false;
};

}
