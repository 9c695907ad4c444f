/*
 * Turns a machine's model name into a tier, by way of JSON tables. PassmarkTierSelector looks up a
 * score and compares it with the limits of its database, while FallbackTierSelector looks up a
 * word. Both report a tier of None if they can't tell, which lets the caller try something else.
 */
#include "TierSelectors.h"

#include "foundation/files/file_directory.h"
#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"
#include "foundation/text/strings.h"

#include <cmath>

static constexpr LogCategory deviceTier{"DeviceTier"};

// Finds, reads and parses the file, whose name is given without ".json". The first step that fails
// passes its message on to the warning. The result is then empty, so lookups find nothing and the
// game still starts.
Json ReadModelTable(const std::string& folder, const std::string& name) {
    const auto file = FileDirectory(folder).GetPath(name + ".json");
    const auto text = file ? FileSystem::ReadAllText(*file) : std::unexpected(file.error());
    const auto table = text ? JsonText::Parse(*text, JsonText::Content)
                            : std::expected<JsonText, std::string>(std::unexpected(text.error()));
    if (table) return table->Top().Tree();
    Log::Warning(deviceTier, "{0}", table.error());
    return {};
}

// Parses in the same mode as ReadModelTable, so both accept the same syntax. It also insists on a
// table at the top, which ReadModelTable doesn't check.
std::string FindModelTableError(std::string_view text) {
    const auto table = JsonText::Parse(text, JsonText::Content);
    if (!table) return table.error();
    return table->Top().Is() == JsonText::Node::Table ? "" : "Expected a table of models";
}

// ---------------------------------------------------------------- scores
std::optional<int> PassmarksDatabase::GetPassmark(std::string_view rawModel) const {
    const Json* const score = scores_.Find(rawModel);
    const bool isNumber =
        score && (score->Is() == Json::Kind::Integer || score->Is() == Json::Kind::Number);
    // The bound keeps the conversion within the range of int. Fractions are cut off, so 5230.8
    // becomes 5230.
    if (!isNumber || std::abs(score->Number()) > 1e9) return {};
    return int(score->Number());
}

// Both limits are inclusive: with 3000 and 8000, a score of 3000 is Low, 3001 is Normal and 8000
// is High. A limit below 1 is switched off. High is tested first, so it wins if the limits
// overlap. None needs a score of 0 or less with the low limit off.
static TierType TierOfScore(int score, int low, int high) {
    if (high >= 1 && score >= high) return TierType::High;
    if (low >= 1 && score <= low) return TierType::Low;
    return score > 0 ? TierType::Normal : TierType::None;
}

// A score of -1 means that there is none.
Tier PassmarkTierSelector::SelectTier(std::string_view rawModel) const {
    for (const PassmarksDatabase& database : databases_) {
        const int score = database.GetPassmark(rawModel).value_or(-1);
        // A -1 written in the table is treated like a missing model, and the next database is
        // asked.
        if (score == -1) continue;
        const PassmarkDatabaseConfiguration& its = database.GetConfiguration();
        // The first score found settles it, even if its tier is None. The database's name and
        // limits go along for the analytics event.
        return {TierOfScore(score, its.thresholdLowToNormal, its.thresholdNormalToHigh),
                DeviceToTierMappingInfo::PassmarkMapping,
                score,
                its.file,
                its.thresholdLowToNormal,
                its.thresholdNormalToHigh};
    }
    return {};
}

// ---------------------------------------------------------------- words
Tier FallbackTierSelector::SelectTier(std::string_view rawModel) const {
    const Json* const entry = rawModelsToTiers_.Find(rawModel);
    const std::string word = entry ? ToLower(entry->Text()) : "";
    const TierType type = word == "low"    ? TierType::Low
                          : word == "high" ? TierType::High
                                           : TierType::None;
    // FallbackMapping is set even if the model is unknown or its word is neither low nor high, so
    // callers must look at CurrentTier to see whether there was a match.
    return {type, DeviceToTierMappingInfo::FallbackMapping, 0, "Fallback"};
}
