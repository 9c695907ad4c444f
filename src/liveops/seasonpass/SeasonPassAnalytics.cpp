#include "SeasonPassAnalytics.h"

#include "ISeasonPassPurchaser.h"
#include "ISeasonPassRewards.h"
#include "ISeasonPassStages.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"

static constexpr auto seasonPassCategory = "SeasonPass2",
                      boughtNote = "Has the user bought the season pass?";

void SeasonPassBaseEvent::Members(MemberList& m) {
    m("FeatureInstanceId", FeatureInstanceId,
      "The feature instance id of the active Season Pass scheduled feature.");
}

EventInfo SeasonPassReceivePointsEvent::Info() const {
    return {.name = "seasonPass2ReceivePoints",
            .category = seasonPassCategory,
            .description =
                "The Season Pass Receive Points event is sent every time a user gets "
                "season pass points upon completion of a level."};
}

void SeasonPassReceivePointsEvent::Members(MemberList& m) {
    SeasonPassBaseEvent::Members(m);
    m("TotalPoints", TotalPoints,
      "The total points earned by the feature instance, including those earned by completion of "
      "this level.");
    m("PurchasedSeasonPass", PurchasedSeasonPass, boughtNote);
    BasicEvent::Members(m);
}

EventInfo SeasonPassStageAchievedEvent::Info() const {
    return {.name = "seasonPass2StageAchieved",
            .category = seasonPassCategory,
            .description =
                "The Season Pass Stage Achieved event is sent every time a user "
                "completes a stage upon collecting enough progression points."};
}

void SeasonPassStageAchievedEvent::Members(MemberList& m) {
    SeasonPassBaseEvent::Members(m);
    m("Stage", Stage, "The number of the stage.");
    m("Points", Points, "Total number of points the user has accumulated.");
    m("PurchasedSeasonPass", PurchasedSeasonPass, boughtNote);
    BasicEvent::Members(m);
}

EventInfo SeasonPassClaimRewardEvent::Info() const {
    return {.name = "seasonPass2ClaimReward",
            .category = seasonPassCategory,
            .description =
                "The Season Pass 2 Claim Reward event is sent every time a user claims "
                "either a free reward or a premium reward."};
}

void SeasonPassClaimRewardEvent::Members(MemberList& m) {
    SeasonPassBaseEvent::Members(m);
    m("Stage", Stage, "The stage claimed by the user.");
    m("Tier", Tier, "The tier of the claimed reward");
    m("PurchasedSeasonPass", PurchasedSeasonPass, boughtNote);
    BasicEvent::Members(m);
}

EventInfo SeasonPassPurchasedEvent::Info() const {
    return {.name = "seasonPass2Purchased",
            .category = seasonPassCategory,
            .description =
                "The Season Pass Purchased event is sent whenever the user has "
                "purchased the premium season pass. Should only happen once for each "
                "season"};
}

void SeasonPassPurchasedEvent::Members(MemberList& m) {
    SeasonPassBaseEvent::Members(m);
    m("SeasonPassStage", SeasonPassStage, "Stage of the season pass the user is in");
    m("Origin", Origin, "From where the user came before they bought the Season Pass");
    BasicEvent::Members(m);
}

void AddSeasonPassEvents(EventClasses& classes) {
    classes.Add<SeasonPassReceivePointsEvent>();
    classes.Add<SeasonPassStageAchievedEvent>();
    classes.Add<SeasonPassClaimRewardEvent>();
    classes.Add<SeasonPassPurchasedEvent>();
}

// ---------------------------------------------------------------- when they are sent
void SeasonPassAnalyticsSender::Initialize() {
    connections_.clear();
    connections_.push_back(
        services_.purchaser.SeasonPassPurchased.Connect([this] { LogPurchasedEvent("MainView"); }));
    connections_.push_back(
        services_.stageEvents.StageUnlocked.Connect([this] { LogNewStageEvent(); }));
    connections_.push_back(
        services_.points.PointsAdded.Connect([this] { LogPointsReceivedEvent(); }));
    connections_.push_back(services_.claimer.RewardClaimed.Connect(
        [this](const SeasonPassRewardIdentifier& id) { LogRewardClaimedEvent(id); }));
}

template <class T> T SeasonPassAnalyticsSender::Begin() const {
    T event;
    const auto season = services_.season.GetActiveFeatureData();
    event.FeatureInstanceId = season ? season->Id : "";
    if constexpr (requires { event.PurchasedSeasonPass; })
        event.PurchasedSeasonPass = services_.purchaser.HasPurchasedSeasonPass();
    return event;
}

void SeasonPassAnalyticsSender::LogPointsReceivedEvent() const {
    auto event = Begin<SeasonPassReceivePointsEvent>();
    event.TotalPoints = services_.points.GetPoints();
    services_.analytics.LogEvent(event);
}

void SeasonPassAnalyticsSender::LogNewStageEvent() const {
    auto event = Begin<SeasonPassStageAchievedEvent>();
    event.Stage = services_.stages.GetCurrentStageNumber();
    event.Points = services_.points.GetPoints();
    services_.analytics.LogEvent(event);
}

void SeasonPassAnalyticsSender::LogRewardClaimedEvent(
    const SeasonPassRewardIdentifier& rewardIdentifier) const {
    auto event = Begin<SeasonPassClaimRewardEvent>();
    event.Stage = rewardIdentifier.Stage;
    event.Tier = rewardIdentifier.Tier;
    services_.analytics.LogEvent(event);
}

void SeasonPassAnalyticsSender::LogPurchasedEvent(const std::string& purchaseContext) const {
    auto event = Begin<SeasonPassPurchasedEvent>();
    event.SeasonPassStage = services_.stages.GetCurrentStageNumber();
    event.Origin = purchaseContext;
    services_.analytics.LogEvent(event);
}
