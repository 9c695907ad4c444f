// Names for the types in an A/B test's settings. They mustn't depend on the compiler: if the digest
// changed, active tests wouldn't find their listeners.
#include "IAbTestModel.h"
#include "foundation/files/hash.h"
#include "foundation/records/type_name.h"

#include <algorithm>
#include <set>

namespace {
// Builds the names of the basic kinds from the kind and size, not from what the compiler calls the
// type. Containers are named without their element type, so a list of numbers and a list of
// strings get the same name.
std::string FixedTypeName(const MemberType& type) {
    switch (type.kind) {
        case MemberType::Boolean: return "Boolean";
        case MemberType::Integer:
            if (type.size == 1) return type.hasSign ? "SByte" : "Byte";
            // A signed type of 4 bytes gives Int32, an unsigned one of 8 bytes UInt64.
            return (type.hasSign ? "Int" : "UInt") + std::to_string(type.size * 8);
        case MemberType::Number: return type.size == sizeof(float) ? "Single" : "Double";
        case MemberType::Text: return "String";
        case MemberType::Raw: return "Hashtable";
        case MemberType::List: return "List`1";
        case MemberType::Map: return "Dictionary`2";
        case MemberType::Pointer: return FixedTypeName(*type.elementType);
        case MemberType::Optional: {
            // An optional text or record goes by its own name; any other optional type, such as an
            // int, gets the general name, which doesn't say what it holds.
            const bool isClass = type.elementType->kind == MemberType::Text ||
                                 type.elementType->kind == MemberType::Record;
            return isClass ? FixedTypeName(*type.elementType) : "Nullable`1";
        }
        case MemberType::Choice:
        case MemberType::AsText:
        case MemberType::Record: break;
    }
    return SimpleNameOf(*type.type);  // as it's written in the source
}

struct SettingsMember {
    std::string key, type, owner;
};

class MembersOfSettings final : public MemberList {
public:
    MembersOfSettings(const MemberType& type, std::vector<SettingsMember>& all)
        : owner_(FixedTypeName(type)), all_(all) {}

    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote&) override {
        // Each record has its own set, so this catches a member that one record lists twice, even
        // under two names.
        if (!seen_.insert({member, &type}).second)
            throw std::logic_error("Found more than one usage of JsonSerializable on property " +
                                   std::string(name));
        Scan(type, member, all_);
        all_.push_back({std::string(name), FixedTypeName(type), owner_});
    }

    // A member's own members come first. Lists and optional members get an element to scan.
    static void Scan(const MemberType& type, void* value, std::vector<SettingsMember>& all) {
        if (type.kind == MemberType::Record) {
            MembersOfSettings list(type, all);
            type.members(value, list);
        } else if (type.kind == MemberType::List || type.kind == MemberType::Optional) {
            // This adds an element to the settings object, so callers should pass one they can
            // throw away. A record mustn't hold a list of its own type, or the scan would go on
            // without end.
            Scan(*type.elementType, type.add(value, {}), all);
        }
    }

private:
    const std::string owner_;
    std::vector<SettingsMember>& all_;
    std::set<std::pair<void*, const MemberType*>> seen_;
};
}  // namespace

std::string DefinitionOfSettings(const MemberType& type, void* settings) {
    std::vector<SettingsMember> all;
    MembersOfSettings::Scan(type, settings, all);
    // Sorted by key, so moving a member within its record doesn't change the result as long as its
    // key is unique; equal keys stay in the order of the scan.
    std::ranges::stable_sort(all, {}, &SettingsMember::key);
    std::string definition;
    for (const SettingsMember& one : all)
        definition += one.owner + "-" + one.key + "-" + one.type + "-";
    return definition;
}

// Default values aren't part of the definition, so changing one keeps the id, whereas renaming a
// member or raising the version changes it.
std::string TypeIdOfTest(int version, const std::string& displayName, const MemberType& type,
                         void* settings) {
    return ToHex(ComputeHash(HashKind::Sha256, std::to_string(version) + displayName +
                                                   DefinitionOfSettings(type, settings)));
}
