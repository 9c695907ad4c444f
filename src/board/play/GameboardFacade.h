// A running board with its attempt, its recorder and, once it is shown, its view.
#pragma once
#include "IGameboardFacade.h"
#include "LevelRecorder.h"
#include "board/game/GameBoard.h"

// Owns everything that belongs to one running board and offers it through IGameboardFacade. Simple
// queries go straight to the board or the attempt. The order of the members matters: they are
// built from top to bottom and destroyed from bottom to top, and later ones use earlier ones.
class BoosterUtility;
class SwapTutorialSystem;
struct IVisualGameboardFacadeFactory;

class GameboardFacade final : public IGameboardFacade {
public:
    // Loads and starts the board. Without a factory, it can't have a view. The facade keeps
    // difficulty alive as long as the board.
    GameboardFacade(std::unique_ptr<GameBoard> gameBoard,
                    std::shared_ptr<const LevelData> levelData,
                    std::unique_ptr<LevelRecorder> recorder,
                    IVisualGameboardFacadeFactory* visualsFactory,
                    std::shared_ptr<IDynamicDifficultyAdjustmentFacade> difficulty = {});
    ~GameboardFacade() override;

    IBoardInput& BoardInput() override { return gameBoard_->Input(); }
    ILevelAttempt& LevelAttempt() override { return *levelAttempt_; }
    BoardState GetState() const override { return levelAttempt_->State(); }
    bool IsBoardStable() const override;
    bool IsBoardUnboxed() const override;
    int GetMovesLeft() const override { return gameBoard_->MovesTracker().CurrentMoves(); }
    // This goes through GrantMoves, so listeners to the tracker's MovesGranted can react, as
    // HeadlessGame does to resume a lost level.
    void AddMoves(int addMoves) override { gameBoard_->MovesTracker().GrantMoves(addMoves); }
    std::vector<IGoalData*> GetGoalsLeft() const override;
    IPowerPieceUtility* PowerPieceUtility() override;

    void Pause() override { gameBoard_->GameboardPausing().Pause(); }
    void Unpause() override { gameBoard_->GameboardPausing().Unpause(); }

    Routine PlayTutorial(const TutorialDefinition* definition, ITutorialVisuals& visuals) override;
    bool IsPlayingTutorial() const override;
    bool AwaitsPlayer() const override;

    int Seed() const override { return gameBoard_->Seed(); }
    std::unique_ptr<IRandom> Random() const override;
    Vector2 GetLevelVisualSize() const override;
    std::string ConvertPieceIdToReadableName(std::string_view pieceId) const override;
    PieceInfoDTO GetPieceInfoAt(Coord coord) const override;

    IVisualGameboardFacade& InitializeVisuals() override;
    IVisualGameboardFacade* Visuals() override { return visuals_.get(); }
    IBoosterUtility* BoosterUtility() override;

    void OnDestroy() override;

    ::GameBoard& GameBoard() { return *gameBoard_; }
    const LevelRecorder& Recorder() const { return *recorder_; }

private:
    // The interface's GetSystem template finds systems through this.
    const IGameBoard& Board() const override { return *gameBoard_; }
    void OnPieceCollected(const Piece& piece);

    // Declared first so that it is destroyed last, since the board was given only a plain pointer
    // to it.
    const std::shared_ptr<IDynamicDifficultyAdjustmentFacade> difficulty_;
    const std::unique_ptr<::GameBoard> gameBoard_;
    const std::unique_ptr<LevelRecorder> recorder_;
    const std::unique_ptr<ILevelAttempt> levelAttempt_;
    // May be null, in which case InitializeVisuals throws.
    IVisualGameboardFacadeFactory* const visualsFactory_;
    std::unique_ptr<IVisualGameboardFacade> visuals_;
    // Declared after visuals_ so that it is destroyed first, as it holds on to the view's input
    // mapping.
    std::unique_ptr<::BoosterUtility> boosterUtility_;  // null until the board has a view
    // Borrowed from the board, which outlives it here.
    SwapTutorialSystem* tutorialSystem_;
    // Declared last so that the handlers are disconnected before the members they use are
    // destroyed.
    Connection movesChanged_, pieceCollected_, started_;
};
