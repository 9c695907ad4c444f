// Shows each booster that the board begins to run. One without a look runs unseen. A board that
// shuffles itself, because the player has no move, looks as if a booster had done it.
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
    void ShowGust();

    std::vector<TemplatePath> visuals_;
    float visualBoosterSpawnZPos_ = -80;
    VisualBoard* visualBoard_ = nullptr;
    std::map<std::type_index, Look> visualBoosters_;  // by the class of the booster
    Connection boosterStarted_, helpedPlayer_;
};
