/*
 * Turns the configuration of a place into an offer, or into null. The place is looked up by name
 * and must pass its own rules and then a random draw, before the player's progress selects a
 * sequence, which is copied into an object of its own. The draw comes after the other checks on
 * the place, because a lost draw adds to the count that the limit is checked against.
 */
#include "AvailableRewardedAdsService.h"

#include "RewardedAdsConfig.h"
#include "RewardedAdsPersistence.h"
#include "RewardedAdsSequences.h"
#include "foundation/random/random.h"
#include "level/next/IMainProgressionModel.h"

#include <algorithm>

static const RewardedAdsContextSequencesData* Find(const RewardedAdsConfig& config,
                                                   const std::string& context) {
    const auto found = std::ranges::find(config.contextSequences, context,
                                         &RewardedAdsContextSequencesData::context);
    return found == config.contextSequences.end() ? nullptr : &*found;
}

static const RewardedAdsSequenceData* FindUnlockedSequence(
    const RewardedAdsContextSequencesData& place, int progress) {
    // The first match wins, not the highest. With requirements of 50, 20 and 0 in this order and a
    // progress of 30, it takes the one with 20.
    const auto found = std::ranges::find_if(
        place.rewardedAdsSequences, [progress](const RewardedAdsSequenceData& sequence) {
            return sequence.enabled && sequence.mainProgressionRequirement <= progress;
        });
    return found == place.rewardedAdsSequences.end() ? nullptr : &*found;
}

// Leaves out terms without rewards. If none is left, returns null, and no later sequence is tried.
static std::unique_ptr<IRewardedAdsSequence> Convert(const RewardedAdsSequenceData& data) {
    std::vector<AdRewards> terms;
    for (const RewardsPerAdData& term : data.rewardsPerAd)
        if (!term.rewards.empty()) terms.push_back({term.rewards, term.onlyGiveOneRewardRandomly});
    return terms.empty() ? nullptr : std::make_unique<RewardedAdsSequence>(std::move(terms));
}

std::unique_ptr<IRewardedAdsSequence> AvailableRewardedAdsService::GetAvailableRewardedAdsSequence(
    const std::string& context) {
    // Both place and reached point into this object, so it must stay in scope until Convert has
    // copied the rewards.
    const auto config = config_.Get();
    const RewardedAdsContextSequencesData* const place = Find(*config, context);
    const std::string& session = session_.LevelAttemptSessionId();
    if (!place || !place->enabled ||
        attempts_.GetAttemptsOnCurrentLevel() < place->requiredAttemptsBeforeShowing)
        return nullptr;
    const int allowed = place->timesAllowedPerLevelAttempt;
    if ((allowed != 0 && persistence_.SessionPresentationCount(context, session) >= allowed) ||
        RewardedAdsPersistence::IsContextOnCooldown(context, place->cooldownInSeconds))
        return nullptr;
    // The ">" is intended: with a chance of 0, one offer in 100 still appears. "Enabled" turns a
    // place off.
    if (place->randomChanceToShow <= 99 &&
        VellumRandom().Range(0, 100) > place->randomChanceToShow) {
        // Two lost draws use up a limit of 2, and the next call returns null before it draws.
        // Videos that are shown are counted through the AdPresented event instead.
        persistence_.AddSessionPresentationImpression(context, session);
        return nullptr;
    }
    const RewardedAdsSequenceData* const reached =
        FindUnlockedSequence(*place, progression_.GetProgress());
    return reached ? Convert(*reached) : nullptr;
}

bool AvailableRewardedAdsService::HasAvailableSequenceForAnyContext() const {
    const auto config = config_.Get();
    return std::ranges::any_of(config->contextSequences, [&](const auto& entry) {
        // Looks the name up again, so that of two entries with the same context only the first
        // counts, as when an offer is made.
        const RewardedAdsContextSequencesData& place = *Find(*config, entry.context);
        return place.enabled && FindUnlockedSequence(place, progression_.GetProgress());
    });
}
