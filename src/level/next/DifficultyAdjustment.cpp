/*
 * Looks up which rule set applies to a level's difficulty, and passes on the number of attempts at
 * the latest level. The two public lookups share Find and differ just in the member pointer they
 * hand it. The Members functions describe the configuration's fields, with notes for each.
 */
#include "DifficultyAdjustment.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/types/schema.h"
#include "level/metrics/ILevelAttemptsTracker.h"

#include <algorithm>

static const SchemaNote wholeRow{.required = true, .gridColumns = 12};

void DDALevelDifficultyRules::Members(MemberList& m) {
    m("Difficulty", difficulty, {"Difficulty setting.", 0, &wholeRow});
    m("AttemptsRules", attemptsRules,
      {"Rules that will change spawn distribution and luck based on played attempts.", 0,
       &wholeRow});
    m("GoalDistanceRules", goalDistanceRules,
      {"Rules that will change spawn distribution and luck based on how far from completing a "
       "level a player is.",
       0, &wholeRow});
}

void DynamicDifficultyAdjustmentConfig::Members(MemberList& m) {
    m("DifficultyRules", difficultyRules,
      {"Level difficulty rules. We can expose different types of DDA based on difficulty", 0,
       &wholeRow});
}

std::optional<std::string> DynamicDifficultyAdjustmentDataIds::Find(
    LevelDifficulty difficulty, std::string DDALevelDifficultyRules::* rules) const {
    // Held in a local because the reference and the iterator below point into it.
    const auto config = configGetter_.Get();
    const auto& all = config->difficultyRules;
    const auto rule = std::ranges::find(all, difficulty, &DDALevelDifficultyRules::difficulty);
    if (rule == all.end()) return {};
    // The member pointer selects the id, so one search serves both kinds of rules.
    const std::string& id = (*rule).*rules;
    if (id.empty() || id == "NONE") return {};
    return id;
}

int DynamicDifficultyAdjustmentLevelTracker::Attempts() const {
    return levelAttemptsTracker_.GetAttemptsAtLatestLevel();
}
