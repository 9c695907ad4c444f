// The endless offer as a live feature: when it's on, the player's progress, and the time that's
// left. EndlessOfferActivation begins and ends it while the screen changes.
#pragma once
#include "EndlessOfferRecords.h"
#include "economy/grants/IGameItemConsumer.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/features/FeatureActivation.h"

struct ChangeInfo;
struct IFullScreenManager;
struct IMainLevels;
template <class T> struct IConfigGetter;

struct EndlessOfferInstanceCustomData : FeatureInstanceCustomData {
    int Progress = 0;  // number of boxes taken
    void Members(MemberList& m) override;
};

struct EndlessOfferTypeCustomData : FeatureTypeCustomData {
    std::int64_t GlobalCooldownTimestamp = 0;  // when the offer last opened by itself
    void Members(MemberList& m) override;
};

class EndlessOfferFeatureHandler
    : public FeatureTypeHandler<EndlessOfferInstanceCustomData, EndlessOfferMetaData,
                                EndlessOfferTypeCustomData> {
public:
    static constexpr auto FEATURE_TYPE_ID = "endless-offer";

    std::string_view FeatureType() const override { return FEATURE_TYPE_ID; }
    int MetaDataVersion() const override { return 6; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int fromVersion,
                                        int toVersion) const override;
    void FeatureRemovedFromDashboard(ActivatedFeatureInstanceData& instance) override;
    void MergeFeatureInstanceStates(EndlessOfferInstanceCustomData& toMerge,
                                    const EndlessOfferInstanceCustomData& current,
                                    const EndlessOfferInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(EndlessOfferTypeCustomData& toMerge,
                               const EndlessOfferTypeCustomData& current,
                               const EndlessOfferTypeCustomData& cloud) const override;
};

// Another condition for the offer to begin, for example that its pictures have been downloaded.
struct IEndlessOfferRequirement {
    virtual ~IEndlessOfferRequirement() = default;
    virtual bool IsSatisfied() const = 0;
};

class EndlessOfferActivation : public FeatureActivationBase<EndlessOfferMetaData> {
public:
    EndlessOfferActivation(IFeatureManager& featureManager,
                           const EndlessOfferFeatureHandler& handler, const IMainLevels& mainLevels,
                           const IConfigGetter<EndlessOfferConfig>& config)
        : FeatureActivationBase(featureManager, handler),
          mainLevels_(mainLevels),
          config_(config) {}

    void Register(const IEndlessOfferRequirement& requirement) {
        requirements_.push_back(&requirement);
    }
    bool FeatureEnabled() const override;
    void Update();  // ends the offer if it's over, or begins the next one

private:
    bool ShouldActivateFeatureInternal(const EndlessOfferMetaData&) const override;

    const IMainLevels& mainLevels_;
    const IConfigGetter<EndlessOfferConfig>& config_;
    std::vector<const IEndlessOfferRequirement*> requirements_;
};

// The payment for a box may arrive when the view has already closed, even in a later run of the
// game. So boxes that cost money also contain the step to the next box, as the item
// "endless-offer.ID".
class EndlessOffer : public IFeatureTimer, public IGameItemConsumer {
public:
    EndlessOffer(IFeatureManager& featureManager, const EndlessOfferFeatureHandler& handler,
                 EndlessOfferActivation& activation,
                 const IConfigGetter<EndlessOfferConfig>& config)
        : featureManager_(featureManager),
          handler_(handler),
          activation_(activation),
          config_(config) {}

    // If the configuration disables the offer, it can't be opened, but it keeps running until its
    // time is up.
    bool IsActive() const { return activation_.HasActiveFeature() && activation_.FeatureEnabled(); }
    std::string FeatureId() const { return activation_.FeatureID(); }  // empty if there is no offer
    std::shared_ptr<const EndlessOfferMetaData> MetaData() const {     // or null
        return featureManager_.GetFeatureInstanceMetaData(handler_);
    }
    void Require(const IEndlessOfferRequirement& requirement) { activation_.Register(requirement); }

    int TimeLeftSecondsFeature() const { return std::max(0, activation_.GetSecondsLeft()); }
    int TimeLeftSecondsCooldown();  // below 1: may open by itself
    std::int64_t ResetCooldown();   // returns the previous time stamp
    void SetCooldownTimeStamp(std::int64_t timeStamp);

    int GetCurrentProgress() const;
    // Moves on from the box at this position, because it has been taken. Does nothing if that run
    // is over or already at another box: another device may have gone further.
    void AdvanceFrom(std::string_view featureId, int progress);
    static GameItemAmount CreateProgressItem(std::string featureId, int progress) {
        return {{EndlessOfferFeatureHandler::FEATURE_TYPE_ID, std::move(featureId)}, progress + 1};
    }

    std::string FeatureType() const override { return EndlessOfferFeatureHandler::FEATURE_TYPE_ID; }
    int GetSecondsLeft() const override { return TimeLeftSecondsFeature(); }
    std::string CustomLabel() const override { return ""; }

    std::string DomainId() const override { return FeatureType(); }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;

private:
    IFeatureManager& featureManager_;
    const EndlessOfferFeatureHandler& handler_;
    EndlessOfferActivation& activation_;
    const IConfigGetter<EndlessOfferConfig>& config_;
};
