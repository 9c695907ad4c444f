#include "MagicTournamentInLevels.h"

#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/goals/AmountChangeEffect.h"
#include "engine/canvas/text.h"
#include "engine/node/templates.h"
#include "level/end/IAftermathWidgetComponent.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "ui/views/stack/IViewStack.h"

namespace tournaments {
// ---------------------------------------------------------------- on the board
MagicTournamentCollectionEffects::MagicTournamentCollectionEffects(
    ILevelSessionEvents& sessions, MagicTournamentLevels& levels, MagicTournamentViewAssets& assets,
    const IViewStack& viewStack)
    : assets_(assets),
      viewStack_(viewStack),
      attemptStarted_(sessions.AttemptStarted.Connect([this](const ILevelSessionData& session) {
          const auto* const board = session.GetCustomData<GameboardGetter>();
          gameboard_ = board ? &board->gameboard : nullptr;
          effects_.clear();
      })),
      finalResult_(sessions.FinalResult.Connect([this](const ILevelSessionData&) {
          gameboard_ = nullptr;
          effects_.clear();
      })),
      collected_(levels.board.Collected.Connect(
          [this](Coord origin, int amount) { Collect(origin, amount); })) {}

static IAftermathWidgetComponent* FindAftermathWidget(const IViewStack& viewStack) {
    for (const Ref<IView>& view : viewStack.ViewsFromTop())
        if (auto* const widget =
                view ? view->Root().FindBelow<IAftermathWidgetComponent>() : nullptr)
            return widget;
    return nullptr;
}

// Returns the position of the cell above the magic piece, or of the cell below it if the upper one
// is off the screen.
Vector3 MagicTournamentCollectionEffects::FindEffectPosition(Coord origin) const {
    const auto& mapping = dynamic_cast<const IGameBoardInputMapping&>(*gameboard_->Visuals());
    const Coord above = origin + Coord::Up, below = origin + Coord::Down;
    return mapping.CoordToWorldPos(mapping.CoordToViewportPoint(above).y > 1 ? below : above);
}

void MagicTournamentCollectionEffects::Collect(Coord origin, int amount) {
    Ref<AmountChangeEffect>& effect = effects_[{origin.x, origin.y}];
    if (effect && effect->IsStillCounting()) {
        effect->amount += amount;
        return;
    }
    auto* const widget = FindAftermathWidget(viewStack_);
    if (!widget || !gameboard_ || !gameboard_->Visuals() || !assets_.AreAssetsAvailable()) return;
    if (!effectTemplate_)
        effectTemplate_ = assets_.GetAssetModel().CreateMagicTournamentCollectionEffect();
    effect = widget->AnimateCollectedEffect(amount, FindEffectPosition(origin),
                                            effectTemplate_->Find<AmountChangeEffect>());
}

// ---------------------------------------------------------------- giving up
void MagicTournamentConsequenceToken::Members(MemberList& m) { m("amountLabel", amountLabel_); }

void MagicTournamentConsequenceToken::SetScore(int score) const {
    amountLabel_->Set(std::to_string(score));
}

Routine MagicTournamentConsequence::Show(IConsequenceView& view) {
    auto element = assets_.GetAssetModel().CreateMagicTournamentConsequence();
    element->Find<MagicTournamentConsequenceToken>()->SetScore(levels_.score.CurrentScore());
    view.AddConsequence(std::move(element));
    return {};
}

// ---------------------------------------------------------------- after a level
void MagicTournamentJar::Members(MemberList& m) {
    m("label", label_);
    m("collectPosition", collectPosition_);
}

void MagicTournamentJar::Inject(const MagicTournamentSystem& system) {
    Owner().SetActive(system.model.IsRunning());
    SetAmount(system.model.Score());
}

void MagicTournamentJar::SetAmount(int amount) { label_->Set(std::to_string(amount)); }

std::unique_ptr<Node> MagicTournamentTokenVisuals::TryCreateVisuals(const GameItemId& gameItemId) {
    return gameItemId == MagicTournamentTokens::Item()
               ? Templates::Current().GetOriginal("Tournaments/Token").Copy()
               : nullptr;
}
}  // namespace tournaments
