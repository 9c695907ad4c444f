// The board below its pieces: a ground with a rim around it, and a tile in each cell.
#pragma once
#include "TileMesh.h"
#include "board/level/LevelBasicData.h"
#include "board/view/board/VisualBoard.h"

class VisualBoardBackground : public VisualSystem, public IVisible {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void Draw(DrawList& list) override;
    Sorting SortingPlace() const override { return {0, -1}; }

private:
    struct BackgroundChoice {
        LevelType levelType = LevelType::Normal;
        const Picture* sheet = nullptr;
        void Members(MemberList& m);
    };

    Ref<TileMesh> tileMesh_;
    const Picture *evenTile_ = nullptr, *oddTile_ = nullptr;
    std::vector<BackgroundChoice> levelTypeBackgroundOverrides_;  // the last one that fits holds
    std::vector<Coord> cells_;
};
