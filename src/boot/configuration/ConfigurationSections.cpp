/*
 * Keeps one list of configuration sections for the whole program, which modules extend through Add
 * and others read through All and Names.
 */
#include "ConfigurationSections.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

namespace {
std::vector<ConfigurationSection>& AllSections() {
    // Created on the first call, so it exists however early a section is added.
    static std::vector<ConfigurationSection> sections;
    return sections;
}
}  // namespace

void ConfigurationSections::Add(const ConfigurationSection& section) {
    // A repeated name with the same type changes nothing: the first entry stays.
    const auto known = std::ranges::find(AllSections(), section.name, &ConfigurationSection::name);
    if (known == AllSections().end())
        AllSections().push_back(section);
    else if (known->type != section.type)  // the same type may be registered again, as in tests
        throw std::logic_error(
            Format("The configuration section \"{0}\" is registered with two types", section.name));
}

const std::vector<ConfigurationSection>& ConfigurationSections::All() { return AllSections(); }

std::vector<std::string> ConfigurationSections::Names() {
    std::vector<std::string> names;
    for (const ConfigurationSection& section : All()) names.emplace_back(section.name);
    return names;
}
