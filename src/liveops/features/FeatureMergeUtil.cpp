#include "FeatureMergeUtil.h"

#include "FeatureHandlerInterfaces.h"
#include "FeatureManagerAnalytics.h"
#include "foundation/collections/contains.h"
#include "foundation/records/json_serializer.h"

#include <stdexcept>

// Merging must not change the cloud's data.
static FeatureTypeData CopyOf(const FeatureTypeData& data) {
    return JsonSerializer::HashtableToObject<FeatureTypeData>(
               JsonSerializer::ObjectToHashtable(data))
        .value();
}

void FeatureMergeUtil::MergeTypes(FeatureTypeDatas& current, const FeatureTypeDatas& cloud,
                                  const FeatureTypeDatas* last) {
    for (const auto& [type, cloudData] : cloud) {
        FeatureTypeData theirs = CopyOf(cloudData), known;
        if (last && last->contains(type)) known = CopyOf(last->at(type));
        const auto& handlers = features_.GetAllFeatureHandlers();
        const auto handler = std::ranges::find(handlers, type, &IFeatureTypeHandler::FeatureType);
        if (handler != handlers.end())
            MergeType(**handler, current[type], theirs, known);
        else
            current[type] = std::move(theirs);
    }
}

static ActivatedFeature Find(const std::vector<ActivatedFeature>& runs, const std::string& id) {
    const auto found = std::ranges::find(runs, id, [](const auto& run) { return run->Id(); });
    return found == runs.end() ? nullptr : *found;
}

void FeatureMergeUtil::MergeType(Handler handler, FeatureTypeData& current, FeatureTypeData& cloud,
                                 FeatureTypeData& last) {
    for (FeatureTypeData* const data : {&current, &cloud, &last}) {
        CleanStateIfInvalid(handler, *data);
        data->Open(handler);
    }
    for (const auto* const data : {&current, &cloud})
        for (const ActivatedFeature& run : data->ActivatedFeatureInstanceDatas)
            if (handler.HasJoined(*run)) features_.OnJoinedRunFound(run->Id());
    auto instances = MergeMultiple(handler, current, cloud);
    // If a handler throws, this device's record is kept, so that the rest of the document can still
    // be merged. MergeStates does the same for runs.
    try {
        const auto merged = handler.NewTypeData();
        handler.MergeTypeData(*merged, *current.customData.Data(), *cloud.customData.Data());
        current.customData = {merged, handler.TypeDataClass()};
    } catch (const std::exception& why) {
        analytics_.LogMergeMultipleFailed(handler, current, cloud, why);
    }
    auto before = std::exchange(current.ActivatedFeatureInstanceDatas, std::move(instances));
    const auto& after = current.ActivatedFeatureInstanceDatas;
    features_.OnRunsMerged(handler, before, after);
    for (const auto* const runs : {&before, &cloud.ActivatedFeatureInstanceDatas})
        for (const ActivatedFeature& run : *runs)
            if (!Find(after, run->Id()))
                features_.OnRunDropped(run, Find(last.ActivatedFeatureInstanceDatas, run->Id()));
}

// ---------------------------------------------------------------- the runs of a type
std::vector<ActivatedFeature> FeatureMergeUtil::MergeMultiple(Handler handler,
                                                              const FeatureTypeData& current,
                                                              const FeatureTypeData& cloud) {
    try {
        const auto &ours = current.ActivatedFeatureInstanceDatas,
                   &theirs = cloud.ActivatedFeatureInstanceDatas;
        if (handler.AllowMultipleFeatureInstances()) return MergeById(handler, ours, theirs);
        const auto only = [](const auto& list) { return list.empty() ? nullptr : list.front(); };
        if (ours.size() > 1 || theirs.size() > 1)
            throw std::logic_error("Single instance feature handler has more than one instance!");
        const ActivatedFeature merged = MergeSingle(handler, only(ours), only(theirs));
        return merged ? std::vector{merged} : std::vector<ActivatedFeature>();
    } catch (const std::exception& why) {
        analytics_.LogMergeMultipleFailed(handler, current, cloud, why);
        throw;
    }
}

// The result begins with the runs that only this device has, then those that only the other one
// has, then those that both have.
std::vector<ActivatedFeature> FeatureMergeUtil::MergeById(Handler handler,
                                                          std::vector<ActivatedFeature> current,
                                                          std::vector<ActivatedFeature> cloud) {
    std::vector<std::pair<ActivatedFeature, ActivatedFeature>> pairs;
    for (std::size_t i = current.size(); i-- > 0;) {
        const auto same = std::ranges::find(cloud, current[i]->Id(),
                                            [](const auto& theirs) { return theirs->Id(); });
        if (same == cloud.end()) continue;
        pairs.emplace_back(current[i], *same);
        cloud.erase(same);
        current.erase(current.begin() + std::ptrdiff_t(i));
    }
    std::vector<ActivatedFeature> merged;
    for (const auto& instance : current) merged.push_back(MergeSingle(handler, instance, nullptr));
    for (const auto& instance : cloud) merged.push_back(MergeSingle(handler, nullptr, instance));
    for (const auto& [ours, theirs] : pairs) merged.push_back(MergeSingle(handler, ours, theirs));
    std::erase(merged, nullptr);
    return merged;
}

