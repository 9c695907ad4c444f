/*
 * Keeps the translators' tables, one for each language, from reading them to writing the shipped
 * lists. The constructor fills tables_, and the other methods work on it: FindErrors and
 * FindMissingTexts only report, Update changes the tables and writes them back, and WriteShipped
 * turns them into parallel lists. These lists come from the tables alone, so Update must run
 * before WriteShipped if new texts are to be included. The key in a table is the context followed
 * directly by the text.
 */
#include "LanguageFiles.h"

#include "Wordings.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"

#include <algorithm>
#include <set>
#include <stdexcept>

namespace {
// Each text is on a line of its own, and no letters are escaped.
std::string TableToJson(const LanguageFiles::Table& table) {
    const auto quoted = [](std::string_view text) {
        std::string written = "\"";
        for (const char c : text)
            written += c == '\n'               ? "\\n"
                       : c == '"' || c == '\\' ? std::string{'\\', c}
                                               : std::string{c};
        return written + '"';
    };
    std::string lines;
    for (const auto& [source, translation] : table)
        lines += (lines.empty() ? "" : ",\n") + quoted(source) + ": " + quoted(translation);
    return "{\n" + lines + "\n}\n";
}

// Returns the first problem only, or an empty text. The source must be the English wording and not
// a mere key, because the placeholders are compared with it.
std::string FindTranslationError(const std::string& source, const std::string& translation,
                                 const LanguageFiles::HasLetter& hasLetter) {
    if (std::string difference = FindDifference(source, translation); !difference.empty())
        return difference;
    for (std::string_view rest = translation; !rest.empty();) {
        // Spaces and control characters such as line ends need no font. The difference in size
        // gives the bytes of the letter: for "é!" before has 3 bytes and rest has 1, so the
        // message shows the first 2.
        const std::string_view before = rest;
        const char32_t letter = TakeLetter(rest);
        if (letter > ' ' && !hasLetter(letter))
            return Format("no font has the letter \"{0}\"",
                          before.substr(0, before.size() - rest.size()));
    }
    return "";
}

// Builds a table with exactly the texts in sources. One without a translation takes over that of a
// similar removed text; if there is none, it stays empty and FindMissingTexts reports it.
LanguageFiles::Table Updated(LanguageFiles::Table old, const std::set<std::string>& sources,
                             LanguageFiles::Corrections& corrections) {
    std::vector<std::string> gone;
    // Removed texts without a translation are no candidates, as they have nothing to pass on.
    for (const auto& [source, translation] : old)
        if (!sources.contains(source) && !Trim(translation).empty()) gone.push_back(source);
    LanguageFiles::Table updated;
    for (const std::string& source : sources) {
        std::string& translation = updated[source] = old[source];
        if (!Trim(translation).empty()) continue;
        const std::string* const before = FindOldWording(source, gone);
        if (!before) continue;
        translation = old[*before];
        // Several languages can find the same pair, but the set keeps it once.
        corrections.emplace(*before, source);
    }
    return updated;
}
}  // namespace

LanguageFiles::LanguageFiles(const std::string& folder) {
    for (const std::string& file :
         FileSystem::EnumerateFiles(folder, "*.json", FileSystem::PathMode::FullPath,
                                    FileSystem::SearchOption::TopDirectoryOnly)) {
        // Cuts off the folder and ".json": in "/a/DE.json" the name starts at 3 and has 10 - 2 - 6
        // = 2 letters.
        const std::string name =
            file.substr(file.rfind('/') + 1, file.size() - file.rfind('/') - 6);
        const LanguageCode code = LanguageCodeParser::ParseLanguageCodeString(name);
        if (code == LanguageCode::N)
            throw std::runtime_error(Format("{0}: there is no language \"{1}\"", file, name));
        const auto table =
            JsonSerializer::Decode<Table>(ValueOrThrow(FileSystem::ReadAllText(file)));
        if (!table) throw std::runtime_error(file + ", " + table.error());
        tables_[code] = *table;
    }
}

