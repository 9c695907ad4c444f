#include "json.h"

#include "json_numbers.h"

Json::Json(std::string text) : kind_(Kind::Text) { data_ = new std::string(std::move(text)); }

Json Json::List(std::vector<Json> items) {
    Json list;
    list.data_ = new std::vector<Json>(std::move(items));
    list.kind_ = Kind::List;
    return list;
}

Json Json::Table(std::vector<Member> members) {
    MemberMap byName;
    for (auto& [name, value] : members)  // most are in order already
        byName.insert_or_assign(byName.end(), std::move(name), std::move(value));
    Json table;
    table.data_ = new MemberMap(std::move(byName));
    table.kind_ = Kind::Table;
    return table;
}

Json::Json(const Json& other) : kind_(other.kind_), integer_(other.integer_) {
    if (kind_ == Kind::Text) data_ = new std::string(other.Text());
    if (kind_ == Kind::List) data_ = new std::vector<Json>(other.Items());
    if (kind_ == Kind::Table) data_ = new MemberMap(other.Members());
}

Json::~Json() {
    if (kind_ == Kind::Text) delete static_cast<std::string*>(data_);
    if (kind_ == Kind::List) delete static_cast<std::vector<Json>*>(data_);
    if (kind_ == Kind::Table) delete static_cast<MemberMap*>(data_);
}

std::int64_t Json::Integer(std::int64_t otherwise) const {
    return kind_ == Kind::Integer ? integer_ : otherwise;
}

double Json::Number() const {
    return kind_ == Kind::Integer ? double(integer_) : kind_ == Kind::Number ? number_ : 0;
}

const std::string& Json::Text() const {
    static const std::string none;
    return kind_ == Kind::Text ? *static_cast<std::string*>(data_) : none;
}

const std::vector<Json>& Json::Items() const {
    static const std::vector<Json> none;
    return kind_ == Kind::List ? *static_cast<std::vector<Json>*>(data_) : none;
}

const Json::MemberMap& Json::Members() const {
    static const MemberMap none;
    return kind_ == Kind::Table ? *static_cast<MemberMap*>(data_) : none;
}

std::string Json::AsText() const {
    std::string text;
    switch (kind_) {
        case Kind::Boolean: return integer_ ? "True" : "False";
        case Kind::Integer: JsonNumbers::Append(integer_, text); return text;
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
    static_cast<MemberMap*>(data_)->insert_or_assign(std::string(name), std::move(value));
}

void Json::Remove(std::string_view name) {
    if (kind_ != Kind::Table) return;
    MemberMap& members = *static_cast<MemberMap*>(data_);
    if (const auto there = members.find(name); there != members.end()) members.erase(there);
}

void Json::Add(Json item) {
    if (kind_ != Kind::List) *this = List({});
    static_cast<std::vector<Json>*>(data_)->push_back(std::move(item));
}
