// The part of the feature manager that handles new calendars, merges and events in the program.
#include "FeatureManager.h"
#include "LocalFeature.h"
#include "economy/items/CommonPresents.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

static constexpr LogCategory featureListsLog{"FeatureManager"};

void FeatureManager::UpdateFeatureLists() {
    if (!IsUpdatingFeatureList()) updateFiber_.Start(UpdateFeatureListsInternal());
}

Routine FeatureManager::UpdateFeatureListsInternal() {
    const EnumeratorResult<SynchronizationData> answer;
    co_yield cloud_.RefreshFeatures(*this, answer);
    if (answer.value.cloudError)
        Log::Warning(featureListsLog, "{0}", *answer.value.cloudError);
    else
        OnReceiveFeaturesFromServer(answer.value);
}

void FeatureManager::OnReceiveFeaturesFromServer(const SynchronizationData& synchronizationData) {
    if (synchronizationData.request < lastAnsweredRequest_) return;
    lastAnsweredRequest_ = synchronizationData.request;
    available_ = synchronizationData.cloudAvailableFeatures;
    upcoming_ = synchronizationData.cloudUpcomingFeatures;
    unavailable_ = synchronizationData.cloudUnavailableFeatures;
    unsupported_ = synchronizationData.cloudUnsupportedFeatures;
    std::vector<FeatureData> listed;  // before PruneSingleInstanceTypes removes any
    for (const auto* const list : {&available_, &unavailable_, &upcoming_, &unsupported_})
        listed.insert(listed.end(), list->begin(), list->end());
    PruneSingleInstanceTypes();
    for (auto* const list : {&available_, &upcoming_, &unavailable_, &unsupported_})
        std::ranges::stable_sort(*list, {}, &FeatureData::StartUnixTime);
    for (const FeatureData& featureData : available_)
        analytics_.LogFeatureReceivedEvent(featureData);

    UpdateFeatureDatasInFeatureHandlers(listed,
                                        synchronizationData.reportedRunningFeatureInstances);
    analytics_.LogFeatureDisappearedEvent(listed);
    Save();
    UpdateMetaDataCache();
    OnFeatureListUpdated.Raise();
    DeactivateExpiredFeaturesWithMissingMetaData(
        synchronizationData.reportedRunningFeatureInstances);
}

void FeatureManager::OnRunsMerged(Handler handler, const std::vector<ActivatedFeature>& before,
                                  const std::vector<ActivatedFeature>& after) {
    for (const ActivatedFeature& instance : before)
        notifications_.Cancel(handler, instance->GetFeatureData());
    for (const ActivatedFeature& instance : after) notifications_.Schedule(handler, *instance);
}

// Remembers runs that are really over, so that their unpaid prizes can be granted. A run that began
// too early, because a clock was ahead, isn't over: it begins again on its day. But if the next run
// has begun, the service has cancelled this one, even if this device doesn't know that yet.
void FeatureManager::OnRunDropped(const ActivatedFeature& run, const ActivatedFeature& last) {
    const FeatureData& data = run->GetFeatureData();
    const auto& active = State().FeatureTypeDatas[data.Type].ActivatedFeatureInstanceDatas;
    const auto isNext = [&](const ActivatedFeature& one) {
        return one->GetFeatureData().StartUnixTime > data.StartUnixTime;
    };
    const bool isOver = GetTimeLeftToFeatureDurationEnd(*run) < 1 ||
                        IsFeatureDeactivated(data.Id) || std::ranges::any_of(active, isNext);
    if (!isOver) return;
    for (const ActivatedFeature& one : {run, last})
        if (one) metaDataCache_.Get(one->GetFeatureData());
    droppedRuns_.emplace_back(run, last);
}

void FeatureManager::ReportDroppedRuns() {
    for (const auto& dropped : std::exchange(droppedRuns_, {}))
        OnFeatureDropped.Raise(dropped.first->GetFeatureData(), [&](const auto& getOpen) {
            return GetUnpaidPrizes(dropped.first, dropped.second, getOpen);
        });
}

static std::string UnpaidMarkerOf(const std::string& run) { return run + " unpaid"; }

// Notes that this device couldn't pay the run's prizes, because it doesn't have the metadata.
// Another device may have it.
void FeatureManager::MarkAsUnpaid(const std::string& run) {
    Inventory::NoteCommonPresent(userSettings_, UnpaidMarkerOf(run), {});
}

// Lets the run come back, unless a device has ended it for lack of metadata, and this one can't pay
// it either.
void FeatureManager::OnJoinedRunFound(const std::string& id) {
    if (metaDataCache_.FindVersion(id) ||
        !Inventory::IsPresentKnown(userSettings_, UnpaidMarkerOf(id)))
        std::erase(State().DeactivatedFeaturesNotJoined, id);
}

// Returns the prizes that no device has paid yet. A device that ends a run also pays all prizes
// that were due at the last synchronisation, unless it lacks the run's metadata. Other payments are
// recognised by their names. If no device has ended the run, ends it here, so that the others don't
// pay it again.
FeaturePrizes FeatureManager::GetUnpaidPrizes(const ActivatedFeature& run,
                                              const ActivatedFeature& last,
                                              const std::function<FeaturePrizes()>& getOpen) {
    if (!run->GetFeatureData().MetaData) {
        MarkAsUnpaid(run->Id());
        return {};
    }
    auto& active =
        State().FeatureTypeDatas[run->GetFeatureData().Type].ActivatedFeatureInstanceDatas;
    const auto getOpenIn = [&](const ActivatedFeature& one) {
        const auto now = std::exchange(active, {one});
        FeaturePrizes open = getOpen();
        active = now;
        return open;
    };
    FeaturePrizes rest = getOpenIn(run);
    const bool isEnded = IsFeatureDeactivated(run->Id());
    const FeaturePrizes known =
        last && isEnded && !Inventory::IsPresentKnown(userSettings_, UnpaidMarkerOf(run->Id()))
            ? getOpenIn(last)
            : FeaturePrizes();
    std::erase_if(rest, [&](const GameItemsDistributionPackage& prize) {
        return Contains(known, prize.commonName, &GameItemsDistributionPackage::commonName) ||
               Inventory::IsPresentKnown(userSettings_, prize.commonName);
    });
    if (!isEnded) State().DeactivatedFeatures.push_back(run->Id());
    return rest;
}

