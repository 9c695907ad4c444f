/*
 * Decides when the endless offer begins and ends, keeps the player's position in its row of boxes,
 * and measures its cool-down. EndlessOfferActivation::Update starts or ends a run, while
 * EndlessOffer reads and changes the state that the feature manager stores for it. Progress
 * belongs to one run, but the cool-down's time stamp belongs to the feature type and so outlasts
 * runs. EndlessOfferFeatureHandler merges both kinds of state with the cloud's and converts older
 * metadata. Changes to progress and the explicit changes to the time stamp are followed by Save.
 */
#include "EndlessOffer.h"

#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainLevels.h"
#include "liveops/features/FeatureTime.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- stored state
void EndlessOfferInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    // The short key is part of the saved state, so renaming it would leave existing progress
    // unread. AtLeast(0) sets the lower bound, since a position counts boxes taken.
    m("p", Progress, AtLeast(0));
}

void EndlessOfferTypeCustomData::Members(MemberList& m) {
    FeatureTypeCustomData::Members(m);
    m("gct", GlobalCooldownTimestamp);
}

void EndlessOfferFeatureHandler::MergeFeatureInstanceStates(
    EndlessOfferInstanceCustomData& toMerge, const EndlessOfferInstanceCustomData& current,
    const EndlessOfferInstanceCustomData& cloud) const {
    // Progress only grows within a run, so the larger number is the later one: 4 here and 7 in the
    // cloud give 7.
    toMerge.Progress = std::max(current.Progress, cloud.Progress);
}

void EndlessOfferFeatureHandler::MergeFeatureTypeState(
    EndlessOfferTypeCustomData& toMerge, const EndlessOfferTypeCustomData& current,
    const EndlessOfferTypeCustomData& cloud) const {
    // The later opening wins, so an opening on another device also holds back the next automatic
    // one here.
    toMerge.GlobalCooldownTimestamp =
        std::max(current.GlobalCooldownTimestamp, cloud.GlobalCooldownTimestamp);
}

// Once the calendar has removed a run, its time is up, even if the calendar brings it back. That
// only works for runs with a maxDuration in content/Service/Calendar/endless-offer.json.
void EndlessOfferFeatureHandler::FeatureRemovedFromDashboard(
    ActivatedFeatureInstanceData& instance) {
    IFeatureTypeHandler::FeatureRemovedFromDashboard(instance);
    // A start this far in the past means that a maxDuration counted from it has already run out.
    instance.activation.ActivationServerTimeStamp = -1;
}

// ---------------------------------------------------------------- older metadata
// In version 5, the reward is a package: { items: […] }.
static Json WithRewardList(const Json& tier) {
    if (tier.Is() != Json::Kind::Table) throw std::invalid_argument("Each tier must be a table");
    Json converted = tier;
    const Json* const reward = tier.Find("reward");
    // A reward that's missing or already a list stays as it is. Only a table is taken for a
    // package.
    if (!reward || reward->Is() != Json::Kind::Table) return converted;
    const Json* const items = reward->Find("items");
    // Turns {items: [a, b]} into [a, b]. A package without a list of items gets an empty Json
    // value instead of keeping the old form.
    converted.Set("reward", items && items->Is() == Json::Kind::List ? Json(*items) : Json());
    return converted;
}

std::optional<Json> EndlessOfferFeatureHandler::UpgradeMetaData(const Json& metaData,
                                                                int fromVersion,
                                                                int toVersion) const {
    // There is one conversion, from 5 to 6. For other pairs of versions, the metadata is returned
    // unchanged.
    if (fromVersion != 5 || toVersion != 6) return metaData;
    // Starting from a copy keeps the other keys, such as customSettings. The loop replaces just
    // the two lists of tiers.
    Json upgraded = metaData;
    for (const char* const name : {"defaultTiers", "loopingTiers"}) {
        const Json* const tiers = metaData.Find(name);
        if (!tiers || tiers->Is() != Json::Kind::List) continue;
        std::vector<Json> converted;
        for (const Json& tier : tiers->Items()) converted.push_back(WithRewardList(tier));
        upgraded.Set(name, Json::List(std::move(converted)));
    }
    return upgraded;
}

