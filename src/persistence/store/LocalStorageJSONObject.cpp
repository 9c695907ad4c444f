#include "LocalStorageJSONObject.h"

#include "foundation/log/log.h"
#include "foundation/records/json_text.h"

namespace {
constexpr LogCategory localStorage{"UserSettings"};
}

void SaveRecord(ILocalStorageString& slot, const MemberType& type, const void* record) {
    slot.Save(JsonSerializer::Write(type, record));
}

bool LoadRecord(const ILocalStorageString& slot, const MemberType& type, void* record) {
    const std::string text = slot.Load();
    if (text.empty()) return false;
    std::vector<std::string> problems;
    const std::string broken = JsonSerializer::Read(text, type, record, &problems);
    if (!broken.empty()) Log::Error(localStorage, "A stored record is broken: {0}", broken);
    for (const std::string& problem : problems)
        Log::Warning(localStorage, "In a stored record, {0}", problem);
    return broken.empty();
}
