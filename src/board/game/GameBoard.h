// The board of one level: cells, pieces, and systems that tick in a fixed order.
#pragma once
#include "GameBoardPausing.h"
#include "board/definitions/GameBoardSettings.h"
#include "board/matching/BoardInput.h"
#include "board/matching/MovesTracker.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_runner.h"

#include <optional>

class GameBoard final : public IGameBoard {
public:
    // A seed below 0 means a new random one. All boards share the settings and definitions.
    GameBoard(const GameBoardSettings& setup, const PieceDefinitions& definitions, int seed,
              ::LevelType levelType = {}, IDynamicDifficultyAdjustmentFacade* dda = nullptr,
              std::optional<int> attemptSeed = {});
    ~GameBoard();

    ISystem& AddSystem(std::unique_ptr<ISystem> system);

    // Call these in this order, all but Tick only once.
    void LoadBoard(std::shared_ptr<const LevelData> levelData);
    void Start();
    void Tick();
    void Destroy() override;  // ends all routines; RunLogic then does nothing

    ::Pieces& Pieces() override { return pieces_; }
    ::Cells& Cells() override { return cells_; }
    const GameBoardSettings& Setup() const override { return setup_; }
    int Seed() const override { return seed_; }
    int FrameCount() const override { return frameCount_; }
    std::unique_ptr<IRandom> CreateRandom() override;
    std::unique_ptr<IRandom> CreateAttemptRandom() override;
    int RandomNumberCount() const override { return randomNumberCount_; }
    int AttemptSeed() const override { return attemptSeed_; }
    void RunLogic(Routine routine) override;
    bool IsLogicRunning() const override { return !logicRunner_.IsDone(); }

    BoardInput& Input() override { return input_; }
    ::MovesTracker& MovesTracker() override;
    IGameboardPausing& GameboardPausing() override { return pausing_; }
    ::LevelType LevelType() const override { return levelType_; }
    IDynamicDifficultyAdjustmentFacade* DDA() const override { return dda_; }
    IBoardStability* Stability() override;
    IAttackSystem& Attacking() override;

private:
    const std::vector<std::unique_ptr<ISystem>>& Systems() const override { return systems_; }

    const GameBoardSettings& setup_;
    const int seed_;
    const ::LevelType levelType_;
    IDynamicDifficultyAdjustmentFacade* const dda_;
    const int attemptSeed_;
    int randomNumberCount_ = 0;
    int frameCount_ = 0;
    bool destroyed_ = false;

    // The order matters: each member may use those above it, even while it's being destroyed.
    std::shared_ptr<const LevelData> levelData_;  // cells and spawners refer to it
    ::Cells cells_;
    ::Pieces pieces_;
    BoardInput input_{*this};
    GameBoardPausing pausing_;
    std::vector<std::unique_ptr<ISystem>> systems_;
    std::vector<ITickableSystem*> tickableSystems_;
    FiberRunner logicRunner_{FiberBucket::Manual};
};
