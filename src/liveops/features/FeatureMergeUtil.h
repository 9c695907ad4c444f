// Merges the live features of two devices of a player, and repairs records that a type's handler
// can't use.
#pragma once
#include "FeatureManagerPersistableState.h"

class FeatureManagerAnalytics;
struct IFeatureTypeHandler;

// What FeatureMergeUtil needs from the feature manager.
struct IFeatureMergeUtilService {
    virtual ~IFeatureMergeUtilService() = default;
    virtual const std::vector<IFeatureTypeHandler*>& GetAllFeatureHandlers() const = 0;
    virtual int GetTimeLeftToFeatureDurationEnd(
        const ActivatedFeatureInstanceData& instance) const = 0;
    virtual bool IsFeatureDeactivated(std::string_view id) const = 0;
    virtual bool StartsInFuture(const ActivatedFeatureInstanceData& instance) const = 0;
    virtual std::vector<FeatureData> GetAllCloudAvailableFeatures() const = 0;
    virtual std::vector<FeatureData> GetAllCloudUnavailableFeatures() const = 0;
    // Called before runs are merged, for each run that the player has joined on either device. If a
    // device ended the run without knowing that the player had joined, the run can continue.
    virtual void OnJoinedRunFound(const std::string& id) = 0;
    // Called with the runs that this device had, and those that the player has now.
    virtual void OnRunsMerged(const IFeatureTypeHandler& handler,
                              const std::vector<ActivatedFeature>& before,
                              const std::vector<ActivatedFeature>& after) = 0;
    // Called for each run of either device that isn't kept. last is its last common state, or null.
    virtual void OnRunDropped(const ActivatedFeature& run, const ActivatedFeature& last) = 0;
};

class FeatureMergeUtil : public IFeatureTypesMerger {
public:
    using Handler = const IFeatureTypeHandler&;

    FeatureMergeUtil(FeatureManagerAnalytics& analytics, IFeatureMergeUtilService& features)
        : analytics_(analytics), features_(features) {}

    void MergeTypes(FeatureTypeDatas& current, const FeatureTypeDatas& cloud,
                    const FeatureTypeDatas* last) override;
    // Replaces or deletes records whose class isn't the handler's, and merges two runs of a type
    // that only allows one. Returns true if anything has changed.
    bool CleanStateIfInvalid(Handler handler, FeatureTypeData& data);

private:
    void MergeType(Handler handler, FeatureTypeData& current, FeatureTypeData& cloud,
                   FeatureTypeData& last);
    std::vector<ActivatedFeature> MergeMultiple(Handler handler, const FeatureTypeData& current,
                                                const FeatureTypeData& cloud);
    std::vector<ActivatedFeature> MergeById(Handler handler, std::vector<ActivatedFeature> current,
                                            std::vector<ActivatedFeature> cloud);
    ActivatedFeature MergeSingle(Handler handler, const ActivatedFeature& current,
                                 const ActivatedFeature& cloud);
    ActivatedFeature MergeStates(Handler handler, ActivatedFeature current, ActivatedFeature cloud);
    ActivatedFeature Choose(Handler handler, const ActivatedFeature& current,
                            const ActivatedFeature& cloud);
    ActivatedFeature CleanFeature(ActivatedFeature instance);

    FeatureManagerAnalytics& analytics_;
    IFeatureMergeUtilService& features_;
};
