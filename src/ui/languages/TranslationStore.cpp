/*
 * Keeps translations in one table for each language and fills them from two JSON formats. The
 * shipped format pairs a list of texts with a list of hashed keys by position, while the
 * translators' table brings its own keys. Lookups go through Find, which doesn't add entries for
 * unknown languages or keys. Both readers report a problem as a message that names the broken
 * part.
 */
#include "TranslationStore.h"

#include "foundation/files/hash.h"
#include "foundation/records/json_text.h"
#include "foundation/text/strings.h"

// Gives 32 upper-case hex digits. Keys are compared as plain strings, so the shipped key list must
// use the same hash and the same case, or no text would be found.
std::string SourceInfoKeyGenerator::GetTextHash(std::string_view text) {
    return ToUpperHex(ComputeHash(HashKind::Md5, text));
}

std::string SourceInfoKeyGenerator::GenerateKey(std::string_view text, std::string_view context) {
    // The context "Menu" and the text "Play" are hashed as "MenuPlay". Without a context, only the
    // text counts.
    return GetTextHash(std::string(context).append(text));
}

// Creates the language at its first text and replaces a translation that is already there.
void TranslationStore::SetTranslation(LanguageCode code, std::string key, std::string translation) {
    languages_[code][std::move(key)] = std::move(translation);
}

// The pointer is valid only until the entry is removed or the store is destroyed.
const std::string* TranslationStore::Find(LanguageCode code, const std::string& key) const {
    const auto language = languages_.find(code);
    if (language == languages_.end()) return nullptr;
    const auto found = language->second.find(key);
    return found == language->second.end() ? nullptr : &found->second;
}

const std::string& TranslationStore::GetTranslation(LanguageCode code,
                                                    const std::string& key) const {
    // Static, because the method returns a reference that must outlive the call.
    static const std::string none;
    const std::string* const found = Find(code, key);
    return found ? *found : none;
}

bool TranslationStore::IsTranslated(LanguageCode code, const std::string& key) const {
    const std::string* const found = Find(code, key);
    return found && !Trim(*found).empty();
}

// Unlike IsTranslated, this also accepts an entry with a blank text.
bool TranslationStore::HasTranslationEntry(LanguageCode code, const std::string& key) const {
    return Find(code, key);
}

// The language stays in the store even when its last text is gone, so GetAllLanguages still lists
// it.
void TranslationStore::RemoveTranslation(LanguageCode code, const std::string& key) {
    if (const auto language = languages_.find(code); language != languages_.end())
        language->second.erase(key);
}

void TranslationStore::RemoveAllTranslations(const std::string& key) {
    for (auto& [code, translations] : languages_) translations.erase(key);
}

std::vector<LanguageCode> TranslationStore::GetAllLanguages() const {
    std::vector<LanguageCode> all;
    for (const auto& [code, translations] : languages_) all.push_back(code);
    return all;
}

std::expected<TranslationStore, std::string> ReadTranslations(LanguageCode code,
                                                              std::string_view texts,
                                                              std::string_view keys) {
    if (!Trim(texts).starts_with('['))  // else it would be read as an empty list
        return std::unexpected(std::string(NameOf(code)) + " isn't a list of texts");
    auto allTexts = JsonSerializer::Decode<std::vector<std::string>>(texts);
    if (!allTexts) return std::unexpected(std::string(NameOf(code)) + ", " + allTexts.error());
    auto allKeys = JsonSerializer::Decode<std::vector<std::string>>(keys);
    if (!allKeys) return std::unexpected("Keys, " + allKeys.error());

    TranslationStore store;
    // With 3 texts and 5 keys, the last 2 keys get no entry. Texts beyond the last key are
    // ignored.
    const std::size_t count =
        std::min(allTexts->size(), allKeys->size());  // texts without a translation stay in English
    // Position is the only link between the lists, so an entry missing in the middle of one would
    // shift all the texts after it.
    for (std::size_t i = 0; i < count; ++i)
        store.SetTranslation(code, std::move((*allKeys)[i]), std::move((*allTexts)[i]));
    return store;
}

// Adds to what the store already holds. The table is decoded before the first text is stored, so
// an error leaves the store unchanged.
std::expected<void, std::string> ReadTranslationTable(LanguageCode code, std::string_view table,
                                                      TranslationStore& store) {
    if (!Trim(table).starts_with('{'))
        return std::unexpected(std::string(NameOf(code)) + " isn't a table of texts");
    auto texts = JsonSerializer::Decode<std::map<std::string, std::string>>(table);
    if (!texts) return std::unexpected(std::string(NameOf(code)) + ", " + texts.error());
    // The keys go in as they stand in the table and aren't hashed, so GenerateKey's results don't
    // find them.
    for (auto& [key, text] : *texts) store.SetTranslation(code, key, std::move(text));
    return {};
}
