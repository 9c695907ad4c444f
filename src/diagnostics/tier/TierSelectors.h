// Tables of machine models, and the tiers that follow from them.
#pragma once
#include "IDeviceTier.h"
#include "TieredPerformanceConfig.h"
#include "foundation/records/json.h"

#include <optional>

// Reads a table that maps models to scores or words. Empty if the file can't be read.
Json ReadModelTable(const std::string& folder, const std::string& name);
std::string FindModelTableError(std::string_view text);  // empty if it's valid

class PassmarksDatabase {
public:
    PassmarksDatabase(Json scores, PassmarkDatabaseConfiguration configuration)
        : scores_(std::move(scores)), configuration_(std::move(configuration)) {}

    std::optional<int> GetPassmark(std::string_view rawModel) const;
    const PassmarkDatabaseConfiguration& GetConfiguration() const { return configuration_; }

private:
    Json scores_;
    PassmarkDatabaseConfiguration configuration_;
};

// The first table with the model decides. Returns the tier None if there is no such table.
class PassmarkTierSelector {
public:
    explicit PassmarkTierSelector(std::vector<PassmarksDatabase> databases)
        : databases_(std::move(databases)) {}
    Tier SelectTier(std::string_view rawModel) const;

private:
    std::vector<PassmarksDatabase> databases_;
};

// For models without a score. The table says "low" or "high", in upper or lower case.
class FallbackTierSelector {
public:
    static constexpr auto path = "RawModelToTier";

    explicit FallbackTierSelector(Json rawModelsToTiers)
        : rawModelsToTiers_(std::move(rawModelsToTiers)) {}
    Tier SelectTier(std::string_view rawModel) const;

private:
    Json rawModelsToTiers_;
};
