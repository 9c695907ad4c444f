// Shows each booster that starts on the board, if there is a view for it. When the board shuffles
// itself because the player has no move, it looks as if the player had used a booster for that.
#pragma once
#include "VisualBooster.h"
#include "board/view/board/VisualBoard.h"
#include "engine/node/template_path.h"

#include <map>
#include <typeindex>

class VisualBoosterSystem : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;

private:
    struct Look {
        std::string path;
        const IVisualBooster* original;
    };

    void OnBoosterStarted(const IBoardBooster& booster, Coord target,
                          const std::shared_ptr<const BoosterRunState>& state);
    void ShowShuffle();

    std::vector<TemplatePath> visuals_;
    // GameBoard/Boosters/Gust adds 84 to this, because its wind blows below the pieces.
    float visualBoosterSpawnZPos_ = -80;
    VisualBoard* visualBoard_ = nullptr;
    std::map<std::type_index, Look> visualBoosters_;  // by the booster's class
    Connection boosterStarted_, startedWithoutMoves_;
};
