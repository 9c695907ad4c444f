// Shows tokens in levels, and on the screen after a level.
#pragma once
#include "MagicTournamentAssetModel.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "engine/node/node.h"
#include "level/session/IConsequence.h"
#include "mainflow/IRewardWidget.h"
#include "social/tournaments/magic/MagicTournamentSystem.h"

#include <map>

class AmountChangeEffect;
class Text;
struct IGameboardFacade;
struct IViewStack;

namespace tournaments {
// A number that rises from a magic piece, and grows while that piece hits others.
class MagicTournamentCollectionEffects {
public:
    MagicTournamentCollectionEffects(ILevelSessionEvents& sessions, MagicTournamentLevels& levels,
                                     MagicTournamentViewAssets& assets,
                                     const IViewStack& viewStack);

private:
    void Collect(Coord origin, int amount);
    Vector3 FindEffectPosition(Coord origin) const;

    MagicTournamentViewAssets& assets_;
    const IViewStack& viewStack_;
    IGameboardFacade* gameboard_ = nullptr;  // of the current attempt
    std::unique_ptr<Node> effectTemplate_;
    std::map<std::pair<int, int>, Ref<AmountChangeEffect>> effects_;  // by the magic piece's cell
    const Connection attemptStarted_, finalResult_, collected_;
};

// Shows the tokens that players lose if they give up a level.
class MagicTournamentConsequenceToken : public Component {
public:
    void Members(MemberList& m) override;
    void SetScore(int score) const;

private:
    Ref<Text> amountLabel_;
};

class MagicTournamentConsequence : public IConsequence {
public:
    MagicTournamentConsequence(const MagicTournamentSystem& system,
                               const MagicTournamentLevels& levels,
                               MagicTournamentViewAssets& assets, IConsequenceRegistry& registry)
        : system_(system), levels_(levels), assets_(assets) {
        registry.Register(*this);
    }
    bool IsValid(const LevelPlayingContext&) const override {
        return system_.model.IsRunning() && levels_.score.CurrentScore() > 0 &&
               assets_.AreAssetsAvailable();
    }
    Routine Show(IConsequenceView& view) override;

private:
    const MagicTournamentSystem& system_;
    const MagicTournamentLevels& levels_;
    MagicTournamentViewAssets& assets_;
};

// The jar next to the counters, into which tokens fly after a level.
class MagicTournamentJar : public ComponentLifecycleBroadcaster, public IRewardWidget {
public:
    void Members(MemberList& m) override;
    void Inject(const MagicTournamentSystem& system);

    Node& GetNode() override { return Owner(); }
    Node& CollectPosition() override { return *collectPosition_; }
    void SetAmount(int amount) override;
    bool SupportsId(std::string_view itemId) const override {
        return itemId == ToText(MagicTournamentTokens::Item());
    }
    void VisualItemWillMoveToCollectPosition(Node&) override {}
    void VisualItemHasMovedToPosition(Node&) override {}

private:
    Ref<Text> label_;
    Ref<Node> collectPosition_;
};

class MagicTournamentTokenVisuals : public IGameItemVisualsFactory {
public:
    explicit MagicTournamentTokenVisuals(IGameItemVisualsFactoryRegistry& registry) {
        registry.Register(*this);
    }
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;
};
}  // namespace tournaments
