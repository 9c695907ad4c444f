#include "ExternalSurveys.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "engine/host/host.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "liveops/placements/IPlacementViewPresenter.h"
#include "persistence/device/ISystemInfo.h"
#include "ui/views/stack/ShowUntil.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

#include <stdexcept>

namespace {
struct SurveyResultEvent : BasicEvent {
    SurveyResultEvent() = default;
    SurveyResultEvent(std::string id, bool isComplete)
        : SurveyId(std::move(id)), IsComplete(isComplete) {}

    RequiredParam<std::string> SurveyId;
    RequiredParam<bool> IsComplete;
    EventInfo Info() const override {
        return {.name = "surveyResult", .description = "Sent when user completes a survey "};
    }
    void Members(MemberList& m) override {
        m("SurveyId", SurveyId, "Id of the feature, same as feature Instance Id");
        m("IsComplete", IsComplete,
          "True if user completed the survey, false if he/she closed one of the question views");
        BasicEvent::Members(m);
    }
};
}  // namespace

void AddSurveyEvents(EventClasses& events) { events.Add<SurveyResultEvent>(); }

// ---------------------------------------------------------------- saved state
void SurveyFeatureHandler::MergeFeatureInstanceStates(SurveyInstanceCustomData& toMerge,
                                                      const SurveyInstanceCustomData& current,
                                                      const SurveyInstanceCustomData& cloud) const {
    toMerge.ViewedSurvey = current.ViewedSurvey || cloud.ViewedSurvey;
    toMerge.Invitation = std::max(current.Invitation, cloud.Invitation);
}

void SurveyFeatureHandler::MergeFeatureTypeState(SurveyTypeCustomData& toMerge,
                                                 const SurveyTypeCustomData& current,
                                                 const SurveyTypeCustomData& cloud) const {
    toMerge.DoNotShowAgain = current.DoNotShowAgain || cloud.DoNotShowAgain;
}

void SurveyFeatureHandler::FeatureRemovedFromDashboard(ActivatedFeatureInstanceData& instance) {
    FeatureTypeHandler::FeatureRemovedFromDashboard(instance);
    instance.activation.ActivationServerTimeStamp = -1;
    features_.Save();
}

InvitationResult SurveyFeatureHandler::GetInvitationResult() const {
    const auto state = CustomData();
    return state ? InvitationResult(state->Invitation) : InvitationResult::Yes;
}

void SurveyFeatureHandler::SetInvitationResult(InvitationResult result) {
    if (const auto state = CustomData()) state->Invitation = int(result);
    features_.Save();
}

void SurveyFeatureHandler::SetAlreadyViewed() {
    if (const auto state = CustomData()) state->ViewedSurvey = true;
    features_.Save();
}

void SurveyFeatureHandler::SetDoNotAskAgain() {
    features_.GetFeatureTypeCustomData(*this).DoNotShowAgain = true;
    features_.Save();
}

// ---------------------------------------------------------------- the address
void SurveyParameters::RegisterParameter(const std::string& key, const std::string& value) {
    if (!parameters_.emplace(key, value).second)
        throw std::logic_error(Format("The parameter \"{0}\" exists already", key));
}

std::string SurveyParameters::AddTo(const std::string& address) const {
    const std::size_t end = std::min(address.find('#'), address.size());
    std::string complete = address.substr(0, end);
    char separator = complete.contains('?') ? '&' : '?';
    for (const auto& [key, value] : parameters_) {
        complete += separator + UrlEncode(key) + "=" + UrlEncode(value);
        separator = '&';
    }
    return complete + address.substr(end);
}

// ---------------------------------------------------------------- the pop-up
void SurveyInvitationView::Members(MemberList& m) { m("reward", reward_); }

void SurveyInvitationView::ShowReward(const std::vector<GameItemAmount>& reward) const {
    reward_->InstantiateRewards({.items = reward});
}

std::shared_ptr<const SurveyMetaData> SurveyPlacementRunnable::MetaData() const {
    return services_.features.GetFeatureInstanceMetaData(services_.handler);
}

bool SurveyPlacementRunnable::ShouldInvite() const {
    return services_.activation.HasActiveFeature() && !services_.handler.DoNotShowAgain() &&
           services_.handler.GetInvitationResult() != InvitationResult::No && MetaData();
}

Routine SurveyPlacementRunnable::Run(IPlacementViewMediator& views) {
    const auto state = services_.handler.CustomData();
    const auto metaData = MetaData();
    if (state && state->ViewedSurvey && metaData && services_.presents.CanPay())
        return services_.presents.Show(EndSurvey(metaData->SurveyData));
    return services_.questions.IsFree() && ShouldInvite() && services_.presents.CanPay()
               ? Invite(&views)
               : Routine();
}

// The game can't find out whether the player answers, so it pays for opening the page.
Routine SurveyPlacementRunnable::Invite(IPlacementViewMediator* views) {
    services_.questions.Take();
    const Survey survey = MetaData()->SurveyData;
    const Ref<SurveyInvitationView> view =
        CreateView<SurveyInvitationView>("ExternalSurveys/InvitationView");
    view->ShowReward(survey.Reward);
    ViewAnswer<InvitationResult> answer;
    answer.AnswerWith(view->Answered);
    co_yield ShowUntil(*views, view, answer);
    if (!services_.activation.HasActiveFeature())
        co_return;  // the survey was cancelled in the meantime
    services_.handler.SetInvitationResult(answer.ValueOr(InvitationResult::No));
    if (answer.ValueOr(InvitationResult::No) == InvitationResult::DoNotAskAgain)
        services_.handler.SetDoNotAskAgain();
    if (answer.ValueOr(InvitationResult::No) != InvitationResult::Yes) co_return;
    services_.handler.SetAlreadyViewed();
    Host::Current().OpenAddress(parameters_.AddTo(survey.URL));
    co_yield NextStep;
    if (services_.activation.HasActiveFeature())
        co_yield services_.presents.Show(EndSurvey(survey));
}

// Pays and ends the survey in the same frame. If the game is killed before, the next run pays.
PaidPresents::Paid SurveyPlacementRunnable::EndSurvey(const Survey& survey) {
    const std::string id = services_.activation.FeatureID();
    const PaidPresents::Paid paid = services_.presents.Pay(
        {{.items = survey.Reward}, "LumoraExternalSurvey", id},
        [&] { services_.activation.DeactivateFeature(); }, PaidPresents::Wrapping::AsNeeded);
    services_.analytics.LogEvent(SurveyResultEvent(id, false));
    return paid;
}

static SurveyParameters CreateParameters(const ISystemInfo& systemInfo) {
    SurveyParameters parameters;
    parameters.RegisterParameter("userID", systemInfo.GetDeviceId());
    return parameters;
}

ExternalSurveysSystem::ExternalSurveysSystem(
    IFeatureManager& features, IFeatureActivatorRegistry& activators,
    IConfigGetter<SurveyConfig>& config, const PaidPresents& presents, IAnalytics& analytics,
    const ISystemInfo& systemInfo, IPlacementRunnableRegistry& placements, QuestionTurn& questions)
    : handler_(features),
      activation_(features, handler_, config),
      placement_({features, handler_, activation_, presents, analytics, questions},
                 CreateParameters(systemInfo)) {
    features.RegisterFeatureHandler(handler_);
    activators.Register(activator_);
    placements.Register(placement_);
}
