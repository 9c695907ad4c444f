// Surveys on a page outside the game, with a reward for taking part. Each is a run of the live
// feature "external-survey", and its calendar file has the address and the reward.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/GameItemId.h"
#include "liveops/features/FeatureActivation.h"
#include "liveops/features/IFeatureActivatorRegistry.h"
#include "liveops/outreach/presents/PaidPresents.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "liveops/placements/QuestionTurn.h"
#include "ui/views/stack/GenericView.h"

#include <map>

class EventClasses;
class GameItemRewardInstantiator;
struct IAnalytics;
struct ISystemInfo;
struct IUserSettings;

struct SurveyConfig {
    bool Enabled = false;

    void Members(MemberList& m) { m("Enabled", Enabled, "Whether or not the survey is enabled"); }
};

struct Survey {
    std::string URL;
    std::vector<GameItemAmount> Reward;

    void Members(MemberList& m) {
        m("URL", URL, "URL of the survey");
        m("Items", Reward);
    }
};

struct SurveyMetaData {
    Survey SurveyData;
    void Members(MemberList& m) { m("SurveyData", SurveyData, "The survey data"); }
};

// Saved as a number. Yes must be 0, because that's also the value of players who haven't answered
// yet. When two saves are merged, the higher number wins.
enum class InvitationResult { Yes, No, DoNotAskAgain };

struct SurveyTypeCustomData : FeatureTypeCustomData {
    bool DoNotShowAgain = false;

    void Members(MemberList& m) override {
        FeatureTypeCustomData::Members(m);
        m("dnnsa", DoNotShowAgain);
    }
};

struct SurveyInstanceCustomData : FeatureInstanceCustomData {
    bool ViewedSurvey = false;
    int Invitation = 0;  // an InvitationResult

    void Members(MemberList& m) override {
        FeatureInstanceCustomData::Members(m);
        m("vs", ViewedSurvey);
        m("ir", Invitation);
    }
};

class SurveyFeatureHandler
    : public FeatureTypeHandler<SurveyInstanceCustomData, SurveyMetaData, SurveyTypeCustomData> {
public:
    explicit SurveyFeatureHandler(IFeatureManager& features) : features_(features) {}

    std::string_view FeatureType() const override { return "external-survey"; }
    // The calendar's external-survey.json must have this metaVersion. An older one isn't converted,
    // so the survey would end when the game is next started.
    int MetaDataVersion() const override { return 2; }
    // A "no" on either device wins, and so does a survey that was opened.
    void MergeFeatureInstanceStates(SurveyInstanceCustomData& toMerge,
                                    const SurveyInstanceCustomData& current,
                                    const SurveyInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(SurveyTypeCustomData& toMerge, const SurveyTypeCustomData& current,
                               const SurveyTypeCustomData& cloud) const override;

    void FeatureRemovedFromDashboard(ActivatedFeatureInstanceData& instance) override;

    std::shared_ptr<SurveyInstanceCustomData> CustomData() const {
        return features_.GetFeatureInstanceCustomData(*this);
    }
    bool DoNotShowAgain() const { return features_.GetFeatureTypeCustomData(*this).DoNotShowAgain; }
    InvitationResult GetInvitationResult() const;
    void SetInvitationResult(InvitationResult result);
    void SetAlreadyViewed();
    void SetDoNotAskAgain();

private:
    IFeatureManager& features_;
};

class SurveyActivation : public FeatureActivationBase<SurveyMetaData> {
public:
    SurveyActivation(IFeatureManager& features, const SurveyFeatureHandler& handler,
                     IConfigGetter<SurveyConfig>& config)
        : FeatureActivationBase(features, handler), handler_(handler), config_(config) {}
    bool FeatureEnabled() const override { return config_.Get()->Enabled; }

private:
    bool ShouldActivateFeatureInternal(const SurveyMetaData&) const override {
        return FeatureEnabled() && !HasActiveFeature() && !handler_.DoNotShowAgain();
    }
    const SurveyFeatureHandler& handler_;
    IConfigGetter<SurveyConfig>& config_;
};

struct SurveyActivator : FeatureActivator {
    using FeatureActivator::FeatureActivator;
};

// Parameters that are added to the survey's address.
class SurveyParameters {
public:
    // Throws if the key exists.
    void RegisterParameter(const std::string& key, const std::string& value);
    std::string AddTo(const std::string& address) const;

private:
    std::map<std::string, std::string> parameters_;
};

class SurveyInvitationView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("Yes", [this] { Answered.Raise(InvitationResult::Yes); });
        a("No", [this] { Answered.Raise(InvitationResult::No); });
        a("Never", [this] { Answered.Raise(InvitationResult::DoNotAskAgain); });
    }
    Event<InvitationResult> Answered;
    void ShowReward(const std::vector<GameItemAmount>& reward) const;

private:
    Ref<GameItemRewardInstantiator> reward_;
};

// Pays for a survey that was opened earlier, but hasn't been paid for yet. Otherwise, invites the
// player to a new one.
class SurveyPlacementRunnable : public IPlacementRunnableNoBreak {
public:
    struct Services {
        IFeatureManager& features;
        SurveyFeatureHandler& handler;
        SurveyActivation& activation;
        const PaidPresents& presents;
        IAnalytics& analytics;
        QuestionTurn& questions;
    };
    SurveyPlacementRunnable(const Services& services, SurveyParameters parameters)
        : services_(services), parameters_(std::move(parameters)) {}

    std::string ID() const override { return "SurveyPlacement"; }
    Routine Run(IPlacementViewMediator& views) override;

private:
    std::shared_ptr<const SurveyMetaData> MetaData() const;
    bool ShouldInvite() const;
    Routine Invite(IPlacementViewMediator* views);
    PaidPresents::Paid EndSurvey(const Survey& survey);

    const Services services_;
    const SurveyParameters parameters_;
};

class ExternalSurveysSystem {
public:
    ExternalSurveysSystem(IFeatureManager& features, IFeatureActivatorRegistry& activators,
                          IConfigGetter<SurveyConfig>& config, const PaidPresents& presents,
                          IAnalytics& analytics, const ISystemInfo& systemInfo,
                          IPlacementRunnableRegistry& placements, QuestionTurn& questions);

private:
    SurveyFeatureHandler handler_;
    SurveyActivation activation_;
    SurveyActivator activator_{activation_};
    SurveyPlacementRunnable placement_;
};

void AddSurveyEvents(EventClasses& events);
