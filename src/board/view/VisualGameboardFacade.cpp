/*
 * Creates the view of a board and passes calls and events between it and the rest of the game. The
 * factory wraps the new VisualBoard in a facade before initializing it, and from then on the
 * facade is responsible for destroying the board's node. Goals, camera and regions are looked up
 * anew in each call, and a board may lack them. The node can also be destroyed from elsewhere: the
 * destructor and AreGoalsAnimating allow for that, while the other methods here need a living
 * board.
 */
#include "VisualGameboardFacade.h"

#include "board/game/GameBoard.h"
#include "board/regions/LevelRegionSystem.h"
#include "board/regions/ScrollingBoardSystem.h"
#include "board/view/board/VisualBoardCamera.h"
#include "board/view/board/VisualPiece.h"
#include "board/view/goals/VisualCollectGoalsSystem.h"
#include "engine/assets/asset_loader.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"

// Passes the board's events on as the facade's own. The handlers capture this, so the connections
// are members and the facade must stay at its address.
VisualGameboardFacade::VisualGameboardFacade(::VisualBoard& visualBoard)
    : visualBoard_(visualBoard),
      visualPieceCreated_(visualBoard.VisualPieceCreated.Connect(
          [this](Piece& piece, VisualPiece& shown) { VisualPieceCreated.Raise(piece, shown); })),
      tapped_(visualBoard.Tapped.Connect([this](Coord at) { Tapped.Raise(at); })),
      pressedOutside_(visualBoard.PressedOutside.Connect([this] { PressedOutside.Raise(); })) {}

VisualGameboardFacade::~VisualGameboardFacade() {
    // The reference is empty if the board was already destroyed, for example with its scene.
    if (visualBoard_) visualBoard_->Owner().Destroy();
}

bool VisualGameboardFacade::AreGoalsAnimating() const {
    const auto* const goals =
        visualBoard_ ? visualBoard_->Owner().Find<VisualCollectGoalsSystem>() : nullptr;
    return goals && goals->AnyRunning();
}

// The middle is set even if there is nothing to centre on. Without a camera the call does nothing.
void VisualGameboardFacade::CentreView(Vector2 middle) {
    auto* const camera = visualBoard_->Owner().Find<VisualBoardCamera>();
    if (!camera) return;
    camera->SetMiddle(middle);
    const GameBoard& board = visualBoard_->GetGameBoard();
    const auto* const regions = board.GetSystem<LevelRegionSystem>();
    const auto* const scrolling = board.GetSystem<ScrollingBoardSystem>();
    // The active region takes precedence over the scroll area. A board that has regions, none of
    // them active, falls through to the scroll area.
    if (const LevelRegion* const active = regions ? regions->ActiveRegion() : nullptr)
        camera->CentreViewOnPoint(active->GetRegionCentre());
    else if (scrolling)
        camera->CentreViewOnPoint(scrolling->ScrollAreaCentre());
}

void VisualGameboardFacade::InjectCollectGoalPanel(ICollectGoalPanel& panel) {
    if (auto* const goals = visualBoard_->Owner().Find<VisualCollectGoalsSystem>())
        goals->InjectCollectGoalPanel(panel);
    // A panel that is also an animation is added to those that IsAnythingPlaying asks, even if the
    // board has no goals system.
    if (auto* const playing = dynamic_cast<IPlayingAnimation*>(&panel))
        visualBoard_->runningAnimations.Add(*playing);
}

VisualGoalPiece* VisualGameboardFacade::CreateVisualGoalPiece(std::string_view iconId) {
    auto* const goals = visualBoard_->Owner().Find<VisualCollectGoalsSystem>();
    return goals ? goals->CreateGoalPiece(iconId) : nullptr;
}

VisualPiece* VisualGameboardFacade::CreateVisualPieceInstance(std::string_view pieceId) {
    return visualBoard_->CreateVisualPieceInstance(pieceId, visualBoard_->Owner());
}

// Input is switched before the event is raised, here and in Unpause, so listeners already find it
// in its new state.
void VisualGameboardFacade::Pause() {
    visualBoard_->GetGameBoard().Input().DisableInput();
    OnPause.Raise();
}

void VisualGameboardFacade::Unpause() {
    visualBoard_->GetGameBoard().Input().EnableInput();
    OnUnpause.Raise();
}

// If the hidden column is on the left, the first visible column is the second one.
Vector2 VisualGameboardFacade::VisualTileOffset() const {
    const auto* const scrolling = visualBoard_->GetGameBoard().GetSystem<ScrollingBoardSystem>();
    // For example, column 1 with the offset -1 becomes column 0. Other directions, and boards that
    // don't scroll, get no offset.
    return scrolling && scrolling->Direction() == ScrollingDirection::Right ? Vector2{-1, 0}
                                                                            : Vector2();
}

Vector3 VisualGameboardFacade::GetVisualPieceWorldPosition(const Piece& piece) const {
    const VisualPiece* const shown = visualBoard_->GetVisualPiece(piece);
    // The zero vector is also a possible position, so the result doesn't tell whether the piece is
    // shown.
    return shown ? shown->Owner().WorldPosition() : Vector3();
}

// Reads all templates for boards first, so that none of them is read from the disk during play.
std::unique_ptr<IVisualGameboardFacade> VisualGameboardFacadeFactory::Create(
    GameBoard& gameBoard, ILevelAttempt& levelAttempt) {
    PreloadTemplates(fileRoots.content, "GameBoard");
    auto& visualBoard =
        Assets::Create<VisualBoard>("GameBoard/VisualBoard", NodeTree::Current().PersistentScene());
    auto shown = std::make_unique<VisualGameboardFacade>(visualBoard);
    visualBoard.Initialize(gameBoard, levelAttempt);  // if this throws, shown destroys the board
    return shown;
}
