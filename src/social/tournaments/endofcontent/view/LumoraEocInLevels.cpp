#include "LumoraEocInLevels.h"

#include "LumoraEocFeatureButton.h"
#include "LumoraEocTournamentScreens.h"
#include "board/level/LevelBasicData.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/end/LevelCompletedViewWithSequences.h"
#include "level/next/IMainProgressionModel.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>

namespace tournaments {
bool LumoraEocLevelServices::IsShownFor(const LevelPlayingContext& context) const {
    return assets.AreAssetsAvailable() && state.IsFeatureActive() &&
           state.IsRunningDuringContext(context);
}

// ---------------------------------------------------------------- tiers
void VisualEocLevelAttemptsTier::Members(MemberList& m) {
    m("animationPivot", animationPivot);
    m("activePointsLabel", activePointsLabel);
    m("inactivePointsLabel", inactivePointsLabel);
    m("activePointsBackground", activePointsBackground);
}

void LumoraEocLevelAttemptsWidget::Members(MemberList& m) {
    m("activePivot", activePivot_);
    m("attemptsTiers", attemptsTiers_, "One for each try, in order");
    m("token", token_);
    m("tokenTierPointsLabel", tokenTierPointsLabel_);
    m("animationCurve", animationCurve_);
    m("animationDuration", animationDuration_);
    m("delayAnimation", animationDelay_);
}

void LumoraEocLevelAttemptsWidget::Actions(ActionList& a) {
    a("ShowInfoView", [this] {
        if (services_ && infoViewFiber_.IsTerminated())
            infoViewFiber_.Start(services_->screens.ShowInfo());
    });
}

// The widget is hidden as soon as points no longer count.
void LumoraEocLevelAttemptsWidget::Show(const LevelPlayingContext& context,
                                        const LumoraEocLevelServices& services) {
    services_ = &services;
    stateChanged_ = services.state.TournamentStateChanged.Connect(
        [this] { activePivot_->SetActive(services_->state.IsFeatureActive()); });
    activePivot_->SetActive(true);
    if (!animationFiber_.IsTerminated()) return;

    ILumoraEocVisualTournamentState& state = services.visualState;
    const int lastTier = state.TiersCount() - 1, attempts = state.CurrentAttempts(),
              current = std::clamp(attempts, 0, lastTier),
              seen = std::clamp(state.LastAttemptsVisualized(), 0, lastTier);
    state.SetLastAttemptsVisualized(attempts);
    const LevelDifficulty difficulty =
        LumoraEocContextToDifficulty::GetDifficultyFromContext(context);
    std::vector<int> points;
    for (int i = 0; i < state.TiersCount(); ++i)
        points.push_back(state.GetPointsGivenForAttempt(difficulty, i));
    ShowTiers(points, current);
    tokenTier_ = std::min(seen, current);
    tokenTierPointsLabel_->Set(std::to_string(points[std::size_t(tokenTier_)]));
    if (seen < current)
        animationFiber_.Start(MoveToken(*this, current, points[std::size_t(current)]));
}

void LumoraEocLevelAttemptsWidget::ShowTiers(const std::vector<int>& points,
                                             int currentAttempts) const {
    for (std::size_t i = 0; i < points.size(); ++i) {
        const VisualEocLevelAttemptsTier& tier = attemptsTiers_.at(i);
        const bool isActive = int(i) >= currentAttempts;
        for (const Ref<Text>& label : {tier.activePointsLabel, tier.inactivePointsLabel})
            label->Set("x" + std::to_string(points[i]));
        tier.activePointsLabel->Owner().SetActive(isActive);
        tier.activePointsBackground->SetActive(isActive);
        tier.inactivePointsLabel->Owner().SetActive(!isActive);
    }
}

Vector3 LumoraEocLevelAttemptsWidget::PositionOfTier(int tier) const {
    const Node& pivot = *attemptsTiers_.at(std::size_t(tier)).animationPivot;
    const Vector2 way =
        pivot.GetRectangle().WorldArea().Middle() - token_->GetRectangle().WorldArea().Middle();
    const Vector3 scale = token_->Parent()->WorldScale();
    return token_->position + Vector3(way.x / scale.x, way.y / scale.y, 0);
}

// Follows the layout, because the window may have been resized.
void LumoraEocLevelAttemptsWidget::OnUpdate() {
    if (!isMoving_) token_->position = PositionOfTier(tokenTier_);
}

Routine LumoraEocLevelAttemptsWidget::MoveToken(Ref<LumoraEocLevelAttemptsWidget> widget,
                                                int toTier, int points) {
    co_yield FiberHelper::Wait(widget->animationDelay_);
    if (!widget) co_return;
    widget->isMoving_ = true;
    co_yield FiberHelper::RunParallel(
        {TransformMoveUtility::MoveFromToLocal(widget->token_, widget->token_->position,
                                               widget->PositionOfTier(toTier),
                                               widget->animationCurve_, widget->animationDuration_),
         AnimateText(widget, std::to_string(points))});
    if (!widget) co_return;
    widget->tokenTier_ = toTier;
    widget->isMoving_ = false;
}

Routine LumoraEocLevelAttemptsWidget::AnimateText(Ref<LumoraEocLevelAttemptsWidget> widget,
                                                  std::string newAmountText) {
    const float halfDuration = widget->animationDuration_ * 0.5f;
    const Ref<Graphic> label(*widget->tokenTierPointsLabel_);
    co_yield UIFadeUtility::FadeAlpha(label, 1, 0, halfDuration);
    if (widget) widget->tokenTierPointsLabel_->Set(newAmountText);
    co_yield UIFadeUtility::FadeAlpha(label, 0, 1, halfDuration);
}

Node& LumoraEocLevelAttemptsWidgetDecisionMaker::CreateInstance(
    const LevelPlayingContext& context) {
    auto& widget = services_->assets.Get().CreateEOCLevelAttemptsWidget();
    widget.Show(context, *services_);
    return widget.Owner();
}

// ---------------------------------------------------------------- what a win is worth
void LumoraEocRewardWidget::AddRewardAmount(int amount) const {
    amountLabel_->Set(std::to_string(amount));
}

void LumoraEocRewardWidget::HideWhenOver(LumoraEocTournamentState& state) {
    stateChanged_ = state.TournamentStateChanged.Connect(
        [this, &state] { Owner().SetActive(state.IsFeatureActive()); });
}

Node& LumoraEocRewardWidgetDecisionMaker::CreateInstance(const LevelPlayingContext& context) {
    auto& widget = services_->assets.Get().CreateEOCRewardWidget();
    ILumoraEocVisualTournamentState& state = services_->visualState;
    widget.AddRewardAmount(state.GetPointsGivenForAttempt(
        LumoraEocContextToDifficulty::GetDifficultyFromContext(context), state.CurrentAttempts()));
    widget.HideWhenOver(services_->state);
    return widget.Owner();
}

// ---------------------------------------------------------------- giving up
bool LumoraEocAttemptsTournamentConsequence::IsValid(const LevelPlayingContext& context) const {
    return services_.state.IsFeatureActive() && services_.assets.AreAssetsAvailable() &&
           context.IsFlowContextAFullMatch(PlayFlowIdentifiers::EocAttemptsTournament);
}

Routine LumoraEocAttemptsTournamentConsequence::Show(IConsequenceView& view) {
    view.AddConsequence(services_.assets.Get().CreateEOCConsequenceWidget());
    return {};
}

// ---------------------------------------------------------------- the play button
void LumoraEocPlayButton::Members(MemberList& m) { m("levelLabel", levelLabel_); }

void LumoraEocPlayButton::InjectMainProgression(IMainProgressionModel& mainProgression) {
    const auto update = [this, &mainProgression] {
        if (levelLabel_) levelLabel_->Set(std::to_string(mainProgression.GetProgress() + 1));
    };
    update();
    progressChanged_ = mainProgression.ProgressChanged.Connect(update);
}

namespace {
class EocPlayButtonFace : public IPlayButtonContextAsset {
public:
    explicit EocPlayButtonFace(LumoraEocPlayButton& button) : button_(button) {}
    bool IsContextValid(const LevelPlayingContext& context) const override {
        return context_.IsFlowContextAFullMatch(context.FlowContext());
    }
    void Attach(Node& root) override {
        Node& node = button_->Owner();
        node.SetParent(root);
        node.SetLayerRecursively(root.layer);
        node.position = {};
        node.scale = {1, 1, 1};
    }
    void Initialize(const LevelPlayingContext& context) override {
        context_ = context;
        for (auto* const visuals :
             button_->Owner().FindAllBelow<ILevelPlayingContextVisuals>(Search::All))
            visuals->UpdateVisuals(context);
    }
    void Delete() override {
        if (button_) button_->Owner().Destroy();
    }

private:
    const Ref<LumoraEocPlayButton> button_;
    LevelPlayingContext context_;
};
}  // namespace

bool LumoraEocPlayButtonContextAsset::HasValidAsset(const LevelPlayingContext& context) const {
    return services_.assets.AreAssetsAvailable() &&
           context.IsFlowContextAFullMatch(PlayFlowIdentifiers::EocAttemptsTournament);
}

// Initialises the face right away, because the host then checks whether it fits the context.
Routine LumoraEocPlayButtonContextAsset::CreateInstance(
    LevelPlayingContext context, EnumeratorResult<PlayButtonAsset> assetResult) {
    auto& button = services_.assets.Get().CreateLumoraEocPlayButton();
    button.InjectMainProgression(mainProgression_);
    assetResult.value = std::make_shared<EocPlayButtonFace>(button);
    assetResult.value->Initialize(context);
    co_return;
}

// ---------------------------------------------------------------- after a level
std::unique_ptr<Node> LumoraEocPointVisuals::TryCreateVisuals(const GameItemId& gameItemId) {
    return gameItemId == GameItemId{"Inventory", AttemptTournamentPointId::Id}
               ? Templates::Current().GetOriginal("Tournaments/Point").Copy()
               : nullptr;
}

static bool HasPoints(IVisualReminders& reminders) {
    return std::ranges::any_of(
        reminders.GetReminders<LevelCompletedRewardReminder>(),
        [](const auto& reminder) { return reminder->ItemId() == AttemptTournamentPointId::Id; });
}

AttemptsTournamentSequenceChunk::AttemptsTournamentSequenceChunk(LumoraEocLevelServices& services,
                                                                 IVisualReminders& reminders)
    : assets_(services.assets),
      hasPoints_(HasPoints(reminders) && services.assets.AreAssetsAvailable()) {}

Routine AttemptsTournamentSequenceChunk::Start(LevelCompletedViewElements& viewController) {
    Node* const pivot = viewController.FindPivot(receiver);
    if (!pivot) return {};
    auto button = assets_.Get().CreateTournamentFeatureButton();
    button->Find<LumoraEocTournamentFeatureButton>()->AllowsInput = false;
    pivot->Add(std::move(button)).SetLayerRecursively(pivot->layer);
    viewController.InstantOut(receiver);
    return viewController.RunAnimateElementIn(receiver);
}

static Routine AnimateOutAfterDelay(LevelCompletedViewElements* viewController) {
    // Up to five icons fly, 0.1 s apart (RewardsFromGridToWidgetsFlow.cpp), for 0.6 s each
    // (RewardEffects/Token.json). With less time, the button would leave before the last one lands.
    constexpr float untilPointsHaveLanded = 1;
    co_yield FiberHelper::Wait(untilPointsHaveLanded);
    co_yield viewController->RunAnimateElementOut(AttemptsTournamentSequenceChunk::receiver);
}

Routine AttemptsTournamentSequenceChunk::Finish(LevelCompletedViewElements& viewController, bool) {
    return AnimateOutAfterDelay(&viewController);
}
}  // namespace tournaments
