#include "FeatureManager.h"

#include "LocalFeature.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "persistence/settings/IUserSettings.h"

#include <stdexcept>

static constexpr LogCategory featureManagerLog{"FeatureManager"};

// The service's time may be wrong by this much, because an answer that arrives late contains an old
// time.
static constexpr int maxClockError = 600;  // seconds

static const std::string& IdOfInstance(const ActivatedFeature& instance) { return instance->Id(); }

FeatureManager::FeatureManager(ITimeTracker& timeTracker, IUserSettings& userSettings,
                               IAnalytics& analytics, IRequestFactory& requestFactory,
                               const ITargetingParametersHandler& targetingParameters,
                               IScheduler& scheduler)
    : userSettings_(userSettings),
      analytics_(analytics),
      time_(timeTracker, userSettings),
      notifications_(scheduler, time_),
      cloud_(requestFactory, targetingParameters),
      documentSaved_(userSettings.SettingsSaved.Connect([this] { State(); })),
      merged_(userSettings.SettingsMerged.Connect([this] { ReportDroppedRuns(); })) {
    State();
}

// ---------------------------------------------------------------- the document
std::shared_ptr<FeatureManagerPersistableState> FeatureManager::Document() const {
    auto document = userSettings_.GetSettings<FeatureManagerPersistableState>();
    document->merger = &merger_;
    return document;
}

// Call this each time, and don't keep the result. The document is replaced when a backup is
// restored or the player changes, and the new one may have been written by another version of the
// game.
FeatureManagerPersistableState& FeatureManager::State() const {
    const auto document = Document();
    // Only the time stamp that belongs to the latest answer's timer is right. One from a backup
    // would turn back the time, and one from another device may come from a clock that was ahead.
    if (document->ServerTimestamp != time_.ServerTimeStamp()) {
        document->ServerTimestamp = time_.ServerTimeStamp();
        userSettings_.SaveLocalSettings();
    }
    if (cleanedDocument_.lock() != document) {
        cleanedDocument_ = document;
        for (const IFeatureTypeHandler* const handler : handlers_) CleanType(*handler);
    }
    return *document;
}

void FeatureManager::CleanType(Handler handler) const {
    FeatureTypeDatas& types = State().FeatureTypeDatas;
    const auto found = types.find(handler.FeatureType());
    if (found != types.end() && merger_.CleanStateIfInvalid(handler, found->second))
        userSettings_.SaveLocalSettings();
}

FeatureTypeData& FeatureManager::GetFeatureTypeData(Handler handler) const {
    FeatureTypeDatas& types = State().FeatureTypeDatas;
    auto found = types.find(handler.FeatureType());
    if (found == types.end()) found = types.emplace(handler.FeatureType(), FeatureTypeData()).first;
    FeatureTypeData& data = found->second;
    if (data.customData.className.empty())
        data.customData = {handler.NewTypeData(), handler.TypeDataClass()};
    data.Open(handler);
    for (const ActivatedFeature& instance : data.ActivatedFeatureInstanceDatas)
        metaDataCache_.Get(instance->GetFeatureData());
    return data;
}

FeatureCustomData& FeatureManager::GetTypeCustomData(Handler handler) const {
    return *GetFeatureTypeData(handler).customData.Data();
}

void FeatureManager::Save() { userSettings_.SaveLocalSettings(); }

// ---------------------------------------------------------------- handlers
void FeatureManager::RegisterFeatureHandler(IFeatureTypeHandler& featureTypeHandler) {
    if (Contains(handlers_, &featureTypeHandler)) return;
    handlers_.push_back(&featureTypeHandler);
    CleanType(featureTypeHandler);
    UpgradeOutdatedMetaData(featureTypeHandler);
}

bool FeatureManager::IsFeatureTypeReadyToUse(Handler handler) const {
    if (Contains(handlers_, &handler)) return true;
    analytics_.LogClientErrorEvent(
        "GetFeaturesCalledInBoot", nullptr,
        {Format("Dont call GetActivatedFeatures at boot time. FeatureHandler registration is not "
                "Complete. Please fix this in Featurehandler={0}",
                handler.FeatureType())});
    return false;
}

