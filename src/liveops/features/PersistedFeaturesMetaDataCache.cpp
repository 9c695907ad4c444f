/*
 * Keeps the metadata of runs in memory and writes it to local storage on demand. The constructor
 * loads the stored map. After that, lookups and changes use entries_ and don't touch the storage
 * until Save.
 */
#include "PersistedFeaturesMetaDataCache.h"

PersistedFeaturesMetaDataCache::PersistedFeaturesMetaDataCache() {
    for (auto& [id, entry] : storage_.Load().FeaturesMetaData)
        entries_[id] = {std::make_shared<Json>(std::move(entry.MetaData)), entry.MetaDataVersion};
}

std::optional<int> PersistedFeaturesMetaDataCache::FindVersion(std::string_view id) const {
    const auto found = entries_.find(id);
    return found == entries_.end() ? std::nullopt : std::optional(found->second.version);
}

void PersistedFeaturesMetaDataCache::Get(FeatureData& featureData) const {
    const auto found = entries_.find(featureData.Id);
    const Entry entry = found == entries_.end() ? Entry{} : found->second;
    // An unknown id gives a value-initialised Entry, so old metadata in featureData is overwritten
    // with null and 0.
    featureData.MetaData = entry.metaData;
    featureData.MetaVersion = entry.version;
}

void PersistedFeaturesMetaDataCache::Set(const FeatureData& featureData) {
    entries_[featureData.Id] = {featureData.MetaData, featureData.MetaVersion};
    hasChanged_ = true;
}

void PersistedFeaturesMetaDataCache::Prune(const std::set<std::string_view>& idsInUse) {
    // The ids are views, so their strings must outlive this call.
    if (std::erase_if(entries_, [&](const auto& entry) { return !idsInUse.contains(entry.first); }))
        hasChanged_ = true;
}

void PersistedFeaturesMetaDataCache::Save() {
    // Clears the flag as it reads it, so a second Save without a change in between writes nothing.
    if (!std::exchange(hasChanged_, false)) return;
    Stored stored;
    for (const auto& [id, entry] : entries_)
        stored.FeaturesMetaData[id] = {entry.metaData ? *entry.metaData : Json(), entry.version};
    storage_.Save(stored);
}
