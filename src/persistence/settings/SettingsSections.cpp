#include "SettingsSections.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

SettingsSections& SettingsSections::All() {
    static SettingsSections sections;
    return sections;
}

const SettingsSection* SettingsSections::Find(TypeId type) const {
    const auto found = std::ranges::find(sections_, type, &SettingsSection::type);
    return found == sections_.end() ? nullptr : &*found;
}

SettingsSection& SettingsSections::AddSection(SettingsSection section) {
    for (SettingsSection& known : sections_) {
        if (known.key == section.key && known.type == section.type)
            return known = std::move(section);  // the program is composed again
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