void FeatureManager::VerifySingleInstanceFeature(Handler handler) const {
    if (handler.AllowMultipleFeatureInstances())
        throw std::logic_error(
            "Trying to get persisted state for a multi-instance feature through the single "
            "instance method. Please use a different override!");
    if (GetFeatureTypeData(handler).ActivatedFeatureInstanceDatas.size() > 1)
        throw std::logic_error(
            "More than one instance detected in a single-instance feature! This should never "
            "happen!");
}

// ---------------------------------------------------------------- what the player takes part in
std::vector<ActivatedFeature> FeatureManager::GetActivatedFeatures(Handler handler) const {
    if (!IsFeatureTypeReadyToUse(handler)) return {};
    auto instances = GetActiveFeaturesForHandler(handler);
    std::erase_if(instances, [&](const ActivatedFeature& instance) {
        const FeatureData& data = instance->GetFeatureData();
        return !data.MetaData || data.MetaVersion > handler.MetaDataVersion();
    });
    return instances;
}

ActivatedFeature FeatureManager::GetActivatedFeature(Handler handler) const {
    VerifySingleInstanceFeature(handler);
    const auto instances = GetActivatedFeatures(handler);
    return instances.empty() ? nullptr : instances.front();
}

ActivatedFeature FeatureManager::GetActivatedFeature(Handler handler, std::string_view id) const {
    const auto instances = GetActivatedFeatures(handler);
    const auto found = std::ranges::find(instances, id, IdOfInstance);
    return found == instances.end() ? nullptr : *found;
}

std::vector<ActivatedFeature> FeatureManager::GetAllActivatedFeatures() const {
    std::vector<ActivatedFeature> all;
    for (const IFeatureTypeHandler* const handler : handlers_)
        for (const ActivatedFeature& instance : GetActivatedFeatures(*handler))
            all.push_back(instance);
    return all;
}

std::vector<ActivatedFeature> FeatureManager::GetAllActivatedFeaturesUnfiltered() const {
    std::vector<ActivatedFeature> all;
    for (const IFeatureTypeHandler* const handler : handlers_)
        for (const ActivatedFeature& instance : GetActiveFeaturesForHandler(*handler))
            all.push_back(instance);
    return all;
}

// Called while an analytics event is being logged. So this must not change or report anything,
// because that could log another event.
std::string FeatureManager::ListActiveFeatures(std::string FeatureData::* member) const {
    const auto document = Document();
    std::string list;
    for (const IFeatureTypeHandler* const handler : handlers_) {
        const auto found = document->FeatureTypeDatas.find(handler->FeatureType());
        if (found == document->FeatureTypeDatas.end()) continue;
        for (const ActivatedFeature& instance : found->second.ActivatedFeatureInstanceDatas) {
            const FeatureData& data = instance->GetFeatureData();
            const auto version = metaDataCache_.FindVersion(data.Id);
            if (version && *version <= handler->MetaDataVersion())
                list.append(list.empty() ? "" : ",") += data.*member;
        }
    }
    return list;
}

// ---------------------------------------------------------------- what the calendar has
bool FeatureManager::IsFeatureDeactivated(std::string_view id) const {
    const auto& state = State();
    return Contains(state.DeactivatedFeatures, id) ||
           Contains(state.DeactivatedFeaturesPermanent, id) ||
           Contains(state.DeactivatedFeaturesNotJoined, id);
}

std::vector<std::string> FeatureManager::GetDeactivatedFeatureIds() const {
    const auto& state = State();
    auto ids = state.DeactivatedFeatures;
    for (const auto* const others :
         {&state.DeactivatedFeaturesPermanent, &state.DeactivatedFeaturesNotJoined})
        ids.insert(ids.end(), others->begin(), others->end());
    return ids;
}

std::vector<FeatureData> FeatureManager::WithoutDeactivated(std::vector<FeatureData> list) const {
    std::erase_if(list, [&](const FeatureData& one) { return IsFeatureDeactivated(one.Id); });
    return list;
}

std::vector<FeatureData> FeatureManager::GetAllFeaturesForHandler(Handler handler) const {
    auto list = available_;
    std::erase_if(list, [&](const FeatureData& one) { return one.Type != handler.FeatureType(); });
    return list;
}

std::vector<FeatureData> FeatureManager::GetAvailableFeaturesForHandler(Handler handler) const {
    return WithoutDeactivated(GetAllFeaturesForHandler(handler));
}

