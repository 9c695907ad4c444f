// The translators' files, content/Languages/DE.json and so on: a table from source text to
// translation, with the context in front of the text where there is one.
#pragma once
#include "ui/languages/SourceInfoStore.h"
#include "ui/languages/TranslationStore.h"

#include <functional>
#include <set>

class LanguageFiles {
public:
    using Table = std::map<std::string, std::string>;

    // Every file of the folder; throws where one can't be read.
    explicit LanguageFiles(const std::string& folder);

    // What makes a translation unusable: lost or changed place-holders, blanks at its ends, or a
    // letter that no font has.
    using HasLetter = std::function<bool(char32_t)>;
    std::vector<std::string> Faults(const HasLetter& hasLetter) const;

    // Texts without a translation, for each language.
    std::map<LanguageCode, std::vector<std::string>> Missing(const SourceInfoStore& texts) const;
    // Adds them, and takes out what nobody uses any more. A text that is clearly one of those with
    // a correction takes over its translations; each such pair is returned, the old text first.
    using Corrections = std::set<std::pair<std::string, std::string>>;
    Corrections Update(const SourceInfoStore& texts, const std::string& folder);

    // Writes "Keys" and one list for each language, English among them.
    void Ship(const std::string& folder) const;

private:
    // Most texts are their own English. The file EN has words for those that are only names.
    const std::string& EnglishOf(const std::string& source) const;

    std::map<LanguageCode, Table> tables_;
};
