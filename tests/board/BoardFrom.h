// Boards for tests, from pictures:
//   Board board = BoardFrom({"R.", ".#", ".."});
//   Settle(board);
//   EXPECT_EQ(PictureOf(board), "..\n.#\nR.");
// New pieces only fall in if there are spawners: BoardFrom({…}, {.spawners = {{"n"}}}).
#pragma once
#include "board/game/BoardAssets.h"
#include "board/game/Picture.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/LevelGoals.h"
#include "board/level/SpawningConfiguration.h"
#include "board/model/ColorableState.h"
#include "foundation/files/file_system.h"

#include <stdexcept>

struct SpawnerOf {
    std::string pieceId;
    MatchColors colour = MatchColors::None;  // None: any colour of the level
    float weight = 1;
};

struct BoardOptions {
    int seed = 1;
    std::vector<SpawnerOf> spawners = {};  // without any, no new pieces fall in
    std::vector<LevelGoal> goals = {};     // if empty, the level is won at once
    std::function<void(LevelData&)> edit = {};
    BoardParams params = {};
    const BoardAssets* assets = nullptr;  // null: those of the game
};

class Board {
public:
    explicit Board(std::unique_ptr<GameBoard> board) : board_(std::move(board)) {}
    GameBoard* operator->() const { return board_.get(); }
    operator GameBoard&() const { return *board_; }

    // The main piece of a cell.
    Piece& At(int x, int y) const {
        return *board_->Pieces().GetMainPieceAt({x, y}, CellsFilter::AllCells);
    }

private:
    std::unique_ptr<GameBoard> board_;
};

// The definitions and settings of the game.
inline const BoardAssets& GameAssets() {
    static const BoardAssets assets = [] {
        RegisterBoard();
        auto loaded = BoardAssets::Load(SOURCE_FOLDER "/content");
        if (!loaded) throw std::runtime_error(loaded.error());
        return std::move(*loaded);
    }();
    return assets;
}

// The game's assets with more kinds of pieces: AssetsWith("feather: { Gravity: {} }").
inline BoardAssets AssetsWith(std::string_view definitions) {
    GameAssets();
    auto assets = BoardAssets::Load(SOURCE_FOLDER "/content").value();
    auto text =
        FileSystem::ReadAllText(SOURCE_FOLDER "/content/GameBoard/PieceDefinitions.json").value();
    text.insert(text.rfind('}'), definitions);
    assets.definitions = PieceDefinitions::Read(text).value();
    return assets;
}

inline Board BoardFrom(std::initializer_list<std::string_view> lines,
                       const BoardOptions& options = {}) {
    const BoardAssets& assets = options.assets ? *options.assets : GameAssets();
    std::string picture;
    for (const auto line : lines) picture += std::string(line) + '\n';
    auto level = LevelFromPicture(picture);
    if (!level) throw std::runtime_error(level.error());
    (*level)->seed = options.seed;
    for (const auto& [pieceId, colour, weight] : options.spawners) {
        Spawner& spawner = (*level)->Edit<SpawningConfiguration>().spawners.emplace_back();
        spawner.pieceId = pieceId;
        spawner.weight = weight;
        if (colour == MatchColors::None) continue;
        auto state = std::make_unique<ColorableState>();
        state->SetColors(colour);
        spawner.pieceStates.push_back(std::move(state));
    }
    if (!options.goals.empty()) (*level)->Edit<LevelGoals>().goals = options.goals;
    if (options.edit) options.edit(**level);
    return Board(RuntimeGameBoardFactory::StartLevel(assets, std::move(*level), options.params));
}
