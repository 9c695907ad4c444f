// The live features: which runs the calendar has, in which of them the player takes part, and how
// long they last. Most functions take the handler of a type.
//
// A run is "available" when it can begin now, "activated" while the player takes part in it, and
// "deactivated" when it's over for this player. Times are in seconds by the service's clock, even
// without a connection. "Stabilized" times are meant for display: when the service corrects the
// clock, they only change while the screen is covered, or when the game returns to the foreground.
//
// Functions for the one run of a type throw if the type allows several.
#pragma once
#include "IFeatureEvents.h"
#include "IFeatureTypeHandler.h"

struct IFeatureManager : IFeatureEvents {
    using Handler = const IFeatureTypeHandler&;
    using Instance = const ActivatedFeatureInstanceData&;

    virtual std::int64_t ServerTime() const = 0;  // seconds since 1970; see HasServerTime
    virtual bool HasServerTime() const = 0;       // false before the first answer: nothing begins

    // Call this while modules are built. The handler must live as long as the program.
    virtual void RegisterFeatureHandler(IFeatureTypeHandler& featureTypeHandler) = 0;
    virtual const std::vector<IFeatureTypeHandler*>& GetAllFeatureHandlers() const = 0;

    // ---- What the player takes part in
    virtual ActivatedFeature GetActivatedFeature(Handler) const = 0;  // null if there is none
    virtual ActivatedFeature GetActivatedFeature(Handler, std::string_view id) const = 0;
    virtual std::vector<ActivatedFeature> GetActivatedFeatures(Handler) const = 0;
    virtual std::vector<ActivatedFeature> GetAllActivatedFeatures() const = 0;
    // Also returns runs whose metadata is missing, or too new for this version of the game.
    virtual std::vector<ActivatedFeature> GetAllActivatedFeaturesUnfiltered() const = 0;
    virtual bool HasActiveFeature(Handler) const = 0;

    // ---- What the calendar has
    virtual std::optional<FeatureData> GetAvailableFeature(Handler) const = 0;
    virtual std::vector<FeatureData> GetAvailableFeatures(Handler) const = 0;
    // Returns the first run that is on now and isn't over for this player, even if it can't begin.
    virtual std::optional<FeatureData> GetFeature(Handler) const = 0;
    virtual std::optional<FeatureData> GetFeature(Handler, std::string_view id) const = 0;
    virtual std::vector<FeatureData> GetAllCloudUpcomingFeatures() const = 0;  // the next one first
    virtual std::vector<std::string> GetDeactivatedFeatureIds() const = 0;
    // True if the run is over for this player, but the calendar still has it for more than ten
    // minutes. Its end may have come too early because a clock was ahead.
    virtual bool HasEndedTooEarly(std::string_view id) const = 0;

    // ---- Time left. It's the largest int if there is no end.
    virtual int GetStabilizedTimeLeftToFeatureDurationEnd(Instance state) const = 0;
    virtual int GetStabilizedTimeLeftToFeatureDurationEnd(Handler) const = 0;  // -1: none is active
    virtual int GetTimeLeftToFeatureStart(const FeatureData& featureData) const = 0;
    virtual int GetStabilizedTimeLeftToFeatureActivationWindowClose(
        const FeatureData& featureData) const = 0;

    // ---- Beginning and ending. FeatureActivationBase does this for most features.
    virtual bool CanActivateFeature(Handler) const = 0;
    virtual bool CanActivateFeature(Handler, const FeatureData& featureData) const = 0;
    // Return null if nothing has begun. The second one doesn't check whether the run is available,
    // but it never begins the same run twice.
    virtual ActivatedFeature ActivateFeature(Handler) = 0;
    virtual ActivatedFeature ActivateFeature(Handler, const FeatureData& featureData) = 0;
    // Local runs are this player's own, and not in any calendar.
    virtual bool CanActivateLocalFeature(Handler) const = 0;
    virtual ActivatedFeature ActivateLocalFeature(Handler, int duration,
                                                  Json metaData = Json::Table({})) = 0;
    virtual bool ShouldDeactivateFeature(Handler) const = 0;
    virtual bool ShouldDeactivateFeature(Handler, Instance state) const = 0;
    virtual void DeactivateFeature(Handler) = 0;
    virtual void DeactivateFeature(Handler, Instance state) = 0;

    // ---- The records of a type. Call Save after changing one.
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
    // Null if the metadata is missing or can't be read. The run can't be played then.
    template <class M>
    std::shared_ptr<const M> GetFeatureInstanceMetaData(const FeatureData& featureData) const {
        return std::static_pointer_cast<const M>(
            ReadMetaData(featureData, FeatureMetaDataClass::Of<M>()));
    }
    virtual void Save() = 0;

    // ---- The calendar updates itself. This requests it now, unless a request is already running.
    virtual void UpdateFeatureLists() = 0;
    virtual bool IsUpdatingFeatureList() const = 0;

private:
    virtual FeatureCustomData& GetTypeCustomData(Handler) const = 0;
    virtual std::shared_ptr<const void> ReadMetaData(
        const FeatureData& featureData, const FeatureMetaDataClass& dataClass) const = 0;
};
