// The background of the board: a surface with a rim, and a tile in each cell.
#pragma once
#include "CellPictures.h"
#include "TileMesh.h"
#include "board/level/LevelBasicData.h"
#include "board/view/board/VisualBoard.h"

class VisualBoardBackground : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

private:
    struct BackgroundChoice {
        LevelType levelType = LevelType::Normal;
        const Picture* sheet = nullptr;
        void Members(MemberList& m);
    };

    Ref<TileMesh> tileMesh_;
    Ref<CellPictures> tiles_;
    std::vector<BackgroundChoice> levelTypeBackgroundOverrides_;  // the last match wins
};
