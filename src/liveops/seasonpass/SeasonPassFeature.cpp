#include "SeasonPassFeature.h"

#include "SeasonPassLog.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/collections/contains.h"
#include "foundation/records/kinds.h"
#include "level/next/IMainLevels.h"
#include "liveops/features/FeatureLocks.h"
#include "liveops/features/FeatureManagerPersistableState.h"

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <tuple>
#include <utility>

void SeasonPassConfig::Members(MemberList& m) {
    m("fe", FeatureEnabled, "Feature Enabled");
    m("lr", LevelRequired, "Level Required To Unlock");
}

// ---------------------------------------------------------------- records
void SeasonPassMetaData::Members(MemberList& m) {
    m("ss", StagesSetups);
    m("ps", PurchaseSetups);
    m("th", Theme);
}

void SeasonPassInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("ap", AccumulatedPoints);
    m("rc", RewardsCollected);
    m("lt", LockedTiers);
    m("spp", SeasonPassPurchased);
    m("is", IntroShown);
    m("pu", PurchaseIsUnreported);
}

void SeasonPassPayment::Members(MemberList& m) {
    m("p", PaymentId);
    m("i", Item);
    m("pts", Points);
    m("s", Season);
    m("u", IsUsedUp);
}

void SeasonPassTypeCustomData::Members(MemberList& m) {
    FeatureTypeCustomData::Members(m);
    m("urd", UnclaimedRewardsData);
    m("owed", OwedPayments);
    m("settled", SettledPayments);
    m("passes", Passes);
}

bool SeasonPassFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                           const IUserSettings&) const {
    const auto state = run.GetCustomInstanceData<SeasonPassInstanceCustomData>();
    return state->AccumulatedPoints != 0 || !state->RewardsCollected.empty() ||
           state->SeasonPassPurchased || state->LockedTiers.empty();
}

// ---------------------------------------------------------------- merging
// Returns the first list, followed by everything that only the second one has.
template <class T> static std::vector<T> Union(std::vector<T> all, const std::vector<T>& more) {
    for (const T& one : more)
        if (!Contains(all, one)) all.push_back(one);
    return all;
}

void SeasonPassFeatureHandler::MergeFeatureInstanceStates(
    SeasonPassInstanceCustomData& toMerge, const SeasonPassInstanceCustomData& current,
    const SeasonPassInstanceCustomData& cloud) const {
    toMerge.IntroShown = current.IntroShown || cloud.IntroShown;
    toMerge.SeasonPassPurchased = current.SeasonPassPurchased || cloud.SeasonPassPurchased;
    toMerge.AccumulatedPoints = std::max(current.AccumulatedPoints, cloud.AccumulatedPoints);
    toMerge.RewardsCollected = Union(current.RewardsCollected, cloud.RewardsCollected);
    toMerge.LockedTiers = current.LockedTiers;
    std::erase_if(toMerge.LockedTiers,
                  [&](int tier) { return !Contains(cloud.LockedTiers, tier); });
    toMerge.PurchaseIsUnreported = !toMerge.SeasonPassPurchased &&
                                   (current.PurchaseIsUnreported || cloud.PurchaseIsUnreported);
}

using Payments = std::vector<SeasonPassPayment>;

// Returns the payments of both lists, in an order that doesn't depend on which machine merges.
static Payments MergePayments(Payments all, const Payments& more) {
    all.insert(all.end(), more.begin(), more.end());
    const auto key = [](const SeasonPassPayment& one) {
        return std::tie(one.PaymentId, one.Season, one.IsUsedUp, one.Points);
    };
    std::ranges::sort(all, std::greater(), key);  // the latest state of each first
    const auto doubles = std::ranges::unique(
        all, {}, [](const SeasonPassPayment& one) { return std::tie(one.PaymentId, one.Season); });
    all.erase(doubles.begin(), doubles.end());
    return all;
}

// If a season has two passes for the same row, the one with more stages stays, because the merged
// season has kept the higher number of points. The other pass also loses in every later merge.
static bool IsSurplus(const SeasonPassPayment& pass, const Payments& passes) {
    return std::ranges::any_of(passes, [&](const SeasonPassPayment& other) {
        return other.Season == pass.Season && other.Item == pass.Item &&
               std::tie(other.Points, other.PaymentId) > std::tie(pass.Points, pass.PaymentId);
    });
}

