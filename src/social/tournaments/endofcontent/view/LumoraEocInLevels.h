// The Golden Thimble in and around levels: shows what a win is worth, what players lose by giving
// up, and where their points go.
#pragma once
#include "LumoraEocTournamentAssetModel.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "level/context/ContextObjectSpawner.h"
#include "level/context/PlayButtonWithContextAssets.h"
#include "level/end/ILevelCompletedSequence.h"
#include "level/session/IConsequence.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentState.h"

struct IVisualReminders;

namespace tournaments {
class LumoraEocTournamentScreens;

// What the widgets in levels need.
struct LumoraEocLevelServices {
    LumoraEocTournamentState& state;
    ILumoraEocVisualTournamentState& visualState;
    LumoraEocTournamentViewAssets& assets;
    const LumoraEocTournamentScreens& screens;

    bool IsShownFor(const LevelPlayingContext& context) const;
};

// ---------------------------------------------------------------- in the level
struct VisualEocLevelAttemptsTier {
    void Members(MemberList& m);

    Ref<Node> animationPivot, activePointsBackground;
    Ref<Text> activePointsLabel, inactivePointsLabel;
};

// Shows three tiers, one for each of the first three tries. The token moves on after a lost try.
class LumoraEocLevelAttemptsWidget : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;
    void Show(const LevelPlayingContext& context, const LumoraEocLevelServices& services);

private:
    void ShowTiers(const std::vector<int>& points, int currentAttempts) const;
    Vector3 PositionOfTier(int tier) const;  // for the token, relative to its place in the layout
    static Routine MoveToken(Ref<LumoraEocLevelAttemptsWidget> widget, int toTier, int points);
    static Routine AnimateText(Ref<LumoraEocLevelAttemptsWidget> widget, std::string newAmountText);

    Ref<Node> activePivot_, token_;
    std::vector<VisualEocLevelAttemptsTier> attemptsTiers_;
    Ref<Text> tokenTierPointsLabel_;
    Curve animationCurve_;
    float animationDuration_ = 0, animationDelay_ = 0;  // seconds
    const LumoraEocLevelServices* services_ = nullptr;
    int tokenTier_ = 0;
    bool isMoving_ = false;
    Connection stateChanged_;
    Fiber animationFiber_, infoViewFiber_;
};

// Shows the points for a win in this try.
class LumoraEocRewardWidget : public Component {
public:
    void Members(MemberList& m) override { m("amountLabel", amountLabel_); }
    void AddRewardAmount(int amount) const;
    void HideWhenOver(LumoraEocTournamentState& state);  // hides it once points don't count

private:
    Ref<Text> amountLabel_;
    Connection stateChanged_;
};

// The base of the two classes below. They are in the templates of level views, and get their
// services there.
class LumoraEocDecisionMaker : public LevelPlayingContextSpawnDecisionMaker {
public:
    void Inject(LumoraEocLevelServices& services) { services_ = &services; }
    bool RequiresPositioningOfInstance() const override { return true; }
    bool HasObjectToShow(const LevelPlayingContext& context) override {
        return services_ && services_->IsShownFor(context);
    }

protected:
    const LumoraEocLevelServices* services_ = nullptr;
};

struct LumoraEocLevelAttemptsWidgetDecisionMaker : LumoraEocDecisionMaker {
    Node& CreateInstance(const LevelPlayingContext& context) override;
};

struct LumoraEocRewardWidgetDecisionMaker : LumoraEocDecisionMaker {
    Node& CreateInstance(const LevelPlayingContext& context) override;
};

// ---------------------------------------------------------------- before and after it
// Warns players who are about to give up that this costs them points.
class LumoraEocAttemptsTournamentConsequence : public IConsequence {
public:
    LumoraEocAttemptsTournamentConsequence(const LumoraEocLevelServices& services,
                                           IConsequenceRegistry& registry)
        : services_(services) {
        registry.Register(*this);
    }
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    const LumoraEocLevelServices& services_;
};

// Puts the tournament's icon on the play button, without changing the button's colour.
class LumoraEocPlayButton : public Component {
public:
    void Members(MemberList& m) override;
    void InjectMainProgression(IMainProgressionModel& mainProgression);

private:
    Ref<Text> levelLabel_;  // optional
    Connection progressChanged_;
};

class LumoraEocPlayButtonContextAsset : public IPlayButtonContextAssets {
public:
    LumoraEocPlayButtonContextAsset(const LumoraEocLevelServices& services,
                                    IMainProgressionModel& mainProgression,
                                    IPlayButtonContextAssetsRegister& registry)
        : services_(services), mainProgression_(mainProgression) {
        registry.Register(*this);
    }
    bool HasValidAsset(const LevelPlayingContext& context) const override;
    Routine CreateInstance(LevelPlayingContext context,
                           EnumeratorResult<PlayButtonAsset> assetResult) override;

private:
    const LumoraEocLevelServices& services_;
    IMainProgressionModel& mainProgression_;
};

// The icon of a point among the other rewards of a level.
class LumoraEocPointVisuals : public IGameItemVisualsFactory {
public:
    explicit LumoraEocPointVisuals(IGameItemVisualsFactoryRegistry& registry) {
        registry.Register(*this);
    }
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;
};

// Shows a copy of the side button on the screen after a level, and lets the points fly into it.
class AttemptsTournamentSequenceChunk : public ILevelCompletedSequenceWithRewards {
public:
    static constexpr auto receiver = " AttemptTournamentTokensReceiver";  // the space is part of it

    // Only runs if there are new points. The context doesn't matter, because the next level may
    // already be of another kind.
    AttemptsTournamentSequenceChunk(LumoraEocLevelServices& services, IVisualReminders& reminders);

    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext&) override { return hasPoints_; }
    std::map<std::string, int> GetVisualRewards() override { return {}; }
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) override;
    void CleanUp() override {}

private:
    LumoraEocTournamentViewAssets& assets_;
    const bool hasPoints_;
};
}  // namespace tournaments
