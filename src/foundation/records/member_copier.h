#pragma once
#include "members.h"

#include <vector>

// Copies the described members of a record to another one of the same class. Types that refer to
// other objects provide a CopyMember(from, to, list).
class MemberCopier final : public MemberList {
public:
    void Copy(const MemberType& type, const void* from, void* to);

private:
    void VisitMember(std::string_view, void* to, const MemberType& type,
                     const MemberNote&) override {
        Copy(type, places_[next_++], to);
    }

    void CopyRecord(const MemberType& type, void* from, void* to);

    std::vector<void*> places_;  // members of the originals, the innermost record's last
    std::size_t next_ = 0;
};