// A pass that moves to another season gets a new id, so that it doesn't count as settled. The id is
// the same on all machines.
static SeasonPassPayment PrepareForNextSeason(SeasonPassPayment pass) {
    pass.PaymentId += '+';
    pass.Season.clear();
    pass.IsUsedUp = true;
    return pass;
}

// Returns true if any of the payments is new.
static bool AddOwedPayments(const Payments& payments, SeasonPassTypeCustomData& state) {
    const std::size_t before = state.OwedPayments.size();
    state.OwedPayments = MergePayments(state.OwedPayments, payments);
    std::erase_if(state.OwedPayments, [&](const SeasonPassPayment& one) {
        return Contains(state.SettledPayments, one.PaymentId) ||
               Contains(state.Passes, one.PaymentId, &SeasonPassPayment::PaymentId);
    });
    return state.OwedPayments.size() > before;
}

// UnclaimedRewardsData isn't merged, because it only lasts for a frame.
void SeasonPassFeatureHandler::MergeFeatureTypeState(SeasonPassTypeCustomData& toMerge,
                                                     const SeasonPassTypeCustomData& current,
                                                     const SeasonPassTypeCustomData& cloud) const {
    toMerge.SettledPayments = Union(current.SettledPayments, cloud.SettledPayments);
    std::ranges::sort(toMerge.SettledPayments);
    toMerge.Passes = MergePayments(current.Passes, cloud.Passes);
    Payments second;
    for (const SeasonPassPayment& pass : toMerge.Passes)
        if (IsSurplus(pass, toMerge.Passes)) second.push_back(PrepareForNextSeason(pass));
    toMerge.OwedPayments = MergePayments(current.OwedPayments, cloud.OwedPayments);
    AddOwedPayments(second, toMerge);
}

static SeasonPassTypeCustomData& StateIn(FeatureManagerPersistableState& features) {
    StoredFeatureData& state =
        features.FeatureTypeDatas[SeasonPassFeatureHandler::FEATURE_TYPE_ID].customData;
    state.Open(FeatureDataClass::Of<SeasonPassTypeCustomData>());
    return dynamic_cast<SeasonPassTypeCustomData&>(*state.Data());
}

// Also finds a payment whose pass has moved to another season, because it's still the same payment.
static bool ContainsPayment(const Payments& payments, const SeasonPassPayment& one) {
    const auto firstId = [](const SeasonPassPayment& payment) {
        return payment.PaymentId.substr(0, payment.PaymentId.find('+'));
    };
    return Contains(payments, firstId(one), firstId);
}

// Keeps the passes of the current season when an older save is restored. Marks them as used up, so
// that no other season gets them. Another machine may have claimed their rewards in the meantime.
void KeepPassesOf(FeatureManagerPersistableState& replaced,
                  FeatureManagerPersistableState& restored) {
    const SeasonPassTypeCustomData& before = StateIn(replaced);
    SeasonPassTypeCustomData& state = StateIn(restored);
    const auto& active = replaced.FeatureTypeDatas[SeasonPassFeatureHandler::FEATURE_TYPE_ID]
                             .ActivatedFeatureInstanceDatas;
    Payments passes = before.Passes, owed = before.OwedPayments;
    std::erase_if(passes, [&](const SeasonPassPayment& one) {
        return ContainsPayment(state.Passes, one) ||
               !Contains(active, one.Season, &ActivatedFeatureInstanceData::Id);
    });
    std::erase_if(state.OwedPayments,
                  [&](const SeasonPassPayment& one) { return ContainsPayment(passes, one); });
    std::erase_if(owed, [&](const SeasonPassPayment& one) {
        return ContainsPayment(state.Passes, one) || ContainsPayment(state.OwedPayments, one);
    });
    for (SeasonPassPayment& pass : passes) {
        pass.IsUsedUp = true;
        state.Passes.push_back(pass);
    }
    AddOwedPayments(owed, state);
}

// ---------------------------------------------------------------- beginning and ending
SeasonPassFeatureActivation::SeasonPassFeatureActivation(
    IFeatureManager& features, const SeasonPassFeatureHandler& seasons,
    const ISeasonPassFeatureActivationChecker& activationChecker,
    const IConfigGetter<SeasonPassConfig>& config)
    : FeatureActivationBase(features, seasons),
      handler_(seasons),
      activationChecker_(activationChecker),
      config_(config),
      listUpdated_(
          features.OnFeatureListUpdated.Connect([this] { MoveUnpaidPassesToNextSeason(); })) {}

