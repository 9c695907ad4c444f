// Serves the members of records by their names. It's needed before the container is there.
#pragma once
#include "IConstantsProvider.h"
#include "foundation/records/members.h"

#include <map>

class ConstantsProvider final : public IConstantsProvider, MemberList {
public:
    // Takes the present values of a record whose members are texts or optional texts. Throws for
    // another kind of member and for a name that is there already; what came before it stays.
    template <class Constants> void AddConstantRepository(Constants& constants) {
        constants.Members(*this);
    }

    const std::optional<std::string>& GetConstantValue(std::string_view name) const override;
    std::optional<std::string> FindConstantValue(std::string_view name) const override;

private:
    void Member(std::string_view name, void* member, const MemberType& type,
                const MemberNote& note) override;

    std::map<std::string, std::optional<std::string>, std::less<>> constants_;
};