std::optional<FeatureData> FeatureManager::GetFeature(Handler handler) const {
    auto list = GetAvailableFeaturesForHandler(handler);
    return list.empty() ? std::nullopt : std::optional(std::move(list.front()));
}

std::optional<FeatureData> FeatureManager::GetFeature(Handler handler, std::string_view id) const {
    for (FeatureData& one : GetAvailableFeaturesForHandler(handler))
        if (one.Id == id) return std::move(one);
    return {};
}

// In the exact second of its start, a run isn't available yet.
AvailabilityState FeatureManager::GetAvailabilityForFeature(const FeatureData& featureData) const {
    const std::int64_t now = ServerTime();
    if (now < featureData.StartUnixTime) return AvailabilityState::Upcoming;
    const auto handler =
        std::ranges::find(handlers_, featureData.Type, &IFeatureTypeHandler::FeatureType);
    const auto version = metaDataCache_.FindVersion(featureData.Id);
    const bool isAvailable =
        now > featureData.StartUnixTime &&
        now < featureData.CorrectedEndUnixTime() - std::max(0, featureData.MinDuration) &&
        Contains(available_, featureData.Id, &FeatureData::Id) &&
        !IsFeatureDeactivated(featureData.Id) && version && handler != handlers_.end() &&
        (*handler)->MetaDataVersion() >= featureData.MetaVersion;
    return isAvailable ? AvailabilityState::Available : AvailabilityState::Unavailable;
}

std::vector<FeatureData> FeatureManager::GetAvailableFeatures(Handler handler) const {
    if (!IsFeatureTypeReadyToUse(handler)) return {};
    auto list = GetAllFeaturesForHandler(handler);
    std::erase_if(list, [&](const FeatureData& one) {
        return GetAvailabilityForFeature(one) != AvailabilityState::Available;
    });
    return list;
}

std::optional<FeatureData> FeatureManager::GetAvailableFeature(Handler handler) const {
    VerifySingleInstanceFeature(handler);
    auto list = GetAvailableFeatures(handler);
    return list.size() == 1 ? std::optional(std::move(list.front())) : std::nullopt;
}

// ---------------------------------------------------------------- time left
bool FeatureManager::StartsInFuture(Instance instance) const {
    return HasServerTime() && GetTimeLeftToFeatureStart(instance.GetFeatureData()) > maxClockError;
}

bool FeatureManager::HasEndedTooEarly(std::string_view id) const {
    const auto listed = std::ranges::find(available_, id, &FeatureData::Id);
    return listed != available_.end() && IsFeatureDeactivated(id) &&
           FeatureTime::Left(listed->CorrectedEndUnixTime(), ServerTime()) > maxClockError;
}

bool FeatureManager::DropEarlyRuns() {
    bool isAny = false;
    for (const IFeatureTypeHandler* const handler : handlers_)
        std::erase_if(
            GetFeatureTypeData(*handler).ActivatedFeatureInstanceDatas,
            [&](const ActivatedFeature& instance) {
                if (!StartsInFuture(*instance) || handler->HasProgress(*instance, userSettings_))
                    return false;
                notifications_.Cancel(*handler, instance->GetFeatureData());
                return isAny = true;
            });
    if (isAny) Save();
    return isAny;
}

// If a run seems to have begun in the future, its time counts from now on. Otherwise it would last
// too long, and keep others from beginning. The real time stamp stays, because it's right if the
// clock wasn't ahead then, but is behind now.
void FeatureManager::ServerTimeUpdated(std::int64_t serverTime) {
    time_.ServerTimeUpdated(serverTime);
    if (DropEarlyRuns()) OnFeaturesSynced.Raise();
    for (const auto& [type, data] : State().FeatureTypeDatas)
        for (const ActivatedFeature& instance : data.ActivatedFeatureInstanceDatas) {
            auto& [run, begun, begunAgain] = instance->activation;
            std::optional<std::int64_t> again;
            if (begun > serverTime) again = std::min(serverTime, begunAgain.value_or(serverTime));
            if (std::exchange(begunAgain, again) != again) Save();
        }
}

