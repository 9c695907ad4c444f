#include "kinds.h"

#include <map>
#include <stdexcept>
#include <string>
#include <typeindex>

struct KindTable::Entries {
    std::map<std::string, Make, std::less<>> byId;
    std::map<std::type_index, std::string> byType;
};

void KindTable::Add(std::string_view id, const std::type_info& type, Make make) {
    if (used_)
        throw std::logic_error("\"" + std::string(id) +
                               "\" is registered after the first document was read");
    if (!entries_) entries_ = std::make_shared<Entries>();
    if (!entries_->byId.emplace(id, make).second)
        throw std::logic_error("\"" + std::string(id) + "\" is registered twice");
    entries_->byType.emplace(type, id);
}

KindTable::Make KindTable::Find(std::string_view id) const {
    if (!used_.load(std::memory_order_relaxed)) used_ = true;
    if (!entries_) return nullptr;
    auto i = entries_->byId.find(id);
    return i == entries_->byId.end() ? nullptr : i->second;
}

std::string_view KindTable::IdOf(const std::type_info& type) const {
    if (!used_.load(std::memory_order_relaxed)) used_ = true;
    if (!entries_) return {};
    auto i = entries_->byType.find(type);
    return i == entries_->byType.end() ? std::string_view() : i->second;
}
