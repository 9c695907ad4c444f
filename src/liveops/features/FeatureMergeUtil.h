// Brings together what two devices of a player remember of live features, and mends what a type's
// handler can't use.
#pragma once
#include "FeatureManagerPersistableState.h"

class FeatureManagerAnalytics;
struct IFeatureTypeHandler;

// What it asks the feature manager, and tells it.
struct IFeatureMergeUtilService {
    virtual ~IFeatureMergeUtilService() = default;
    virtual const std::vector<IFeatureTypeHandler*>& GetAllFeatureHandlers() const = 0;
    virtual int GetTimeLeftToFeatureDurationEnd(
        const ActivatedFeatureInstanceData& instance) const = 0;
    virtual bool IsFeatureDeactivated(std::string_view id) const = 0;
    virtual bool LiesAhead(const ActivatedFeatureInstanceData& instance) const = 0;
    virtual std::vector<FeatureData> GetAllCloudAvailableFeatures() const = 0;
    virtual std::vector<FeatureData> GetAllCloudUnavailableFeatures() const = 0;
    // On either device, before runs are merged: who didn't know of it can't have ended it.
    virtual void OnJoinedRunFound(const std::string& id) = 0;
    // Those that this device had, and those that the player has now.
    virtual void OnRunsMerged(const IFeatureTypeHandler& handler,
                              const std::vector<ActivatedFeature>& before,
                              const std::vector<ActivatedFeature>& after) = 0;
    // One of either device that isn't among them, and how both have known it, or null.
    virtual void OnRunDropped(const ActivatedFeature& run, const ActivatedFeature& last) = 0;
};

class FeatureMergeUtil : public IFeatureTypesMerger {
public:
    using Handler = const IFeatureTypeHandler&;

    FeatureMergeUtil(FeatureManagerAnalytics& analytics, IFeatureMergeUtilService& features)
        : analytics_(analytics), features_(features) {}

    void MergeTypes(FeatureTypeDatas& current, const FeatureTypeDatas& cloud,
                    const FeatureTypeDatas* last) override;
    // Records of other classes than the handler's, and two runs where it allows one. True if it has
    // changed something.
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
