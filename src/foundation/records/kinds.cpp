#include "kinds.h"

#include "kind_table.h"
#include "type_name.h"

#include <stdexcept>

static std::vector<const KindClass*>& Registered() {
    static std::vector<const KindClass*> classes;
    return classes;
}

const std::vector<const KindClass*>& AllKindClasses() { return Registered(); }

// After the first lookup, the tables can't change any more, so that any thread may read them.
template <class Map, class Key>
static const KindClass* LookUp(const KindTable::Entries& in, const Map& map, const Key& key) {
    if (!in.isUsed.load(std::memory_order_relaxed)) in.isUsed = true;
    const auto there = map.find(key);
    return there == map.end() ? nullptr : there->second;
}

const KindClass* KindTable::Entries::Find(std::string_view id) const {
    return LookUp(*this, byId, id);
}

const KindClass* KindTable::Entries::Find(const std::type_info& type) const {
    return LookUp(*this, byType, std::type_index(type));
}

KindTable::KindTable(const std::type_info& base, const MemberType* members,
                     void (*drop)(void* object))
    : entries_(std::make_unique<Entries>(&base, members, drop)) {}

KindTable::~KindTable() = default;

void KindTable::Add(std::string_view id, const std::type_info& type, Make make, MemberNote note,
                    const char* file, Interfaces interfaces) {
    const auto refuse = [&](const std::string& why) {
        throw std::logic_error(NameOf(*entries_->base) + " \"" + std::string(id) +
                               "\" is registered " + why);
    };
    auto& [base, members, drop, classes, byId, byType, isUsed] = *entries_;
    if (isUsed) refuse("after the first document was read");
    if (const auto there = byId.find(id); there != byId.end())
        refuse("twice: " + NameOf(*there->second->type) + " and " + NameOf(type));
    if (byType.contains(type)) refuse("twice: " + NameOf(type) + " already has another id");

    const KindClass& added =
        classes.emplace_back(entries_.get(), std::string(id), &type, make, note, file, interfaces);
    if (!id.empty()) byId.emplace(id, &added);
    byType.emplace(type, &added);
    Registered().push_back(&added);
}

KindTable::Make KindTable::Find(std::string_view id) const {
    const KindClass* known = entries_->Find(id);
    return known ? known->make : nullptr;
}

std::string_view KindTable::FindId(const std::type_info& type) const {
    const KindClass* known = entries_->Find(type);
    return known ? std::string_view(known->id) : std::string_view();
}

static const KindClass* ClassOf(const KindTable::Entries& in, const std::type_info& type) {
    const KindClass* known = in.Find(type);
    if (!known && type != *in.base)
        throw std::logic_error(
            "Attempting to serialize a derived class without a JsonType attribute or "
            "JsonOmitValidation attribute! This will break during deserialization. (" +
            NameOf(type) + " isn't registered as " + NameOf(*in.base) + ")");
    return known;
}

KindTable::Make KindTable::MakeOf(const std::type_info& type) const {
    const KindClass* known = ClassOf(*entries_, type);
    return known ? known->make : nullptr;
}

std::string_view KindTable::IdOf(const std::type_info& type) const {
    const KindClass* known = ClassOf(*entries_, type);
    return known && type != *entries_->base ? std::string_view(known->id) : std::string_view();
}