int FeatureManager::GetStabilizedTimeLeftToFeatureDurationEnd(Handler handler) const {
    const ActivatedFeature active = GetActivatedFeature(handler);
    return active ? GetStabilizedTimeLeftToFeatureDurationEnd(*active) : -1;
}

int FeatureManager::GetStabilizedTimeLeftToFeatureActivationWindowClose(
    const FeatureData& featureData) const {
    return FeatureTime::Left(
        featureData.CorrectedEndUnixTime() - std::max(0, featureData.MinDuration),
        time_.StabilizedServerTime());
}

// ---------------------------------------------------------------- beginning
bool FeatureManager::CanActivateFeature(Handler handler) const {
    VerifySingleInstanceFeature(handler);
    if (!GetActiveFeaturesForHandler(handler).empty()) return false;
    const auto available = GetAvailableFeature(handler);
    return available && CanActivateFeature(handler, *available);
}

bool FeatureManager::CanActivateFeature(Handler handler, const FeatureData& featureData) const {
    return HasServerTime() &&
           GetAvailabilityForFeature(featureData) == AvailabilityState::Available &&
           !Contains(GetActiveFeaturesForHandler(handler), featureData.Id, IdOfInstance);
}

bool FeatureManager::CanActivateLocalFeature(Handler handler) const {
    return HasServerTime() && (handler.AllowMultipleFeatureInstances() ||
                               GetActiveFeaturesForHandler(handler).empty());
}

// Begins the run that CanActivateFeature has checked.
ActivatedFeature FeatureManager::ActivateFeature(Handler handler) {
    const auto available = GetAvailableFeature(handler);
    return available ? ActivateFeature(handler, *available) : nullptr;
}

ActivatedFeature FeatureManager::ActivateFeature(Handler handler, const FeatureData& featureData) {
    auto& instances = GetFeatureTypeData(handler).ActivatedFeatureInstanceDatas;
    if (featureData.Type != handler.FeatureType() || IsFeatureDeactivated(featureData.Id) ||
        Contains(instances, featureData.Id, IdOfInstance) ||
        (!instances.empty() && !handler.AllowMultipleFeatureInstances()))
        return nullptr;
    const auto begun = std::make_shared<ActivatedFeatureInstanceData>(
        StoredFeatureData(handler.NewInstanceData(featureData), handler.InstanceDataClass()),
        FeatureInstanceActivationData{featureData, ServerTime()});
    instances.push_back(begun);
    Save();
    notifications_.Schedule(handler, *begun);
    analytics_.LogFeatureActivatedEvent(featureData);
    OnFeatureActivated.Raise(*begun);
    return begun;
}

ActivatedFeature FeatureManager::ActivateLocalFeature(Handler handler, int duration,
                                                      Json metaData) {
    if (!CanActivateLocalFeature(handler)) return nullptr;
    const std::int64_t now = ServerTime();
    // Two runs may begin in the same second.
    std::string id;
    for (std::int64_t number = now;
         id.empty() || metaDataCache_.FindVersion(id) || IsFeatureDeactivated(id); ++number)
        id = std::string(LocalFeature::idPrefix) + std::to_string(number);
    const FeatureData data{.Id = id,
                           .Type = std::string(handler.FeatureType()),
                           .StartUnixTime = now,
                           .EndUnixTime = now + duration,
                           .MetaData = LocalFeature::MetaDataOf(std::move(metaData)),
                           .MetaVersion = handler.MetaDataVersion()};
    metaDataCache_.Set(data);
    metaDataCache_.Save();
    return ActivateFeature(handler, data);
}

// ---------------------------------------------------------------- ending
bool FeatureManager::ShouldDeactivateFeature(Handler handler) const {
    const ActivatedFeature active = GetActivatedFeature(handler);
    return active && ShouldDeactivateFeature(handler, *active);
}

bool FeatureManager::ShouldDeactivateFeature(Handler handler, Instance instance) const {
    return GetTimeLeftToFeatureDurationEnd(instance) < 1 &&
           Contains(GetActiveFeaturesForHandler(handler), instance.Id(), IdOfInstance);
}

void FeatureManager::DeactivateFeature(Handler handler) {
    if (const ActivatedFeature active = GetActivatedFeature(handler))
        DeactivateFeature(handler, *active);
    else
        analytics_.LogEndingNullFeatureInstance(handler, GetFeatureTypeData(handler));
}

