// The tables that know models of machines, and what follows from them.
#pragma once
#include "IDeviceTier.h"
#include "TieredPerformanceConfig.h"
#include "foundation/records/json.h"

#include <optional>

// A table from models to scores or words; empty where there is no such file.
Json ReadModelTable(const std::string& folder, const std::string& name);
std::string FaultOfModelTable(std::string_view text);  // or nothing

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

// The first table that knows the model decides. The tier None says that none does.
class PassmarkTierSelector {
public:
    explicit PassmarkTierSelector(std::vector<PassmarksDatabase> databases)
        : databases_(std::move(databases)) {}
    Tier SelectTier(std::string_view rawModel) const;

private:
    std::vector<PassmarksDatabase> databases_;
};

// Models that no table of scores has: "low" or "high", in any letters.
class FallbackTierSelector {
public:
    static constexpr auto path = "RawModelToTier";

    explicit FallbackTierSelector(Json rawModelsToTiers)
        : rawModelsToTiers_(std::move(rawModelsToTiers)) {}
    Tier SelectTier(std::string_view rawModel) const;

private:
    Json rawModelsToTiers_;
};