// The result can refer to the argument itself, so it must not be used after source is gone.
const std::string& LanguageFiles::EnglishOf(const std::string& source) const {
    const auto english = tables_.find(LanguageCode::EN);
    if (english == tables_.end()) return source;
    const auto words = english->second.find(source);
    return words == english->second.end() ? source : words->second;
}

// Skips empty translations, as they are missing rather than wrong. In EN each text is compared
// with itself, so only a letter without a font can be an error there.
std::vector<std::string> LanguageFiles::FindErrors(const HasLetter& hasLetter) const {
    std::vector<std::string> faults;
    for (const auto& [code, table] : tables_)
        for (const auto& [source, translation] : table)
            if (const std::string fault =
                    Trim(translation).empty()
                        ? ""
                        : FindTranslationError(EnglishOf(source), translation, hasLetter);
                !fault.empty())
                faults.push_back(Format("{0}, \"{1}\": {2}", NameOf(code), source, fault));
    return faults;
}

std::map<LanguageCode, std::vector<std::string>> LanguageFiles::FindMissingTexts(
    const SourceInfoStore& texts) const {
    std::map<LanguageCode, std::vector<std::string>> missing;
    for (const auto& [code, table] : tables_)
        for (const auto& [key, info] : texts) {
            // Leaves the inner loop and so skips English as a whole. Its texts need no entry,
            // because EnglishOf falls back to the source.
            if (code == LanguageCode::EN) break;
            const auto found = table.find(info.Context + info.Text);
            if (found == table.end() || Trim(found->second).empty())
                missing[code].push_back(info.Context + info.Text);
        }
    // Makes the order independent of that in the store. A language that lacks nothing has no entry
    // here.
    for (auto& [code, all] : missing) std::ranges::sort(all);
    return missing;
}

LanguageFiles::Corrections LanguageFiles::Update(const SourceInfoStore& texts,
                                                 const std::string& folder) {
    std::set<std::string> sources;
    for (const auto& [key, info] : texts) sources.insert(info.Context + info.Text);
    Corrections corrections;
    // The files are written one by one, so if a write throws, the earlier ones are already
    // updated.
    for (auto& [code, table] : tables_) {
        if (code == LanguageCode::EN)
            std::erase_if(table, [&](const auto& line) { return !sources.contains(line.first); });
        else
            table = Updated(std::move(table), sources, corrections);
        ValueOrThrow(FileSystem::WriteAllBytes(Format("{0}/{1}.json", folder, NameOf(code)),
                                               TableToJson(table)));
    }
    return corrections;
}

void LanguageFiles::WriteShipped(const std::string& folder) const {
    // All lists follow the order of this set, so the same position means the same text in each of
    // them. With "Back" and "Play", a table that has only "Play" gives an empty text and then its
    // translation.
    std::set<std::string> sources;
    for (const auto& [code, table] : tables_)
        for (const auto& [source, translation] : table) sources.insert(source);
    const auto write = [&](std::string_view name, const std::vector<std::string>& list) {
        ValueOrThrow(FileSystem::WriteAllBytes(Format("{0}/{1}.json", folder, name),
                                               JsonSerializer::Encode(list)));
    };
    std::vector<std::string> keys;
    for (const std::string& source : sources)
        keys.push_back(SourceInfoKeyGenerator::GenerateKey(source, ""));
    write("Keys", keys);
    // Written first with empty texts, so that the list exists even without a table for English. If
    // there is one, the loop below replaces this file.
    write(NameOf(LanguageCode::EN), std::vector<std::string>(sources.size()));
    for (const auto& [code, table] : tables_) {
        std::vector<std::string> translations;
        for (const std::string& source : sources) {
            const auto found = table.find(source);
            translations.push_back(found == table.end() ? "" : found->second);
        }
        write(NameOf(code), translations);
    }
}
