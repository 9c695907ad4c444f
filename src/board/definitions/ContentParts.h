// Reads tables of content files, such as { hits: "Power", Health: { hitPoints: 2 } }. Names in
// lower case are values, capitalised ones are objects of registered classes.
#pragma once
#include "foundation/records/json_text.h"
#include "foundation/records/kinds.h"

// Messages about what can't be read, each with its line number.
using ContentProblems = std::vector<std::string>;

void AddUnknownName(const std::string& name, JsonText::Entry value, ContentProblems& problems);
void ReadContentValues(JsonText::Entry table, const MemberType& type, void* record,
                       ContentProblems& problems);

inline bool BeginsWithCapital(std::string_view name) {
    return !name.empty() && name[0] >= 'A' && name[0] <= 'Z';
}

// The objects in a table, in the order in which it lists them.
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
