#pragma once
#include <memory>
#include <string>

struct ssl_ctx_st;

namespace school {

/// What the school shows for https. Browsers only go on trusting what stays the same, so it is made once for an address
/// and kept, with its key, among the school's own files.
class Certificate {
public:
    Certificate(const std::string& folder, const std::string& host);
    bool IsNew() const { return _isNew; }                   // no tablet trusts it yet
    bool BeginsLater() const;                               // by this machine's clock: one of the two is wrong
    const std::string& ForTablets() const { return _root; } // whoever installs this trusts the school for good
    ssl_ctx_st* Context() const { return _context.get(); }

private:
    bool Load(const std::string& file, const std::string& host);
    std::shared_ptr<ssl_ctx_st> _context;
    std::string _root;
    bool _isNew = false;
};

}
