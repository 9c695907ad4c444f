/*
 * Reads the shipped configuration, computes its digest, lays one document over another and turns a
 * change to one section into a small document. The result of Change has the section's name at the
 * top, so Merge can apply it to a whole configuration. Failures to read or parse are returned as
 * text, not thrown.
 */
#include "ConfigurationDocument.h"

#include "ConfigurationSections.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <algorithm>

static std::expected<std::string, std::string> ShippedText(const std::string& content) {
    return FileSystem::ReadAllText(content + "/Configuration/configuration.json");
}

std::expected<Json, std::string> ConfigurationDocument::ReadShipped(const std::string& content) {
    const auto text = ShippedText(content);
    const auto document =
        text ? JsonText::Parse(*text, JsonText::Content) : std::unexpected(text.error());
    if (!document) return std::unexpected(document.error());
    return document->Top().Tree();
}

std::string ConfigurationDocument::DigestOfShipped(const std::string& content) {
    // A file that can't be read gives the digest of empty text, not an error.
    return ToHex(ComputeHash(HashKind::Md5, ShippedText(content).value_or("")));
}

Json ConfigurationDocument::Merge(Json below, const Json& above) {
    if (below.Is() != Json::Kind::Table || above.Is() != Json::Kind::Table) return above;
    for (const auto& [name, value] : above.Members()) {
        const Json* const covered = below.Find(name);
        // {"a": {"x": 1, "y": 2}} under {"a": {"y": 3}} becomes {"a": {"x": 1, "y": 3}}. The
        // recursion works on a copy of the covered value, so below changes only once that result
        // is complete.
        below.Set(name, covered ? Merge(*covered, value) : value);
    }
    return below;
}

std::expected<Json, std::string> ConfigurationDocument::Change(std::string_view section,
                                                               std::string_view members) {
    const auto known =
        std::ranges::find(ConfigurationSections::All(), section, &ConfigurationSection::name);
    if (known == ConfigurationSections::All().end())
        return std::unexpected(Format("There is no section \"{0}\"", section));
    const auto document = JsonText::Parse(members, JsonText::Content);
    if (!document)
        return std::unexpected(Format("{0} can't be read: {1}", members, document.error()));
    std::vector<std::string> problems;
    // The new record is only there to collect problems. What gets returned is the JSON as given,
    // so the record's defaults don't end up in the change.
    document->Top().Read(*known->members, known->make().get(), problems);
    if (!problems.empty())
        return std::unexpected(Format("{0} doesn't fit: {1}", members, problems.front()));
    return Json::Table({{std::string(section), document->Top().Tree()}});
}
