// Translations by language and key. A key is made from the source text and its context.
#pragma once
#include "LanguageCode.h"

#include <expected>
#include <map>
#include <string>
#include <unordered_map>

struct SourceInfoKeyGenerator {
    // Puts the context directly in front of the text, as the translators' files do. Otherwise,
    // texts with a context would stay in English.
    static std::string GenerateKey(std::string_view text, std::string_view context);
    static std::string GetTextHash(std::string_view text);
};

class TranslationStore {
public:
    using Translations = std::unordered_map<std::string, std::string>;

    void SetTranslation(LanguageCode code, std::string key, std::string translation);
    // Empty if there's no translation.
    const std::string& GetTranslation(LanguageCode code, const std::string& key) const;
    // False if the entry is missing or blank.
    bool IsTranslated(LanguageCode code, const std::string& key) const;
    bool HasTranslationEntry(LanguageCode code, const std::string& key) const;
    void RemoveTranslation(LanguageCode code, const std::string& key);
    void RemoveAllTranslations(const std::string& key);
    std::vector<LanguageCode> GetAllLanguages() const;

    auto begin() const { return languages_.begin(); }
    auto end() const { return languages_.end(); }

private:
    const std::string* Find(LanguageCode code, const std::string& key) const;

    std::map<LanguageCode, Translations> languages_;
};

// Reads the shipped format: a list of keys for all languages, and for each language a list of texts
// in the same order. Errors start with the name of the broken file.
std::expected<TranslationStore, std::string> ReadTranslations(LanguageCode code,
                                                              std::string_view texts,
                                                              std::string_view keys);

// Reads the translators' format: a table from source texts to translations.
std::expected<void, std::string> ReadTranslationTable(LanguageCode code, std::string_view table,
                                                      TranslationStore& store);
