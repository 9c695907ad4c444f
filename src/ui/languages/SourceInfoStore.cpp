/*
 * Collects source texts under the key that the runtime also uses for lookups, and merges repeated
 * finds of the same text.
 */
#include "SourceInfoStore.h"

#include "TranslationStore.h"
#include "foundation/collections/contains.h"

std::string SourceInfoStore::GenerateKey(const SourceInfo& info) {
    return SourceInfoKeyGenerator::GenerateKey(info.Text, info.Context);
}

std::string SourceInfoStore::AddSourceInfo(const SourceInfo& info) {
    const std::string key = GenerateKey(info);
    // Leaves a known entry untouched, so its first SortingValue stays.
    const auto [known, isNew] = infos_.emplace(key, info);
    if (isNew) return key;
    // Sources A and B merged with B and C become A, B and C. For a tag that both have, the new
    // value wins.
    std::vector<std::string>& sources = known->second.Sources;
    for (const std::string& source : info.Sources)
        if (!Contains(sources, source)) sources.push_back(source);
    for (const auto& [tag, value] : info.Tags) known->second.Tags[tag] = value;
    return key;
}

std::vector<std::string> SourceInfoStore::GetAllKeys() const {
    std::vector<std::string> keys;
    for (const auto& [key, info] : infos_) keys.push_back(key);
    return keys;
}
