// Defines a type of live feature: its name in the calendar, its records, and how they're merged if
// the player has two devices.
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
// The feature's module passes the handler to IFeatureManager::RegisterFeatureHandler when it's
// built.
#pragma once
#include "FeatureTypeData.h"

#include <concepts>
#include <optional>

struct IUserSettings;

// Describes the record of a type's metadata to code that doesn't know its class.
struct FeatureMetaDataClass {
    const MemberType& type;
    std::shared_ptr<void> (*make)();

    template <class T> static FeatureMetaDataClass Of() {
        return {memberType<T>, []() -> std::shared_ptr<void> { return std::make_shared<T>(); }};
    }
};

struct IFeatureTypeHandler {
    virtual ~IFeatureTypeHandler() = default;

    // The name in the calendar. Saves use it, too, so players would lose their runs if it changed.
    virtual std::string_view FeatureType() const = 0;
    virtual bool AllowMultipleFeatureInstances() const { return false; }  // at the same time

    // The newest metadata format that the handler can read, and the conversion of older metadata to
    // the next version. A run ends if its metadata can't be converted.
    virtual int MetaDataVersion() const = 0;
    virtual std::optional<Json> UpgradeMetaData(const Json&, int /*fromVersion*/,
                                                int /*toVersion*/) const {
        return {};
    }

    // Called if the service has cancelled this run. Unless overridden, the run then ends as if its
    // time were up.
    virtual void FeatureRemovedFromDashboard(ActivatedFeatureInstanceData& instance) {
        instance.GetFeatureData().SetEndUnixTime(1);  // 0 would mean that it never ends
    }
    // True if the player has won or paid anything in the run, wherever that is stored. If not, a
    // run that began too early, because a clock was ahead, is dropped and begins again on its day.
    // Unless overridden, this is true if the run's record has changed since it began.
    virtual bool HasProgress(const ActivatedFeatureInstanceData& run,
                             const IUserSettings& document) const;
    // True if the player has joined the run, and may be paid at its end. A device that doesn't know
    // about this only ends the run for itself, and a merge with the device on which the player
    // joined brings it back. Unless overridden, players join a run by beginning it.
    virtual bool HasJoined(const ActivatedFeatureInstanceData& /*run*/) const { return true; }

    // Called while the screen is covered. Use it to update what the player sees without showing the
    // change.
    virtual void FadeToBlack() {}

    // For the manager, which doesn't know the classes of the records. FeatureTypeHandler implements
    // all of these.
    virtual FeatureDataClass InstanceDataClass() const = 0;
    virtual FeatureDataClass TypeDataClass() const = 0;
    virtual FeatureMetaDataClass MetaDataClass() const = 0;
    using CustomData = std::shared_ptr<FeatureCustomData>;
    virtual CustomData NewInstanceData(const FeatureData& featureData) const = 0;
    virtual CustomData NewTypeData() const = 0;
    virtual void MergeInstanceData(FeatureCustomData& toMerge, const FeatureCustomData& current,
                                   const FeatureCustomData& cloud) const = 0;
    virtual void MergeTypeData(FeatureCustomData& toMerge, const FeatureCustomData& current,
                               const FeatureCustomData& cloud) const = 0;
};

// toMerge is a new record, and current is this device's. Set all members of toMerge; those that you
// forget are reset by each merge. Features without a record of their own have nothing to merge.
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
    // The records for a run that begins, and for a type that is new to this player.
    virtual Instance NewFeatureInstanceCustomData(const FeatureData&) const { return {}; }
    virtual Type NewFeatureTypeCustomData() const { return {}; }

private:
    FeatureDataClass InstanceDataClass() const final { return FeatureDataClass::Of<Instance>(); }
    FeatureDataClass TypeDataClass() const final { return FeatureDataClass::Of<Type>(); }
    FeatureMetaDataClass MetaDataClass() const final {
        return FeatureMetaDataClass::Of<MetaData>();
    }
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