bool SeasonPassFeatureActivation::FeatureEnabled() const { return config_.Get()->FeatureEnabled; }

// A season that ends here has paid out the rewards of its passes. One that a merge ends hasn't.
void SeasonPassFeatureActivation::DeactivateFeature() {
    for (SeasonPassPayment& pass : GetSeasonPassTypeCustomData().Passes)
        if (pass.Season == FeatureID()) pass.IsUsedUp = true;
    FeatureActivationBase::DeactivateFeature();
}

// If a season had two passes, a merge has already moved the second one to the next season.
bool SeasonPassFeatureActivation::EndedWithoutPaying(const std::string& season) const {
    const Payments& passes = GetSeasonPassTypeCustomData().Passes;
    return !Contains(featureManager.GetAllActivatedFeaturesUnfiltered(), season,
                     [](const ActivatedFeature& run) { return run->Id(); }) &&
           std::ranges::none_of(passes, [&](const SeasonPassPayment& pass) {
               return pass.Season == season && pass.IsUsedUp;
           });
}

void SeasonPassFeatureActivation::MoveUnpaidPassesToNextSeason() const {
    SeasonPassTypeCustomData& state = GetSeasonPassTypeCustomData();
    Payments lost;
    for (const SeasonPassPayment& pass : state.Passes)
        if (EndedWithoutPaying(pass.Season) || featureManager.HasEndedTooEarly(pass.Season))
            lost.push_back(PrepareForNextSeason(pass));
    if (AddOwedPayments(lost, state)) Save();
}

bool SeasonPassFeatureActivation::ShouldActivateFeatureInternal(
    const SeasonPassMetaData& metaData) const {
    if (!activationChecker_.CanActivateFeature()) return false;
    const std::string fault =
        FindError(metaData.StagesSetups ? metaData.StagesSetups->GetStageSetup()
                                        : std::vector<SeasonPassStageSetup>());
    if (!fault.empty() && fault != loggedFault_)
        Log::Error(seasonPassLog, "The season doesn't begin: {0}", fault);
    loggedFault_ = fault;
    return fault.empty();
}

static std::vector<int> AllTiersForSale(const SeasonPassMetaData& metaData) {
    std::vector<int> tiers;
    if (metaData.PurchaseSetups)
        for (const SeasonPassPurchaseSetup& one : metaData.PurchaseSetups->GetPurchaseSetups())
            if (one.TiersUnlocked) tiers = Union(std::move(tiers), *one.TiersUnlocked);
    return tiers;
}

void SeasonPassFeatureActivation::SetupFeatureInstance(
    ActivatedFeatureInstanceData& activatedFeatureInstance) {
    const auto metaData = featureManager.GetFeatureInstanceMetaData<SeasonPassMetaData>(
        activatedFeatureInstance.GetFeatureData());
    const auto state =
        activatedFeatureInstance.GetCustomInstanceData<SeasonPassInstanceCustomData>();
    if (!state) throw std::logic_error("The new season's state has the wrong class");
    state->LockedTiers = metaData ? AllTiersForSale(*metaData) : std::vector<int>();
    Save();
}

// ---------------------------------------------------------------- the active season
std::shared_ptr<const SeasonPassMetaData> SeasonPassFeatureActivation::GetActiveSeasonPassMetaData()
    const {
    return featureManager.GetFeatureInstanceMetaData(handler_);
}

std::shared_ptr<SeasonPassInstanceCustomData>
SeasonPassFeatureActivation::GetActiveSeasonPassInstanceCustomData() const {
    return featureManager.GetFeatureInstanceCustomData(handler_);
}

SeasonPassTypeCustomData& SeasonPassFeatureActivation::GetSeasonPassTypeCustomData() const {
    return featureManager.GetFeatureTypeCustomData(handler_);
}

std::optional<FeatureData> SeasonPassFeatureActivation::GetActiveFeatureData() const {
    const ActivatedFeature active = featureManager.GetActivatedFeature(handler_);
    return active ? std::optional(active->GetFeatureData()) : std::nullopt;
}

std::vector<SeasonPassStageSetup> SeasonPassSetupRetriever::GetStageSetups() const {
    const auto metaData = season_.GetActiveSeasonPassMetaData();
    if (!metaData || !metaData->StagesSetups) return {};
    return ValidStagesOf(metaData->StagesSetups->GetStageSetup());
}