void FeatureManager::DeactivateFeature(Handler handler, Instance instance) {
    if (const ActivatedFeature ended = DeactivateFeatureInstance(handler, instance))
        analytics_.LogFeatureDeactivatedEvent(ended->GetFeatureData());
}

ActivatedFeature FeatureManager::DeactivateFeatureInstance(Handler handler, Instance instance,
                                                           bool canPay) {
    auto& instances = GetFeatureTypeData(handler).ActivatedFeatureInstanceDatas;
    const auto found = std::ranges::find(instances, instance.Id(), IdOfInstance);
    if (found == instances.end()) return nullptr;
    const ActivatedFeature ended = *found;
    instances.erase(found);
    const FeatureData& data = ended->GetFeatureData();
    // A run without an end date would be offered again as soon as 50 others have pushed it off the
    // list.
    const bool staysForGood = !data.HasEndDate() && data.MaxDuration > 0;
    auto& state = State();
    (staysForGood                          ? state.DeactivatedFeaturesPermanent
     : canPay && handler.HasJoined(*ended) ? state.DeactivatedFeatures
                                           : state.DeactivatedFeaturesNotJoined)
        .push_back(data.Id);
    Save();
    notifications_.Cancel(handler, data);
    OnFeatureDeactivated.Raise(*ended);
    return ended;
}

// ---------------------------------------------------------------- metadata
std::shared_ptr<const void> FeatureManager::ReadMetaData(
    const FeatureData& featureData, const FeatureMetaDataClass& dataClass) const {
    const auto& table = featureData.MetaData;
    if (!table) return nullptr;
    const auto [entry, isNew] = readMetaData_.try_emplace({table.get(), &dataClass.type});
    if (!isNew) return entry->second.value;
    entry->second.table = table;
    const std::shared_ptr<void> value = dataClass.make();
    const std::string wrong =
        JsonSerializer::Read(*table, dataClass.type, value.get(), JsonSerializer::Strict);
    if (wrong.empty()) return entry->second.value = value;
    const std::string text =
        Format("GetFeatureInstanceMetaData Failed to deserialize feature data {0} : {1}",
               featureData.Type, featureData.Id);
    Log::Error(featureManagerLog, "{0}: {1}", text, wrong);
    const std::runtime_error why(wrong);
    analytics_.LogClientErrorEvent(text, &why);
    return nullptr;
}

// Returns false if the metadata can't be brought up to date.
bool FeatureManager::UpgradeMetaData(Handler handler, const ActivatedFeature& instance) {
    FeatureData& data = instance->GetFeatureData();
    while (data.MetaData && data.MetaVersion < handler.MetaDataVersion()) {
        std::optional<Json> upgraded;
        try {
            upgraded =
                handler.UpgradeMetaData(*data.MetaData, data.MetaVersion, data.MetaVersion + 1);
        } catch (const std::exception& why) {
            analytics_.LogFailedUpgradingMetaData(handler, instance.get(), data.MetaVersion, why);
        }
        if (!upgraded) return false;
        data.MetaData = std::make_shared<const Json>(std::move(*upgraded));
        ++data.MetaVersion;
        metaDataCache_.Set(data);
    }
    return true;
}

void FeatureManager::UpgradeOutdatedMetaData(Handler handler) {
    std::vector<ActivatedFeature> outdated;
    for (const ActivatedFeature& instance : GetActiveFeaturesForHandler(handler))
        if (!UpgradeMetaData(handler, instance)) outdated.push_back(instance);
    metaDataCache_.Save();
    for (const ActivatedFeature& instance : outdated) DeactivateFeature(handler, *instance);
}

void FeatureManager::EnsureMetaDataExistForAllLocalFeatures() {
    for (const IFeatureTypeHandler* const handler : handlers_)
        for (const ActivatedFeature& instance : GetActiveFeaturesForHandler(*handler)) {
            FeatureData data = instance->GetFeatureData();
            if (data.MetaData || !LocalFeature::IsLocalFeature(data.Id)) continue;
            data.MetaData = LocalFeature::MetaDataOf();
            data.MetaVersion = handler->MetaDataVersion();
            metaDataCache_.Set(data);
        }
    metaDataCache_.Save();
}
