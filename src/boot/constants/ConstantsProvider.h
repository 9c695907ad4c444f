// Looks up the members of records by name. Works without the container, because it's needed before
// the container exists.
#pragma once
#include "IConstantsProvider.h"
#include "foundation/records/members.h"

#include <map>

class ConstantsProvider final : public IConstantsProvider, MemberList {
public:
    // Copies the current values of a record whose members are strings or optional strings. Throws
    // for other types, and for names that already exist; members that were copied before the error
    // stay.
    template <class Constants> void AddConstantRepository(Constants& constants) {
        constants.Members(*this);
    }

    const std::optional<std::string>& GetConstantValue(std::string_view name) const override;
    std::optional<std::string> FindConstantValue(std::string_view name) const override;

private:
    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote& note) override;

    std::map<std::string, std::optional<std::string>, std::less<>> constants_;
};
