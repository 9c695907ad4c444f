// What makes a type of live features: its name in the calendar, what it remembers, and how that is
// merged when the player has two devices.
//
//   struct SampleHandler : FeatureTypeHandler<SampleState, SampleMetaData> {
//       std::string_view FeatureType() const override { return "sample"; }
//       int MetaDataVersion() const override { return 1; }
//       void MergeFeatureInstanceStates(SampleState& toMerge, const SampleState& current,
//                                       const SampleState& cloud) const override {
//           toMerge.points = std::max(current.points, cloud.points);
//       }
//   };
//
// Its module hands it to IFeatureManager::RegisterFeatureHandler when it is built.
#pragma once
#include "FeatureTypeData.h"

#include <concepts>
#include <optional>

struct IUserSettings;

struct IFeatureTypeHandler {
    virtual ~IFeatureTypeHandler() = default;

    virtual std::string_view FeatureType() const = 0;
    virtual bool AllowMultipleFeatureInstances() const { return false; }  // at once

    // The newest form of the metadata that it reads, and how older ones get one version further.
    // What can't be brought up to date ends.
    virtual int MetaDataVersion() const = 0;
    virtual std::optional<Json> UpgradeMetaData(const Json&, int /*fromVersion*/,
                                                int /*toVersion*/) const {
        return {};
    }

    // The service has cancelled this run. It ends like one whose time is over.
    virtual void FeatureRemovedFromDashboard(ActivatedFeatureInstanceData& instance) {
        instance.GetFeatureData().SetEndUnixTime(1);
    }
    // Whether the player has won or paid something in it, wherever the document keeps that. A run
    // without it, which a clock that was ahead has begun before its day, is let go and begins then.
    // Unless its type says more, it holds what has changed since it began.
    virtual bool HoldsAnything(const ActivatedFeatureInstanceData& run,
                               const IUserSettings& document) const;
    // Whether the player has joined it, and may be paid at its end. A device that doesn't know of
    // that ends it for itself alone: a merge brings back what was joined on another one. Unless its
    // type says more, whoever has begun a run has joined it.
    virtual bool HasJoined(const ActivatedFeatureInstanceData& /*run*/) const { return true; }

    // Nothing can be seen now: what has changed may change on the screen.
    virtual void FadeToBlack() {}

    // For the manager, which doesn't know the records. FeatureTypeHandler answers all of these.
    virtual FeatureDataClass InstanceDataClass() const = 0;
    virtual FeatureDataClass TypeDataClass() const = 0;
    using CustomData = std::shared_ptr<FeatureCustomData>;
    virtual CustomData NewInstanceData(const FeatureData& featureData) const = 0;
    virtual CustomData NewTypeData() const = 0;
    virtual void MergeInstanceData(FeatureCustomData& toMerge, const FeatureCustomData& current,
                                   const FeatureCustomData& cloud) const = 0;
    virtual void MergeTypeData(FeatureCustomData& toMerge, const FeatureCustomData& current,
                               const FeatureCustomData& cloud) const = 0;
};

// "toMerge" is new; "current" is this device's. Who remembers nothing has nothing to merge.
template <class Instance> struct FeatureInstanceMerging {
    virtual void MergeFeatureInstanceStates(Instance& toMerge, const Instance& current,
                                            const Instance& cloud) const = 0;
};
template <> struct FeatureInstanceMerging<FeatureInstanceCustomData> {
    virtual void MergeFeatureInstanceStates(FeatureInstanceCustomData&,
                                            const FeatureInstanceCustomData&,
                                            const FeatureInstanceCustomData&) const {}
};
template <class Type> struct FeatureTypeMerging {
    virtual void MergeFeatureTypeState(Type& toMerge, const Type& current,
                                       const Type& cloud) const = 0;
};
template <> struct FeatureTypeMerging<FeatureTypeCustomData> {
    virtual void MergeFeatureTypeState(FeatureTypeCustomData&, const FeatureTypeCustomData&,
                                       const FeatureTypeCustomData&) const {}
};

struct FeatureMetaData {
    void Members(MemberList&) {}
};

template <std::derived_from<FeatureInstanceCustomData> Instance = FeatureInstanceCustomData,
          class MetaData = FeatureMetaData,
          std::derived_from<FeatureTypeCustomData> Type = FeatureTypeCustomData>
struct FeatureTypeHandler : IFeatureTypeHandler,
                            FeatureInstanceMerging<Instance>,
                            FeatureTypeMerging<Type> {
    // For a run that begins, and for a type that this player hasn't met before.
    virtual Instance NewFeatureInstanceCustomData(const FeatureData&) const { return {}; }
    virtual Type NewFeatureTypeCustomData() const { return {}; }

private:
    FeatureDataClass InstanceDataClass() const final { return FeatureDataClass::Of<Instance>(); }
    FeatureDataClass TypeDataClass() const final { return FeatureDataClass::Of<Type>(); }
    CustomData NewInstanceData(const FeatureData& featureData) const final {
        return std::make_shared<Instance>(NewFeatureInstanceCustomData(featureData));
    }
    CustomData NewTypeData() const final {
        return std::make_shared<Type>(NewFeatureTypeCustomData());
    }

    using Any = FeatureCustomData;
    void MergeInstanceData(Any& toMerge, const Any& current, const Any& cloud) const final {
        this->MergeFeatureInstanceStates(dynamic_cast<Instance&>(toMerge),
                                         dynamic_cast<const Instance&>(current),
                                         dynamic_cast<const Instance&>(cloud));
    }
    void MergeTypeData(Any& toMerge, const Any& current, const Any& cloud) const final {
        this->MergeFeatureTypeState(dynamic_cast<Type&>(toMerge),
                                    dynamic_cast<const Type&>(current),
                                    dynamic_cast<const Type&>(cloud));
    }
};
