// The translators' files, content/Languages/DE.json and so on. They are tables from source texts to
// translations. If a source text has a context, the context is in front of it.
#pragma once
#include "ui/languages/SourceInfoStore.h"
#include "ui/languages/TranslationStore.h"

#include <functional>
#include <set>

class LanguageFiles {
public:
    using Table = std::map<std::string, std::string>;

    // Reads all JSON files in the folder. Throws if one is broken, or isn't named after a language.
    explicit LanguageFiles(const std::string& folder);

    // Finds unusable translations: with missing or different placeholders, with other spaces at
    // their ends, or with a letter that no font has.
    using HasLetter = std::function<bool(char32_t)>;
    std::vector<std::string> FindErrors(const HasLetter& hasLetter) const;

    // Texts without a translation, for each language except English.
    std::map<LanguageCode, std::vector<std::string>> FindMissingTexts(
        const SourceInfoStore& texts) const;
    // Removes texts that are no longer used from the files, and adds new ones to all but EN. If a
    // new text is clearly a correction of a removed one, it keeps the translations. Returns these
    // pairs, old text first.
    using Corrections = std::set<std::pair<std::string, std::string>>;
    Corrections Update(const SourceInfoStore& texts, const std::string& folder);

    // Writes "Keys" and one list for each language, including English.
    void WriteShipped(const std::string& folder) const;

private:
    // Most source texts are the English text itself. For those that are only keys, the file EN has
    // the English text.
    const std::string& EnglishOf(const std::string& source) const;

    std::map<LanguageCode, Table> tables_;
};
