#include "ContentParts.h"

#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

void AddUnknownName(const std::string& name, JsonText::Entry value, ContentProblems& problems) {
    const char* const hint = BeginsWithCapital(name) ? ": no Register…() function adds it" : "";
    problems.push_back(Format("line {0}: unknown name \"{1}\"{2}", value.Line(), name, hint));
}

namespace {
struct ValueReader final : MemberList {
    JsonText::Entry table;
    ContentProblems& problems;
    std::vector<std::string_view> known;

    ValueReader(JsonText::Entry table, ContentProblems& problems)
        : table(table), problems(problems) {}

    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote&) override {
        known.push_back(name);
        if (const auto value = table.Find(name)) value.Read(type, member, problems);
    }
};
}  // namespace

void ReadContentValues(JsonText::Entry table, const MemberType& type, void* record,
                       ContentProblems& problems) {
    ValueReader reader(table, problems);
    type.members(record, reader);
    table.Each([&](const std::string& name, JsonText::Entry value) {
        const bool isKnown = Contains(reader.known, name);
        if (!BeginsWithCapital(name) && !isKnown) AddUnknownName(name, value, problems);
    });
}
