// Tables of content files in which a small letter begins a value and a capital an object of a
// registered class: { hits: "Power", Health: { hitPoints: 2 } }.
#pragma once
#include "foundation/records/json_text.h"
#include "foundation/records/kinds.h"

// What can't be read is added to the problems, with its line.
using ContentProblems = std::vector<std::string>;

void AddUnknownName(const std::string& name, JsonText::Entry value, ContentProblems& problems);
void ReadContentValues(JsonText::Entry table, const MemberType& type, void* record,
                       ContentProblems& problems);

inline bool BeginsWithCapital(std::string_view name) {
    return !name.empty() && name[0] >= 'A' && name[0] <= 'Z';
}

// In the order in which they are written.
template <class Base>
std::vector<std::unique_ptr<Base>> ReadContentParts(JsonText::Entry table,
                                                    ContentProblems& problems) {
    std::vector<std::unique_ptr<Base>> parts;
    table.Each([&](const std::string& name, JsonText::Entry value) {
        if (!BeginsWithCapital(name)) return;
        auto part = Kinds<Base>::Make(name);
        if (!part) return AddUnknownName(name, value, problems);
        value.Read(memberType<Base>, part.get(), problems);
        parts.push_back(std::move(part));
    });
    return parts;
}