std::vector<SeasonPassPurchaseSetup> SeasonPassSetupRetriever::GetPurchaseSetups() const {
    const auto metaData = season_.GetActiveSeasonPassMetaData();
    if (!metaData || !metaData->PurchaseSetups) return {};
    return metaData->PurchaseSetups->GetPurchaseSetups();
}

bool SeasonPassIntroShownStorage::HasShowIntro() const {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    return state && state->IntroShown;
}

void SeasonPassIntroShownStorage::MarkIntroAsShown() {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    if (!state || state->IntroShown) return;
    state->IntroShown = true;
    season_.Save();
}

// ---------------------------------------------------------------- when a season may begin
bool SeasonPassProgressChecker::HasEnoughProgress() const {
    const int level =
        mainLevels_.GetHumanNumberFromLevelIndex(mainLevels_.GetFarthestUnlockedLevelIndex());
    return level >= config_.Get()->LevelRequired;
}

SeasonPassLock::SeasonPassLock(FeatureLocks& locks, const IConfigGetter<SeasonPassConfig>& config,
                               const IMainLevels& mainLevels)
    : progress_(config, mainLevels) {
    locks.Add(SeasonPassFeatureHandler::FEATURE_TYPE_ID, [this, &config] {
        return !config.Get()->FeatureEnabled || !progress_.HasEnoughProgress();
    });
}

bool SeasonPassFeatureActivationCheckerRegistry::CanActivateFeature() const {
    return std::ranges::all_of(checkers_,
                               [](const auto* one) { return one->CanActivateFeature(); });
}

void SeasonPassFeatureActivationCheckerRegistry::RegisterFeatureActivationChecker(
    const ISeasonPassFeatureActivationChecker& activationChecker) {
    if (!Contains(checkers_, &activationChecker)) checkers_.push_back(&activationChecker);
}

// ---------------------------------------------------------------- events
SeasonPassFeatureEvents::SeasonPassFeatureEvents(IFeatureManager& features,
                                                 IFeatureActivation& activation)
    : activation_(activation),
      reportedSeason_(activation.FeatureID()),
      connections_{
          activation.FeatureActivated.Connect([this](const auto&) { RaiseChanges(); }),
          activation.FeatureDeactivated.Connect([this](const auto&) { RaiseChanges(); }),
          // A season from another device is only active once the calendar has brought its stages.
          features.OnFeatureListUpdated.Connect([this] {
              RaiseChanges();
              SeasonMerged.Raise();
          }),
          features.OnFeaturesSynced.Connect([this] {
              RaiseChanges();
              SeasonMerged.Raise();
          })} {}

void SeasonPassFeatureEvents::RaiseChanges() {
    const std::string now = activation_.FeatureID();
    const std::string before = std::exchange(reportedSeason_, now);
    if (now == before) return;
    if (!before.empty()) FeatureDeactivated.Raise();
    if (!now.empty()) FeatureActivated.Raise();
}

SeasonPassFeatureInitializer::SeasonPassFeatureInitializer(
    IApplicationLifeCycleEvents& lifeCycle, ISeasonPassFeatureEvents& featureEvents,
    const ISeasonPassActiveFeatureQuerier& querier)
    : featureEvents_(featureEvents),
      querier_(querier),
      booted_(lifeCycle.BootCompleted.Connect([this] { Initialize(); })) {}

void SeasonPassFeatureInitializer::RegisterInitializer(
    ISeasonPassFeatureInitializer& featureInitializer) {
    if (!Contains(initializers_, &featureInitializer)) initializers_.push_back(&featureInitializer);
}

void SeasonPassFeatureInitializer::Initialize() {
    if (querier_.HasActiveFeature()) ForAll(&ISeasonPassFeatureInitializer::Initialize);
    activated_ = featureEvents_.FeatureActivated.Connect(
        [this] { ForAll(&ISeasonPassFeatureInitializer::Initialize); });
    deactivated_ = featureEvents_.FeatureDeactivated.Connect(
        [this] { ForAll(&ISeasonPassFeatureInitializer::Teardown); });
}

void SeasonPassFeatureInitializer::ForAll(void (ISeasonPassFeatureInitializer::*step)()) const {
    for (ISeasonPassFeatureInitializer* const one : initializers_) (one->*step)();
}
