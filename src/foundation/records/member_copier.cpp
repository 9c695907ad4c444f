#include "member_copier.h"

#include <cstring>
#include <utility>

namespace {
struct PlaceList final : MemberList {
    explicit PlaceList(std::vector<void*>& places) : addresses(places) {}

    void VisitMember(std::string_view, void* member, const MemberType&,
                     const MemberNote&) override {
        addresses.push_back(member);
    }

    std::vector<void*>& addresses;
};
}  // namespace

void MemberCopier::Copy(const MemberType& type, const void* from, void* to) {
    if (type.size == 4) return void(std::memcpy(to, from, 4));  // most members: saves a call
    if (type.size) return void(std::memcpy(to, from, type.size));
    if (type.copy) return type.copy(from, to, *this);
    if (type.kind == MemberType::Record) return CopyRecord(type, const_cast<void*>(from), to);

    struct Holder {
        MemberCopier& copier;
        const MemberType& type;
        void* to;
    } holder{*this, type, to};

    type.clear(to, 0);
    type.forEach(
        const_cast<void*>(from),
        [](void* self, std::string_view name, void* item) {
            const auto& [copier, type, to] = *static_cast<Holder*>(self);
            void* made = type.addSameClass ? type.addSameClass(to, item) : type.add(to, name);
            if (made) copier.Copy(*type.elementType, item, made);
        },
        &holder);
}

// Lists the members of the original first: the copy has the same ones in the same order.
void MemberCopier::CopyRecord(const MemberType& type, void* from, void* to) {
    const std::size_t start = places_.size(), outer = std::exchange(next_, start);
    PlaceList list(places_);
    type.members(from, list);
    type.members(to, *this);
    places_.resize(start);
    next_ = outer;
    if (type.afterReading) type.afterReading(to);
}