ActivatedFeature FeatureMergeUtil::MergeSingle(Handler handler, const ActivatedFeature& current,
                                               const ActivatedFeature& cloud) {
    try {
        if (!cloud) return CleanFeature(current);
        if (!current) {
            const ActivatedFeature taken = CleanFeature(cloud);
            if (taken) analytics_.LogFeatureActivatedFromMergeEvent(taken->GetFeatureData());
            return taken;
        }
        return current->Id() == cloud->Id() ? MergeStates(handler, current, cloud)
                                            : Choose(handler, current, cloud);
    } catch (const std::exception& why) {
        analytics_.LogMergeSingleFailed(handler, current.get(), cloud.get(), why);
        throw;
    }
}

static bool HasMoreTimeThan(const IFeatureMergeUtilService& features, const ActivatedFeature& one,
                            const ActivatedFeature& other) {
    return features.GetTimeLeftToFeatureDurationEnd(*one) >
           features.GetTimeLeftToFeatureDurationEnd(*other);
}

ActivatedFeature FeatureMergeUtil::MergeStates(Handler handler, ActivatedFeature current,
                                               ActivatedFeature cloud) {
    auto state = handler.NewInstanceData({});
    try {
        handler.MergeInstanceData(*state, *current->customData.Data(), *cloud->customData.Data());
    } catch (const std::exception& why) {
        analytics_.LogMergeSingleFailed(handler, current.get(), cloud.get(), why);
        state = current->customData.Data();
    }
    const auto& longer = HasMoreTimeThan(features_, current, cloud) ? current : cloud;
    return CleanFeature(std::make_shared<ActivatedFeatureInstanceData>(
        StoredFeatureData(state, handler.InstanceDataClass()), longer->activation));
}

ActivatedFeature FeatureMergeUtil::Choose(Handler handler, const ActivatedFeature& current,
                                          const ActivatedFeature& cloud) {
    // If only one of the runs lies in the future, it began because a clock was ahead. The other one
    // stays.
    if (features_.StartsInFuture(*current) != features_.StartsInFuture(*cloud))
        return CleanFeature(features_.StartsInFuture(*current) ? cloud : current);
    // A run that is over for the player doesn't replace the other one.
    const bool isOver = features_.IsFeatureDeactivated(current->Id());
    if (isOver != features_.IsFeatureDeactivated(cloud->Id()))
        return CleanFeature(isOver ? cloud : current);
    if (const auto* const picker = dynamic_cast<const IFeatureMergerInstancePicker*>(&handler))
        return CleanFeature(picker->PickInstance(current, cloud));
    const bool isOurs = HasMoreTimeThan(features_, current, cloud);
    const auto &winner = isOurs ? current : cloud, &loser = isOurs ? cloud : current;
    const auto* const ending = dynamic_cast<const IEndPreviousFeature*>(&handler);
    if (ending && !features_.IsFeatureDeactivated(loser->Id()))
        ending->EndPreviousInstanceOfFeature(*loser);
    return CleanFeature(winner);
}

// ---------------------------------------------------------------- cleaning
// Returns null if the run is over for the player. Otherwise, updates it from the calendar.
ActivatedFeature FeatureMergeUtil::CleanFeature(ActivatedFeature instance) {
    if (!instance) return nullptr;
    FeatureData& data = instance->GetFeatureData();
    if (features_.IsFeatureDeactivated(data.Id)) {
        analytics_.LogFeatureDeactivatedFromMergeEvent(data);
        return nullptr;
    }
    for (const auto& listed :
         {features_.GetAllCloudAvailableFeatures(), features_.GetAllCloudUnavailableFeatures()})
        for (const FeatureData& latest : listed)
            if (latest.Id == data.Id && latest.Type == data.Type) {
                data = latest;
                return instance;
            }
    return instance;
}

bool FeatureMergeUtil::CleanStateIfInvalid(Handler handler, FeatureTypeData& data) {
    auto& instances = data.ActivatedFeatureInstanceDatas;
    const std::size_t before = instances.size();
    const FeatureDataClass expected = handler.TypeDataClass();
    const bool fits = data.customData.className == expected.name;
    if (!fits && !data.customData.className.empty()) {
        analytics_.LogFixedIncompatibleFeatureDataTypes(data, expected.name);
        instances.clear();
        data.customData = {handler.NewTypeData(), expected};
        return true;
    }
    if (fits)
        std::erase_if(instances, [&](const auto& instance) {
            return instance->customData.className != handler.InstanceDataClass().name;
        });
    if (instances.size() > 1 && !handler.AllowMultipleFeatureInstances()) {
        data.Open(handler);
        const ActivatedFeature first = instances[0], second = instances[1],
                               merged = MergeSingle(handler, first, second);
        analytics_.LogCleanedInvalidFeatureState(handler, first.get(), second.get(), merged.get());
        instances.clear();
        if (merged) instances.push_back(merged);
    }
    return instances.size() != before;
}
