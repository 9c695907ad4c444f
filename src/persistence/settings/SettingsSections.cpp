#include "SettingsSections.h"

#include "UserSettingsDataValidation.h"
#include "foundation/collections/contains.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

SettingsSections& SettingsSections::All() {
    static SettingsSections sections;
    return sections;
}

SettingsSection& SettingsSections::AddSection(SettingsSection section) {
    for (SettingsSection& known : sections_) {
        if (known.key == section.key && known.type == section.type)
            return known = std::move(section);  // the program is set up again
        if (known.key == section.key)
            throw std::logic_error(
                Format("Two sections of the settings have the key \"{0}\": {1} "
                       "and {2}",
                       section.key, known.type.FullName(), section.type.FullName()));
        if (known.type == section.type)
            throw std::logic_error(
                Format("{0} is a section of the settings under two keys, "
                       "\"{1}\" and \"{2}\"",
                       section.type.FullName(), known.key, section.key));
    }
    return sections_.emplace_back(std::move(section));
}

std::string ReadSectionStrictly(const SettingsSection& section, const Json& values, void* object) {
    const auto& members = *section.members;
    if (std::string wrong = JsonSerializer::Read(values, members, object, JsonSerializer::Strict);
        !wrong.empty())
        return wrong;
    const auto keys = FindKeysWithInvalidCharacters(JsonSerializer::ToTree(members, object));
    return keys.empty() ? "" : Format("the key \"{0}\" mustn't contain a dot or a $", keys.front());
}

std::vector<const SettingsSection*> SettingsSections::InMergeOrder() const {
    std::vector<const SettingsSection*> order, waiting;
    for (const SettingsSection& section : sections_) waiting.push_back(&section);
    const auto mustWait = [&](const SettingsSection* section) {
        return std::ranges::any_of(section->mergeAfter, [&](TypeId other) {
            return !Contains(order, other, &SettingsSection::type);
        });
    };
    while (!waiting.empty()) {
        const auto ready = std::stable_partition(waiting.begin(), waiting.end(), mustWait);
        if (ready == waiting.end()) {
            std::string keys;
            for (const SettingsSection* section : waiting) keys += " \"" + section->key + "\"";
            throw std::logic_error(
                "These settings can't be merged, because they wait for each other "
                "or for missing ones:" +
                keys);
        }
        order.insert(order.end(), ready, waiting.end());
        waiting.erase(ready, waiting.end());
    }
    return order;
}
