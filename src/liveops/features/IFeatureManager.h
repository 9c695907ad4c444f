// The live features: which runs the calendar has, in which of them the player takes part, and how
// long they last. Each type is spoken of through its handler.
//
// A run is "available" when it can begin now, "activated" while the player takes part in it, and
// "deactivated" for ever after. Times are in seconds, and count by the service's clock, also
// without a connection. "Stabilized" ones are for the player's eyes: when the service corrects the
// clock, they change only while nothing can be seen.
//
// Questions for the one run of a type are an error for types that allow several.
#pragma once
#include "IFeatureEvents.h"
#include "IFeatureTypeHandler.h"

struct IFeatureManager : IFeatureEvents {
    using Handler = const IFeatureTypeHandler&;
    using Instance = const ActivatedFeatureInstanceData&;

    virtual std::int64_t ServerTime() const = 0;  // seconds since 1970; see HasServerTime
    virtual bool HasServerTime() const = 0;       // before the first answer ever, nothing begins

    // While modules are built. It must live as long as the program.
    virtual void RegisterFeatureHandler(IFeatureTypeHandler& featureTypeHandler) = 0;
    virtual const std::vector<IFeatureTypeHandler*>& GetAllFeatureHandlers() const = 0;

    // ---- What the player takes part in
    virtual ActivatedFeature GetActivatedFeature(Handler) const = 0;  // null: none
    virtual ActivatedFeature GetActivatedFeature(Handler, std::string_view id) const = 0;
    virtual std::vector<ActivatedFeature> GetActivatedFeatures(Handler) const = 0;
    virtual std::vector<ActivatedFeature> GetAllActivatedFeatures() const = 0;
    // Also those whose metadata is missing, or too new for this program.
    virtual std::vector<ActivatedFeature> GetAllActivatedFeaturesUnfiltered() const = 0;
    virtual bool HasActiveFeature(Handler) const = 0;

    // ---- What the calendar has
    virtual std::optional<FeatureData> GetAvailableFeature(Handler) const = 0;
    virtual std::vector<FeatureData> GetAvailableFeatures(Handler) const = 0;
    // The first one that goes on now and isn't over for this player, even if it can't begin.
    virtual std::optional<FeatureData> GetFeature(Handler) const = 0;
    virtual std::optional<FeatureData> GetFeature(Handler, std::string_view id) const = 0;
    virtual std::vector<FeatureData> GetAllCloudUpcomingFeatures() const = 0;  // the next one first
    virtual std::vector<std::string> GetDeactivatedFeatureIds() const = 0;
    // Over for this player, though the calendar still has it: a clock that was ahead has ended it.
    virtual bool HasEndedTooEarly(std::string_view id) const = 0;

    // ---- Time left. Without an end it is the largest number.
    virtual int GetStabilizedTimeLeftToFeatureDurationEnd(Instance state) const = 0;
    virtual int GetStabilizedTimeLeftToFeatureDurationEnd(Handler) const = 0;  // -1: none is active
    virtual int GetTimeLeftToFeatureStart(const FeatureData& featureData) const = 0;
    virtual int GetStabilizedTimeLeftToFeatureActivationWindowClose(
        const FeatureData& featureData) const = 0;

    // ---- Beginning and ending. FeatureActivationBase does this for most features.
    virtual bool CanActivateFeature(Handler) const = 0;
    virtual bool CanActivateFeature(Handler, const FeatureData& featureData) const = 0;
    // Null if nothing has begun. The second form begins whatever it is told, once.
    virtual ActivatedFeature ActivateFeature(Handler) = 0;
    virtual ActivatedFeature ActivateFeature(Handler, const FeatureData& featureData) = 0;
    // A run of this player's own, which no calendar knows.
    virtual bool CanActivateLocalFeature(Handler) const = 0;
    virtual ActivatedFeature ActivateLocalFeature(Handler, int duration,
                                                  Json metaData = Json::Table({})) = 0;
    virtual bool ShouldDeactivateFeature(Handler) const = 0;
    virtual bool ShouldDeactivateFeature(Handler, Instance state) const = 0;
    virtual void DeactivateFeature(Handler) = 0;
    virtual void DeactivateFeature(Handler, Instance state) = 0;

    // ---- The records of a type. Whoever changes one calls Save.
    template <class I, class M, class T>
    std::shared_ptr<I> GetFeatureInstanceCustomData(const FeatureTypeHandler<I, M, T>& h) const {
        const ActivatedFeature active = GetActivatedFeature(h);
        return active ? active->GetCustomInstanceData<I>() : nullptr;
    }
    template <class I, class M, class T> std::shared_ptr<const M> GetFeatureInstanceMetaData(
        const FeatureTypeHandler<I, M, T>& h) const {
        const ActivatedFeature active = GetActivatedFeature(h);
        return active ? GetFeatureInstanceMetaData<M>(active->GetFeatureData()) : nullptr;
    }
    template <class I, class M, class T>
    T& GetFeatureTypeCustomData(const FeatureTypeHandler<I, M, T>& h) const {
        return dynamic_cast<T&>(GetTypeCustomData(h));
    }
    // Null if it's missing, or can't be read: then the run can't be played.
    template <class M>
    std::shared_ptr<const M> GetFeatureInstanceMetaData(const FeatureData& featureData) const {
        return std::static_pointer_cast<const M>(
            ReadMetaData(featureData, memberType<M>,
                         []() -> std::shared_ptr<void> { return std::make_shared<M>(); }));
    }
    virtual void Save() = 0;

    // ---- The calendar comes by itself; this asks for it now, unless that is going on already.
    virtual void UpdateFeatureLists() = 0;
    virtual bool IsUpdatingFeatureList() const = 0;

private:
    virtual FeatureCustomData& GetTypeCustomData(Handler) const = 0;
    virtual std::shared_ptr<const void> ReadMetaData(const FeatureData& featureData,
                                                     const MemberType& type,
                                                     std::shared_ptr<void> (*make)()) const = 0;
};
