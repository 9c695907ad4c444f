#include "json.h"

#include <algorithm>
using List_ = std::vector<Json>;
using Table_ = std::vector<Json::Member>;
Json::Json(std::string text) : kind_(Kind::Text) { held_ = new std::string(std::move(text)); }

Json Json::List(std::vector<Json> items) {
    Json j;
    j.held_ = new List_(std::move(items));
    j.kind_ = Kind::List;
    return j;
}

Json Json::Table(std::initializer_list<Member> members) {
    Json j;
    j.held_ = new Table_;
    j.kind_ = Kind::Table;
    for (const Member& m : members) j.Set(m.name, m.value);
    return j;
}

Json::Json(const Json& o) : kind_(o.kind_), whole_(o.whole_) {
    if (kind_ == Kind::Text) held_ = new std::string(o.Text());
    if (kind_ == Kind::List) held_ = new List_(o.Items());
    if (kind_ == Kind::Table) held_ = new Table_(o.Members());
}

Json::~Json() {
    if (kind_ == Kind::Text) delete static_cast<std::string*>(held_);
    if (kind_ == Kind::List) delete static_cast<List_*>(held_);
    if (kind_ == Kind::Table) delete static_cast<Table_*>(held_);
}

std::int64_t Json::Whole(std::int64_t otherwise) const {
    return kind_ == Kind::Whole ? whole_ : otherwise;
}

const std::string& Json::Text() const {
    static const std::string none;
    return kind_ == Kind::Text ? *static_cast<std::string*>(held_) : none;
}

const List_& Json::Items() const {
    static const List_ none;
    return kind_ == Kind::List ? *static_cast<List_*>(held_) : none;
}

const Table_& Json::Members() const {
    static const Table_ none;
    return kind_ == Kind::Table ? *static_cast<Table_*>(held_) : none;
}

static Table_::const_iterator Place(const Table_& all, std::string_view name) {
    return std::ranges::lower_bound(all, name, {},
                                    [](const Json::Member& m) { return std::string_view(m.name); });
}

const Json* Json::Find(std::string_view name) const {
    auto i = Place(Members(), name);
    return i != Members().end() && i->name == name ? &i->value : nullptr;
}

void Json::Set(std::string_view name, Json value) {
    if (kind_ != Kind::Table) *this = Table({});
    auto& all = *static_cast<Table_*>(held_);
    auto i = all.begin() + (Place(all, name) - all.cbegin());
    if (i != all.end() && i->name == name)
        i->value = std::move(value);
    else
        all.insert(i, {std::string(name), std::move(value)});
}