// If a type only allows one run but two are available, neither can begin until the service lists
// only one.
void FeatureManager::PruneSingleInstanceTypes() {
    for (const IFeatureTypeHandler* const handler : handlers_)
        if (!handler->AllowMultipleFeatureInstances() && GetAvailableFeatures(*handler).size() > 1)
            std::erase_if(available_, [&](const FeatureData& one) {
                return one.Type == handler->FeatureType();
            });
}

static void UpdateFromCalendar(FeatureData& data, const FeatureData& latest) {
    data.MaxDuration = latest.MaxDuration;
    data.MinDuration = latest.MinDuration;
    data.StartUnixTime = latest.StartUnixTime;
    data.EndUnixTime = latest.EndUnixTime > 0 ? latest.EndUnixTime : -1;
}

void FeatureManager::UpdateFeatureDatasInFeatureHandlers(const std::vector<FeatureData>& listed,
                                                         const std::vector<std::string>& reported) {
    for (IFeatureTypeHandler* const handler : handlers_)
        for (const ActivatedFeature& instance : GetActiveFeaturesForHandler(*handler)) {
            FeatureData& data = instance->GetFeatureData();
            const auto latest = std::ranges::find_if(listed, [&](const FeatureData& one) {
                return one.Id == data.Id && one.Type == data.Type;
            });
            if (latest != listed.end()) {
                UpdateFromCalendar(data, *latest);
                notifications_.Schedule(*handler, *instance);
            } else if (Contains(reported, data.Id) && !LocalFeature::IsLocalFeature(data.Id)) {
                handler->FeatureRemovedFromDashboard(*instance);
                notifications_.Schedule(*handler, *instance);
                analytics_.LogFeatureRemovedFromDashboardEvent(data);
            }
        }
}

// Also reports the mistake if the metadata can't be read. The caller then keeps the earlier
// metadata, so players can still claim what they have won. A device without earlier metadata can't
// pay, and leaves that to the player's other devices.
bool FeatureManager::CanReadMetaData(const FeatureData& latest) const {
    const auto handler =
        std::ranges::find(handlers_, latest.Type, &IFeatureTypeHandler::FeatureType);
    if (handler == handlers_.end()) return true;
    return ReadMetaData(latest, (*handler)->MetaDataClass()) != nullptr;
}

// Must happen before the new calendar is announced, because listeners ask for metadata. Keeps that
// of all runs in the document, even if this version of the game doesn't know their type.
void FeatureManager::UpdateMetaDataCache() {
    readMetaData_.clear();
    std::set<std::string_view> inUse;
    for (const auto& [type, data] : State().FeatureTypeDatas)
        for (const ActivatedFeature& instance : data.ActivatedFeatureInstanceDatas)
            inUse.insert(instance->Id());
    for (const auto& list : {GetAllCloudAvailableFeatures(), GetAllCloudUnavailableFeatures()})
        for (const FeatureData& one : list) {
            // The service may leave out the metadata of runs in which the player takes part.
            const bool isLeftOut = one.MetaData->Members().empty() && inUse.contains(one.Id) &&
                                   metaDataCache_.FindVersion(one.Id);
            if (!isLeftOut && CanReadMetaData(one)) metaDataCache_.Set(one);
        }
    for (const FeatureData& one : available_)
        if (!IsFeatureDeactivated(one.Id)) inUse.insert(one.Id);
    metaDataCache_.Prune(inUse);
    metaDataCache_.Save();
}

// Runs that a merge has added since the request get their metadata with the next answer, and only
// end then.
void FeatureManager::DeactivateExpiredFeaturesWithMissingMetaData(
    const std::vector<std::string>& reported) {
    for (const IFeatureTypeHandler* const handler : handlers_)
        for (const ActivatedFeature& instance : GetActiveFeaturesForHandler(*handler)) {
            if (instance->GetFeatureData().MetaData || !Contains(reported, instance->Id()) ||
                !ShouldDeactivateFeature(*handler, *instance))
                continue;
            analytics_.LogFeatureEndedDueToExpirationAndMissingMetaDataEvent(
                instance->GetFeatureData());
            MarkAsUnpaid(instance->Id());
            constexpr bool canPay = false;
            DeactivateFeatureInstance(*handler, *instance, canPay);
        }
}

// ---------------------------------------------------------------- events in the program
void FeatureManager::FadedToBlack() {
    for (IFeatureTypeHandler* const handler : handlers_) handler->FadeToBlack();
    time_.SynchronizeStabilizedTime();
    for (const IFeatureTypeHandler* const handler : handlers_)
        for (const FeatureData& one : GetAvailableFeaturesForHandler(*handler))
            availability_.Update(one,
                                 GetAvailabilityForFeature(one) == AvailabilityState::Available,
                                 handler->MetaDataVersion() >= one.MetaVersion);
    for (const std::string& id : GetDeactivatedFeatureIds())
        availability_.EnsureFeatureIsRemoved(id);
}

void FeatureManager::ApplicationWillEnterForeground() {
    readMetaData_.clear();
    time_.SynchronizeStabilizedTime();
}