// ---------------------------------------------------------------- beginning and ending
bool EndlessOfferActivation::FeatureEnabled() const { return config_.Get()->Enabled; }

bool EndlessOfferActivation::ShouldActivateFeatureInternal(const EndlessOfferMetaData&) const {
    // The index counts from 0 and LevelRequired from 1: index 9 is level 10 and meets a
    // requirement of 10. If no requirement has been registered, all_of is true and the level alone
    // decides.
    return mainLevels_.GetFarthestUnlockedLevelIndex() + 1 >= config_.Get()->LevelRequired &&
           std::ranges::all_of(requirements_, &IEndlessOfferRequirement::IsSatisfied);
}

// Also ends a run whose metadata can't be read any more. Otherwise, the next one couldn't begin.
void EndlessOfferActivation::Update() {
    // One call either ends a run or begins one, not both, so the next run begins in a later call
    // at the earliest.
    if (const ActivatedFeature active = featureManager.GetActivatedFeature(featureHandler)) {
        const auto metaData = featureManager.GetFeatureInstanceMetaData<EndlessOfferMetaData>(
            active->GetFeatureData());
        if (!metaData || ShouldDeactivateFeature()) DeactivateFeature();
    } else if (ShouldActivateFeature()) {
        ActivateFeature();
    }
}

// ---------------------------------------------------------------- time and progress
// If the clock was ahead when the cool-down began, that doesn't make it longer.
int EndlessOffer::TimeLeftSecondsCooldown() {
    const std::int64_t now = featureManager_.ServerTime();
    std::int64_t& begun =
        featureManager_.GetFeatureTypeCustomData(handler_).GlobalCooldownTimestamp;
    // Writes through the reference into the stored state, which is why this getter isn't const.
    // With begun at 5000, now at 1000 and a cool-down of 600, the end becomes 1600 instead of
    // 5600.
    begun = std::min(begun, now);
    return FeatureTime::Left(begun + config_.Get()->GlobalCooldown, now);
}

std::int64_t EndlessOffer::ResetCooldown() {
    // Read before it's overwritten, so that a caller can put it back with SetCooldownTimeStamp.
    const std::int64_t before =
        featureManager_.GetFeatureTypeCustomData(handler_).GlobalCooldownTimestamp;
    SetCooldownTimeStamp(featureManager_.ServerTime());
    return before;
}

void EndlessOffer::SetCooldownTimeStamp(std::int64_t timeStamp) {
    featureManager_.GetFeatureTypeCustomData(handler_).GlobalCooldownTimestamp = timeStamp;
    featureManager_.Save();
}

int EndlessOffer::GetCurrentProgress() const {
    const auto state = featureManager_.GetFeatureInstanceCustomData(handler_);
    // Without a run, the result is 0, the same as at the first box. Callers that must tell these
    // apart need IsActive or FeatureId.
    return state ? state->Progress : 0;
}

void EndlessOffer::AdvanceFrom(std::string_view featureId, int progress) {
    const auto state = featureManager_.GetFeatureInstanceCustomData(handler_);
    // Comparing the position makes a repeated call do nothing: the first call for box 3 moves
    // Progress from 3 to 4, and a second one finds 4 and returns.
    if (!state || FeatureId() != featureId || state->Progress != progress) return;
    ++state->Progress;
    featureManager_.Save();
}

std::expected<void, std::string> EndlessOffer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    // Checks the id alone. Whether the run still exists is left to AdvanceFrom, so an item for a
    // finished run counts as consumable.
    if (itemAmount.id.item.empty()) return std::unexpected("The id of the offer's run is missing");
    return {};
}

std::expected<void, std::string> EndlessOffer::TryConsumeGameItem(const GameItemAmount& itemAmount,
                                                                  const std::string&) {
    if (auto can = CanConsumeGameItem(itemAmount); !can) return can;
    // Undoes the + 1 of CreateProgressItem: the item for box 0 has amount 1. Success is returned
    // even if AdvanceFrom changes nothing, so a late item is used up without moving another run.
    AdvanceFrom(itemAmount.id.item, itemAmount.amount - 1);
    return {};
}
