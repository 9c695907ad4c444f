#include "json.h"

#include "json_numbers.h"

#include <algorithm>

namespace {
std::string_view NameIn(const Json::Member& member) { return member.name; }

auto FirstFrom(const std::vector<Json::Member>& members, std::string_view name) {
    return std::ranges::lower_bound(members, name, {}, NameIn);
}
}  // namespace

Json::Json(std::string text) : kind_(Kind::Text) { held_ = new std::string(std::move(text)); }

Json Json::List(std::vector<Json> items) {
    Json list;
    list.held_ = new std::vector<Json>(std::move(items));
    list.kind_ = Kind::List;
    return list;
}

Json Json::Table(std::vector<Member> members) {
    std::ranges::stable_sort(members, {}, NameIn);
    std::size_t kept = 0;
    for (std::size_t i = 0; i < members.size(); ++i)
        if (i + 1 == members.size() || members[i].name != members[i + 1].name) {
            if (kept != i) members[kept] = std::move(members[i]);
            ++kept;
        }
    members.resize(kept);
    Json table;
    table.held_ = new std::vector<Member>(std::move(members));
    table.kind_ = Kind::Table;
    return table;
}

Json::Json(const Json& other) : kind_(other.kind_), whole_(other.whole_) {
    if (kind_ == Kind::Text) held_ = new std::string(other.Text());
    if (kind_ == Kind::List) held_ = new std::vector<Json>(other.Items());
    if (kind_ == Kind::Table) held_ = new std::vector<Member>(other.Members());
}

Json::~Json() {
    if (kind_ == Kind::Text) delete static_cast<std::string*>(held_);
    if (kind_ == Kind::List) delete static_cast<std::vector<Json>*>(held_);
    if (kind_ == Kind::Table) delete static_cast<std::vector<Member>*>(held_);
}

std::int64_t Json::Whole(std::int64_t otherwise) const {
    return kind_ == Kind::Whole ? whole_ : otherwise;
}

double Json::Number() const {
    return kind_ == Kind::Whole ? double(whole_) : kind_ == Kind::Number ? number_ : 0;
}

const std::string& Json::Text() const {
    static const std::string none;
    return kind_ == Kind::Text ? *static_cast<std::string*>(held_) : none;
}

const std::vector<Json>& Json::Items() const {
    static const std::vector<Json> none;
    return kind_ == Kind::List ? *static_cast<std::vector<Json>*>(held_) : none;
}

const std::vector<Json::Member>& Json::Members() const {
    static const std::vector<Member> none;
    return kind_ == Kind::Table ? *static_cast<std::vector<Member>*>(held_) : none;
}

std::string Json::AsText() const {
    std::string text;
    switch (kind_) {
        case Kind::Bool: return whole_ ? "True" : "False";
        case Kind::Whole: JsonNumbers::Append(whole_, text); return text;
        case Kind::Number: JsonNumbers::Append(number_, text); return text;
        default: return Text();
    }
}

const Json* Json::Find(std::string_view name) const {
    const auto there = FirstFrom(Members(), name);
    return there != Members().end() && there->name == name ? &there->value : nullptr;
}

void Json::Set(std::string_view name, Json value) {
    if (kind_ != Kind::Table) *this = Table({});
    auto& members = *static_cast<std::vector<Member>*>(held_);
    const auto there = members.begin() + (FirstFrom(members, name) - members.cbegin());
    if (there != members.end() && there->name == name)
        there->value = std::move(value);
    else
        members.insert(there, {std::string(name), std::move(value)});
}

void Json::Remove(std::string_view name) {
    if (!Find(name)) return;
    auto& members = *static_cast<std::vector<Member>*>(held_);
    members.erase(FirstFrom(members, name));
}

void Json::Add(Json item) {
    if (kind_ != Kind::List) *this = List({});
    static_cast<std::vector<Json>*>(held_)->push_back(std::move(item));
}
