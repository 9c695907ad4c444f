#include "json.h"

#include "json_numbers.h"

Json::Json(std::string text) : kind_(Kind::Text) { held_ = new std::string(std::move(text)); }

Json Json::List(std::vector<Json> items) {
    Json list;
    list.held_ = new std::vector<Json>(std::move(items));
    list.kind_ = Kind::List;
    return list;
}

Json Json::Table(std::vector<Member> members) {
    Named byName;
    for (auto& [name, value] : members)  // most are in order already
        byName.insert_or_assign(byName.end(), std::move(name), std::move(value));
    Json table;
    table.held_ = new Named(std::move(byName));
    table.kind_ = Kind::Table;
    return table;
}

Json::Json(const Json& other) : kind_(other.kind_), whole_(other.whole_) {
    if (kind_ == Kind::Text) held_ = new std::string(other.Text());
    if (kind_ == Kind::List) held_ = new std::vector<Json>(other.Items());
    if (kind_ == Kind::Table) held_ = new Named(other.Members());
}

Json::~Json() {
    if (kind_ == Kind::Text) delete static_cast<std::string*>(held_);
    if (kind_ == Kind::List) delete static_cast<std::vector<Json>*>(held_);
    if (kind_ == Kind::Table) delete static_cast<Named*>(held_);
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

const Json::Named& Json::Members() const {
    static const Named none;
    return kind_ == Kind::Table ? *static_cast<Named*>(held_) : none;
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
    const auto there = Members().find(name);
    return there != Members().end() ? &there->second : nullptr;
}

void Json::Set(std::string_view name, Json value) {
    if (kind_ != Kind::Table) *this = Table({});
    static_cast<Named*>(held_)->insert_or_assign(std::string(name), std::move(value));
}

void Json::Remove(std::string_view name) {
    if (kind_ != Kind::Table) return;
    Named& members = *static_cast<Named*>(held_);
    if (const auto there = members.find(name); there != members.end()) members.erase(there);
}

void Json::Add(Json item) {
    if (kind_ != Kind::List) *this = List({});
    static_cast<std::vector<Json>*>(held_)->push_back(std::move(item));
}
