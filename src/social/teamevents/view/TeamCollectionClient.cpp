#include "TeamCollectionClient.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "social/teams/ITeamUserAccount.h"
#include "ui/languages/L.h"

static const GameItemId pointsItem{TeamCollectionStandings::DOMAIN_ID,
                                   TeamCollectionStandings::TEAM_COLLECTION_POINTS};

TeamCollectionItemCalculator::TeamCollectionItemCalculator(
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier,
    ILevelSessionEvents& levels)
    : multiplier_(multiplier),
      attemptStarted_(levels.AttemptStarted.Connect([this](const auto&) { rewardAmount_ = 1; })) {}

// ---------------------------------------------------------------- the button
void TeamCollectionFeatureButton::Members(MemberList& m) {
    m("tokens", tokens_);
    m("book", bookAnimation_, "Plays \"TokenAdded\"");
    m("bookDelay", bookAnimationDelay_, "Seconds from the start of the flight");
}

Routine TeamCollectionFeatureButton::AnimateTokens(int count) const {
    tokens_->Animate(count);
    return FiberHelper::RunDelayed(bookAnimationDelay_, [book = bookAnimation_] {
        if (book) book->Play("TokenAdded");
    });
}

bool TeamCollectionFeatureButtonController::HasAnimationsToPlay() const {
    return ProgressionFeatureButtonController::HasAnimationsToPlay() || items_.GetAmount() > 0;
}

Routine TeamCollectionFeatureButtonController::PlayAnimations() {
    co_yield ProgressionFeatureButtonController::PlayAnimations();
    const auto* const button =
        ButtonInstance() ? ButtonInstance()->Owner().Find<TeamCollectionFeatureButton>() : nullptr;
    if (!button || !account_.IsTeamMember() || items_.GetAmount() == 0) co_return;
    const int amount = items_.GetAmount();
    items_.ResetAmount();
    co_yield button->AnimateTokens(amount);
}

std::string TeamCollectionTimer::CustomLabel() const { return L::Get("Ended"); }

// ---------------------------------------------------------------- in levels
bool TeamCollectionConsequence::IsValid(const LevelPlayingContext& context) const {
    return context.LevelType() == "normal" && services_.run.IsOn() &&
           services_.account.IsTeamMember();
}

Routine TeamCollectionConsequence::Show(IConsequenceView& view) {
    if (!services_.assets.AreAssetsAvailable()) return {};
    std::unique_ptr<Node> token = services_.assets.Get().CreateConsequenceToken();
    token->Find<TeamCollectionConsequenceToken>()->SetScore(items_.GetMultipliedAmount());
    view.AddConsequence(std::move(token));
    return {};
}

std::vector<std::string> TeamCollectionClient::AffectedItems() const {
    if (!services_.run.HasActiveFeature()) return {};
    return {pointsItem.ToString()};
}

void TeamCollectionClient::GivePoints(int amount) const {
    GameItemsPackage points;
    points.items = {{pointsItem, amount}};
    distributor_.Distribute({points, "ItemsDistributor"});
}

// Players who aren't taking part get neither points nor tokens.
void TeamCollectionClient::OnLevelWon(const LevelPlayingContext& context) {
    const auto state = services_.run.GetInstanceData();
    if (context.LevelType() != "normal" || !services_.run.IsOn() || state->PlayerLeftTeam ||
        !services_.standings.IsCurrentTeamSameAsTournamentTeam())
        return items_.ResetAmount();
    items_.CalculateItemAmount();
    GivePoints(1);
}

// ---------------------------------------------------------------- on the main screen
// True if the event was switched off, has paid its prizes, and was switched on again.
bool TeamCollectionClient::ShouldDeactivateFeatureEarly() {
    return services_.run.IsOn() && services_.run.GetInstanceData()->EndPaid;
}

// Without a connection or a team, the shelves can't open. The player is only told once. As soon as
// there are both, the next return to the main screen opens the shelves.
Routine TeamCollectionClient::FeatureMainPlacementFlow() {
    co_yield flows_.EndWhenStandingsArrive();
    if (!shouldOpenMainView_) co_return flows_.JoinIfNeeded();
    if (hasExplainedProblem_ && !flows_.CanFetchStandings()) co_return;
    const EnumeratorResult<bool> isReady;
    co_yield flows_.RunMainFlow(isReady);
    hasExplainedProblem_ = !isReady;
    if (isReady) shouldOpenMainView_ = false;
}
