// The board of one level: cells, pieces, and systems that tick in a fixed order.
#pragma once
#include "board/matching/BoardInput.h"
#include "board/matching/MovesTracker.h"
#include "board/model/IGameBoard.h"
#include "board/model/IGameboardPausing.h"
#include "board/model/Pieces.h"

#include <memory>

class GameBoard final : public IGameBoard {
public:
    // A seed below 0 stands for a fresh one. Settings and definitions serve all boards.
    GameBoard(const GameBoardSettings& setup, const PieceDefinitions& definitions, int seed,
              ::LevelType levelType = {}, IDynamicDifficultyAdjustmentFacade* dda = nullptr);
    ~GameBoard();

    ISystem& AddSystem(std::unique_ptr<ISystem> system);

    // In this order, once each.
    void LoadBoard(std::shared_ptr<const LevelData> levelData);
    void Start();
    void Tick();
    void Destroy() override;

    ::Pieces& Pieces() override;
    ::Cells& Cells() override;
    const GameBoardSettings& Setup() const override;
    int Seed() const override;
    int FrameCount() const override;
    std::unique_ptr<IRandom> CreateRandom() const override;
    void RunLogic(Routine routine) override;
    bool IsLogicRunning() const override;
    BoardInput& Input() override;
    ::MovesTracker& MovesTracker() override;
    IGameboardPausing& GameboardPausing() override;
    ::LevelType LevelType() const override;
    IDynamicDifficultyAdjustmentFacade* DDA() const override;
    IBoardStability* Stability() override;
    IAttackSystem& Attacking() override;

private:
    struct Parts;
    const std::vector<std::unique_ptr<ISystem>>& Systems() const override;

    std::unique_ptr<Parts> parts_;
};
